// Picture buttons with a caption, on a transparent background.
#pragma once

#include <optional>

#include "controls/widgets/image_button.h"

namespace controls {

// Draws any caption at the right of the button.
class CImageButtonTransparent : public CImageButton {
 public:
  void SetTipName(const CString& caption, int fontHeight);
  void SetButtonConfig(int style);                    // 0, or 1 for the second skin: sets colours and place of the text
  void SetButtonTipOffset(int x, int y, bool fixed);  // `fixed`: use this offset in place of the style's
  void SetBackground(COLORREF) {}                     // the background is always transparent
  // The text's colour in style 0 or 1: normal for state 0, else active. Any other `style` is returned as the colour.
  static COLORREF GetTextColorAndTextOffset(int style, int state);

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  CString caption_;
  int fontHeight_ = 0;
  int style_ = 0;
  std::optional<CPoint> offset_;
};

// The base of the next four: pictures of the skin, and a fixed caption in the middle.
class CaptionButton : public CImageButton {
 protected:
  struct Style {
    UINT normal, hover, pressed;
    const wchar_t* caption;
    int fontHeight;
    COLORREF colour;
    CPoint offset, offsetPressed;  // of the caption, from the middle
  };
  explicit CaptionButton(const Style& style) : style_(style) {}
  void PreSubclassWindow() override;  // sets the pictures, and takes their size
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  const Style style_;
};

// Small buttons on a cell of the editor: "删除" and "编辑". They also send their parent, the cell, WM_MOUSELEAVE when
// the mouse leaves them.
class CellButton : public CaptionButton {
 public:
  afx_msg void OnMouseLeave();

 protected:
  using CaptionButton::CaptionButton;
  DECLARE_MESSAGE_MAP()
};
class CCtrlWndDelButton : public CellButton {
  DECLARE_DYNAMIC(CCtrlWndDelButton)
 public:
  CCtrlWndDelButton();
};
class CCtrlWndImpButton : public CellButton {
 public:
  CCtrlWndImpButton();
};

// Buttons beside a row of the editor's dialogs: "恢复" and "编辑". A button hides when the mouse moves from it out of
// its parent.
class RowButton : public CaptionButton {
 public:
  void StayShown() { stays_ = true; }  // does not hide when the mouse leaves
  afx_msg void OnMouseLeave();

 protected:
  using CaptionButton::CaptionButton;
  DECLARE_MESSAGE_MAP()

 private:
  bool stays_ = false;
};
class ZoltDeleteButton : public RowButton {
 public:
  ZoltDeleteButton();
};
class ZoltImportButton : public RowButton {
 public:
  ZoltImportButton();
};

// Looks like a link. The button is as large as its text, and keeps its upper right corner.
class CZoltLoginBtn : public CImageButton {
  DECLARE_DYNAMIC(CZoltLoginBtn)

 public:
  void SetWndRectInParent(CRect rect) { place_ = rect; }  // call before SetDrawText
  void SetDrawText(const CString& text, int fontHeight, bool underline);
  void ModifyWinRectBySelf();

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  CString text_;
  int fontHeight_ = 15;
  bool underline_ = false;
  CRect place_;
};

}  // namespace controls
