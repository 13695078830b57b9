/*
 * Steps a number through a range by clicks, a held button or arrow keys that the buddy passes on.
 * All of these end in Step, which reads the number, changes it by one, stores it and tells the
 * parent. With UDS_SETBUDDYINT the text of the buddy is the number that counts, so typed digits
 * are respected; otherwise it is `position_`. Two properties on the buddy lead to the spin button
 * and to the buddy's former window procedure.
 */
#include "platform/controls/spin_button.h"

#include <algorithm>

#include "platform/controls/control.h"

using namespace standard;

namespace {

class SpinButton final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  enum class Arrow { kNone, kUp, kDown };

  void Paint(HDC dc) override;
  Arrow ArrowAt(CPoint point) const;
  CRect RectOf(Arrow arrow) const;
  void Join(HWND buddy);
  int Position() const;
  void SetPosition(int position);
  void Step(Arrow arrow);

  HWND buddy_ = nullptr;
  int lower_ = 0, upper_ = 100, position_ = 0;
  Arrow pressed_ = Arrow::kNone, hovered_ = Arrow::kNone;
};

const bool registered = Register<SpinButton>(UPDOWN_CLASS);

// With UDS_ARROWKEYS the buddy's window procedure passes its arrow keys to the spin button.
const wchar_t *const kSpinOfBuddy = L"SpinButton", *const kOwnProcedure = L"SpinButtonProcedure";

// Runs in place of the buddy's own procedure. It checks that the spin button still exists, so that
// the keys go back to the buddy once it is gone.
LRESULT BuddyProcedure(HWND buddy, UINT message, WPARAM wParam, LPARAM lParam) {
  const auto spin = static_cast<HWND>(GetProp(buddy, kSpinOfBuddy));
  if (message == WM_KEYDOWN && (wParam == VK_UP || wParam == VK_DOWN) && IsWindow(spin)) {
    return SendMessage(spin, message, wParam, lParam);
  }
  const auto own = reinterpret_cast<WNDPROC>(GetProp(buddy, kOwnProcedure));
  return CallWindowProc(own, buddy, message, wParam, lParam);
}

constexpr UINT_PTR kRepeatTimer = 1;
constexpr UINT kFirstRepeat = 400, kNextRepeats = 60;

LRESULT SpinButton::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_CREATE:
      // The buddy is the previous sibling, so it must be created before the spin button.
      if (Style() & UDS_AUTOBUDDY) Join(GetWindow(window, GW_HWNDPREV));
      return 0;
    case UDM_SETRANGE32:
      lower_ = static_cast<int>(wParam), upper_ = static_cast<int>(lParam);
      return 0;
    case UDM_SETPOS32: {
      const int former = Position();
      SetPosition(static_cast<int>(lParam));
      return former;
    }
    case UDM_GETPOS32:
      return Position();

    case WM_KEYDOWN:
      // Any other key becomes kNone, which Step ignores.
      Step(wParam == VK_UP ? Arrow::kUp : wParam == VK_DOWN ? Arrow::kDown : Arrow::kNone);
      return 0;
    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
      pressed_ = ArrowAt(CPoint(lParam));
      SetCapture(window);
      // Changing the focus can run handlers that take the capture away. WM_CAPTURECHANGED has then
      // already reset the press, and a timer started afterwards would have no release to stop it.
      if (IsWindow(buddy_)) SetFocus(buddy_);
      if (GetCapture() != window) return 0;  // a handler has opened a window
      // Starts before Step, whose notification may also cost the capture: WM_CAPTURECHANGED then
      // finds the timer and stops it.
      SetTimer(window, kRepeatTimer, kFirstRepeat, nullptr);
      Repaint();
      Step(pressed_);
      return 0;
    case WM_TIMER:
      // The same timer gets a new interval: 400 ms pass before the first repeat, then 60 ms
      // between the others.
      SetTimer(window, kRepeatTimer, kNextRepeats, nullptr);
      // Repeats pause while the pointer is off the pressed arrow, and go on when it returns.
      if (pressed_ == hovered_) Step(pressed_);
      return 0;
    case WM_MOUSEMOVE: {
      const Arrow arrow = ArrowAt(CPoint(lParam));
      if (std::exchange(hovered_, arrow) == arrow) return 0;
      TRACKMOUSEEVENT request;
      request.dwFlags = TME_LEAVE;
      request.hwndTrack = window;
      TrackMouseEvent(&request);
      Repaint();
      return 0;
    }
    case WM_MOUSELEAVE:
      hovered_ = Arrow::kNone;
      Repaint();
      return 0;
    case WM_LBUTTONUP:
      if (GetCapture() == window) ReleaseCapture();
      return 0;
    case WM_CAPTURECHANGED:
      KillTimer(window, kRepeatTimer);
      pressed_ = Arrow::kNone;
      Repaint();
      return 0;
    default:
      return Control::Handle(message, wParam, lParam);
  }
}

// With UDS_ALIGNRIGHT the buddy becomes narrower, and the spin button lies at its right end.
void SpinButton::Join(HWND buddy) {
  buddy_ = buddy;
  // Replaces the procedure only once. A second time, BuddyProcedure would be stored as the buddy's
  // own procedure and call itself without end.
  if (buddy && Style() & UDS_ARROWKEYS && !GetProp(buddy, kOwnProcedure)) {
    SetProp(buddy, kOwnProcedure, reinterpret_cast<HANDLE>(SetWindowProc(buddy, BuddyProcedure)));
  }
  if (buddy) SetProp(buddy, kSpinOfBuddy, window);
  if (!buddy || !(Style() & UDS_ALIGNRIGHT)) return;
  constexpr int kWidth = 18;
  CRect edit;
  GetWindowRect(buddy, edit);
  // GetWindowRect gives screen coordinates, but MoveWindow needs those of the parent. An edit 100
  // wide at x = 10 becomes 82 wide, and the spin button starts at 92.
  POINT at = {edit.left, edit.top};
  ScreenToClient(Parent(), &at);
  MoveWindow(buddy, at.x, at.y, edit.Width() - kWidth, edit.Height());
  MoveWindow(window, at.x + edit.Width() - kWidth, at.y, kWidth, edit.Height());
}

int SpinButton::Position() const {
  if (!(Style() & UDS_SETBUDDYINT) || !IsWindow(buddy_)) return position_;
  // Text that is no number reads as 0 and is then clamped: in a range of 1 to 10 it counts as 1.
  // The limits are sorted because `upper_` may be the smaller one.
  return std::clamp(_wtoi(GetWindowText(buddy_)), std::min(lower_, upper_), std::max(lower_, upper_));
}

void SpinButton::SetPosition(int position) {
  position_ = std::clamp(position, std::min(lower_, upper_), std::max(lower_, upper_));
  if (!(Style() & UDS_SETBUDDYINT) || !IsWindow(buddy_)) return;
  CString text;
  text.Format(L"%d", position_);
  // Equal text is left alone, so the buddy does not get a needless change. Text such as "007" is
  // rewritten as "7".
  if (GetWindowText(buddy_) != text) SetWindowText(buddy_, text);
}

void SpinButton::Step(Arrow arrow) {
  if (arrow == Arrow::kNone) return;
  // Up always leads towards `upper_`: in a range from 10 down to 0 it subtracts 1.
  const int towardsUpper = upper_ >= lower_ ? 1 : -1;
  SetPosition(Position() + (arrow == Arrow::kUp ? towardsUpper : -towardsUpper));
  // Notifies the parent as a scroll bar does.
  SendMessage(Parent(), WM_VSCROLL, MAKEWPARAM(SB_THUMBPOSITION, Position()), reinterpret_cast<LPARAM>(window));
}

// The halves share the middle line, which PtInRect counts to the lower one: at a height of 21, up
// covers 0 to 9 and down 10 to 20.
CRect SpinButton::RectOf(Arrow arrow) const {
  CRect rect = Client();
  (arrow == Arrow::kUp ? rect.bottom : rect.top) = rect.Height() / 2;
  return rect;
}

SpinButton::Arrow SpinButton::ArrowAt(CPoint point) const {
  if (RectOf(Arrow::kUp).PtInRect(point)) return Arrow::kUp;
  return RectOf(Arrow::kDown).PtInRect(point) ? Arrow::kDown : Arrow::kNone;
}

void SpinButton::Paint(HDC dc) {
  for (const Arrow arrow : {Arrow::kUp, Arrow::kDown}) {
    const CRect rect = RectOf(arrow);
    const bool hot = arrow == hovered_ && IsEnabled();
    if (hot) look::Draw(dc, rect, {arrow == pressed_ ? look::kPressSoft : look::kAccentSoft, CLR_INVALID, 4, 1});
    look::Draw(dc, rect, arrow == Arrow::kUp ? look::Icon::kUp : look::Icon::kDown,
               !IsEnabled() ? look::kFaint
               : hot        ? look::kAccent
                            : look::kQuiet,
               12);
  }
}

}  // namespace
