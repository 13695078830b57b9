/*
 * Draws nine-patch pictures, found by resource id, into a rectangle. While painting, that
 * rectangle is the client area less the margins, so a left margin of 10 starts the picture at x
 * 10.
 */
#include "model/morvane/shell/frame.h"

#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"

namespace morvane {

void DrawFrame(HDC dc, UINT picture, const CRect& place) {
  const CImage image = controls::PictureId(picture).Get();
  controls::CPatchNine::DrawPatchNinePng(dc, &image, place.left, place.top, place.Width(), place.Height(), true);
}

void PaintFrame(CWnd* window, UINT picture, const CRect& margins) {
  CPaintDC dc(window);
  CRect place;
  window->GetClientRect(place);
  place.DeflateRect(margins.left, margins.top, margins.right, margins.bottom);
  DrawFrame(dc, picture, place);
}

}  // namespace morvane
