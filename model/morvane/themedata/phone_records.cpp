#include "model/morvane/themedata/phone_records.h"

#include <algorithm>

namespace morvane {

_screenResolution& CScreenResolutionList::GetCurrent() {
  if (m_resolutions.empty()) return m_none = {};
  return m_resolutions[m_current];
}

void CScreenResolutionList::SelectCurrent(const CString& width, const CString& height) {
  for (size_t i = 0; i < m_resolutions.size(); ++i) {
    if (m_resolutions[i].width == width && m_resolutions[i].height == height) m_current = i;
  }
}

bool CScreenResolutionList::IsFolderInUse(const CString& folder) const {
  const auto found = std::find_if(m_resolutions.begin(), m_resolutions.end(),
                                  [&folder](const _screenResolution& entry) { return entry.HasFolder(folder); });
  return found != m_resolutions.end() && found->IsInUse();
}

void CScreenResolutionList::ResetStates() {
  for (_screenResolution& resolution : m_resolutions) resolution.modifiedCount = 0, resolution.edited = false;
}

void CScreenResolutionList::ResetModifiedCounts() {
  for (_screenResolution& resolution : m_resolutions) resolution.modifiedCount = 0;
}

}  // namespace morvane
