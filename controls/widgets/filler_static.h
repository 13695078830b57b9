// A field that shows a colour or a picture, and is highlighted under the mouse.
#pragma once

#include "controls/base/hover.h"
#include "controls/base/nine_patch.h"
#include "platform/classes/controls.h"

namespace controls {

class CFillerStatic : public CStatic {
  DECLARE_DYNCREATE(CFillerStatic)

 public:
  // Replaces a static control of the dialog template, and is 3 pixels larger on each side. 0 if there is none.
  int CreateFromStatic(UINT id, CWnd* dialog);

  int SetColor(COLORREF colour);  // returns 1; the field shrinks to 20 x 20 until it gets a picture
  // 0 if the picture cannot be shown. For "x.psa" it shows the first frame, for "x.seq" the picture "x.png".
  int SetImage(const CString& path);

  // A disabled field is grey, and ignores SetColor and SetImage.
  void DisableFiller();
  void EnableFiller();
  bool GetStatus() const { return status_; }
  // Only changes what GetStatus returns; DisableFiller and EnableFiller set it, too.
  void SetStatus(bool status) { status_ = status; }

  static void SetSmartPhoneFlag(bool on);  // false: pure blue stands for "no colour", and is shown in grey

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

  NinePatch picture_;  // if empty, the colour is shown
  COLORREF colour_ = RGB(255, 0, 255);
  bool status_ = true, enabled_ = true;
  CSize pictureSize_;  // the window's size before it shrank for a colour
  HoverTracker tracker_;
};

}  // namespace controls
