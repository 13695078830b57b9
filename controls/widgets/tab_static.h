// A label that looks like a tab: a picture with a text, or a plain colour. It stays pressed until its owner lets it go.
#pragma once

#include "controls/base/gdi_helper.h"
#include "platform/classes/controls.h"

namespace controls {

class CTabStatic : public CStatic {
  DECLARE_DYNCREATE(CTabStatic)

 public:
  // Takes the place of a dialog's label: its text, rectangle and id. FALSE when there is none.
  BOOL CreateFromStatic(UINT id, CWnd* dialog);

  void SetStcText(const CString& text, COLORREF normal, COLORREF pressed, UINT fontHeight);
  BOOL SetImage(const CString& type, UINT normal, UINT pressed);  // of the skin; the label takes the size of the first
  void SetBackColor(COLORREF colour);                             // in place of picture and text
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
