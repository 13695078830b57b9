// Changes some items of the theme. What was only previewed is undone by the destructor.
#pragma once

#include <climits>

#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/pages/theme/theme_manager.h"

namespace morvane {

class ItemEdit {
 public:
  ItemEdit(CVQThemeManager& manager, const CString& category, const std::vector<CString>& keys);
  ItemEdit(const ItemEdit&) = delete;
  ItemEdit& operator=(const ItemEdit&) = delete;
  ~ItemEdit();

  // Shows the value on the phone, for the items of the first `count` keys. The theme does not count as changed.
  void Preview(const CString& value, ValuePart part, int count = INT_MAX);
  void Apply(const CString& value, ValuePart part);
  bool HasPreviewed() const { return m_hasPreviewed; }

 private:
  ThemeItems With(const CString& value, ValuePart part, int count = INT_MAX) const;

  CVQThemeManager& m_manager;
  const CString m_category;
  ThemeItems m_former;
  bool m_hasPreviewed = false, m_isApplied = false;
};

}  // namespace morvane
