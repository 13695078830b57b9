/*
 * Works out where a window lies and whether it is shown by following its parent and owner pointers
 * until they are null. ScreenOrigin and ClientOrigin call each other, one parent higher each time.
 */
#include "platform/window/wnd.h"

#include "platform/base/handles.h"
#include "platform/qt/host.h"

// Defined here because the header only declares Host, and the unique_ptr needs the full type to
// delete it.
Wnd::Wnd() = default;
Wnd::~Wnd() = default;

bool Wnd::IsShown() const {
  const Wnd* top = this;
  for (; top->parent; top = top->parent)
    if (!top->IsVisible()) return false;
  if (!top->IsVisible()) return false;
  for (; top; top = top->owner)
    if (top->IsMinimized()) return false;
  return true;
}

int Wnd::Border() const {
  if (exStyle & WS_EX_CLIENTEDGE) return 2;
  // WS_CAPTION is WS_BORDER and WS_DLGFRAME together, so this holds for a border without the
  // dialog frame.
  return (style & WS_CAPTION) == WS_BORDER ? 1 : 0;  // if there is a caption, the desktop draws the frame
}

CRect Wnd::Client() const {
  return {0, 0, std::max(0, rect.Width() - 2 * Border()), std::max(0, rect.Height() - 2 * Border())};
}

CPoint Wnd::ScreenOrigin() const {
  return parent ? parent->ClientOrigin() + rect.TopLeft() : rect.TopLeft();
}

CPoint Wnd::ClientOrigin() const {
  return ScreenOrigin() + CSize(Border(), Border());
}

Wnd& Wnd::TopLevel() {
  Wnd* wnd = this;
  while (wnd->parent) wnd = wnd->parent;
  return *wnd;
}

bool Wnd::IsOwnedBy(const Wnd& other) const {
  for (const Wnd* above = owner; above; above = above->owner)
    if (above == &other) return true;
  return false;
}
