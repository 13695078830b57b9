// A dialog whose controls keep their distance to its edges.
#pragma once

#include <optional>
#include <vector>

#include "platform/classes/dialog.h"

namespace morvane {

class CAnchorDialog : public CDialog {
  DECLARE_DYNAMIC(CAnchorDialog)

 public:
  // A control that is anchored to two opposite edges grows with the dialog; with one it keeps its distance to that
  // edge.
  enum Edge { kTop = 1, kLeft = 2, kRight = 4, kBottom = 8 };
  void AddAnchor(int id, int edges);  // call it before OnInitDialog, which measures the distances

  BOOL OnInitDialog() override;

 protected:
  // Also behind radio buttons, check boxes and texts.
  virtual COLORREF GetBackgroundColor() const;

  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);  // takes the focus from an edit control
  DECLARE_MESSAGE_MAP()

 private:
  struct Anchor {
    int id, edges;
    std::optional<CRect> rect;  // nothing for a control that did not exist when the distances were measured
  };
  std::vector<Anchor> m_anchors;
  CSize m_measured;
  bool m_isMeasured = false;
  CBrush m_brush;
  COLORREF m_brushColor = CLR_INVALID;
};

}  // namespace morvane
