// A picture of the phone's own screens, which is no item of the theme: that of one kind of control.
#pragma once

#include "model/morvane/pages/engine/original_value.h"
#include "model/morvane/themedata/screen_records.h"

namespace morvane {

class ScreenPicture {
 public:
  // Without such a control all is empty, and stays so.
  ScreenPicture(const CString& screenId, int controlType, bool onAllScreens);

  const CString& GetImageId() const { return m_imageId; }
  CString GetPath() const;
  void SetPath(const CString& path);
  void Apply(const CString& path);  // sets the path, and the theme is unsaved
  void Reset();                     // to the picture that the page found
  void SetOriginal(const CString& path);

 private:
  VqCompImage Find() const;

  const CString m_screenId, m_controlName;
  const int m_controlType;
  const bool m_onAllScreens;  // that have it
  CString m_imageId;
  OriginalValue m_original;
};

}  // namespace morvane
