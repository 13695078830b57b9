#include "model/morvane/pages/engine/screen_picture.h"

#include "model/morvane/pages/import/item_pictures_import.h"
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
  m_imageId = found.imageid, m_found = FoundValue(found.path);
}

VqCompImage ScreenPicture::Find() const {
  VqCompImage found;
  if (!m_controlType) return found;  // all that are unknown have that one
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

void ScreenPicture::Show(const CString& path) {
  if (m_imageId.IsEmpty()) return;
  m_found.Follow(GetPath());
  CScreenManager::SetResourcePath(m_screenId, m_imageId, path, m_controlName, m_onAllScreens);
  m_found.Know(GetPath());
}

void ScreenPicture::Keep(const CString& path) {
  Show(path);
  if (!m_imageId.IsEmpty()) MarkThemeUnsaved();
}

void ScreenPicture::Reset() {
  m_found.Follow(GetPath());
  const CString first = m_found.GetFirst(), path = RestorePictureFile(m_imageId, first);
  if (!path.IsEmpty() || first.IsEmpty()) Keep(path);
}

void ScreenPicture::SetFirst(const CString& path) {
  m_found = FoundValue(path);
  m_found.Know(GetPath());
}

}  // namespace morvane
