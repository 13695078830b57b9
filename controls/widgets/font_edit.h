// Three small controls: a field for a percentage, a label and a field with colours of their own.
#pragma once

#include "platform/classes/controls.h"

namespace controls {

// Shows a number within limits, followed by "%".
class CFontEdit : public CEdit {
 public:
  explicit CFontEdit(int fontHeight) : fontHeight_(fontHeight) {}

  void SetFontSize(int height) { fontHeight_ = height; }  // call before the window is created
  void SetLimitDigit(int lower, int upper) { lower_ = lower, upper_ = upper; }
  void SetWindowDigit(int value);
  // The typed number, moved into the limits; an empty field counts as 0. If other characters were typed, the last valid
  // number.
  int GetWindowDigit();

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  DECLARE_MESSAGE_MAP()

 private:
  int fontHeight_, lower_ = 0, upper_ = 1, value_ = 100;
};

class CFontStatic : public CStatic {
 public:
  explicit CFontStatic(int fontHeight) : fontHeight_(fontHeight) {}

  void SetFontSize(int height) { fontHeight_ = height; }  // call before the window is created
  void SetBkColor(COLORREF colour);

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  DECLARE_MESSAGE_MAP()

 private:
  int fontHeight_;
  CBrush background_{RGB(255, 255, 255)};
};

// Notifies its parent of each change with WM_EDIT_TEXT_CHANGED, with its id in wParam.
class CCommonEdit : public CEdit {
 public:
  void SetTextColor(COLORREF colour);
  void SetBkgColor(COLORREF colour);

 protected:
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  afx_msg void OnEnChange();
  DECLARE_MESSAGE_MAP()

 private:
  COLORREF text_ = RGB(0, 0, 0);
  CBrush background_{RGB(255, 255, 255)};
};

}  // namespace controls
