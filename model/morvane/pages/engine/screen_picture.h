// The picture of one control on the phone's screens. It is no item of the theme.
#pragma once

#include "model/morvane/pages/engine/original_value.h"
#include "model/morvane/themedata/screen_records.h"

namespace morvane {

class ScreenPicture {
 public:
  // If the screen lacks the control, id and path are empty, and the other functions do nothing.
  ScreenPicture(const CString& screenId, int controlType, bool onAllScreens);

  const CString& GetImageId() const { return m_imageId; }
  CString GetPath() const;
  void SetPath(const CString& path);
  void Apply(const CString& path);  // sets the path, and marks the theme as unsaved
  void Reset();                     // to the picture that the page found
  void SetOriginal(const CString& path);

 private:
  VqCompImage Find() const;

  const CString m_screenId, m_controlName;
  const int m_controlType;
  const bool m_onAllScreens;  // changes the picture on all screens that have the control
  CString m_imageId;
  OriginalValue m_original;
};

}  // namespace morvane
