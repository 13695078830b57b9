/*
 * Loads a picture from a file or from memory and paints it over a checkerboard. Loading only
 * replaces the picture; ShowPicture has to follow, to start the player and ask for a repaint. The
 * player then requests further repaints through the timer.
 */
#include "controls/widgets/picture_ex.h"

#include "controls/base/gdi_helper.h"

namespace controls {

BEGIN_MESSAGE_MAP(CPictureEx, CStatic)
  ON_WM_PAINT()
  ON_WM_TIMER()
END_MESSAGE_MAP()

BOOL CPictureEx::LoadPictureFile(const wchar_t* path) {
  // The player was given a pointer to picture_, so it is stopped before the picture changes.
  UnLoad();
  return picture_.LoadUpright(path);
}

BOOL CPictureEx::LoadFromBuffer(const void* data, DWORD size) {
  UnLoad();
  return picture_.Load(ResourceBytes(static_cast<const BYTE*>(data), size));
}

void CPictureEx::UnLoad() {
  Stop();
  picture_.Clear();
}

CString CPictureEx::GetKind() const {
  const UINT format = picture_.GetImageFormat();
  return format == VqtImage::kPng ? L"png" : format == VqtImage::kGif ? L"gif" : L"";
}

BOOL CPictureEx::ShowPicture() {
  player_.Play(m_hWnd, &picture_);
  Invalidate();
  return !picture_.IsNull() && !picture_.IsAnimation() && picture_.GetImageFormat() != VqtImage::kPng;
}

void CPictureEx::OnTimer(UINT_PTR id) {
  if (player_.OnTimer(id)) Invalidate();
}

void CPictureEx::OnPaint() {
  CPaintDC dc(this);
  PictureId(L"PNG", 32791, true).Get().Draw(dc, 0, 0);
  if (picture_.IsNull()) return;
  CRect client;
  GetClientRect(client);
  CSize size;
  picture_.GetImageSize(&size);
  const bool fits = size.cx <= client.Width() && size.cy <= client.Height();
  // An animation of 2 x 1 in a control of 100 x 80 keeps its size; one of 200 x 50 is stretched to
  // 100 x 80.
  if (!picture_.IsAnimation() || !fits) size = client.Size();
  Gdiplus::Graphics(dc).DrawImage(picture_.GetImage(), 0, 0, size.cx, size.cy);
}

}  // namespace controls
