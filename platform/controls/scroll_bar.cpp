/*
 * Turns mouse and keyboard input on a track into scroll notifications for the parent, without
 * moving the thumb itself. The parent answers with SBM_SETSCROLLINFO, which puts the page, limits
 * and position into the ScrollThumb that does the geometry. A drag lasts from a press on the thumb
 * until the capture is lost. Meanwhile `dragged_` follows the pointer, apart from the position
 * that the parent has set.
 */
#include "platform/controls/scroll_bar.h"

#include "platform/controls/control.h"
#include "platform/controls/scroll_thumb.h"

using namespace standard;

namespace {

class ScrollBar final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  void Paint(HDC dc) override;
  bool IsVertical() const { return Style() & SBS_VERT; }
  ScrollThumb& Thumb();
  void Set(const SCROLLINFO& info);
  void Get(SCROLLINFO& info);
  void NotifyScroll(UINT code, int position = 0) const;
  LRESULT HandleKey(WPARAM key);

  ScrollThumb thumb_;
  int minimum_ = 0, maximum_ = 100;
  int dragged_ = 0;  // the position of the current drag
  bool hovered_ = false;
};

const bool registered = Register<ScrollBar>(L"SCROLLBAR");

// Refreshes the direction and the track from the window, which may have been resized since the
// last use. Call it before anything that depends on the geometry.
ScrollThumb& ScrollBar::Thumb() {
  thumb_.vertical = IsVertical();
  thumb_.track = Client();
  return thumb_;
}

LRESULT ScrollBar::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_GETDLGCODE:
      return DLGC_WANTARROWS;
    case SBM_SETSCROLLINFO:
      Set(*reinterpret_cast<const SCROLLINFO*>(lParam));
      if (wParam) Repaint();
      return thumb_.position;
    case SBM_GETSCROLLINFO:
      Get(*reinterpret_cast<SCROLLINFO*>(lParam));
      return TRUE;

    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK: {
      if (!Thumb().CanMove()) return 0;
      SetCapture(window);
      const int wanted = thumb_.Press(CPoint(lParam));
      dragged_ = thumb_.position;
      // A press on the thumb returns the current position and only starts a drag. Beside it, the
      // code just gives the direction, and the parent chooses the distance.
      if (wanted != thumb_.position) NotifyScroll(wanted < thumb_.position ? SB_PAGEUP : SB_PAGEDOWN);
      Repaint();
      return 0;
    }
    case WM_MOUSEMOVE:
      if (!std::exchange(hovered_, true)) {
        TRACKMOUSEEVENT request;
        request.dwFlags = TME_LEAVE;
        request.hwndTrack = window;
        TrackMouseEvent(&request);
        Repaint();
      }
      if (thumb_.IsDragged()) {
        const int wanted = Thumb().Drag(CPoint(lParam));
        // Several pixels can lead to the same position, so the parent hears only of changes.
        if (std::exchange(dragged_, wanted) != wanted) NotifyScroll(SB_THUMBTRACK, wanted);
      }
      return 0;
    case WM_MOUSELEAVE:
      hovered_ = false;
      Repaint();
      return 0;
    case WM_LBUTTONUP:
      // Releasing the capture leads to WM_CAPTURECHANGED, so a drag ends in one place, whether the
      // button went up or another window took the mouse.
      if (GetCapture() == window) ReleaseCapture();
      return 0;
    case WM_CAPTURECHANGED: {
      // Must be read before Release, which forgets the grip.
      const bool dragged = thumb_.IsDragged();
      thumb_.Release();
      Repaint();
      if (dragged) NotifyScroll(SB_THUMBPOSITION, dragged_);
      NotifyScroll(SB_ENDSCROLL);
      return 0;
    }
    case WM_KEYDOWN:
      return HandleKey(wParam);
    default:
      return Control::Handle(message, wParam, lParam);
  }
}

LRESULT ScrollBar::HandleKey(WPARAM key) {
  static constexpr struct {
    UINT key, code;
  } keys[] = {
      {VK_UP, SB_LINEUP},    {VK_LEFT, SB_LINEUP},   {VK_DOWN, SB_LINEDOWN}, {VK_RIGHT, SB_LINEDOWN},
      {VK_PRIOR, SB_PAGEUP}, {VK_NEXT, SB_PAGEDOWN}, {VK_HOME, SB_TOP},      {VK_END, SB_BOTTOM},
  };
  for (const auto& entry : keys)
    if (entry.key == key) NotifyScroll(entry.code);
  return 0;
}

// Notifies the parent, which decides and sets the new position.
void ScrollBar::NotifyScroll(UINT code, int position) const {
  SendMessage(Parent(), IsVertical() ? WM_VSCROLL : WM_HSCROLL, MAKEWPARAM(code, position),
              reinterpret_cast<LPARAM>(window));
}

void ScrollBar::Set(const SCROLLINFO& info) {
  if (info.fMask & SIF_RANGE) minimum_ = info.nMin, maximum_ = info.nMax;
  if (info.fMask & SIF_PAGE) thumb_.page = static_cast<int>(info.nPage);
  thumb_.first = minimum_;
  // The last position that can be reached shows the last page: with a range of 0 to 99 and a page
  // of 10 it is 99 - 9 = 90. A page of 0 counts like 1.
  thumb_.last = maximum_ - std::max(thumb_.page - 1, 0);
  // Clamps even without SIF_POS, since a new range or page may exclude the old position. The
  // limits must be set first.
  thumb_.position = thumb_.Clamp(info.fMask & SIF_POS ? info.nPos : thumb_.position);
}

void ScrollBar::Get(SCROLLINFO& info) {
  if (info.fMask & SIF_RANGE) info.nMin = minimum_, info.nMax = maximum_;
  if (info.fMask & SIF_PAGE) info.nPage = static_cast<UINT>(thumb_.page);
  if (info.fMask & SIF_POS) info.nPos = thumb_.position;
  if (info.fMask & SIF_TRACKPOS) info.nTrackPos = thumb_.IsDragged() ? dragged_ : thumb_.position;
}

void ScrollBar::Paint(HDC dc) {
  const CRect client = Client();
  look::Draw(dc, client, {look::kSoft, CLR_INVALID, std::min(client.Width(), client.Height()) / 2.0, 1});
  ScrollThumb shown = Thumb();
  // Only the copy moves to the dragged position; the one set by the parent stays in `thumb_`.
  if (shown.IsDragged()) shown.position = dragged_;
  if (IsEnabled()) shown.Paint(dc, hovered_);
}

}  // namespace
