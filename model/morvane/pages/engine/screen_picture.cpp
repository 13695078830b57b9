#include "model/morvane/pages/engine/screen_picture.h"

#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {

ScreenPicture::ScreenPicture(const CString& screenId, int controlType, bool onAllScreens)
    : m_screenId(screenId),
      m_controlName(GetControlTypeName(controlType)),
      m_controlType(controlType),
      m_onAllScreens(onAllScreens) {
  const VqCompImage found = Find();
  m_imageId = found.imageid, m_original = OriginalValue(found.path);
}

VqCompImage ScreenPicture::Find() const {
  VqCompImage found;
  if (!m_controlType) return found;  // type 0 stands for all unknown controls
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(m_screenId).controlSets) {
    if (set.kind != ControlSetKind::BASE_CONTROL_SET) continue;
    for (const CControl& control : set.controlList)
      if (control.type == m_controlType && !control.images.empty()) found = control.images.front();
  }
  return found;
}

CString ScreenPicture::GetPath() const {
  return Find().path;
}

void ScreenPicture::SetPath(const CString& path) {
  if (m_imageId.IsEmpty()) return;
  m_original.Update(GetPath());
  CScreenManager::SetResourcePath(m_screenId, m_imageId, path, m_controlName, m_onAllScreens);
  m_original.SetWritten(GetPath());
}

void ScreenPicture::Apply(const CString& path) {
  SetPath(path);
  if (!m_imageId.IsEmpty()) MarkThemeUnsaved();
}

void ScreenPicture::Reset() {
  m_original.Update(GetPath());
  const CString original = m_original.Get(), path = RestorePictureFile(m_imageId, original);
  if (!path.IsEmpty() || original.IsEmpty()) Apply(path);
}

void ScreenPicture::SetOriginal(const CString& path) {
  m_original = OriginalValue(path);
  m_original.SetWritten(GetPath());
}

}  // namespace morvane
