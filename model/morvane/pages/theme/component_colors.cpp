/*
 * Rewrites the colour texts of a list of items and returns the changed list. A colour item gets
 * its alpha moved to the front, and a filler gets this for its fill and its border. The test for
 * no border comes before the rewriting, since it expects red, green and blue first.
 */
#include "model/morvane/pages/theme/component_colors.h"

#include <algorithm>

#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

CString PutAlphaFirst(const CString& color) {
  const std::vector<CString> parts = CStringHelper::Split(color, L", ");
  // An empty text or a key such as "a_key" has another number of parts and comes back unchanged.
  if (parts.size() != 3 && parts.size() != 4) return color;
  return (parts.size() == 4 ? parts[3] : CString(L"255")) + L"," + parts[0] + L"," + parts[1] + L"," + parts[2];
}

// The border of a popup is no outline: it is always visible.
bool IsOutline(const CString& name) {
  return name.Find(L"border_color") >= 0 && name.CompareNoCase(L"popup_screen_border_color") != 0;
}

bool IsNoBorder(const CString& color) {
  const std::vector<CString> parts = CStringHelper::Split(color, L", ");
  static const std::vector<CString> none = {L"0", L"0", L"255"};
  // With an alpha, only "0" counts: "0,0,255,9" is a visible border.
  return parts == none ||
         (parts.size() == 4 && parts[3] == L"0" && std::equal(none.begin(), none.end(), parts.begin()));
}

CString WithoutBorder(const CString& type) {
  CString rest;
  for (const CString& flag : CStringHelper::Split(type, L"| ")) {
    if (flag == L"UI_FILLED_AREA_SINGLE_BORDER") continue;
    rest += (rest.IsEmpty() ? L"" : L"|") + flag;
  }
  return rest;
}

}  // namespace

ThemeItems ToComponentColors(ThemeItems items) {
  for (CControlDetails& item : items) {
    if (auto* color = item.GetValue<CColor>()) {
      const bool isNone = IsOutline(item.name) && IsNoBorder(color->m_strValue);
      color->m_strValue = isNone ? L"0,0,255" : PutAlphaFirst(color->m_strValue);
    }
    auto* const filler = item.GetValue<CUIFilledArea>();
    if (!filler) continue;
    filler->fillColor = PutAlphaFirst(filler->fillColor);
    if (IsNoBorder(filler->borderColor)) {
      // The border colour keeps its old form here, as the flag that shows it is gone.
      filler->type = WithoutBorder(filler->type);
    } else {
      filler->borderColor = PutAlphaFirst(filler->borderColor);
    }
  }
  return items;
}

}  // namespace morvane
