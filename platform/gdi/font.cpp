#include "platform/gdi/font.h"

#include <QFont>
#include <QFontMetrics>
#include <QStringList>
#include <algorithm>
#include <cmath>
#include <cwchar>
#include <map>
#include <numeric>
#include <tuple>

#include "platform/base/text.h"

using namespace gdi;

namespace {
// A face that callers name, the installed families that replace it, and how far its line reaches above and below the
// baseline, for each pixel of size. The Chinese family is always named; otherwise Japanese characters might be used.
struct Face {
  const wchar_t* name;
  const char *family, *chinese;
  double ascent, descent;
};
const Face faces[] = {
    {L"Arial", "Liberation Sans", "Noto Sans CJK SC", 0.905, 0.212},
    {L"微软雅黑", "Noto Sans CJK SC", "Noto Sans CJK SC", 1.16, 0.288},
    {L"华文细黑", "Noto Sans CJK SC", "Noto Sans CJK SC", 1.16, 0.288},
    {L"宋体", "Liberation Serif", "Noto Serif CJK SC", 0.88, 0.21},
    {L"Times New Roman", "Liberation Serif", "Noto Serif CJK SC", 0.891, 0.216},
};

const Face& FindFace(const wchar_t* name) {
  const auto* found = std::find_if(std::begin(faces), std::end(faces),
                                   [&](const Face& face) { return _wcsicmp(face.name, name) == 0; });
  return found == std::end(faces) ? faces[0] : *found;
}

int CellHeight(const LOGFONT& font) {
  return font.lfHeight == 0 ? 16 : std::abs(font.lfHeight);
}

// Plain characters are measured one by one, and their widths added. All others, from accents and joined scripts to
// emoji, are measured together.
bool IsPlain(wchar_t character) {
  const auto c = static_cast<uint32_t>(character);
  return c < 0x300 || (c >= 0x2010 && c < 0x2600) || (c >= 0x2E80 && c < 0xA4D0) || (c >= 0xFF00 && c < 0xFFF0);
}

// True if text[at] can be measured alone. A plain character cannot if an accent follows it.
bool StandsAlone(std::wstring_view text, size_t at) {
  return IsPlain(text[at]) && (text[at] == L'\t' || at + 1 == text.size() || IsPlain(text[at + 1]));
}
}  // namespace

int gdi::LineHeight(const wchar_t* name, double pixels) {
  const Face& face = FindFace(name ? name : L"");
  return static_cast<int>(std::lround(pixels * (face.ascent + face.descent)));
}

Typeface::Typeface(const LOGFONT& font) : height_(CellHeight(font)), qt_(std::make_unique<QFont>()) {
  const Face& face = FindFace(font.lfFaceName);
  const double line = face.ascent + face.descent;
  ascent_ = static_cast<int>(std::lround(height_ * face.ascent / line));
  qt_->setFamilies({face.family, face.chinese});
  qt_->setPixelSize(std::max(1, static_cast<int>(height_ / line + 0.01)));
  qt_->setBold(font.lfWeight > 500);
  qt_->setItalic(font.lfItalic != 0);
  qt_->setUnderline(font.lfUnderline != 0);
  qt_->setStrikeOut(font.lfStrikeOut != 0);
  qt_->setHintingPreference(QFont::PreferFullHinting);  // whole-pixel widths, which add up
  qt_->setKerning(false);
  qt_->setStyleStrategy(QFont::NoSubpixelAntialias);  // coloured edges would show on a transparent background
}
Typeface::~Typeface() = default;

std::shared_ptr<const Typeface> Typeface::For(const LOGFONT& font) {
  using Key = std::tuple<int, bool, bool, bool, bool, std::wstring>;
  constexpr size_t kMaxCached = 200;
  thread_local std::map<Key, std::shared_ptr<const Typeface>> known;
  if (known.size() > kMaxCached) known.clear();
  auto& typeface = known[{CellHeight(font), font.lfWeight > 500, font.lfItalic != 0, font.lfUnderline != 0,
                          font.lfStrikeOut != 0, font.lfFaceName}];
  if (!typeface) typeface = std::make_shared<const Typeface>(font);
  return typeface;
}

int Typeface::Measure(std::wstring_view text) const {
  return QFontMetrics(*qt_).horizontalAdvance(QString::fromWCharArray(text.data(), static_cast<int>(text.size())));
}

int Typeface::CharacterWidth(wchar_t character) const {
  const auto [known, isNew] = widths_.try_emplace(character);
  if (isNew) known->second = Measure({&character, 1});
  return known->second;
}

// Where the next character begins if this one begins at x. A tab reaches to the next tab stop.
int Typeface::After(int x, wchar_t character) const {
  const int width = CharacterWidth(character);
  return character == L'\t' && width > 0 ? (x / width + 1) * width : x + width;
}

int Typeface::Width(std::wstring_view text) const {
  if (!std::all_of(text.begin(), text.end(), IsPlain)) return Measure(text);
  return std::accumulate(text.begin(), text.end(), 0, [this](int x, wchar_t character) { return After(x, character); });
}

size_t Typeface::Fit(std::wstring_view text, int width) const {
  int x = 0;
  for (size_t i = 0; i < text.size();) {
    if (StandsAlone(text, i)) {
      x = After(x, text[i]);
      if (x > width) return i;
      ++i;
      continue;
    }
    size_t end = i + 1;
    while (end < text.size() && !StandsAlone(text, end)) ++end;
    const auto [fitting, used] = FitJoined(text.substr(i, end - i), width - x);
    i += fitting, x += used;
    if (i < end) return i;
  }
  return text.size();
}

// Measuring a long text is slow, so we do it only a few times: the length is doubled until the text is too wide, and
// then found by halving.
std::pair<size_t, int> Typeface::FitJoined(std::wstring_view text, int width) const {
  size_t fitting = 0, tooMany = text.size() + 1;
  int used = 0;
  for (size_t next = 1; fitting + 1 < tooMany;) {
    const int needed = Measure(text.substr(0, next));
    if (needed <= width) {
      fitting = next, used = needed;
    } else {
      tooMany = next;
    }
    next = tooMany > text.size() ? std::min(2 * next, text.size()) : (fitting + tooMany) / 2;
  }
  return {fitting, used};
}
