/*
 * Keeps the crop as a rectangle in picture pixels, and derives from it both the frame on the
 * screen and the result in the preview. Zoom, scroll offset and the centring of a small picture
 * link screen and picture positions. Dragging or resetting the frame, or turning the picture,
 * reads the crop from the screen again; scrolling and zooming keep the crop and move the frame
 * instead. Adjustments start from the turned picture and go into the working copy, which feeds the
 * screen and the result. Set the required size before loading, as it decides the first zoom.
 */
#include "controls/imageedit/images_static.h"

#include <algorithm>
#include <utility>

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"
#include "controls/imageedit/image_edit_helper.h"
#include "platform/picture/orientation.h"

namespace controls {

// WM_COMMAND has no entry, because the virtual OnCommand receives it.
BEGIN_MESSAGE_MAP(CImagesStatic, CStatic)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
  ON_WM_HSCROLL()
  ON_WM_VSCROLL()
  ON_WM_MOUSEMOVE()
  ON_WM_SETCURSOR()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
  ON_WM_LBUTTONDBLCLK()
  ON_WM_RBUTTONDOWN()
  ON_WM_CAPTURECHANGED()
END_MESSAGE_MAP()

namespace {

// In order: apply, turn left, turn right, zoom in, zoom out. OnCommand uses the zoom step only if
// the message is 0.
constexpr struct {
  UINT command;
  const wchar_t* text;  // null: a separator
  UINT message;         // sent to the editor, or 0
  float zoom;           // the change of the zoom
} kMenu[] = {
    {7100, L"应用", WM_IMAGE_EDIT_APPLY, 0},
    {7103, nullptr, 0, 0},
    {7101, L"左旋转", WM_IMAGE_EDIT_ROTATE_LEFT, 0},
    {7102, L"右旋转", WM_IMAGE_EDIT_ROTATE_RIGHT, 0},
    {7103, nullptr, 0, 0},
    {7104, L"放大", 0, 0.5f},
    {7105, L"缩小", 0, -0.5f},
};

// Moves a range into the picture, unless it is longer than the picture.
int MoveInside(int begin, int length, int picture) {
  // std::clamp needs an upper bound that is not below the lower one. A range of 100 that begins at
  // 950 in a picture of 1000 moves to 900.
  return length > picture ? begin : std::clamp(begin, 0, picture - length);
}

// The result may lie outside the range, as ScrollTo limits it. A line is a tenth of the range but
// at least 1, so the arrows still work in a short range.
int NextPosition(UINT code, int tracked, int position, int limit, int page) {
  const int line = std::max(limit / 10, 1);
  switch (code) {
    case SB_LINEUP:
      return position - line;
    case SB_LINEDOWN:
      return position + line;
    case SB_PAGEUP:
      return position - page;
    case SB_PAGEDOWN:
      return position + page;
    case SB_THUMBPOSITION:
    case SB_THUMBTRACK:
      return tracked;
    case SB_TOP:
      return 0;
    case SB_BOTTOM:
      return limit;
    default:
      return position;
  }
}

// Asks the bar for the tracked position, because the scroll message carries just 16 bits of it.
int NextPosition(UINT code, const CScrollBar& bar, int page) {
  SCROLLINFO info;
  bar.GetScrollInfo(&info);
  return NextPosition(code, info.nTrackPos, info.nPos, bar.GetScrollLimit(), page);
}

}  // namespace

// --- Loading

int CImagesStatic::OnCreate(CREATESTRUCT* create) {
  if (CStatic::OnCreate(create) == -1) return -1;
  horizontal_.Create(WS_CHILD | WS_VISIBLE, CRect(), this, 0);
  vertical_.Create(WS_CHILD | WS_VISIBLE | SBS_VERT, CRect(), this, 0);
  frame_.m_nStyle = CMyTracker::solidLine | CMyTracker::resizeOutside | CMyTracker::handlesOnBorder;
  frame_.m_sizeMin = CSize(1, 1);
  CMyTracker::SetResizeCursor(8070, 8069, 8066, 8067, 8068);
  return 0;
}

// Leaves room for both bars even when nothing scrolls, so the display area does not change with
// the zoom.
void CImagesStatic::OnSize(UINT type, int cx, int cy) {
  CStatic::OnSize(type, cx, cy);
  display_ = CRect(0, 0, cx - GetSystemMetrics(SM_CXVSCROLL), cy - GetSystemMetrics(SM_CYHSCROLL));
  horizontal_.MoveWindow(0, display_.bottom, display_.right, cy - display_.bottom);
  vertical_.MoveWindow(display_.right, 0, cx - display_.right, display_.bottom);
  SetScrollBar();
}

void CImagesStatic::Clear() {
  if (preview_) preview_->clear();
  view_.Clear();
  for (auto* picture : {&loaded_, &unadjusted_, &working_}) picture->reset();
  if (m_hWnd) SetScrollBar();
}

// The old picture goes first, so a failed load leaves nothing of it. GDI+ reports an unreadable
// file by the bitmap's status, not by a null pointer; dropping that bitmap makes IsLoaded false.
int CImagesStatic::Load(const wchar_t* path) {
  Clear();
  loaded_ = std::make_unique<Gdiplus::Bitmap>(path);
  if (loaded_->GetLastStatus() != Gdiplus::Ok) loaded_.reset();
  const Gdiplus::RotateFlipType turn = GetUprightTurn(path);
  if (loaded_ && turn != Gdiplus::RotateNoneFlipNone) loaded_->RotateFlip(turn);
  // Runs after a failure too, so that zoom, scroll offset, frame and bars are reset.
  InitWhenLoadImage();
  return IsLoaded();
}

// No edit touches loaded_, which makes this reset possible. The zoom comes first, since the frame
// and the scroll bars are computed from it.
void CImagesStatic::InitWhenLoadImage() {
  zoom_ = GetFirstZoom();
  scroll_ = {};
  if (IsLoaded()) {
    unadjusted_ = loaded_->Clone();
    working_ = loaded_->Clone();
    view_.Set(*working_);
  }
  SetOrigTrackRect();
  SetScrollBar();
}

// --- Coordinates

CSize CImagesStatic::GetPictureSize() const {
  if (!IsLoaded()) return {};
  return {static_cast<int>(loaded_->GetWidth()), static_cast<int>(loaded_->GetHeight())};
}

// The two tests are bits: 1 for wider, 2 for taller, and both together give 3, PAINT_LARGER.
CImagesStatic::PAINT_TYPE CImagesStatic::GetPaintType() const {
  const CSize size = GetZoomedSize();
  return static_cast<PAINT_TYPE>((size.cx > display_.Width() ? PAINT_WIDER : 0) |
                                 (size.cy > display_.Height() ? PAINT_TALLER : 0));
}

int CImagesStatic::Zoomed(int length) const {
  // At least 1, so that a side of 5 pixels does not vanish at zoom 0.1.
  return std::max(1, static_cast<int>(static_cast<float>(length) * zoom_));
}

// Measures working_, not loaded_: a quarter turn swaps width and height there.
CSize CImagesStatic::GetZoomedSize() const {
  if (!IsLoaded()) return {};
  return {Zoomed(static_cast<int>(working_->GetWidth())), Zoomed(static_cast<int>(working_->GetHeight()))};
}

CPoint CImagesStatic::GetPictureOrigin() const {
  const CSize size = GetZoomedSize();
  return {std::max(0, (display_.Width() - size.cx) / 2), std::max(0, (display_.Height() - size.cy) / 2)};
}

// Adds the scroll offset, removes the origin, then divides by the zoom. Each edge is truncated on
// its own, so the size can be a pixel off. The result may lie partly or wholly outside the
// picture.
CRect CImagesStatic::GetOrigRectOnPicture() const {
  const CPoint origin = GetPictureOrigin();
  const auto unzoomed = [this](int position) { return static_cast<int>(static_cast<float>(position) / zoom_); };
  CRect frame;
  frame_.GetTrueRect(frame);
  frame.OffsetRect(scroll_.x - origin.x, scroll_.y - origin.y);
  return {unzoomed(frame.left), unzoomed(frame.top), unzoomed(frame.right), unzoomed(frame.bottom)};
}

// The inverse of GetOrigRectOnPicture. At zoom 2, a crop edge at 30 with origin 0 and scroll
// offset 20 lands at 30 * 2 - 20 = 40.
CRect CImagesStatic::GetRectWhenZoomChange() const {
  const CPoint origin = GetPictureOrigin();
  const auto zoomed = [this](int position, int begin) {
    return static_cast<int>(static_cast<float>(position) * zoom_ + static_cast<float>(begin));
  };
  CRect frame(zoomed(crop_.left, origin.x), zoomed(crop_.top, origin.y), zoomed(crop_.right, origin.x),
              zoomed(crop_.bottom, origin.y));
  frame.OffsetRect(-scroll_.x, -scroll_.y);
  return frame;
}

// Leaves the zoom alone; InitWhenLoadImage fits it to the new size.
void CImagesStatic::InitTrackRect(int width, int height) {
  required_ = CSize(width, height);
  SetOrigTrackRect();
}

// Rounded down to whole percents, like the zoom slider.
float CImagesStatic::GetFirstZoom() const {
  // For 1080 x 1920 in 643 x 543 the percents are 59 and 28, so the zoom is 0.28. The lower limit
  // of 1 keeps the zoom above 0, as positions are divided by it.
  const int across = display_.Width() * 100 / std::max(1, required_.cx);
  const int down = display_.Height() * 100 / std::max(1, required_.cy);
  return static_cast<float>(std::clamp(std::min(across, down), 1, 100)) / 100;
}

// If the required size fits the display area, the frame has that size in screen pixels at any
// zoom: at zoom 2, a frame of 100 covers 50 picture pixels, which UpdatePreview enlarges.
// Otherwise the frame is scaled with the picture.
void CImagesStatic::SetOrigTrackRect() {
  const bool fits = GetFirstZoom() == 1;
  const CSize size = fits ? required_ : CSize(Zoomed(required_.cx), Zoomed(required_.cy));
  frame_.SetRect(CRect(CPoint((display_.Width() - size.cx) / 2, (display_.Height() - size.cy) / 2), size));
  crop_ = GetOrigRectOnPicture();
  if (!fits && IsLoaded()) {
    // The crop gets exactly the required size: computed from the rounded frame, it could be some pixels off.
    const int x = MoveInside(crop_.left, required_.cx, static_cast<int>(working_->GetWidth()));
    const int y = MoveInside(crop_.top, required_.cy, static_cast<int>(working_->GetHeight()));
    crop_ = CRect(CPoint(x, y), required_);
    frame_.SetRect(GetRectWhenZoomChange());
  }
  InvalidateDisplay();
}

// The frame lies elsewhere on the picture, but was not resized: the crop keeps its size, which rounding would change.
void CImagesStatic::UpdateCropPosition() {
  crop_ = CRect(GetOrigRectOnPicture().TopLeft(), crop_.Size());
}

// --- Scrolling and zooming

CPoint CImagesStatic::LimitScroll(CPoint offset) const {
  // At zoom 1, a picture 2000 wide in a view of 643 scrolls up to 1357. One that fits stays at 0.
  const CSize size = GetZoomedSize();
  return {std::clamp(offset.x, 0, std::max(0, size.cx - display_.Width())),
          std::clamp(offset.y, 0, std::max(0, size.cy - display_.Height()))};
}

// The frame moves by the change that is left after limiting, so it stays on its piece of the
// picture and crop_ needs no update.
void CImagesStatic::ScrollTo(CPoint offset) {
  const CPoint before = std::exchange(scroll_, LimitScroll(offset));
  frame_.m_rect.OffsetRect(before.x - scroll_.x, before.y - scroll_.y);
  SetScrollBar();
  InvalidateDisplay();
}

void CImagesStatic::SetScrollBar() {
  const CSize size = GetZoomedSize();
  // The range includes its end, hence content - 1. For 2000 and 643 the last position is 1999 -
  // 643 + 1 = 1357, the same limit as in LimitScroll.
  const auto set = [](CScrollBar& bar, int content, int view, int position) {
    const bool scrolls = view < content;
    SCROLLINFO info;
    info.nMax = scrolls ? content - 1 : 0;
    info.nPage = static_cast<UINT>(scrolls ? view : 0);
    info.nPos = position;
    bar.SetScrollInfo(&info);
    bar.EnableWindow(scrolls);
  };
  set(horizontal_, size.cx, display_.Width(), scroll_.x);
  set(vertical_, size.cy, display_.Height(), scroll_.y);
}

void CImagesStatic::OnHScroll(UINT code, UINT, CScrollBar*) {
  ScrollTo({NextPosition(code, horizontal_, display_.Width()), scroll_.y});
}

void CImagesStatic::OnVScroll(UINT code, UINT, CScrollBar*) {
  ScrollTo({scroll_.x, NextPosition(code, vertical_, display_.Height())});
}

// Replaces zoom_ first, as LimitScroll and GetRectWhenZoomChange read it. The scroll offset grows
// with the zoom: 200 at zoom 1 becomes 400 at zoom 2. The frame comes from the unchanged crop_, so
// repeated zooming adds up no rounding errors.
void CImagesStatic::UpdateWhenZoomChange(float zoom) {
  const float factor = zoom / std::exchange(zoom_, zoom);
  const auto zoomed = [factor](int position) { return static_cast<int>(static_cast<float>(position) * factor); };
  scroll_ = LimitScroll({zoomed(scroll_.x), zoomed(scroll_.y)});
  frame_.SetRect(GetRectWhenZoomChange());
  SetScrollBar();
  InvalidateDisplay();
}

void CImagesStatic::ZoomInOrOut(float step) {
  float min, max;
  owner_.GetZoomRange(&min, &max);
  float zoom = std::clamp(zoom_ + step, min, max);
  // At a limit nothing changes, and the parent gets no message.
  if (zoom == zoom_) return;
  UpdateWhenZoomChange(zoom);
  // The pointer leads to a local variable, so the parent may use it only until SendMessage
  // returns.
  GetParent()->SendMessage(WM_IMAGE_EDIT_ZOOM_BY_MENU, reinterpret_cast<WPARAM>(&zoom));
}

// --- The picture

void CImagesStatic::TotalImageAdjustment(int brightness, int contrast, const int* channels, int hue, int saturation,
                                         int lightness, int definition) {
  if (!IsLoaded()) return;
  // Cleared first: it shares the pixels of working_, and writing to shared pixels copies them all.
  view_.Clear();
  // Starts from unadjusted_ each time, so the values are absolute and do not add up over several
  // calls.
  CImageEditHelper().TotalImageAdjustment(*unadjusted_, working_.get(), brightness, contrast, channels, hue, saturation,
                                          lightness, definition);
  view_.Set(*working_);
  InvalidateDisplay();
}

// The clone drops the adjustments. The sides are swapped, so the old offset can be out of range:
// 2457 down a picture of 500 x 3000 becomes 0 once it is 500 high. The frame stays in place on the
// screen, over other pixels, hence the new crop position.
void CImagesStatic::RotateImageInEditCtl(bool left) {
  if (!IsLoaded()) return;
  unadjusted_->RotateFlip(left ? Gdiplus::Rotate90FlipNone : Gdiplus::Rotate270FlipNone);
  working_ = unadjusted_->Clone();
  view_.Set(*working_);
  scroll_ = LimitScroll(scroll_);
  SetScrollBar();
  if ((frame_.m_rect & display_).IsRectEmpty()) return SetOrigTrackRect();
  UpdateCropPosition();
  InvalidateDisplay();
}

// Blends over what is there: the pattern on the screen, transparent pixels in the result.
void CImagesStatic::FillBackground(Gdiplus::Graphics& graphics, const CRect& area) const {
  if (!owner_.GetBkColorCheckedStatus()) return;
  const COLORREF colour = owner_.GetBackGroundColor();
  const Gdiplus::SolidBrush brush(Gdiplus::Color(static_cast<BYTE>(owner_.GetAlphaValue()), GetRValue(colour),
                                                 GetGValue(colour), GetBValue(colour)));
  graphics.FillRectangle(&brush, area.left, area.top, area.Width(), area.Height());
}

// Draws from working_ and not from the zoomed view, so the zoom does not affect the quality. Where
// the crop reaches past the picture, the background colour or transparency remains.
void CImagesStatic::UpdatePreview() {
  if (!preview_ || !IsLoaded()) return;
  Gdiplus::Bitmap result(required_.cx, required_.cy);
  Gdiplus::Graphics graphics(&result);
  FillBackground(graphics, CRect(CPoint(), required_));
  graphics.SetInterpolationMode(Gdiplus::InterpolationModeHighQualityBicubic);
  graphics.DrawImage(working_.get(), Gdiplus::Rect{0, 0, required_.cx, required_.cy}, crop_.left, crop_.top,
                     crop_.Width(), crop_.Height());
  preview_->Update(&result, required_.cx, required_.cy);
}

void CImagesStatic::OnPaint() {
  constexpr UINT kCheckerboard = 32791;
  CPaintDC dc(this);
  if (!IsLoaded()) return;
  CRect client;
  GetClientRect(client);
  // OnEraseBkgnd draws nothing, so the white around the picture has to come from here.
  dc.FillSolidRect(client, RGB(255, 255, 255));
  dc.IntersectClipRect(display_);

  const CRect place(GetPictureOrigin() - CSize(scroll_.x, scroll_.y), GetZoomedSize());
  // The pattern covers just the visible part and starts at its corner, so it stands still while a
  // large picture scrolls.
  const CRect seen = place & display_;
  const CRect pattern(CPoint(), seen.Size());
  PictureId(L"PNG", kCheckerboard, true).Get().Draw(dc, seen, pattern);
  Gdiplus::Graphics graphics(dc);
  FillBackground(graphics, display_);
  view_.Draw(graphics, place, display_);
  frame_.Draw(&dc);
}

// --- The mouse

BOOL CImagesStatic::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  if (!IsLoaded() || under != this) return CStatic::OnSetCursor(under, hit, message);
  if (frame_.SetCursor(this, hit)) return TRUE;
  ::SetCursor(::LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

void CImagesStatic::OnLButtonDown(UINT flags, CPoint point) {
  CStatic::OnLButtonDown(flags, point);
  if (!IsLoaded()) return;
  // The frame is tested first: a press on it or its handles drags it, and a press elsewhere in the
  // display area pans.
  if (const int hit = frame_.HitTest(point); hit != CMyTracker::hitNothing) return DragFrame(hit, point);
  if (!display_.PtInRect(point)) return;
  panning_ = true;
  panned_ = point;
  SetCapture();
}

// TrackHandle has its own message loop and returns when the drag has ended. After Esc or a mere
// click it reports no change, and crop and result stay as they are.
void CImagesStatic::DragFrame(int hit, CPoint point) {
  constexpr int kEdge = 10;
  CRect cage = display_;
  cage.DeflateRect(kEdge, kEdge);
  cage = cage | CRect(point, CSize(1, 1));  // else the frame would jump if it is dragged by its edge
  ClientToScreen(cage);
  ClipCursor(cage);
  frame_.m_bAllowInvert = TRUE;
  const BOOL changed = frame_.TrackHandle(hit, this, point, nullptr);
  ClipCursor(nullptr);
  // A handle dragged past the opposite edge leaves the left side greater than the right one.
  frame_.m_rect.NormalizeRect();
  if (!changed) return;
  InvalidateDisplay();
  if (hit == CMyTracker::hitMiddle) {
    UpdateCropPosition();
  } else {
    crop_ = GetOrigRectOnPicture();
  }
  UpdatePreview();
}

void CImagesStatic::OnMouseMove(UINT flags, CPoint point) {
  CStatic::OnMouseMove(flags, point);
  if (!panning_) return;
  // The picture follows the mouse: 10 pixels to the left add 10 to the offset. panned_ advances
  // even at the end of the range, so turning back scrolls at once.
  const CSize moved = point - std::exchange(panned_, point);
  ScrollTo(scroll_ - moved);
}

void CImagesStatic::OnLButtonUp(UINT flags, CPoint point) {
  // This makes Windows send WM_CAPTURECHANGED, whose handler clears panning_. A pan ends the same
  // way if another window takes the capture.
  if (panning_) ReleaseCapture();
  CStatic::OnLButtonUp(flags, point);
}

void CImagesStatic::OnCaptureChanged(CWnd* taker) {
  panning_ = false;
  CStatic::OnCaptureChanged(taker);
}

void CImagesStatic::OnLButtonDblClk(UINT flags, CPoint point) {
  CStatic::OnLButtonDblClk(flags, point);
  if (IsLoaded() && frame_.m_rect.PtInRect(point)) GetParent()->SendMessage(WM_IMAGE_EDIT_APPLY);
}

void CImagesStatic::OnRButtonDown(UINT flags, CPoint point) {
  CStatic::OnRButtonDown(flags, point);
  if (!IsLoaded()) return;
  CMenu menu;
  menu.CreatePopupMenu();
  for (const auto& item : kMenu) menu.AppendMenu(item.text ? MF_STRING : MF_SEPARATOR, item.command, item.text);
  ClientToScreen(&point);
  // The choice arrives as WM_COMMAND in OnCommand.
  menu.TrackPopupMenu(TPM_LEFTBUTTON, point.x, point.y, this);
}

// Returns TRUE for unknown ids too, so no command goes on to the base class.
BOOL CImagesStatic::OnCommand(WPARAM command, LPARAM) {
  for (const auto& item : kMenu) {
    if (!item.text || item.command != LOWORD(command)) continue;
    if (item.message) {
      GetParent()->SendMessage(item.message);
    } else {
      ZoomInOrOut(item.zoom);
    }
  }
  return TRUE;
}

}  // namespace controls
