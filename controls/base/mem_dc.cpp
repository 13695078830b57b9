#include "controls/base/mem_dc.h"

namespace controls {

CMemDC::CMemDC(CDC* target, const CRect* area, int copyBack, CBitmap* bitmap, int fill)
    : target_(target), copyBack_(copyBack != 0) {
  if (area) {
    area_ = *area;
  } else {
    target->GetClipBox(area_);
  }
  CreateCompatibleDC(target);
  if (!bitmap) canvas_.CreateCompatibleBitmap(target, area_.Width(), area_.Height());
  SelectObject(bitmap ? bitmap : &canvas_);
  SetWindowOrg(area_.TopLeft());
  if (!bitmap && fill) FillSolidRect(area_, target->GetBkColor());
}

CMemDC::~CMemDC() {
  if (copyBack_) {
    target_->BitBlt(area_.left, area_.top, area_.Width(), area_.Height(), this, area_.left, area_.top, SRCCOPY);
  }
  DeleteDC();  // first: the bitmap is still selected in it
}

HBITMAP CMemDC::GetBitmap() {
  return static_cast<HBITMAP>(canvas_.Detach());
}

}  // namespace controls
