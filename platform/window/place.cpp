/*
 * Keeps three things in step for each window: its place in the list of siblings, its rectangle and
 * style bits, and the desktop's window behind it, the host. Lists run from the top window down. A
 * change of order goes through Restack, a change of rectangle through PlaceWindow, and visibility
 * through Show, Hide and HideQuietly; all of them mark the screen area and the pointer's target as
 * stale. The public calls run on the window's thread. Handlers may destroy or change a window
 * during a SendMessage, so its state is checked again afterwards.
 */
#include "platform/window/place.h"

#include <algorithm>
#include <ranges>
#include <vector>

#include "platform/qt/host.h"
#include "platform/window/focus.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
std::vector<Wnd*>& SiblingsOf(Wnd& wnd) {
  return wnd.parent ? wnd.parent->children : TopLevelWindows();
}

// The window is taken out first, so the iterators are fetched after the erase. In {c, a, b},
// moving c after b gives {a, b}, then {a, b, c}. A handle that is not found among the siblings
// puts the window on top.
void Restack(Wnd& wnd, HWND after) {
  auto& siblings = SiblingsOf(wnd);
  std::erase(siblings, &wnd);
  auto at = siblings.begin();
  if (after == HWND_BOTTOM)
    at = siblings.end();
  else if (const auto above = FindWnd(after))
    if (const auto found = std::find(siblings.begin(), siblings.end(), above.get()); found != siblings.end())
      at = found + 1;
  siblings.insert(at, &wnd);
}

// Puts the window above its siblings; its own pop-ups stay above it.
void Raise(Wnd& wnd) {
  Restack(wnd, HWND_TOP);
  InvalidateOnScreen(wnd);
  InvalidatePointerTarget();
  if (wnd.parent) return;
  if (wnd.host) wnd.host->Raise();
  auto& all = TopLevelWindows();
  // The partition is stable, so the pop-ups keep their order among themselves: {main, x, p1, p2}
  // becomes {p1, p2, main, x} if main owns p1 and p2.
  std::stable_partition(all.begin(), all.end(), [&](const Wnd* other) { return other->IsOwnedBy(wnd); });
  // The hosts are raised from the bottom up: the last one raised ends on top, as in the list.
  for (auto other = all.rbegin(); other != all.rend(); ++other)
    if ((*other)->IsOwnedBy(wnd) && (*other)->host && (*other)->IsVisible()) (*other)->host->Raise();
}

void ChangeOrder(Wnd& wnd, HWND after) {
  // Only this case also raises the host and the pop-ups; other positions change just our list.
  if (after == HWND_TOP) return Raise(wnd);
  Restack(wnd, after);
  InvalidateOnScreen(wnd);
  InvalidatePointerTarget();
}

// Overlays move with their owner.
void MoveOverlays(const Wnd& owner, CSize by) {
  // The rectangle is shifted directly, not by PlaceWindow, so overlays get no WM_MOVE for this.
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->IsOverlay() && wnd->IsOwnedBy(owner)) wnd->rect.OffsetRect(by.cx, by.cy);
}

void Minimize(Wnd& wnd) {
  if (wnd.IsMinimized() || !wnd.host) return;
  // The state changes before the desktop is asked, so a later SetMinimized with the same state
  // returns at once. Restore keeps the same order.
  SetMinimized(wnd, true);
  wnd.host->Minimize();
}

void Restore(Wnd& wnd) {
  if (!wnd.IsMinimized()) return;
  SetMinimized(wnd, false);
  wnd.host->Restore();
}

// With `activate`, minimised owners are restored first, so that the user sees what a question is about.
void ShowTopLevel(Wnd& wnd, bool activate) {
  // The whole chain is walked, since the owner of an owner may be minimised as well.
  for (Wnd* owner = wnd.owner; owner && activate; owner = owner->owner) Restore(*owner);
  // The pointer code compares this time with that of the last press, to tell whether a click has
  // opened the window.
  wnd.shownAt = Mailbox::Clock::now();
  PaintNow(wnd);  // painted before it is shown; otherwise it would flash empty
  // A paint handler may have destroyed or hidden the window.
  if (!IsWindow(wnd.handle) || !wnd.IsVisible()) return;
  UpdateHost(wnd);
  if (!activate) return;
  Raise(wnd);
  Activate(&wnd);
}

void Show(Wnd& wnd, bool activate) {
  const HWND window = wnd.handle;
  SendMessage(window, WM_SHOWWINDOW, TRUE);
  // The handler may have destroyed the window or shown it itself; in both cases nothing is left to
  // do.
  if (!IsWindow(window) || wnd.IsVisible()) return;
  wnd.style |= WS_VISIBLE;
  // Its content may depend on windows below it that have changed meanwhile.
  InvalidateTree(wnd);
  InvalidateOnScreen(wnd);
  InvalidatePointerTarget();
  if (!wnd.parent) ShowTopLevel(wnd, activate);
}

void Hide(Wnd& wnd) {
  SendMessage(wnd.handle, WM_SHOWWINDOW, FALSE);
  if (IsWindow(wnd.handle) && wnd.IsVisible()) HideQuietly(wnd);
}
}  // namespace

void PlaceWindow(Wnd& wnd, const CRect& rect) {
  if (rect == wnd.rect) return;
  // During this phase the rectangle is only stored: nothing is drawn and no message goes out.
  if (wnd.attaching) {
    wnd.rect = rect;
    return;
  }
  // Both comparisons need the old rectangle, so they come before the assignment. From (0, 0, 50,
  // 50) to (5, 5, 55, 55) the size stays 50 by 50, which leads to WM_MOVE alone.
  const bool isResized = rect.Size() != wnd.rect.Size(), isMoved = rect.TopLeft() != wnd.rect.TopLeft();
  const CSize by = rect.TopLeft() - wnd.rect.TopLeft();
  // This marks the old area, the call further down the new one. Without the first, the old picture
  // would stay on the screen.
  InvalidateOnScreen(wnd);
  wnd.rect = rect;
  if (isResized) {
    ResizeSurface(wnd);
    wnd.frameInvalid = true;
    Invalidate(wnd, gdi::Shape(wnd.Client()), true);
  }
  if (wnd.host) wnd.host->Place();
  // Overlays have no host, so nothing else carries them along.
  if (isMoved && !wnd.parent) MoveOverlays(wnd, by);
  InvalidateOnScreen(wnd);
  InvalidatePointerTarget();
  // Messages come last, when rectangle, surface and host agree, because a handler may call back
  // into this function. WM_MOVE may also end the window, hence the check before WM_SIZE.
  if (isMoved) SendMove(wnd);
  if (isResized && IsWindow(wnd.handle)) SendSize(wnd);
}

void SendMove(Wnd& wnd) {
  SendMessage(wnd.handle, WM_MOVE, 0, MAKELPARAM(wnd.rect.left, wnd.rect.top));
}

void SendSize(Wnd& wnd) {
  const CSize size = wnd.Client().Size();
  if (wnd.sentSize == size) return;
  // Stored before sending: if the handler resizes the window again, the nested call stores the
  // newer size and this one does not overwrite it.
  wnd.sentSize = size;
  SendMessage(wnd.handle, WM_SIZE, SIZE_RESTORED, MAKELPARAM(size.cx, size.cy));
}

void UpdateHost(Wnd& wnd) {
  if (wnd.parent || wnd.IsOverlay()) return wnd.host.reset();
  // A hidden window gets no host before it is shown, but keeps one that it already has.
  if (!wnd.IsVisible()) return;
  if (!wnd.host) wnd.host = std::make_unique<Host>(wnd);
  wnd.host->Show();
}

void HideQuietly(Wnd& wnd) {
  InvalidateOnScreen(wnd);
  wnd.style &= ~WS_VISIBLE;
  ReleaseInput(wnd);  // first: else the desktop would choose the next window, perhaps one of another program
  if (wnd.host && !wnd.IsVisible()) wnd.host->Hide();  // a handler may have shown it again
}

// The desktop's size counts only for windows that the user can resize.
void UpdatePlaceFromDesktop(Wnd& topLevel) {
  if (!topLevel.host || !topLevel.IsShown()) return;
  const CRect place = topLevel.host->DesktopPlace();
  // A window of 100 by 100 without WS_THICKFRAME that the desktop reports at (30, 40, 230, 240) is
  // placed at (30, 40, 130, 140).
  PlaceWindow(topLevel, topLevel.style & WS_THICKFRAME ? place : CRect(place.TopLeft(), topLevel.rect.Size()));
}

// Sends no WM_SIZE, so that nothing is laid out for a minimised window. Pop-ups follow their owner.
void SetMinimized(Wnd& topLevel, bool minimized) {
  if (topLevel.IsMinimized() == minimized) return;
  // Toggling gives the right state only because equal states have returned above.
  topLevel.style ^= WS_MINIMIZE;
  for (Wnd* wnd : TopLevelWindows() | std::views::reverse) {  // from the bottom up: a restored window is on top
    if (!wnd->host || !wnd->IsVisible() || !wnd->IsOwnedBy(topLevel)) continue;
    wnd->style &= ~WS_MINIMIZE;  // some desktops minimise pop-ups, too
    if (minimized)
      wnd->host->Hide();
    else if (wnd->IsShown())  // else another owner is still minimised
      wnd->host->Restore();
  }
  if (minimized) return;
  UpdatePlaceFromDesktop(topLevel);  // the window may have been moved just before
  InvalidateTree(topLevel);
  InvalidateOnScreen(topLevel);
}

BOOL ShowWindow(HWND window, int command) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    if (wnd.isMessageOnly) return FALSE;
    // Read before any handler runs, since the result is the visibility before the call.
    const BOOL was = wnd.IsVisible();
    switch (command) {
      case SW_HIDE:
        if (was) Hide(wnd);
        break;
      case SW_MINIMIZE:
      case SW_SHOWMINIMIZED:
        Minimize(wnd);
        break;
      default:
        Restore(wnd);
        const bool activate = command != SW_SHOWNOACTIVATE && command != SW_SHOWNA;
        if (!was)
          Show(wnd, activate);
        else if (activate && !wnd.parent)
          Activate(wnd.IsDisabled() ? &LastPopup(wnd) : &wnd);
        // Maximising is only a placement over the work area; no style bit records it. The handlers
        // called while showing may have destroyed the window.
        if (command == SW_SHOWMAXIMIZED && IsWindow(window) && !wnd.parent) {
          CRect area;
          SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
          PlaceWindow(wnd, area);
        }
    }
    return was;
  });
}

BOOL IsWindowVisible(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) {
    // Ends at null only if the window and all its parents are visible. Owners do not count.
    const Wnd* each = &wnd;
    while (each && each->IsVisible()) each = each->parent;
    return BOOL{each == nullptr};
  });
}

BOOL IsIconic(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return BOOL{wnd.IsMinimized()}; });
}

BOOL EnableWindow(HWND window, BOOL enable) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    const BOOL wasDisabled = wnd.IsDisabled();
    // `enable` is reduced to 0 or 1 first, since a caller may pass 2. A disabled window and 2
    // compare as 1 and 1, so the change goes on; an enabled one and TRUE compare as 0 and 1, so
    // nothing happens.
    if (wasDisabled != (enable != FALSE)) return wasDisabled;
    wnd.style ^= WS_DISABLED;
    if (enable)
      RestoreInput(wnd);
    else
      ReleaseInput(wnd);
    SendMessage(window, WM_ENABLE, enable);
    return wasDisabled;
  });
}

BOOL IsWindowEnabled(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return BOOL{!wnd.IsDisabled()}; });
}

BOOL SetWindowPos(HWND window, HWND after, int x, int y, int width, int height, UINT flags) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    const CPoint corner = flags & SWP_NOMOVE ? wnd.rect.TopLeft() : CPoint(x, y);
    // Negative sizes count as 0.
    const CSize size = flags & SWP_NOSIZE ? wnd.rect.Size() : CSize(std::max(0, width), std::max(0, height));
    if (!(flags & SWP_NOZORDER)) ChangeOrder(wnd, after);
    if (flags & SWP_FRAMECHANGED) wnd.frameInvalid = true;
    PlaceWindow(wnd, CRect(corner, size));
    // The calls go by handle, since a handler of WM_MOVE or WM_SIZE may have destroyed the window.
    // With both flags the window is hidden, then shown.
    if (flags & SWP_HIDEWINDOW) ShowWindow(window, SW_HIDE);
    if (flags & SWP_SHOWWINDOW) ShowWindow(window, flags & SWP_NOACTIVATE ? SW_SHOWNA : SW_SHOW);
    return TRUE;
  });
}

BOOL MoveWindow(HWND window, int x, int y, int width, int height, BOOL) {
  // SWP_NOZORDER is needed because a null `after` equals HWND_TOP and would raise the window.
  return SetWindowPos(window, nullptr, x, y, width, height, SWP_NOZORDER | SWP_NOACTIVATE);
}

BOOL BringWindowToTop(HWND window) {
  return SetWindowPos(window, HWND_TOP, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
}

// --- Many at once

struct HDWP__ {
  struct Change {
    HWND window, after;
    int x, y, width, height;
    UINT flags;
  };
  std::vector<Change> changes;
};

HDWP BeginDeferWindowPos(int) {
  return new HDWP__;
}

HDWP DeferWindowPos(HDWP batch, HWND window, HWND after, int x, int y, int width, int height, UINT flags) {
  if (batch) batch->changes.push_back({window, after, x, y, width, height, flags});
  return batch;
}

BOOL EndDeferWindowPos(HDWP batch) {
  // Takes ownership, so the batch must not be used again. The changes are applied one by one in
  // the order they were added, and their single results are not reported.
  const std::unique_ptr<HDWP__> owned(batch);
  if (!owned) return FALSE;
  for (const auto& c : owned->changes) SetWindowPos(c.window, c.after, c.x, c.y, c.width, c.height, c.flags);
  return TRUE;
}

// --- Coordinates

BOOL GetWindowRect(HWND window, RECT* screen) {
  return OnWindowThread(window, [&](Wnd& wnd) { return *screen = CRect(wnd.ScreenOrigin(), wnd.rect.Size()), TRUE; });
}

BOOL GetClientRect(HWND window, RECT* client) {
  return OnWindowThread(window, [&](Wnd& wnd) { return *client = wnd.Client(), TRUE; });
}

BOOL ClientToScreen(HWND window, POINT* point) {
  return MapWindowPoints(window, nullptr, point, 1), IsWindow(window);
}
BOOL ScreenToClient(HWND window, POINT* point) {
  return MapWindowPoints(nullptr, window, point, 1), IsWindow(window);
}

int MapWindowPoints(HWND from, HWND to, POINT* points, UINT count) {
  const auto origin = [](HWND window) { return OnWindowThread(window, [](Wnd& wnd) { return wnd.ClientOrigin(); }); };
  // Points move by the distance between the two client origins. From (111, 61) to (160, 60) that
  // is (-49, 1), so (1, 2) becomes (-48, 3). The result packs the same distance, x in the low
  // word.
  const CSize by = origin(from) - origin(to);
  for (UINT i = 0; i < count; ++i) points[i] = CPoint(points[i]) + by;
  return static_cast<int>(MAKELONG(by.cx, by.cy));
}
