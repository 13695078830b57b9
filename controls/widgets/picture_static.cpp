/*
 * Paints a borrowed picture on a grey ground, centred or shrunk to the control. SetImage hands the
 * same pointer to the player, whose timer leads to a repaint for each new frame.
 */
#include "controls/widgets/picture_static.h"

#include <algorithm>

namespace controls {

BEGIN_MESSAGE_MAP(CGdipImageStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_TIMER()
END_MESSAGE_MAP()

void CGdipImageStatic::SetImage(VqtImage* picture) {
  picture_ = picture;
  player_.Play(m_hWnd, picture);
  Invalidate();
}

void CGdipImageStatic::OnTimer(UINT_PTR id) {
  if (player_.OnTimer(id)) Invalidate();
}

void CGdipImageStatic::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, RGB(128, 128, 128));
  if (!picture_ || picture_->IsNull()) return;

  // A larger picture is shrunk to fit the control.
  SIZE size;
  picture_->GetImageSize(&size);
  // In a control of 100 x 80, a picture of 200 x 40 is drawn at (0, 20) with 100 x 40: each
  // direction shrinks on its own.
  const int x = std::max(0, (client.Width() - size.cx) / 2), y = std::max(0, (client.Height() - size.cy) / 2);
  const int width = std::min<int>(size.cx, client.Width()), height = std::min<int>(size.cy, client.Height());
  Gdiplus::Graphics(dc).DrawImage(picture_->GetImage(), x, y, width, height);
}

}  // namespace controls
