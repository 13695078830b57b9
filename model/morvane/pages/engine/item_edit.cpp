#include "model/morvane/pages/engine/item_edit.h"

#include <algorithm>

namespace morvane {

ItemEdit::ItemEdit(CVQThemeManager& manager, const CString& section, const std::vector<CString>& keys)
    : m_manager(manager), m_section(section) {
  for (const CControlDetails& item : manager.GetControlDetails(section))
    if (std::any_of(keys.begin(), keys.end(), [&](const CString& key) { return item.name.CompareNoCase(key) == 0; }))
      m_former.push_back(item);
}

ItemEdit::~ItemEdit() {
  if (!m_hasTried || m_isKept) return;
  m_manager.StoreControlDetails(m_section, m_former);
  m_manager.RefreshAllScreens();
}

ThemeItems ItemEdit::With(const CString& value, ValuePart part, const CString& key) const {
  ThemeItems items = m_former;
  for (const CControlDetails& item : m_former)
    if (key.IsEmpty() || item.name.CompareNoCase(key) == 0) WriteItemValue(items, item.name, value, part);
  return items;
}

void ItemEdit::Try(const CString& value, ValuePart part, const CString& key) {
  m_hasTried = true;
  m_manager.StoreControlDetails(m_section, With(value, part, key));
  m_manager.RefreshAllScreens();
}

void ItemEdit::Keep(const CString& value, ValuePart part) {
  m_isKept = true;
  m_manager.UpdateItems(m_section, With(value, part));
}

}  // namespace morvane
