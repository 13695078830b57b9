// Text: broken into lines, measured, and drawn at its baseline.
#include <QImage>
#include <QPainter>
#include <algorithm>
#include <climits>
#include <cwchar>

#include "platform/gdi/context.h"
#include "platform/gdi/font.h"

using namespace gdi;

namespace {
// A negative length means that the text ends at its terminating zero.
std::wstring_view View(const wchar_t* text, int length) {
  if (!text) return {};
  return {text, length < 0 ? std::wcslen(text) : static_cast<size_t>(length)};
}

// "&x" underlines the x, "&&" is an ampersand.
std::wstring WithoutPrefixes(std::wstring_view text, size_t& underlined) {
  std::wstring result;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == L'&') {
      // Skips the "&" and lets the character after it be copied, so "a&&b" gives "a&b" and a lone
      // "&" at the end vanishes. If several characters are marked, the last one wins; if none is,
      // `underlined` keeps its value.
      if (++i == text.size()) break;
      if (text[i] != L'&') underlined = result.size();
    }
    result += text[i];
  }
  return result;
}

bool IsBlank(wchar_t character) {
  return character == L' ' || character == L'\t';
}
// Full-width punctuation is included, but the quotes “ ” and the dots … lie outside these ranges,
// so a break beside them depends on their neighbour.
bool IsChinese(wchar_t character) {
  return (character >= 0x2E80 && character < 0xA4D0) || (character >= 0xF900 && character < 0xFB00) ||
         (character >= 0xFF00 && character < 0xFFF0) || character >= 0x20000;
}

// True if a line may end before text[at].
bool CanBreak(std::wstring_view text, size_t at) {
  // `at` must be at least 1, as the character before it is read. There is no break before a blank:
  // blanks stay at the end of the line they follow.
  if (at == text.size()) return true;
  return !IsBlank(text[at]) && (IsBlank(text[at - 1]) || IsChinese(text[at - 1]) || IsChinese(text[at]));
}
// Like `CanBreak`, but no line begins with closing punctuation or ends with opening punctuation.
bool BreaksWell(std::wstring_view text, size_t at) {
  constexpr std::wstring_view neverFirst = L"，。、；：！？）》」』】”…", neverLast = L"（《「『【“";
  if (at == text.size()) return true;
  return CanBreak(text, at) && neverFirst.find(text[at]) == neverFirst.npos &&
         neverLast.find(text[at - 1]) == neverLast.npos;
}

std::wstring_view WithoutTrailingBlanks(std::wstring_view text) {
  while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
  return text;
}

using Lines = std::vector<std::wstring_view>;

// Splits `text` at its own line breaks: \n, \r\n or \r. A line break at the end begins no further line.
Lines Paragraphs(std::wstring_view text) {
  Lines lines;
  while (true) {
    const size_t end = text.find_first_of(L"\r\n");
    lines.push_back(text.substr(0, end));
    if (end == text.npos) return lines;
    // \r\n is removed as one break. An empty text has already given one empty line by now, and
    // "a\n\nb" gives three.
    text.remove_prefix(text.substr(end, 2) == L"\r\n" ? end + 2 : end + 1);
    if (text.empty()) return lines;
  }
}

// How many characters fit on the first line.
size_t FirstLine(std::wstring_view text, const Typeface& face, int width, bool breakWords) {
  // The result is at least 1 for a text that isn't empty; `Wrap` relies on that to come to an end.
  const size_t room = face.Fit(text, width);
  size_t end = room;
  while (end < text.size() && IsBlank(text[end])) ++end;  // blanks may stand beyond the edge
  // Searches backwards for a good break, and only if there is none for any allowed one. With room
  // for two characters, "！！！！！" has no good break before its end, so the second round breaks it
  // after two.
  for (const auto isBreak : {BreaksWell, CanBreak})
    for (size_t at = end; at > 0; --at)
      if (isBreak(text, at)) return at;
  if (breakWords) return std::max<size_t>(room, 1);
  // Nothing fits, so the line runs beyond the width up to the first good break. The loop ends at
  // the latest at the end of the text, where `BreaksWell` is true.
  for (end = 1; !BreaksWell(text, end);) ++end;
  return end;
}

// Cuts words by the same rule that `FirstLine` uses for a line that is too long, so at this width
// no word sticks out. In "Theme，然后" the first word is "Theme，", with its comma.
int WidestWord(const Lines& paragraphs, const Typeface& face) {
  int widest = 0;
  for (std::wstring_view text : paragraphs) {
    for (size_t end; !text.empty(); text.remove_prefix(end)) {
      for (end = 1; !BreaksWell(text, end);) ++end;
      widest = std::max(widest, face.Width(WithoutTrailingBlanks(text.substr(0, end))));
    }
  }
  return widest;
}

Lines Wrap(const Lines& paragraphs, const Typeface& face, int width, bool breakWords) {
  Lines lines;
  for (std::wstring_view text : paragraphs) {
    // The loop runs once even for an empty paragraph, which thus keeps its line. Blanks are cut
    // off only where a line was wrapped; those at the end of a paragraph remain.
    do {
      const size_t end = text.empty() ? 0 : FirstLine(text, face, width, breakWords);
      const bool last = end == text.size();
      lines.push_back(last ? text : WithoutTrailingBlanks(text.substr(0, end)));
      text.remove_prefix(end);
    } while (!text.empty());
  }
  return lines;
}

std::wstring WithEllipsis(std::wstring_view text, const Typeface& face, int width) {
  constexpr std::wstring_view dots = L"...";
  // If not even the dots fit, no character is kept and the dots stand alone, wider than `width`.
  const size_t room = face.Fit(text, std::max(width - face.Width(dots), 0));
  return std::wstring(text.substr(0, room)).append(dots);
}

// A text as it will be drawn: without its prefixes, in lines.
class Layout {
 public:
  Layout(std::wstring_view text, const Typeface& face, int width, UINT format) : face_(face), text_(text) {
    // All changes to `text_` come before `Paragraphs`, because the lines point into it and would
    // dangle if it were assigned afterwards. An empty text has no lines and so a height of 0.
    if (!(format & DT_NOPREFIX)) text_ = WithoutPrefixes(text, underlined_);
    if (text_.empty()) return;
    if (format & DT_SINGLELINE) {
      for (wchar_t& character : text_)
        if (character == L'\r' || character == L'\n') character = L' ';
      if (format & DT_END_ELLIPSIS && face.Width(text_) > width) text_ = WithEllipsis(text_, face, width);
    }
    lines_ = Paragraphs(text_);
    if (!(format & DT_WORDBREAK) || format & DT_SINGLELINE) return;
    const bool breakWords = format & DT_EDITCONTROL;
    // DT_CALCRECT makes the rectangle at least as wide as the widest word, so the lines are broken for that width.
    if (format & DT_CALCRECT && !breakWords) width = std::max(width, WidestWord(lines_, face));
    lines_ = Wrap(lines_, face, width, breakWords);
  }
  // A copy's lines would still point into the text of the original.
  Layout(const Layout&) = delete;
  Layout& operator=(const Layout&) = delete;

  const Lines& GetLines() const { return lines_; }
  int Height() const { return static_cast<int>(lines_.size()) * face_.Height(); }
  int Width() const {
    int widest = 0;
    for (std::wstring_view line : lines_) widest = std::max(widest, face_.Width(line));
    return widest;
  }
  // The place of the underlined character in `line`; beyond its end if another line has it.
  size_t UnderlinedIn(std::wstring_view line) const {
    // Works because each line is a part of `text_`. Without a marked character `underlined_` is so
    // large that the difference lies beyond the end of any line.
    const auto first = static_cast<size_t>(line.data() - text_.data());
    return underlined_ < first ? line.size() : underlined_ - first;
  }

 private:
  const Typeface& face_;
  std::wstring text_;
  size_t underlined_ = SIZE_MAX;
  Lines lines_;  // parts of text_
};

// A line and its place: `left` and `top` are the corner of its cell on the surface.
struct PlacedLine {
  std::wstring_view text;
  int left, top, width;
  size_t underlined = SIZE_MAX;
};

// All backgrounds are filled before any text is drawn; otherwise the cell of one line could cover
// strokes that reach into it from the line above.
void DrawLines(Context& context, const std::vector<PlacedLine>& lines, const Typeface& face, const CRect& area) {
  const ContextState& now = context.now;
  Surface& surface = *context.surface;
  if (now.backgroundMode == OPAQUE) {
    for (const PlacedLine& line : lines) {
      const CRect cell(line.left, line.top, line.left + line.width, line.top + face.Height());
      Fill(context, cell & area, Brush{Brush::kSolid, now.backgroundColour});
    }
  }
  // The image uses the surface's own words without copying them, so painting changes the surface
  // directly.
  QImage canvas(reinterpret_cast<uchar*>(surface.Row(0)), surface.Width(), surface.Height(),
                surface.Width() * qsizetype{4}, QImage::Format_ARGB32_Premultiplied);
  QPainter painter(&canvas);
  painter.setFont(face.Qt());
  painter.setPen(QColor(ToWord(now.textColour)));
  DrawClipped(context, area, [&](const CRect& piece) {
    // Each piece replaces the clip of the one before, and all lines are drawn again within it.
    painter.setClipRect(piece.left, piece.top, piece.Width(), piece.Height());
    for (const PlacedLine& line : lines) {
      const int baseline = line.top + face.Ascent();
      const QString text = QString::fromWCharArray(line.text.data(), static_cast<int>(line.text.size()));
      painter.drawText(QPointF(line.left, baseline), text);
      if (line.underlined >= line.text.size()) continue;
      // The underline starts where the characters before it end, and lies one pixel below the
      // baseline.
      const int from = line.left + face.Width(line.text.substr(0, line.underlined));
      painter.fillRect(from, baseline + 1, face.Width(line.text.substr(line.underlined, 1)), 1, painter.pen().color());
    }
  });
}

}  // namespace

std::vector<std::wstring_view> gdi::BreakLines(std::wstring_view text, const Typeface& face, int width) {
  Lines paragraphs = Paragraphs(text);
  // Unlike `Paragraphs`, this gives a line break at the end an empty line of its own: "a\n" has
  // two lines. The results point into the caller's text, which must outlive them.
  if (text.ends_with(L'\n') || text.ends_with(L'\r')) paragraphs.push_back(text.substr(text.size()));
  return Wrap(paragraphs, face, width, true);
}

int DrawText(HDC dc, const wchar_t* text, int length, RECT* rect, UINT format) {
  const auto context = FindContext(dc);
  if (!context || !rect) return 0;
  const auto face = Typeface::For(*context->now.font.tool);
  const CRect area = *rect;
  const Layout layout(View(text, length), *face, area.Width(), format);
  const int height = layout.Height();
  // Only the size of the rectangle changes, its corner stays, and nothing is drawn.
  if (format & DT_CALCRECT) {
    *rect = CRect(area.TopLeft(), CSize(layout.Width(), height));
    return height;
  }

  int top = area.top;
  // Without DT_SINGLELINE both vertical flags are ignored. Where two flags compete, DT_BOTTOM
  // beats DT_VCENTER, and DT_RIGHT beats DT_CENTER below, since they are applied later.
  if (format & DT_SINGLELINE && format & DT_VCENTER) top += (area.Height() - height) / 2;
  if (format & DT_SINGLELINE && format & DT_BOTTOM) top = area.bottom - height;
  std::vector<PlacedLine> placed;
  for (std::wstring_view line : layout.GetLines()) {
    const int width = face->Width(line);
    int left = area.left;
    // A line wider than the area gets a negative offset and sticks out equally on both sides: 160
    // in 120 starts 20 to the left.
    if (format & DT_CENTER) left += (area.Width() - width) / 2;
    if (format & DT_RIGHT) left = area.right - width;
    // The number of lines placed so far is the row of this one.
    const CPoint corner = context->ToSurface(POINT{left, top + static_cast<int>(placed.size()) * face->Height()});
    placed.push_back({line, corner.x, corner.y, width, layout.UnderlinedIn(line)});
  }
  // DT_NOCLIP lifts only the limit of the rectangle; the context's own clip still holds.
  const CRect everywhere = context->Clip().Box();
  DrawLines(*context, placed, *face, format & DT_NOCLIP ? everywhere : context->ToSurface(area) & everywhere);
  // Measured from the top of the rectangle to the end of the text: 20 high at the bottom of 100
  // gives 80 + 20 = 100.
  return top - area.top + height;
}

BOOL TextOut(HDC dc, int x, int y, const wchar_t* text, int length) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const auto face = Typeface::For(*context->now.font.tool);
  const std::wstring_view characters = View(text, length);
  const CPoint corner = context->ToSurface(POINT{x, y});
  // The text stays one line whatever it contains: ampersands and line breaks get no treatment
  // here, and nothing is underlined.
  DrawLines(*context, {{characters, corner.x, corner.y, face->Width(characters)}}, *face, context->Clip().Box());
  return TRUE;
}

BOOL GetTextExtentPoint32(HDC dc, const wchar_t* text, int length, SIZE* size) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const auto face = Typeface::For(*context->now.font.tool);
  *size = {face->Width(View(text, length)), face->Height()};
  return TRUE;
}

BOOL GetTextMetrics(HDC dc, TEXTMETRIC* metrics) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  // The third value is what the ascent leaves of the height; the last two are the widths of single
  // letters, not measured over the whole font.
  const auto face = Typeface::For(*context->now.font.tool);
  *metrics = {face->Height(), face->Ascent(), face->Height() - face->Ascent(), face->Width(L"x"), face->Width(L"W")};
  return TRUE;
}
