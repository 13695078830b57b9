/*
 * Changes theme items on copies taken at construction. Previews store altered copies and redraw
 * the screens, and the destructor puts the former items back unless Apply was called.
 */
#include "model/morvane/pages/engine/item_edit.h"

#include <algorithm>

namespace morvane {

ItemEdit::ItemEdit(CVQThemeManager& manager, const CString& category, const std::vector<CString>& keys)
    : m_manager(manager), m_category(category) {
  const ThemeItems items = manager.GetControlDetails(category);
  // The copies follow the order of the keys, not that of the theme, and a key without an item adds
  // nothing.
  for (const CString& key : keys)
    std::ranges::copy_if(items, std::back_inserter(m_former),
                         [&key](const CControlDetails& item) { return item.name.CompareNoCase(key) == 0; });
}

ItemEdit::~ItemEdit() {
  if (!m_hasPreviewed || m_isApplied) return;
  m_manager.StoreControlDetails(m_category, m_former);
  m_manager.RefreshAllScreens();
}

// Starts from the former items each time, so one preview never builds on another.
ThemeItems ItemEdit::With(const CString& value, ValuePart part, int count) const {
  ThemeItems items(m_former.begin(), m_former.begin() + std::min(count, static_cast<int>(m_former.size())));
  for (CControlDetails& item : items) WriteItemValue(item, value, part);
  return items;
}

void ItemEdit::Preview(const CString& value, ValuePart part, int count) {
  m_hasPreviewed = true;
  m_manager.StoreControlDetails(m_category, With(value, part, count));
  m_manager.RefreshAllScreens();
}

void ItemEdit::Apply(const CString& value, ValuePart part) {
  m_isApplied = true;
  m_manager.UpdateItems(m_category, With(value, part));
}

}  // namespace morvane
