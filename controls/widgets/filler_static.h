// A field that shows a colour or a picture, and lights up under the mouse.
#pragma once

#include "controls/base/hover.h"
#include "controls/base/nine_patch.h"
#include "platform/classes/controls.h"

namespace controls {

class CFillerStatic : public CStatic {
  DECLARE_DYNCREATE(CFillerStatic)

 public:
  // Takes the place of a dialog's static, with its id and 3 pixels more on each side. 0 when there is none.
  int CreateFromStatic(UINT id, CWnd* dialog);

  int SetColor(COLORREF colour);  // 1; the field shrinks to 20 x 20, until it gets a picture again
  // 0 when it cannot be shown. Of "x.psa" it shows the first frame, of "x.seq" the picture "x.png".
  int SetImage(const CString& path);

  // Disabled it is grey, and takes neither colours nor pictures.
  void DisableFiller();
  void EnableFiller();
  bool GetStatus() const { return status_; }
  void SetStatus(bool status) { status_ = status; }  // a note of the owner

  static void SetSmartPhoneFlag(bool on);  // without it pure blue stands for "none" and is shown in grey

  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();

 protected:
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  void DrawColor(CDC* dc, const CRect& client) const;
  void DrawImage(CDC* dc, const CRect& client) const;
  void Resize(CSize size);
  void SetEnabled(bool enabled);

  NinePatch picture_;  // when empty, the colour is shown
  COLORREF colour_ = RGB(255, 0, 255);
  bool status_ = true, enabled_ = true;
  CSize pictureSize_;  // of the window before it shrank for a colour
  HoverTracker tracker_;
};

}  // namespace controls
