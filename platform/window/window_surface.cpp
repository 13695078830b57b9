/*
 * Blends a window's pixels over those of its parents and collects the changed areas of all windows
 * in one list. OnChanged joins areas per window under `lock` and wakes the window thread while the
 * list holds a single entry. TakeChanges leaves an empty list, so the next change wakes it again.
 */
#include "platform/window/window_surface.h"

#include <algorithm>
#include <mutex>

#include "platform/window/wnd.h"

namespace {
std::mutex lock;
std::vector<WindowSurface::Change>& Changes() {
  static auto& changes = *new std::vector<WindowSurface::Change>;
  return changes;
}

// Colours are premultiplied, so a channel is at most its alpha and no sum spills into the next
// channel. The shifts divide by 255 with rounding: 200 below an alpha of 128 gives 200 * 127 + 128
// = 25528, plus 99 is 25627, shifted 100.
uint32_t Over(uint32_t above, uint32_t below) {
  const uint32_t rest = 255 - (above >> 24);
  const auto part = [&](int shift) {
    const uint32_t scaled = (below >> shift & 0xFF) * rest + 128;
    return (scaled + (scaled >> 8)) >> 8 << shift;
  };
  return above + (part(0) | part(8) | part(16) | part(24));
}

void DrawOver(Surface& into, const Surface& above, const RECT& area) {
  const std::lock_guard guard(above.pixelLock);
  const CRect inside = CRect(area) & CRect(0, 0, above.Width(), above.Height());
  for (int y = inside.top; y < inside.bottom; ++y) {
    const uint32_t* from = above.Row(y) + inside.left;
    uint32_t* to = into.Row(y - area.top) + inside.left - area.left;
    std::transform(from, from + inside.Width(), to, to, Over);
  }
}

// The outermost parent is drawn first and so lies at the bottom. If the parent's border is 2, a
// window at 10, 20 begins at 12, 22 on the parent's surface.
void ReadParents(const Wnd& wnd, CRect area, Surface& into) {
  if (!wnd.parent) return;
  area.OffsetRect(wnd.rect.TopLeft() + CSize(wnd.parent->Border(), wnd.parent->Border()));
  ReadParents(*wnd.parent, area, into);
  if (wnd.parent->surface) DrawOver(into, *wnd.parent->surface, area);
}
}  // namespace

void WindowSurface::OnChanged(const RECT& area) {
  isClear_ = false;
  std::lock_guard guard(lock);
  auto& changes = Changes();
  const auto same = std::find_if(changes.rbegin(), changes.rend(), [&](const auto& c) { return c.window == window_; });
  if (same != changes.rend())
    same->area = same->area | CRect(area);
  else
    changes.push_back({window_, area});
  if (changes.size() == 1 && !MessageQueue::OfWindowThread()->mailbox->IsMine())
    MessageQueue::OfWindowThread()->mailbox->Wake();
}

std::vector<WindowSurface::Change> WindowSurface::TakeChanges() {
  std::lock_guard guard(lock);
  return std::exchange(Changes(), {});
}

void WindowSurface::Read(const RECT& area, Surface& into) const {
  into = Surface(area.right - area.left, area.bottom - area.top);
  // If the window is gone, no parent is drawn and the result holds this surface's pixels alone.
  OnWindowThread(window_, [&](Wnd& wnd) { return ReadParents(wnd, area, into), TRUE; });
  DrawOver(into, *this, area);
}
