#include "controls/widgets/picture_static.h"

#include <algorithm>

namespace controls {

BEGIN_MESSAGE_MAP(CGdipImageStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_TIMER()
END_MESSAGE_MAP()

namespace {
constexpr UINT_PTR kNextFrame = 1;
}

void CGdipImageStatic::SetImage(VqtImage* picture) {
  KillTimer(kNextFrame);
  picture_ = picture;
  if (picture_ && picture_->IsAnimation()) return ShowFrame(0);
  Invalidate();
}

void CGdipImageStatic::ShowFrame(UINT frame) {
  frame_ = frame;
  picture_->SelectActiveFrame(static_cast<int>(frame));
  SetTimer(kNextFrame, static_cast<UINT>(picture_->GetFrameDuration(frame)));
  Invalidate();
}

void CGdipImageStatic::OnTimer(UINT_PTR) {
  ShowFrame((frame_ + 1) % picture_->GetFrameCount());
}

void CGdipImageStatic::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, RGB(128, 128, 128));
  if (!picture_ || picture_->IsNull()) return;

  // A larger picture is squeezed into the control.
  SIZE size;
  picture_->GetImageSize(&size);
  const int x = std::max(0, (client.Width() - size.cx) / 2), y = std::max(0, (client.Height() - size.cy) / 2);
  const int width = std::min<int>(size.cx, client.Width()), height = std::min<int>(size.cy, client.Height());
  Gdiplus::Graphics(dc).DrawImage(picture_->GetImage(), x, y, width, height);
}

}  // namespace controls
