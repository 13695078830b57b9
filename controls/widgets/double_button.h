// A button of two halves: the left one has a caption.
#pragma once

#include <optional>

#include "controls/widgets/image_button.h"

namespace controls {

// A click posts WM_DOUBLEBTN_LEFT or WM_DOUBLEBTN_RIGHT to the parent. The pictures of the base are those of the
// left half; the window is as large as both together.
class CDoubleButton : public CImageButton {
 public:
  void SetRightImage(const wchar_t* type, UINT id, bool ofControls);
  void SetRightHilitImage(const wchar_t* type, UINT id, bool ofControls) { rightHover_ = {type, id, ofControls}; }
  void SetRightSelectedImage(const wchar_t* type, UINT id, bool ofControls) { rightPressed_ = {type, id, ofControls}; }

  // Behind the halves: the part of a picture that ends `space` and 4 before its right edge. With the flag the parent
  // has painted it already, and shows through.
  void SetBackgroundImage(const wchar_t* type, UINT id, bool ofControls, int fromParent);
  void SetRightSpace(int space) { rightSpace_ = space; }
  void SetBackground(COLORREF) {}  // always clear

  void SetTheTip(const CString& caption, int fontHeight);
  void SetButtonConfig(int style);                    // 0, or 1 for the second skin: colours, and where the text stands
  void SetButtonTipOffset(int x, int y, bool fixed);  // fixed: whatever the style says
  // Of the text, in state 0 normal, 1 hover, else pressed. What is no style is taken for a colour.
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
  std::optional<int> offset_;  // how much lower the text stands
  bool isOverRight_ = false;
};

}  // namespace controls
