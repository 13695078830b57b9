// A button of two halves, of which the left one has a caption.
#pragma once

#include <optional>

#include "controls/widgets/image_button.h"

namespace controls {

// A click posts WM_DOUBLEBTN_LEFT or WM_DOUBLEBTN_RIGHT to the parent. SetImage and the like set the pictures of the
// left half. The window is as large as both halves.
class CDoubleButton : public CImageButton {
 public:
  void SetRightImage(const wchar_t* type, UINT id, bool ofControls);
  void SetRightHilitImage(const wchar_t* type, UINT id, bool ofControls) { rightHover_ = {type, id, ofControls}; }
  void SetRightSelectedImage(const wchar_t* type, UINT id, bool ofControls) { rightPressed_ = {type, id, ofControls}; }

  // Sets the picture to draw behind both halves. The drawn part begins SetRightSpace + 4 pixels left of the picture's
  // right edge. `fromParent`: nothing is drawn, the parent shows through.
  void SetBackgroundImage(const wchar_t* type, UINT id, bool ofControls, int fromParent);
  void SetRightSpace(int space) { rightSpace_ = space; }
  void SetBackground(COLORREF) {}  // the background is always transparent

  void SetTheTip(const CString& caption, int fontHeight);
  void SetButtonConfig(int style);                    // 0, or 1 for the second skin: sets colours and place of the text
  void SetButtonTipOffset(int x, int y, bool fixed);  // `fixed`: use this offset in place of the style's
  // The text's colour in style 0 or 1, for state 0 normal, 1 hover, else pressed. Any other `style` is returned as the
  // colour.
  static COLORREF GetTextColorAndTextOffset(int style, int state);

  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  PictureId right_, rightHover_, rightPressed_, background_;
  int rightSpace_ = 0;
  CString caption_;
  int fontHeight_ = 0;
  int style_ = 0;
  std::optional<int> offset_;  // moves the text down
  bool isOverRight_ = false;
};

}  // namespace controls
