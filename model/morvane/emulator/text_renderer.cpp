#include "model/morvane/emulator/text_renderer.h"

#include <algorithm>

#include "model/morvane/emulator/date_texts.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/gdi/objects.h"

namespace morvane {
namespace {

constexpr const wchar_t *kWhite = L"255,255,255,255", *kBlack = L"255,0,0,0";

// --- Fonts

LOGFONT ResolveFont(const CTextFont& font) {
  const auto setup = GetPhoneSetup();
  const auto known = std::find_if(setup->fonts.begin(), setup->fonts.end(),
                                  [&](const CPhoneModelFontInfo& each) { return each.name == font.name; });
  const bool isKnown = known != setup->fonts.end();
  const CString face = isKnown ? known->type : L"Arial";

  LOGFONT result;
  result.lfHeight = _wtoi(isKnown ? known->size : font.name);
  result.lfWeight = _wtoi(font.bold) ? FW_BOLD : FW_NORMAL;
  result.lfItalic = isKnown && _wtoi(font.italic);
  result.lfUnderline = isKnown && _wtoi(font.underline);
  face.copy(result.lfFaceName, std::size(result.lfFaceName) - 1);
  return result;
}

// Selects the font while the object exists.
class FontInUse {
 public:
  FontInUse(HDC dc, const CTextFont& font) : m_dc(dc), m_saved(SaveDC(dc)) {
    const LOGFONT description = ResolveFont(font);
    m_font.CreateFontIndirect(&description);
    SelectObject(dc, HFONT(m_font));
    SetBkMode(dc, TRANSPARENT);
  }
  FontInUse(const FontInUse&) = delete;
  FontInUse& operator=(const FontInUse&) = delete;
  ~FontInUse() { RestoreDC(m_dc, m_saved); }

 private:
  const HDC m_dc;
  const int m_saved;
  CFont m_font;
};

int MeasureText(HDC dc, const CString& text) {
  SIZE size;
  GetTextExtentPoint32(dc, text, text.GetLength(), &size);
  return size.cx;
}

int GetFontHeight(HDC dc) {
  TEXTMETRIC metrics;
  GetTextMetrics(dc, &metrics);
  return metrics.tmHeight;
}

// --- Alignments

bool IsOneLine(int alignment) {
  return alignment >= kTextCenter && alignment <= kTextBottomLeft;
}

UINT Across(int alignment) {
  static constexpr UINT kFlags[] = {DT_CENTER, DT_RIGHT, DT_LEFT};
  return kFlags[alignment % 3];
}

UINT Down(int alignment) {
  static constexpr UINT kFlags[] = {DT_VCENTER, DT_TOP, DT_BOTTOM};
  return kFlags[alignment / 3];
}

UINT GetLineFormat(int alignment) {
  const UINT format = DT_SINGLELINE | Across(alignment) | Down(alignment);
  return alignment == kTextCenter ? format | DT_NOPREFIX : format;
}

// --- Sources

struct TextSource {
  const wchar_t* name;
  CString (*getText)(const CString_List& record);
  bool asHighAsRect = false;
  const wchar_t* bold = nullptr;  // null: the caller's value
  const wchar_t *color = nullptr, *outlineColor = nullptr;
  bool centered = false;
  std::optional<bool> outline;  // also holds for what the renderer draws later
  bool selectable = true;
};

CString Value(const CString_List& record) {
  return record.value;
}
template <CString (*format)(CTime)>
CString Now(const CString_List&) {
  return format(CTime::GetCurrentTime());
}
template <wchar_t separator>
CString Today(const CString_List&) {
  return FormatDate(CTime::GetCurrentTime(), separator);
}

const TextSource kMonthTitle{
    .name = L"constant", .getText = Value, .color = kWhite, .outlineColor = kBlack, .centered = true, .outline = true};

const TextSource kSources[] = {
    {.name = L"constant", .getText = Value},
    {.name = L"menu_title", .getText = Value, .asHighAsRect = true},
    {.name = L"variable_size", .getText = Value, .asHighAsRect = true},
    {.name = L"bold_variable_size", .getText = Value, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_time", .getText = Now<FormatClock>, .bold = L"1", .color = kWhite, .outlineColor = kWhite},
    {.name = L"current_time_digital", .getText = Now<FormatClock>},
    {.name = L"current_day", .getText = Now<FormatWeekday>, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_date_style_1", .getText = Today<L':'>, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_date_style_2", .getText = Today<L'/'>},
    {.name = L"current_date_style_3", .getText = Today<L':'>, .asHighAsRect = true, .bold = L"0", .outline = false},
    {.name = L"current_day_style_3", .getText = Now<FormatWeekday>, .asHighAsRect = true},
    {.name = L"current_year", .getText = Now<FormatYear>, .asHighAsRect = true, .bold = L"1", .centered = true},
};

const TextSource kInputSources[] = {
    {.name = L"constant", .getText = Value},
    {.name = L"current_date_style_1", .getText = Today<L':'>, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_time", .getText = Now<FormatClock>, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_day", .getText = Now<FormatWeekday>, .asHighAsRect = true, .bold = L"1"},
    {.name = L"current_date_style_2", .getText = Today<L'/'>, .asHighAsRect = true, .bold = L"1", .selectable = false},
    {.name = L"current_year",
     .getText = Now<FormatYear>,
     .asHighAsRect = true,
     .bold = L"1",
     .color = kWhite,
     .outlineColor = kBlack,
     .selectable = false},
    {.name = L"current_month",
     .getText = Now<FormatMonthName>,
     .asHighAsRect = true,
     .bold = L"1",
     .color = kWhite,
     .outlineColor = kBlack,
     .selectable = false},
};

template <size_t count>
const TextSource* FindSource(const TextSource (&sources)[count], const CString& name) {
  const auto found = std::find_if(std::begin(sources), std::end(sources),
                                  [&](const TextSource& each) { return name.CompareNoCase(each.name) == 0; });
  return found == std::end(sources) ? nullptr : found;
}

TextStyle Apply(const TextSource& source, TextStyle style, const CRect& rect) {
  if (source.asHighAsRect) style.font.name.Format(L"%d", rect.Height());
  if (source.bold) style.font.bold = source.bold;
  if (source.color) style.color = source.color, style.outlineColor = source.outlineColor;
  return style;
}

}  // namespace

CTextRenderer& CTextRenderer::SetOutline(bool outline) {
  m_outline = outline;
  return *this;
}

void CTextRenderer::SetCaret(const TextCaret& caret) {
  m_caret = caret;
}

void CTextRenderer::Write(HDC dc, const CString& text, const CRect& rect, UINT format, const TextStyle& style) const {
  // Only the left and top edges of the rectangle move: this gives the outlines their usual look.
  static constexpr POINT kAround[] = {{-1, -1}, {-1, 1}, {1, -1}, {1, 1}, {0, -1}, {0, 1}, {-1, 0}, {1, 0}};
  if (m_outline) {
    SetTextColor(dc, CStringHelper::StringToColor(style.outlineColor));
    for (const POINT& offset : kAround) {
      CRect moved(rect.left + offset.x, rect.top + offset.y, rect.right, rect.bottom);
      DrawText(dc, text, text.GetLength(), &moved, format);
    }
  }
  CRect place = rect;
  SetTextColor(dc, CStringHelper::StringToColor(style.color));
  DrawText(dc, text, text.GetLength(), &place, format);
}

void CTextRenderer::DrawAlignedText(HDC dc, const CRect& rect, int alignment, const CString& text,
                                    const TextStyle& style) {
  constexpr int kMargin = 3;
  const FontInUse font(dc, style.font);
  if (alignment == kTextLinesAtTop) {
    Write(dc, text, rect, DT_CENTER, style);
  } else if (IsOneLine(alignment)) {
    CRect place = rect;
    UINT format = GetLineFormat(alignment);
    if (alignment == kTextRight) place.right -= kMargin;
    if (alignment == kTextLeft) place.left += kMargin, format |= DT_NOPREFIX;
    Write(dc, text, place, format, style);
  }
  DrawCaret(dc, rect, text);
}

void CTextRenderer::DrawEllipsisText(HDC dc, const CRect& rect, int alignment, const CString& text,
                                     const TextStyle& style) const {
  if (!IsOneLine(alignment)) return;
  const FontInUse font(dc, style.font);
  Write(dc, text, rect, GetLineFormat(alignment) | DT_END_ELLIPSIS, style);
}

void CTextRenderer::DrawWrappedText(HDC dc, const CRect& rect, int alignment, const CString& text,
                                    const TextStyle& style) const {
  if (!IsOneLine(alignment) || alignment < kTextTopCenter) return;
  const FontInUse font(dc, style.font);
  CRect block = rect;
  DrawText(dc, text, text.GetLength(), &block, DT_CALCRECT | DT_WORDBREAK | DT_EDITCONTROL);
  Write(dc, text, block, DT_WORDBREAK | Across(alignment) | Down(alignment), style);
}

void CTextRenderer::DrawSelectedText(HDC dc, const CRect& rect, int alignment, const CString& text,
                                     const TextStyle& style, const SelectedPart& selected) {
  if (!IsOneLine(alignment)) return;
  const FontInUse font(dc, style.font);
  const int start = std::clamp(selected.start, 0, text.GetLength());
  const CString marked = text.Mid(start, std::max(selected.length, 0));
  const int width = MeasureText(dc, text), markedWidth = MeasureText(dc, marked), height = GetFontHeight(dc);
  const bool isTooWide = rect.Width() < width;

  // The text lies in a box that is as wide as the text, but not wider than the rectangle.
  CRect box = rect;
  if (!isTooWide) {
    const int room = rect.Width() - width;
    if (alignment == kTextBottomCenter) {
      box.left += (room - markedWidth) / 2;
    } else if (Across(alignment) == DT_CENTER) {
      box.left += room / 2;
    } else if (Across(alignment) == DT_RIGHT) {
      box.left += room;
    }
    box.right = box.left + width;
  }
  const UINT format = DT_SINGLELINE | DT_LEFT | Down(alignment);
  Write(dc, text, box, format, style);

  CRect background = rect;
  background.left = box.left + MeasureText(dc, text.Left(start));
  if (!isTooWide) background.right = background.left + markedWidth + (alignment == kTextCenter ? 1 : 0);
  if (height <= rect.Height()) {
    if (Down(alignment) == DT_VCENTER) background.top += (rect.Height() - height) / 2;
    if (Down(alignment) == DT_BOTTOM) background.top = rect.bottom - height;
    background.bottom = background.top + height;
  }
  if (background.left < background.right) {
    FillRect(dc, &background, CBrush(CStringHelper::StringToColor(selected.backgroundColor)));
    Write(dc, marked, background, format, {selected.color, style.outlineColor, style.font});
  }
  DrawCaret(dc, rect, text);
}

void CTextRenderer::DrawCaret(HDC dc, const CRect& rect, const CString& text) {
  if (!m_caret) return;
  const int height = GetFontHeight(dc);
  int x = rect.left + MeasureText(dc, text);
  if (m_caret->place == TextCaret::kAtRightEdge) x = rect.right - 1;
  if (m_caret->place == TextCaret::kBeforeLastCharacter) x -= MeasureText(dc, text.Right(1));
  if (x > rect.right) return;

  int& top = m_caret->top;
  int bottom = 0;
  if (top == rect.top) bottom = rect.top + height - 1;
  if (top == rect.bottom) bottom = rect.bottom - height - 2;
  if (std::abs(top - bottom) > rect.Height()) top = rect.top + 4, bottom = rect.bottom - 4;
  CLineRender::DrawLine(dc, {x, top}, {x, bottom}, m_caret->color);
}

void CTextRenderer::DrawSource(HDC dc, const CRect& rect, int alignment, const CString_List& record,
                               const TextStyle& style) {
  if (record.source.CompareNoCase(L"constant_empty") == 0) {
    FillRect(dc, &rect, CBrush(CStringHelper::StringToColor(style.color)));
    return;
  }
  if (record.source.CompareNoCase(L"theme_author_name") == 0)
    return DrawWrappedText(dc, rect, kTextTopLeft, GetThumbnailTexts().author, style);
  if (record.source.CompareNoCase(L"theme_author_description") == 0)
    return DrawEllipsisText(dc, rect, alignment, GetThumbnailTexts().description, style);
  const TextSource* source = FindSource(kSources, record.source);
  if (!source) return;
  TextStyle own = style;
  if (source == kSources && record.id.CompareNoCase(L"calender_month_color") == 0) {
    source = &kMonthTitle;
    own.font = {};
  }
  if (source->outline) m_outline = *source->outline;
  DrawAlignedText(dc, rect, source->centered ? kTextCenter : alignment, source->getText(record),
                  Apply(*source, own, rect));
}

void CTextRenderer::DrawSourceSelected(HDC dc, const CRect& rect, int alignment, const CString_List& record,
                                       const TextStyle& style, const SelectedPart& selected) {
  const TextSource* const source = FindSource(kInputSources, record.source);
  if (!source) return;
  const CString text = source->getText(record);
  const TextStyle own = Apply(*source, style, rect);
  if (source->selectable) {
    DrawSelectedText(dc, rect, alignment, text, own, selected);
  } else {
    DrawAlignedText(dc, rect, alignment, text, own);
  }
}

}  // namespace morvane
