#include "model/morvane/pages/engine/screen_picture.h"

#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {

ScreenPicture::ScreenPicture(const CString& screenId, int controlType, bool onAllScreens)
    : m_screenId(screenId), m_controlName(GetControlTypeName(controlType)), m_onAllScreens(onAllScreens) {
  if (!controlType) return;  // all that are unknown have that one
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(screenId).controlSets) {
    if (set.kind != ControlSetKind::BASE_CONTROL_SET) continue;
    for (const CControl& control : set.controlList) {
      if (control.type != controlType || control.images.empty()) continue;
      m_imageId = control.images.front().imageid;
      m_path = m_first = control.images.front().path;
    }
  }
}

void ScreenPicture::Show(const CString& path) {
  if (m_imageId.IsEmpty()) return;
  m_path = path;
  CScreenManager::SetResourcePath(m_screenId, m_imageId, path, m_controlName, m_onAllScreens);
}

void ScreenPicture::Keep(const CString& path) {
  Show(path);
  if (!m_imageId.IsEmpty()) MarkThemeUnsaved();
}

}  // namespace morvane
