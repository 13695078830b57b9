// A thin vertical scroll bar without arrows.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"

namespace controls {

// Notifies its parent with WM_VSCROLLBAR_NOTIFY. The thumb fills the bar when the whole content is visible.
class CSimpleVerScrollBar : public CSkinScrollBar {
  DECLARE_DYNCREATE(CSimpleVerScrollBar)

 public:
  static constexpr int kWidth = 6;

  CSimpleVerScrollBar();

 protected:
  CRect GetThumb() const override;
  void Paint(CDC* dc) const override;
};

}  // namespace controls
