#include "platform/window/screen.h"

#include <algorithm>

#include "platform/qt/host.h"
#include "platform/window/window_surface.h"

Host* FindHost(Wnd& topLevel) {
  for (Wnd* wnd = &topLevel; wnd; wnd = wnd->owner)
    if (wnd->host) return wnd->host.get();
  return nullptr;
}

void InvalidateOnScreen(Wnd& wnd) {
  InvalidateOnScreen(wnd, CRect(0, 0, wnd.rect.Width(), wnd.rect.Height()));
}

void InvalidateOnScreen(Wnd& wnd, const RECT& area) {
  if (!wnd.IsShown()) return;
  CRect seen = (CRect(area) + wnd.rect.TopLeft()) & wnd.rect;
  Wnd* top = &wnd;
  for (; top->parent; top = top->parent) {
    const CRect client = top->parent->Client();
    seen = (seen & client) + top->parent->rect.TopLeft();
    seen.OffsetRect(top->parent->Border(), top->parent->Border());
  }
  if (seen.IsRectEmpty()) return;
  if (top->host) top->host->AddDirty(seen);
  if (!top->IsOverlay()) return;
  for (Wnd* owner = top->owner; owner; owner = owner->owner)
    if (owner->host) owner->host->AddDirty(seen);
}

void FlushDrawings() {
  for (const auto& change : WindowSurface::TakeChanges())
    if (const auto wnd = FindWnd(change.window)) InvalidateOnScreen(*wnd, change.area);
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->host) wnd->host->Flush();
}

std::shared_ptr<WindowSurface> GetSurface(Wnd& wnd) {
  if (!wnd.surface) wnd.surface = std::make_shared<WindowSurface>(wnd.handle, wnd.rect.Width(), wnd.rect.Height());
  return wnd.surface;
}

// Keeps the old pixels until the window paints itself in its new size.
void ResizeSurface(Wnd& wnd) {
  const auto old = std::exchange(wnd.surface, nullptr);
  if (!old || old->IsClear()) return;
  const auto made = GetSurface(wnd);
  const int width = std::min(old->Width(), made->Width()), height = std::min(old->Height(), made->Height());
  {
    const std::lock_guard guard(old->pixelLock);
    for (int y = 0; y < height; ++y) std::copy_n(old->Row(y), width, made->Row(y));
  }
  made->OnChanged(CRect(0, 0, width, height));
}
