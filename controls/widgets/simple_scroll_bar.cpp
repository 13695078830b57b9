/*
 * Draws a bar from two stretchable pictures, track and thumb, and leaves the mouse and the
 * position to CSkinScrollBar.
 */
#include "controls/widgets/simple_scroll_bar.h"

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"
#include "controls/base/nine_patch.h"

namespace controls {

IMPLEMENT_DYNCREATE(CSimpleVerScrollBar, CZoltWnd)

namespace {
// The base keeps a reference to this, so it must outlive the bars. A wheel step of 120 units moves
// 120 / 6 = 20 pixels.
constexpr ScrollBarLook kLook = {.vertical = true, .notice = WM_VSCROLLBAR_NOTIFY, .wheelUnits = 6};
constexpr UINT kTrackPicture = 9284, kThumbPicture = 9287;  // normal; the next two numbers: under the mouse, pressed
}  // namespace

CSimpleVerScrollBar::CSimpleVerScrollBar() : CSkinScrollBar(kLook) {
  m_strClassName = L"SimpleScrollBar";
}

CRect CSimpleVerScrollBar::GetThumb() const {
  const CSize bar = GetSize();
  const CRect thumb = CSkinScrollBar::GetThumb();
  // Keeps the base's extent along the bar but takes its full breadth. An empty thumb becomes the
  // whole bar.
  return thumb.Width() ? CRect(thumb.left, 0, thumb.right, bar.cy) : CRect(CPoint(), bar);
}

void CSimpleVerScrollBar::Paint(CDC* dc) const {
  // A press outranks hovering: state 2 selects pictures 9286 and 9289.
  const UINT state = IsPressed() ? 2 : IsHovered() ? 1 : 0;
  NinePatch::FromMarks(PictureId(kTrackPicture + state).Get())
      .Draw(*dc, SwapAxesIfVertical(CRect(CPoint(), GetSize())));
  NinePatch::FromMarks(PictureId(kThumbPicture + state).Get()).Draw(*dc, SwapAxesIfVertical(GetThumb()));
}

}  // namespace controls
