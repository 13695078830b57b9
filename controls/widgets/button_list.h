// A row of picture buttons with a caption under each, drawn as one window.
#pragma once

#include <vector>

#include "controls/base/gdi_helper.h"
#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"

namespace controls {

struct ButtonListCtrlStyle {
  int nHMargin = 0;  // more room between the buttons
  COLORREF clrNormalText = 0, clrHoverText = 0, clrPressedText = 0;
  int nTextExtraWidth = 0;   // how far the caption reaches beyond the button's right edge
  int nTextExtraHeight = 0;  // and below its picture
  int nFontHeight = 20;      // counts for style 1 only
};

// A click sends WM_COMMAND with the button's command to the parent.
class CButtonListCtrl : public CZoltWnd {
  DECLARE_DYNCREATE(CButtonListCtrl)

 public:
  enum Button_Config { kStyle0, kStyle1 };
  enum Button_State : UINT { kNormal, kHover, kPressed, kDisabled };

  CButtonListCtrl();  // makes the program the current resource module
  BOOL Create(const wchar_t*, const wchar_t*, DWORD style, const RECT& rect, CWnd* parent, UINT id, void* = nullptr);

  // Four pictures of the skin, and a caption that ends with a line break; what follows it is a hint, and not shown.
  // Gives the button's index. Size the window afterwards.
  int AddButton(UINT command, UINT normal, UINT hover, UINT pressed, UINT disabled, const wchar_t* text);
  void SetBtnState(UINT index, UINT state);  // a Button_State
  int GetButtonCount() const { return static_cast<int>(buttons_.size()); }
  int GetButtonWidth() const { return buttons_.empty() ? 0 : buttons_[0].size.cx; }
  int GetButtonHeight() const { return buttons_.empty() ? 0 : buttons_[0].size.cy; }
  int GetWidth() const;
  int GetHeight() const;

  void SetBtnsStyle(int which, ButtonListCtrlStyle style);  // of the two styles
  int GetBtnsHMarign(int which) const { return styles_[which != 0].nHMargin; }
  COLORREF GetTextColorAndTextStyle(Button_Config which, Button_State state) const;
  void SetButtonConfig(int style);  // the one in use: 0, or 1 for the second skin
  void SetShadowflag(bool shadow);  // the mouse does nothing any more
  // The picture that the parent paints behind the bar shows through when the flag is set. Else the bar has one of its
  // own.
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
  CRect RectOf(int index) const;         // of the picture
  CRect CaptionRectOf(int index) const;  // the same with the room for the caption
  int ButtonAt(CPoint point) const;      // −1 beside the buttons, on a disabled one, and when nothing may be pressed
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
