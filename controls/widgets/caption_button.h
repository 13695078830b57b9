// Picture buttons with a caption of their own, on clear ground: one sees their parent around them.
#pragma once

#include <optional>

#include "controls/widgets/image_button.h"

namespace controls {

// Any text, at the right.
class CImageButtonTransparent : public CImageButton {
 public:
  void SetTipName(const CString& caption, int fontHeight);
  void SetButtonConfig(int style);                    // 0, or 1 for the second skin: colours, and where the text stands
  void SetButtonTipOffset(int x, int y, bool fixed);  // fixed: whatever the style says
  void SetBackground(COLORREF) {}                     // always clear
  // Of the text: in state 0 at rest, else active. What is no style is taken for a colour.
  static COLORREF GetTextColorAndTextOffset(int style, int state);

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  CString caption_;
  int fontHeight_ = 0;
  int style_ = 0;
  std::optional<CPoint> offset_;
};

// The common part of the next four: pictures of the skin, and a fixed text in their middle.
class CaptionButton : public CImageButton {
 protected:
  struct Style {
    UINT normal, hover, pressed;
    const wchar_t* caption;
    int fontHeight;
    COLORREF colour;
    CPoint offset, offsetPressed;  // from the middle
  };
  explicit CaptionButton(const Style& style) : style_(style) {}
  void PreSubclassWindow() override;  // takes the pictures, and their size
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  const Style style_;
};

// Small ones on a cell of the editor: "删除" and "编辑". They tell the cell, too, when the mouse leaves them.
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

// Those beside a row of the editor's dialogs: "恢复" and "编辑". They hide when the mouse leaves their parent.
class RowButton : public CaptionButton {
 public:
  void StayShown() { stays_ = true; }  // wherever the mouse goes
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

// A text like a link. The button has the size of its text, and keeps its upper right corner.
class CZoltLoginBtn : public CImageButton {
  DECLARE_DYNAMIC(CZoltLoginBtn)

 public:
  void SetWndRectInParent(CRect rect) { place_ = rect; }  // before the first text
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
