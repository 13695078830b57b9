// The picture of a main-menu style, which can be chosen.
#pragma once

#include "platform/classes/controls.h"
#include "platform/picture/image.h"

namespace morvane {

class CMenuSelectorStc : public CStatic {
 public:
  void SetText(const CString& text) { SetWindowText(text); }  // its name, for others: it shows the picture only
  void SetSelected(bool selected);
  int SetImage(const wchar_t* path);  // 0, and no picture, when it cannot be read

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;  // these two: it has one size, wherever it comes from
  void PreSubclassWindow() override;
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  bool m_bSelected = false;
  CImage m_image;
};

}  // namespace morvane
