// A picture of the phone's own screens, which is no item of the theme: that of one kind of control.
#pragma once

#include "platform/base/text.h"

namespace morvane {

class ScreenPicture {
 public:
  // Without such a control all is empty, and stays so.
  ScreenPicture(const CString& screenId, int controlType, bool onAllScreens);

  const CString& GetImageId() const { return m_imageId; }
  const CString& GetPath() const { return m_path; }
  void Show(const CString& path);
  void Keep(const CString& path);  // and the theme is unsaved
  void Reset() { Keep(m_first); }  // as it was in the beginning
  void SetFirst(const CString& path) { m_first = path; }

 private:
  const CString m_screenId, m_controlName;
  const bool m_onAllScreens;  // that have it
  CString m_imageId, m_path, m_first;
};

}  // namespace morvane
