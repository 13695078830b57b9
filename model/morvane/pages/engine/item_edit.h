// One change of some items of the theme. What is only tried goes when the edit ends; then all is as it was before.
#pragma once

#include <climits>

#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/pages/theme/theme_manager.h"

namespace morvane {

class ItemEdit {
 public:
  ItemEdit(CVQThemeManager& manager, const CString& section, const std::vector<CString>& keys);
  ItemEdit(const ItemEdit&) = delete;
  ItemEdit& operator=(const ItemEdit&) = delete;
  ~ItemEdit();

  // All items get the value. The phone shows it at once, but the theme counts as changed only when it is kept.
  // `count`: only so many of the items, in the order of their keys.
  void Try(const CString& value, ValuePart part, int count = INT_MAX);
  void Keep(const CString& value, ValuePart part);
  bool HasTried() const { return m_hasTried; }

 private:
  ThemeItems With(const CString& value, ValuePart part, int count = INT_MAX) const;

  CVQThemeManager& m_manager;
  const CString m_section;
  ThemeItems m_former;
  bool m_hasTried = false, m_isKept = false;
};

}  // namespace morvane
