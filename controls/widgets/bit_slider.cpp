/*
 * Draws a slider from two skin pictures and turns mouse, wheel and keys into a position. Thumb
 * converts the position to pixels and DragTo converts pixels back. A drag lasts as long as the
 * mouse capture: a press on the thumb takes it, and its loss, for whatever reason, ends the drag
 * and notifies the parent. SetPos and SetRange never notify.
 */
#include "controls/widgets/bit_slider.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "controls/base/erase_before_paint.h"
#include "controls/base/messages.h"

namespace controls {

BEGIN_MESSAGE_MAP(CBitSlider, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONDBLCLK()
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_WM_CAPTURECHANGED()
  ON_WM_MOUSEWHEEL()
  ON_WM_KEYDOWN()
  ON_WM_GETDLGCODE()
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

BOOL CBitSlider::Create(DWORD style, const RECT& rect, CWnd* parent, UINT track, UINT thumb, UINT id) {
  // The pictures must be known before the window is created, because its size comes from them.
  track_ = track, thumb_ = thumb;
  const CImage trackPicture = track_.Get(), thumbPicture = thumb_.Get();
  const CSize size(trackPicture.GetWidth(), std::max(trackPicture.GetHeight(), thumbPicture.GetHeight()));
  return CZoltWnd::Create(style, CRect(CPoint(rect.left, rect.top), size), parent, id);
}

void CBitSlider::SetRange(int minimum, int maximum, BOOL redraw) {
  minimum_ = minimum, maximum_ = maximum;
  position_ = (minimum + maximum) / 2;
  if (redraw && m_hWnd) Invalidate();
}

// Keeps the position as given, even outside the range, and repaints only on a change.
void CBitSlider::SetPos(int position) {
  if (std::exchange(position_, position) != position && m_hWnd) Invalidate();
}

void CBitSlider::SetBkColor(COLORREF colour) {
  background_.CreateSolidBrush(colour);
  if (m_hWnd) Invalidate();
}

int CBitSlider::GetThumbTravel() const {
  CRect client;
  GetClientRect(client);
  return std::max(0, client.Width() - thumb_.Get().GetWidth());
}

CRect CBitSlider::Thumb() const {
  const CImage picture = thumb_.Get();
  // std::clamp needs an upper bound not below the lower one, hence the std::max for a reversed
  // range. In 0 to 100 with 142 pixels of travel, position 52 puts the thumb at 73.84, rounded to
  // 74.
  const int range = maximum_ - minimum_,
            passed = std::clamp(position_, minimum_, std::max(minimum_, maximum_)) - minimum_;
  const int left = range > 0 ? static_cast<int>(std::lround(1.0 * GetThumbTravel() * passed / range)) : 0;
  return CRect(CPoint(left, 0), CSize(picture.GetWidth(), picture.GetHeight()));
}

void CBitSlider::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  if (background_.m_hObject) dc.FillRect(client, &background_);
  const CImage track = track_.Get();
  track.Draw(dc, 0, (client.Height() - track.GetHeight()) / 2);
  thumb_.Get().Draw(dc, Thumb().left, 0);
}

// --- The user

void CBitSlider::NotifyParent() {
  // Posted, so the parent handles it after the slider has finished the current message. It carries
  // no position; the parent has to ask GetPos.
  GetParent()->PostMessage(WM_BITSLIDER_CHANGED, static_cast<WPARAM>(GetDlgCtrlID()));
}

void CBitSlider::DragTo(int x) {
  // Centres the thumb on the mouse: with a thumb of 18 and a travel of 142, x = 80 gives left 71,
  // and 71 / 142 of 0 to 100 is 50.
  const int travel = GetThumbTravel(), left = std::clamp(x - thumb_.Get().GetWidth() / 2, 0, travel);
  if (travel > 0) SetPos(minimum_ + static_cast<int>(std::lround(1.0 * (maximum_ - minimum_) * left / travel)));
}

void CBitSlider::StepBy(int distance) {
  // A position outside the range comes back into it at the first step. The parent is notified even
  // when the thumb already stood at the end.
  SetPos(std::clamp(position_ + distance, minimum_, std::max(minimum_, maximum_)));
  NotifyParent();
}

void CBitSlider::OnLButtonDown(UINT flags, CPoint point) {
  const bool onThumb = isDragged_ = Thumb().PtInRect(point);
  // Capture the mouse before the slider takes the focus: the field that loses the focus may open a message box, and the
  // mouse button is then released over that box.
  if (onThumb) SetCapture();
  CZoltWnd::OnLButtonDown(flags, point);
  // Uses the local, not `isDragged_`: a message box opened during the base call may have taken the
  // capture and cleared the member, and the press would then pass for a click on the track.
  if (onThumb) return;
  DragTo(point.x);
  NotifyParent();
}

void CBitSlider::OnMouseMove(UINT flags, CPoint point) {
  if (isDragged_) DragTo(point.x);
  CZoltWnd::OnMouseMove(flags, point);
}

void CBitSlider::OnLButtonUp(UINT, CPoint) {
  // Releasing the capture brings WM_CAPTURECHANGED, and that handler ends the drag and notifies.
  if (GetCapture() == this) ReleaseCapture();
}

void CBitSlider::OnCaptureChanged(CWnd*) {
  // The flag is cleared as it is read, so a drag notifies once.
  if (std::exchange(isDragged_, false)) NotifyParent();
}

BOOL CBitSlider::OnMouseWheel(UINT, short delta, CPoint) {
  constexpr int kUnitsPerStep = -30;  // a notch away from the user moves 4 steps back
  StepBy(delta / kUnitsPerStep);
  return TRUE;
}

void CBitSlider::OnKeyDown(UINT key, UINT repeat, UINT flags) {
  // A fortieth of the range, but at least 1: 100 gives 2, and 20 gives 1 where the division alone
  // would give 0.
  const int step = std::max(1, (maximum_ - minimum_) / 40);
  if (key == VK_LEFT || key == VK_UP) return StepBy(-step);
  if (key == VK_RIGHT || key == VK_DOWN) return StepBy(step);
  CZoltWnd::OnKeyDown(key, repeat, flags);
}

BOOL CBitSlider::OnSetCursor(CWnd*, UINT, UINT) {
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

}  // namespace controls
