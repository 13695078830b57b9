/*
 * Keeps a copy of the editor's result and paints a phone with a screen picture on it. The two are
 * separate: Update stores the result and notifies the parent, while OnPaint draws only what
 * SetmDrawBmp was given.
 */
#include "controls/imageedit/images_preview_static.h"

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"
#include "controls/base/nine_patch.h"

namespace controls {

BEGIN_MESSAGE_MAP(CImagesPreviewStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
END_MESSAGE_MAP()

void CImagesPreviewStatic::Update(const Gdiplus::Bitmap* result, int width, int) {
  if (result && width) result_ = result->Clone();
  // SendMessage returns after the parent has handled it, so the result must be stored first.
  GetParent()->SendMessage(WM_IMAGE_EDIT_REDRAW);
}

void CImagesPreviewStatic::SetmDrawBmp(const Gdiplus::Bitmap* screen) {
  screen_ = screen;
  Invalidate();
}

void CImagesPreviewStatic::OnPaint() {
  constexpr UINT kPhone = 9235;
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, background_);
  const CSize size = size_ == CSize() ? client.Size() : size_;
  const CImage phone = PictureId(kPhone).Get();
  CPatchNine::DrawPatchNinePng(dc, &phone, 0, 0, size.cx, size.cy, true);
  // Before the first screen arrives, the phone is drawn empty.
  if (!screen_) return;
  Gdiplus::Graphics graphics(dc);
  graphics.SetInterpolationMode(Gdiplus::InterpolationModeHighQualityBicubic);
  graphics.DrawImage(screen_, 0, 0, size.cx, size.cy);
}

}  // namespace controls
