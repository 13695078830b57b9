/*
 * Places, finds and draws the eight handles of a rectangle. Update must run again after each
 * change of the rectangle, because the handles keep their own coordinates.
 */
#include "controls/imageedit/images_rect.h"

namespace controls {

void CImagesRect::Update() {
  const CPoint middle = CenterPoint();
  handles_ = {
      {DIR_LEFT_TOP, GetLittleRect(left, top)},       {DIR_LEFT, GetLittleRect(left, middle.y)},
      {DIR_LEFT_BOTTOM, GetLittleRect(left, bottom)}, {DIR_RIGHT_TOP, GetLittleRect(right, top)},
      {DIR_RIGHT, GetLittleRect(right, middle.y)},    {DIR_RIGHT_BOTTOM, GetLittleRect(right, bottom)},
      {DIR_TOP, GetLittleRect(middle.x, top)},        {DIR_BOTTOM, GetLittleRect(middle.x, bottom)},
  };
}

RECT_DIR CImagesRect::HitTest(CPoint point) const {
  // The map is ordered by RECT_DIR, so where handles of a small rectangle overlap, the lower value
  // wins.
  for (const auto& [direction, handle] : handles_)
    if (handle.PtInRect(point)) return direction;
  return PtInRect(point) ? DIR_INSIDE : DIR_OUTSIDE;
}

void CImagesRect::OnDraw(CDC* dc) const {
  constexpr COLORREF kBlue = RGB(0, 128, 255);
  const int saved = dc->SaveDC();
  CPen white(PS_SOLID, 1, RGB(255, 255, 255)), dotted(PS_DOT, 1, kBlue);
  dc->SelectStockObject(NULL_BRUSH);
  for (CPen* pen : {&white, &dotted}) {
    dc->SelectObject(pen);
    dc->Rectangle(*this);
  }
  const CBrush blue(kBlue);
  for (const auto& [direction, handle] : handles_) dc->FillRect(handle, &blue);
  // Takes the local pens out of the device context before they are destroyed.
  dc->RestoreDC(saved);
}

}  // namespace controls
