// A grid of colours to choose from, eight in a row. It subclasses a static control of the dialog.
#pragma once

#include <span>

#include "controls/base/hover.h"
#include "platform/classes/controls.h"

namespace controls {

// All grids share these colours while the program runs.
std::span<const COLORREF> GetBasicColours();
std::span<COLORREF> GetCustomColours();  // white until the user stores colours there

// Notifies its parent of a chosen colour with WM_COLOURGRID_PICK; wParam: the colour.
class CColourPopup : public CStatic {
 public:
  void Init(std::span<const COLORREF> colours) { colours_ = colours; }
  void Layout();  // resizes the control to its cells, and selects the last picked colour

  int GetSelected() const { return selected_; }  // -1: none
  void Select(int index);                        // does not notify the parent

  BOOL PreTranslateMessage(MSG* message) override;

 private:
  afx_msg LRESULT OnNcHitTest(CPoint) { return HTCLIENT; }
  afx_msg void OnPaint();
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnLButtonDown(UINT flags, CPoint point) { SetFocus(); }
  afx_msg void OnLButtonUp(UINT flags, CPoint point) { Pick(CellAt(point)); }
  DECLARE_MESSAGE_MAP()

  int Count() const { return static_cast<int>(colours_.size()); }
  CRect GetCell(int index) const;
  int CellAt(CPoint point) const;  // −1: none
  void Highlight(int index);
  void Pick(int index);

  std::span<const COLORREF> colours_;
  COLORREF picked_ = RGB(255, 255, 255);
  int hot_ = -1, selected_ = -1;
  HoverTracker tracker_;
};

}  // namespace controls
