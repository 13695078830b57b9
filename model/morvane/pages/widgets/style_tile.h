// The picture of a main-menu style, which can be chosen.
#pragma once

#include "platform/classes/controls.h"
#include "platform/picture/image.h"

namespace morvane {

class CMenuSelectorStc : public CStatic {
 public:
  void SetText(const CString& text) { SetWindowText(text); }  // sets the window text, which is not drawn
  void SetSelected(bool selected);
  int SetImage(const wchar_t* path);  // 0, and no picture, if the file cannot be read

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;  // both give it its fixed size, created or taken from a dialog
  void PreSubclassWindow() override;
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  bool m_bSelected = false;
  CImage m_image;
};

}  // namespace morvane
