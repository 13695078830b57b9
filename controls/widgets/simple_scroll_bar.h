// A thin upright scroll bar without arrows.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"

namespace controls {

// WM_VSCROLLBAR_NOTIFY. The thumb fills the bar when all of the content fits.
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
