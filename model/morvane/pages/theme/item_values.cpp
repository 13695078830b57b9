/*
 * Looks up items by name and reads their colour or picture as text, and writes new values into an
 * item that the caller has already found. GetItemColor and GetItemAlpha both build on
 * GetItemColorText, so they agree on which item counts. Writing to a filler also changes the flags
 * in its type, which later tell whether it has a border and what fills it.
 */
#include "model/morvane/pages/theme/item_values.h"

#include <algorithm>

#include "controls/base/look_config.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

constexpr wchar_t kColorType[] = L"UI_FILLED_AREA_TYPE_COLOR", kBitmapType[] = L"UI_FILLED_AREA_TYPE_BITMAP",
                  kBorder[] = L"UI_FILLED_AREA_SINGLE_BORDER";

void Write(CUIFilledArea& filler, const CString& value, ValuePart part) {
  if (part == ValuePart::kBorderColor || part == ValuePart::kBothColors) {
    filler.borderColor = value;
    // The flag goes in front and only once. An empty type gets no "|" after it.
    if (filler.type.Find(kBorder) < 0) filler.type = kBorder + (filler.type.IsEmpty() ? L"" : L"|" + filler.type);
  }
  if (part == ValuePart::kFillColor || part == ValuePart::kBothColors) {
    filler.fillColor = value;
    // Without the bitmap flag there is nothing to replace, and the type stays as it is.
    filler.type.Replace(kBitmapType, kColorType);
  } else if (part == ValuePart::kBitmapPath) {
    filler.bitmapPath = value;
    filler.type.Replace(kColorType, kBitmapType);
  }
}

}  // namespace

bool HasItem(const ThemeItems& items, const CString& key) {
  return std::ranges::any_of(items, [&key](const CControlDetails& item) { return item.name.CompareNoCase(key) == 0; });
}

CString GetItemColorText(const ThemeItems& items, const CString& key, ValuePart part) {
  for (const CControlDetails& item : items) {
    // An item of this name that is neither a colour nor a filler doesn't end the search.
    if (item.name.CompareNoCase(key) != 0) continue;
    if (const auto* color = item.GetValue<CColor>()) return color->m_strValue;
    const auto* const filler = item.GetValue<CUIFilledArea>();
    if (filler) return part == ValuePart::kBorderColor ? filler->borderColor : filler->fillColor;
  }
  return {};
}

COLORREF GetItemColor(const ThemeItems& items, const CString& key, ValuePart part) {
  return controls::ParseRGBString(GetItemColorText(items, key, part));
}

CString GetItemAlpha(const ThemeItems& items, const CString& key) {
  // Only the comma separates here, so the last part of "1, 2, 3, 4" may carry a space, which Trim
  // removes.
  std::vector<CString> parts = CStringHelper::Split(GetItemColorText(items, key), L",");
  return parts.size() == 4 ? parts.back().Trim() : CString(L"255");
}

CString GetItemImagePath(const ThemeItems& items, const CString& key) {
  for (const CControlDetails& item : items) {
    if (item.name.CompareNoCase(key) != 0) continue;
    if (const auto* image = item.GetValue<VqCompImage>()) return image->path;
    const auto* const filler = item.GetValue<CUIFilledArea>();
    // Unlike the search for a colour, this one ends at the first item of the name, whatever it
    // holds.
    return filler && filler->type.Find(kBitmapType) >= 0 ? filler->bitmapPath : CString();
  }
  return {};
}

void WriteItemValue(CControlDetails& item, const CString& value, ValuePart part) {
  if (auto* color = item.GetValue<CColor>()) color->m_strValue = value;
  if (auto* text = item.GetValue<CString_List>()) text->value = value;
  if (auto* image = item.GetValue<VqCompImage>()) image->path = value;
  if (auto* filler = item.GetValue<CUIFilledArea>()) Write(*filler, value, part);
}

}  // namespace morvane
