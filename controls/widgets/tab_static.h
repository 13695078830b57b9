// A label that looks like a tab: a picture with a text, or one colour. After a click it stays pressed until
// SetPressedFlag(false).
#pragma once

#include "controls/base/gdi_helper.h"
#include "platform/classes/controls.h"

namespace controls {

class CTabStatic : public CStatic {
  DECLARE_DYNCREATE(CTabStatic)

 public:
  // Replaces a label of the dialog template, with its text, place and id. FALSE if there is none.
  BOOL CreateFromStatic(UINT id, CWnd* dialog);

  void SetStcText(const CString& text, COLORREF normal, COLORREF pressed, UINT fontHeight);
  // Pictures of the skin; the label takes the size of `normal`.
  BOOL SetImage(const CString& type, UINT normal, UINT pressed);
  void SetBackColor(COLORREF colour);  // drawn in place of picture and text
  void SetPressedFlag(bool pressed);

 protected:
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  DECLARE_MESSAGE_MAP()

 private:
  PictureId pictures_[2];  // normal, pressed
  CString text_;
  COLORREF colours_[2] = {0, 0x00AA4B};
  int fontHeight_ = 22;
  bool pressed_ = false;
  COLORREF background_ = CLR_INVALID;
};

}  // namespace controls
