/*
 * Turns mouse events into window messages and keeps track of which window the pointer is over. An
 * event's position is limited and stored, then its target is either the window with the capture or
 * the result of a hit test that goes from overlays to the top-level window and its children.
 * Presses may activate a window before the message is filled in. When windows change under a
 * resting mouse, a flag is set, and UpdatePointerTarget later queues an artificial move that takes
 * the same path. Hover and leave requests share one record, so only one window is tracked at a
 * time.
 */
#include "platform/window/pointer.h"

#include <cstdlib>
#include <optional>

#include "platform/window/focus.h"
#include "platform/window/input.h"
#include "platform/window/keyboard.h"
#include "platform/window/screen.h"

namespace {
using Clock = Mailbox::Clock;

constexpr DWORD kHoverTime = 400;
constexpr int kHoverRange = 4;  // movements up to this count as resting
// Frame messages have the same order as those of the client area, at a fixed distance.
// WM_LBUTTONDOWN, 0x0201, minus 0x0160 gives 0x00A1, WM_NCLBUTTONDOWN.
constexpr UINT kToFrame = WM_MOUSEMOVE - WM_NCMOUSEMOVE;

// In screen coordinates, after the limits of the cage have been applied.
CPoint position;
std::optional<CRect> cage;  // ClipCursor
HWND over = nullptr;        // the window under the pointer
HWND lastTop = nullptr;     // the top-level window of the desktop's last mouse event
bool isOverOurs = false;
bool mayHaveMoved = false;
// Null after a double click, so that a third press starts anew.
HWND lastPressed = nullptr;
Clock::time_point pressTime;

// The flags hold what is still to be delivered. `at` is where the pointer came to rest, and `due`
// is when the hover message may go out.
struct {
  HWND window = nullptr;
  DWORD flags = 0;
  Clock::duration time;
  CPoint at;
  Clock::time_point due;
} track;

struct Target {
  std::shared_ptr<Wnd> wnd;
  LRESULT code = HTNOWHERE;
};

CPoint From(CPoint origin, CPoint screen) {
  return {screen.x - origin.x, screen.y - origin.y};
}

// The right and bottom edges do not belong to the window. A shape is tested in coordinates of the
// whole window, not of its client area.
bool Covers(const Wnd& wnd, CPoint screen) {
  const CPoint inside = From(wnd.ScreenOrigin(), screen);
  return CRect(0, 0, wnd.rect.Width(), wnd.rect.Height()).PtInRect(inside) &&
         (!wnd.shape || wnd.shape->Contains(inside));
}

// The mouse passes through disabled children, and through those that return HTTRANSPARENT.
Target HitTest(Wnd& wnd, CPoint screen) {
  if (!wnd.IsVisible() || wnd.IsDisabled() || !Covers(wnd, screen)) return {};
  // Handles are collected first and looked up again one by one, because a WM_NCHITTEST handler may
  // destroy windows or change the list during the loop.
  std::vector<Wnd*> below;
  if (wnd.Client().PtInRect(From(wnd.ClientOrigin(), screen)))
    for (Wnd* child : wnd.children)
      if (child->IsVisible() && Covers(*child, screen)) below.push_back(child);
  for (const HWND child : HandlesOf(below))
    if (const auto found = FindWnd(child))
      if (Target target = HitTest(*found, screen); target.wnd) return target;
  // The window itself is asked only after no child has taken the point.
  const LRESULT code = SendMessage(wnd.handle, WM_NCHITTEST, 0, MAKELPARAM(screen.x, screen.y));
  if (code == HTTRANSPARENT) return {};
  // Looked up again, as the handler may have destroyed the window.
  return {FindWnd(wnd.handle), code};
}

// Checks the overlays of a top-level window first. A disabled overlay still covers the windows below it.
Target FindTarget(Wnd& topLevel, CPoint screen) {
  std::vector<Wnd*> overlays;
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->IsOverlay() && wnd->IsVisible() && wnd->IsOwnedBy(topLevel) && Covers(*wnd, screen))
      overlays.push_back(wnd);
  for (const HWND overlay : HandlesOf(overlays))
    if (const auto wnd = FindWnd(overlay)) {
      // Ends the search with an empty target; HitTest alone would let the point through to the
      // window below.
      if (wnd->IsDisabled()) return {};
      if (Target target = HitTest(*wnd, screen); target.wnd) return target;
    }
  return HitTest(topLevel, screen);
}

// The request ends even if no leave message was asked for; the window must ask again when the
// pointer comes back.
void LeaveFor(HWND now) {
  if (!track.window || track.window == now) return;
  if (track.flags & TME_LEAVE) PostMessage(track.window, WM_MOUSELEAVE);
  track.window = nullptr;
}

void UpdateHover(HWND window) {
  if (track.window != window) return;
  // With the resting point at (100, 100), a move to (104, 97) keeps the due time, and one to (105,
  // 100) starts it again from there.
  if (std::abs(position.x - track.at.x) <= kHoverRange && std::abs(position.y - track.at.y) <= kHoverRange) return;
  track.at = position;
  track.due = Clock::now() + track.time;
}

WPARAM ButtonsAndKeys() {
  static const struct {
    int key;
    WPARAM flag;
  } kFlags[] = {{VK_LBUTTON, MK_LBUTTON},
                {VK_RBUTTON, MK_RBUTTON},
                {VK_MBUTTON, MK_MBUTTON},
                {VK_SHIFT, MK_SHIFT},
                {VK_CONTROL, MK_CONTROL}};
  WPARAM flags = 0;
  for (const auto& each : kFlags)
    if (GetKeyState(each.key) < 0) flags |= each.flag;
  return flags;
}

// Changes `lastPressed`, so it must be called just once for each press.
UINT MessageFor(const InputEvent& event, const Wnd& wnd) {
  if (event.kind == InputEvent::kMouseMove) return WM_MOUSEMOVE;
  const UINT down = event.key == VK_RBUTTON   ? WM_RBUTTONDOWN
                    : event.key == VK_MBUTTON ? WM_MBUTTONDOWN
                                              : WM_LBUTTONDOWN;
  // For each button the codes for down, up and double click follow each other, such as 0x0201,
  // 0x0202 and 0x0203 for the left one.
  if (event.kind == InputEvent::kRelease) return down + 1;
  const bool isSecond = event.kind == InputEvent::kDoubleClick && lastPressed == wnd.handle;
  lastPressed = isSecond ? nullptr : wnd.handle;
  // Without CS_DBLCLKS the second press arrives as a plain one.
  return isSecond && wnd.windowClass.style & CS_DBLCLKS ? down + 2 : down;
}

// Touchpads and fine wheels send small steps, but windows expect whole notches, so the rest is added to the next step.
// It is kept for the top-level window, since the child under the pointer may change while a page scrolls.
int CollectNotches(HWND topLevel, int turned) {
  static HWND window = nullptr;
  static int rest = 0;
  if (turned == 0) return 0;  // a sideways step
  // A rest from another window or the other direction is dropped. The exchange stands first, so
  // that the window is stored in any case.
  if (std::exchange(window, topLevel) != topLevel || (rest < 0) != (turned < 0)) rest = 0;
  rest += turned;
  // Division and remainder both round towards zero, so the sign is kept: -300 gives -2 notches and
  // a rest of -60.
  const int notches = rest / WHEEL_DELTA;
  rest %= WHEEL_DELTA;
  return notches;
}

bool HandleWheel(const InputEvent& event, const Target& target, MSG& message) {
  const int notches = CollectNotches(event.window, event.wheel);
  // With no window under the pointer, the one with the focus gets the wheel.
  message.hwnd = target.wnd ? target.wnd->handle : GetFocus();
  message.message = WM_MOUSEWHEEL;
  message.wParam = MAKEWPARAM(ButtonsAndKeys(), notches * WHEEL_DELTA);
  message.lParam = MAKELPARAM(position.x, position.y);
  // False while the steps do not yet make a whole notch; the rest has been kept by then.
  return notches != 0 && message.hwnd != nullptr;
}

// True for the second press of a double click if the first has opened a window: it was not meant for that window.
bool IsSecondPressOnNewWindow(const InputEvent& event, const Target& target) {
  return event.kind == InputEvent::kDoubleClick && target.wnd && target.wnd->TopLevel().shownAt > pressTime;
}

// Activates the clicked window, unless it is a drop-down; if it is disabled, the dialog in front of it. False if no
// window gets the click.
bool ActivateForClick(Wnd& topLevel, const Target& target) {
  if (!target.wnd) {
    Wnd& last = LastPopup(topLevel);
    if (last.IsDisabled() || !last.IsShown()) return false;
    if (&last != &topLevel) PostMessage(last.handle, WM_SYSTIMER);
    Activate(&last);
    return false;
  }
  Wnd& clicked = target.wnd->TopLevel();
  if (GetActiveWindow() != clicked.handle && !(clicked.exStyle & WS_EX_TOPMOST && clicked.owner))
    Activate(&clicked, WA_CLICKACTIVE);
  // Activation runs handlers, which may have destroyed the target.
  return IsWindow(target.wnd->handle);
}
}  // namespace

bool HandlePointerEvent(const InputEvent& event, MSG& message) {
  const auto topLevel = FindWnd(event.window);
  if (!topLevel) return false;
  position = event.screen;
  if (cage) {
    // The right and bottom edges are exclusive: in a cage from 120 to 140, x = 300 becomes 139.
    position.x = std::clamp(position.x, cage->left, cage->right - 1);
    position.y = std::clamp(position.y, cage->top, cage->bottom - 1);
  }
  message.pt = position;
  lastTop = event.window;
  isOverOurs = Covers(*topLevel, position);

  // If a press has hidden its window, the release never arrives: a move without a button shows that all are up.
  if (event.withoutButton)
    for (const int button : {VK_LBUTTON, VK_RBUTTON, VK_MBUTTON}) SetKeyDown(button, false);
  if (event.kind == InputEvent::kRelease) {
    if (GetKeyState(event.key) >= 0) return false;  // its press was ignored, or has let the desktop move a window
    SetKeyDown(event.key, false);
  }

  // A captured mouse skips the hit test and counts as being in the client area, wherever it is.
  Target target{FindWnd(GetCapture()), HTCLIENT};
  const bool isCaptured = target.wnd != nullptr;
  if (!isCaptured) target = FindTarget(*topLevel, position);
  // The wheel leaves here, so it changes neither `over` nor the hover request.
  if (event.kind == InputEvent::kWheel) return HandleWheel(event, target, message);

  const bool isPress = event.kind == InputEvent::kPress || event.kind == InputEvent::kDoubleClick;
  if (isPress) {
    // Must come before `pressTime` is renewed, or the new window would never seem younger than the
    // press. The key is not marked as down either, so the release of the dropped press is ignored
    // above.
    if (IsSecondPressOnNewWindow(event, target)) return false;
    pressTime = Clock::now();
    SetKeyDown(event.key, true);
    EndComposing();
  }

  over = HandleOf(target.wnd.get());
  if (!isCaptured) {
    // On its frame a window counts as left, since tracking concerns the client area.
    LeaveFor(target.code == HTCLIENT ? over : nullptr);
    if (isPress && !ActivateForClick(*topLevel, target)) return false;
  }
  if (!target.wnd) return false;
  UpdateHover(over);

  message.hwnd = over;
  message.message = MessageFor(event, *target.wnd);
  // While the mouse is captured, nobody is asked for a cursor.
  if (!isCaptured) {
    const LPARAM what = MAKELPARAM(target.code, message.message);
    SendMessage(over, WM_SETCURSOR, reinterpret_cast<WPARAM>(over), what);
  }
  // Frame messages carry the hit code and screen coordinates, while client messages carry buttons
  // and client coordinates.
  if (target.code != HTCLIENT) {
    message.message -= kToFrame;
    message.wParam = static_cast<WPARAM>(target.code);
    message.lParam = MAKELPARAM(position.x, position.y);
    return true;
  }
  const CPoint inside = From(target.wnd->ClientOrigin(), position);
  message.wParam = ButtonsAndKeys();
  message.lParam = MAKELPARAM(inside.x, inside.y);
  return true;
}

void PointerLeft(CPoint screen) {
  position = screen;
  isOverOurs = false;
  // A window with the capture keeps the pointer even outside; `over` and the request stay as they
  // are.
  if (GetCapture()) return;
  over = nullptr;
  LeaveFor(nullptr);
}

void ClearPressTime() {
  // No window can be shown later than this, so the next second press is not dropped.
  pressTime = Clock::time_point::max();
}

void InvalidatePointerTarget() {
  mayHaveMoved = true;
}

bool UpdatePointerTarget() {
  // The capture is tested first, so the flag survives until the capture ends and the check is made
  // up for then.
  if (GetCapture() || !std::exchange(mayHaveMoved, false)) return false;
  const auto topLevel = FindWnd(lastTop);
  if (!topLevel || !topLevel->IsShown() || !isOverOurs || !Covers(*topLevel, position)) {
    const bool tracked = track.window != nullptr;
    PointerLeft(position);
    return tracked;
  }
  const Target target = FindTarget(*topLevel, position);
  if (HandleOf(target.wnd.get()) == over) return false;
  // `over` is left alone here: the queued move updates it and sends the leave message when it is
  // handled.
  InputEvent move{InputEvent::kMouseMove};
  move.window = lastTop;
  move.screen = position;
  QueueInput(std::move(move));
  return true;
}

bool PostDueHover() {
  if (!track.window || !(track.flags & TME_HOVER) || track.due > Clock::now()) return false;
  // Cleared before posting, so each request gives one hover message at most.
  track.flags &= ~TME_HOVER;
  const auto wnd = FindWnd(track.window);
  if (!wnd) return false;
  const CPoint inside = From(wnd->ClientOrigin(), position);
  return PostMessage(track.window, WM_MOUSEHOVER, ButtonsAndKeys(), MAKELPARAM(inside.x, inside.y));
}

Clock::time_point NextHover() {
  return track.window && track.flags & TME_HOVER ? track.due : Mailbox::kNever;
}

HWND FindWindowAt(CPoint screen) {
  // Overlays are skipped here because FindTarget checks them together with their owner. The first
  // window that covers the point decides, even if the result is null.
  for (Wnd* wnd : TopLevelWindows())
    if (!wnd->IsOverlay() && wnd->IsShown() && Covers(*wnd, screen))
      return HandleOf(FindTarget(*wnd, screen).wnd.get());
  return nullptr;
}

CPoint PointerPosition() {
  return position;
}

bool IsButtonDown() {
  return GetKeyState(VK_LBUTTON) < 0;
}

BOOL TrackMouseEvent(TRACKMOUSEEVENT* request) {
  return OnWindowThread(request->hwndTrack, [&](Wnd& wnd) {
    if (request->dwFlags & TME_CANCEL) {
      if (track.window == wnd.handle) track.flags &= ~request->dwFlags;
      return TRUE;
    }
    if (over != wnd.handle) {  // the pointer has left already
      // Answered at once, since no later movement would bring the leave message for this window.
      if (request->dwFlags & TME_LEAVE) PostMessage(wnd.handle, WM_MOUSELEAVE);
      return TRUE;
    }
    // A request from another window replaces the old one completely; one from the same window adds
    // its flags.
    if (track.window != wnd.handle) track = {wnd.handle};
    track.flags |= request->dwFlags;
    if (!(request->dwFlags & TME_HOVER)) return TRUE;
    track.time = std::chrono::milliseconds(request->dwHoverTime == HOVER_DEFAULT ? kHoverTime : request->dwHoverTime);
    track.at = position;
    track.due = Clock::now() + track.time;
    return TRUE;
  });
}

BOOL GetCursorPos(POINT* screen) {
  // The position belongs to the window thread, so other threads read it through the mailbox.
  return MessageQueue::OfWindowThread()->mailbox->Run([&] { *screen = position; });
}

BOOL ClipCursor(const RECT* screen) {
  return MessageQueue::OfWindowThread()->mailbox->Run(
      [&] { cage = screen ? std::optional<CRect>(*screen) : std::nullopt; });
}
