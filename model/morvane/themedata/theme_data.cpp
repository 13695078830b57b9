/*
 * Passes changes on to CScreenManager and then tells the observers, so one that reads the item
 * back during Update gets the new state. A colour that cannot be set or resolved notifies nobody.
 */
#include "model/morvane/themedata/theme_data.h"

#include <algorithm>

#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

void CThemeData::Detach(CObserver* observer) {
  // Finds the first registration, so an observer attached twice stays attached once; an unknown
  // one is ignored.
  const auto found = std::find(m_observers.begin(), m_observers.end(), observer);
  if (found != m_observers.end()) m_observers.erase(found);
}

CString CThemeData::GetImagePath(const CString& imageId) const {
  return CScreenManager::GetImagePath(imageId);
}

void CThemeData::SetImage(const CString& imageId, const CString& path) {
  CScreenManager::SetImagePath(imageId, path);
  Notify(imageId, path);
}

COLORREF CThemeData::GetColor(const CString& name) const {
  return CStringHelper::StringToColor(ResolveColor(name));
}

bool CThemeData::SetColor(const CString& name, const CString& value) {
  if (!CScreenManager::SetColorValue(name, value)) return false;
  Notify(name, value);
  return true;
}

bool CThemeData::ReloadColor(const CString& name) {
  CString value;
  if (!ResolveThemeColorName(name, value)) return false;
  Notify(name, value);
  return true;
}

void CThemeData::Notify(const CString& key, const CString& value) {
  for (size_t i = 0; i < m_observers.size(); ++i) {  // observers may attach or detach meanwhile
    // The index and the size read anew on each turn stay valid when Update makes the vector grow,
    // which would invalidate iterators.
    if (m_observers[i]->Update(key, value)) return;
  }
}

}  // namespace morvane
