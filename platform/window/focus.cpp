/*
 * Keeps track of the active window, the focus and the mouse capture, tells windows about changes
 * and keeps them in line with the desktop's own activation. Requests from the program and reports
 * from the desktop both lead through `Activate`, which then sees that the focus lies inside the
 * active window. The handles are changed before the messages about it go out, so handlers see the
 * new state and may change it again; code that goes on after such a message therefore checks the
 * handles anew.
 */
#include "platform/window/focus.h"

#include "platform/qt/host.h"
#include "platform/window/input.h"
#include "platform/window/keyboard.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
HWND active = nullptr;  // top-level
HWND focused = nullptr;
HWND captured = nullptr;

// The window that we have asked the desktop to activate. Until it is active, or the time is up, the desktop's other
// reports are out of date. The time limit is needed because a desktop that refuses does not say so.
struct {
  const Host* host = nullptr;
  Mailbox::Clock::time_point until;
} requested;

bool IsOnWindowThread() {
  return MessageQueue::OfWindowThread()->mailbox->IsMine();
}

bool CanHaveFocus(const Wnd& wnd) {
  // A disabled parent shuts out everything inside it.
  for (const Wnd* each = &wnd; each; each = each->parent)
    if (each->IsDisabled()) return false;
  return !wnd.destroying;
}

void MoveFocus(Wnd* wnd) {
  const HWND to = HandleOf(wnd);
  if (focused == to) return;
  // Composing ends while `focused` is still the old window. A handler of the resulting text may
  // move the focus or destroy the new window, hence the checks that follow.
  EndComposing();
  if (wnd && !IsWindow(to)) return;  // a handler of the text from `EndComposing` has destroyed it
  const HWND from = std::exchange(focused, to);
  if (from == to) return;
  if (wnd) wnd->TopLevel().lastFocus = to;
  SendMessage(from, WM_KILLFOCUS, reinterpret_cast<WPARAM>(to));
  if (focused != to) return;  // a handler has moved the focus again
  SendMessage(to, WM_SETFOCUS, reinterpret_cast<WPARAM>(from));
  Host::UpdateInputMethod();
}

// The window to activate when `topLevel` closes; for a pop-up, its owner.
Wnd* Successor(const Wnd& topLevel) {
  for (Wnd* owner = topLevel.owner; owner; owner = owner->owner)
    if (owner->IsShown() && !owner->IsDisabled() && !owner->destroying) return owner;
  return nullptr;
}
}  // namespace

void Activate(Wnd* topLevel, WPARAM how) {
  const HWND to = HandleOf(topLevel);
  const HWND from = std::exchange(active, to);
  if (from != to) {
    SendMessage(from, WM_ACTIVATE, WA_INACTIVE, reinterpret_cast<LPARAM>(to));
    if (active == to) SendMessage(to, WM_ACTIVATE, how, reinterpret_cast<LPARAM>(from));
    if (active != to) return;
  }
  if (!to) return SetModifiers({}), MoveFocus(nullptr);  // another program gets the releases of Shift, Ctrl and Alt
  // Looked up again by handle, since the WM_ACTIVATE handlers may have destroyed the window.
  const auto wnd = FindWnd(to);
  if (!wnd) return;
  // The WM_ACTIVATE handler, by default through `RestoreFocus`, may already have put the focus
  // inside; then it stays there.
  if (const auto focus = FindWnd(focused); !focus || !IsInside(focus.get(), *wnd)) MoveFocus(wnd.get());
  Host* host = FindHost(*wnd);
  if (!host || host->IsActive()) return;
  requested = {host, Mailbox::Clock::now() + std::chrono::milliseconds(500)};
  host->Activate();
}

void OnDesktopActivation() {
  Wnd* seen = nullptr;
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->host && wnd->host->IsActive()) seen = wnd;
  if (requested.host) {
    // For example, 100 ms after a request a report that another window is active is ignored; after
    // 500 ms it counts, and the request is forgotten.
    const bool waiting = Mailbox::Clock::now() < requested.until && !(seen && seen->host.get() == requested.host);
    if (waiting) return;
    requested.host = nullptr;
  }
  if (!seen) return Activate(nullptr);
  const auto now = FindWnd(active);
  if (now && FindHost(*now) == seen->host.get()) return;
  // A disabled window, such as the owner of an open modal dialog, passes activation on to its
  // pop-up.
  Activate(seen->IsDisabled() ? &LastPopup(*seen) : seen);
}

void ReleaseInput(Wnd& wnd) {
  InvalidatePointerTarget();
  if (const auto holder = FindWnd(captured); holder && IsInside(holder.get(), wnd)) ReleaseCapture();
  const auto focus = FindWnd(focused);
  const bool hadFocus = focus && IsInside(focus.get(), wnd);
  if (wnd.parent) {
    if (hadFocus) MoveFocus(CanHaveFocus(*wnd.parent) ? wnd.parent : nullptr);
  } else if (active == wnd.handle && !wnd.IsVisible()) {
    // Only a window that is no longer visible gives up activation; one that is merely disabled
    // stays active and loses the focus below.
    Activate(Successor(wnd));
  } else if (hadFocus) {
    MoveFocus(nullptr);
  }
}

void RemoveFromInput(Wnd& wnd) {
  if (captured == wnd.handle) ReleaseCapture();
  if (focused == wnd.handle) MoveFocus(nullptr);
  // Cleared silently: no WM_ACTIVATE is sent and no other window is activated.
  if (active == wnd.handle) active = nullptr;
  InvalidatePointerTarget();
}

void RestoreInput(Wnd& wnd) {
  InvalidatePointerTarget();
  // The window that gets the focus may disable and enable this one, which leads here again.
  static bool returning = false;
  if (active != wnd.handle || focused || returning) return;
  returning = true;
  RestoreFocus(wnd);
  returning = false;
}

void RestoreFocus(const Wnd& topLevel) {
  const auto last = FindWnd(topLevel.lastFocus);
  // If the last focus is gone or hidden, the top-level window itself is used.
  SetFocus(last && last->IsShown() ? last->handle : topLevel.handle);
}

bool IsInside(const Wnd* wnd, const Wnd& outer) {
  for (; wnd; wnd = wnd->parent)
    if (wnd == &outer) return true;
  return false;
}

// Takes the first match from the front of the list, where new windows are inserted; without a
// match, `owner` itself is returned.
Wnd& LastPopup(Wnd& owner) {
  for (Wnd* wnd : TopLevelWindows()) {
    const bool isDropDown = wnd->exStyle & WS_EX_TOPMOST || wnd->windowClass.style & CS_SAVEBITS;
    if (wnd->IsShown() && !wnd->IsDisabled() && !isDropDown && wnd->IsOwnedBy(owner)) return *wnd;
  }
  return owner;
}

HWND SetFocus(HWND window) {
  // On any thread but the window thread this is null, since `GetFocus` answers only there.
  const HWND former = GetFocus();
  if (!window) return Activate(nullptr), former;
  return OnWindowThread(window, [&](Wnd& wnd) {
    if (!CanHaveFocus(wnd)) return HWND{};
    // Stored before `Activate`, so that the default handling of WM_ACTIVATE restores the focus to
    // this window and not to an earlier one.
    wnd.TopLevel().lastFocus = window;
    if (active != wnd.TopLevel().handle) Activate(&wnd.TopLevel());
    if (IsWindow(window)) MoveFocus(&wnd);
    return former;
  });
}

HWND GetFocus() {
  return IsOnWindowThread() ? focused : nullptr;
}

HWND GetActiveWindow() {
  return IsOnWindowThread() ? active : nullptr;
}

HWND SetActiveWindow(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) {
    const HWND former = active;
    Activate(&wnd.TopLevel());
    return former;
  });
}

BOOL SetForegroundWindow(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return Activate(&wnd.TopLevel()), TRUE; });
}

HWND SetCapture(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) {
    const HWND former = std::exchange(captured, wnd.handle);
    // Capturing the same window again sends nothing.
    if (former && former != captured) SendMessage(former, WM_CAPTURECHANGED, 0, reinterpret_cast<LPARAM>(wnd.handle));
    // While a button is pressed, the desktop sends us everything anyway.
    Host* host = FindHost(wnd.TopLevel());
    if (host && !IsButtonDown()) host->CaptureMouse(true);
    return former;
  });
}

HWND GetCapture() {
  return IsOnWindowThread() ? captured : nullptr;
}

BOOL ReleaseCapture() {
  if (!IsOnWindowThread()) return FALSE;
  // Cleared first, so that the WM_CAPTURECHANGED handler already sees no capture and may set a new
  // one. `MoveByMouse` relies on this to end its loop.
  const HWND former = std::exchange(captured, nullptr);
  if (!former) return TRUE;
  if (const auto wnd = FindWnd(former))
    if (Host* host = FindHost(wnd->TopLevel())) host->CaptureMouse(false);
  InvalidatePointerTarget();
  SendMessage(former, WM_CAPTURECHANGED);
  return TRUE;
}
