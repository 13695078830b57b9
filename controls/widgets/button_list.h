// A row of picture buttons with captions below, in one window.
#pragma once

#include <vector>

#include "controls/base/gdi_helper.h"
#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"

namespace controls {

struct ButtonListCtrlStyle {
  int nHMargin = 0;  // additional space between the buttons
  COLORREF clrNormalText = 0, clrHoverText = 0, clrPressedText = 0;
  int nTextExtraWidth = 0;   // how far the caption reaches beyond the button's right edge
  int nTextExtraHeight = 0;  // the same for the bottom edge
  int nFontHeight = 20;      // has no effect in style 0
};

// A click sends WM_COMMAND with the button's command to the parent.
class CButtonListCtrl : public CZoltWnd {
  DECLARE_DYNCREATE(CButtonListCtrl)

 public:
  enum Button_Config { kStyle0, kStyle1 };
  enum Button_State : UINT { kNormal, kHover, kPressed, kDisabled };

  CButtonListCtrl();  // makes the program the current resource module
  BOOL Create(const wchar_t*, const wchar_t*, DWORD style, const RECT& rect, CWnd* parent, UINT id, void* = nullptr);

  // `normal` to `disabled`: pictures of the skin. `text`: the caption, a line break, and a hint that is not shown.
  // Returns the index of the button. Set the window's size after the last button.
  int AddButton(UINT command, UINT normal, UINT hover, UINT pressed, UINT disabled, const wchar_t* text);
  void SetBtnState(UINT index, UINT state);  // a Button_State
  int GetButtonCount() const { return static_cast<int>(buttons_.size()); }
  int GetButtonWidth() const { return buttons_.empty() ? 0 : buttons_[0].size.cx; }
  int GetButtonHeight() const { return buttons_.empty() ? 0 : buttons_[0].size.cy; }
  int GetWidth() const;
  int GetHeight() const;

  void SetBtnsStyle(int which, ButtonListCtrlStyle style);  // `which`: 0 or 1
  int GetBtnsHMarign(int which) const { return styles_[which != 0].nHMargin; }
  COLORREF GetTextColorAndTextStyle(Button_Config which, Button_State state) const;
  void SetButtonConfig(int style);  // the style to use: 0, or 1 for the second skin
  void SetShadowflag(bool shadow);  // true: the buttons ignore the mouse
  // `flag`: nonzero: the parent shows through behind the buttons; 0: the bar draws its own background. `picture` has no
  // effect.
  void SetBkgImg(UINT picture, int flag);

 protected:
  afx_msg void OnPaint();
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

 private:
  struct Button {
    UINT command;
    PictureId normal, hover, pressed, disabled;
    CString caption;
    CSize size;
    int left;
    bool isDisabled = false;
  };

  const ButtonListCtrlStyle& Style() const { return styles_[style_]; }
  CRect RectOf(int index) const;         // without the caption
  CRect CaptionRectOf(int index) const;  // with the caption
  int ButtonAt(CPoint point) const;      // −1: none, or it cannot be pressed
  void DrawButton(CDC* dc, int index) const;
  void Repaint(int index);
  void Hover(int index);
  void Press(int index);

  std::vector<Button> buttons_;
  ButtonListCtrlStyle styles_[2] = {{0, RGB(92, 92, 92), RGB(92, 92, 92), RGB(92, 92, 92), 3, -3},
                                    {0, RGB(165, 114, 9), RGB(12, 163, 161), RGB(209, 146, 34), 3, 0}};
  Button_Config style_ = kStyle0;
  int hovered_ = -1, pressed_ = -1;
  HoverTracker tracker_;
  bool shadow_ = false, parentShows_ = false;
};

}  // namespace controls
