// A line of text on a transparent background.
#pragma once

#include "controls/base/caption.h"
#include "platform/classes/controls.h"

namespace controls {

class ZoltStatic : public CStatic {
  DECLARE_DYNCREATE(ZoltStatic)

 public:
  void InitFont(const CString& face, int height, COLORREF colour, bool underline = false);
  void SetWndText(const CString& text);  // shown in place of the window's text, unless empty

 protected:
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CFont* font_ = GetSharedFont(19);
  COLORREF colour_ = RGB(47, 65, 12);
  CString text_;
};

}  // namespace controls
