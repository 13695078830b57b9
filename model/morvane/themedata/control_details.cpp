/*
 * Builds colour items and finds items by name; a found item is a pointer into the caller's list,
 * valid only while that list stays unchanged.
 */
#include "model/morvane/themedata/control_details.h"

#include <algorithm>

namespace morvane {

CControlDetails MakeColorItem(const CString& name, const CString& color) {
  return {name, CControlDetails::kColor, CColor{color}};
}

const CControlDetails* FindItem(const ThemeItems& items, const CString& name) {
  const auto found =
      std::find_if(items.begin(), items.end(), [&name](const CControlDetails& item) { return item.name == name; });
  return found == items.end() ? nullptr : &*found;
}

}  // namespace morvane
