// Invalid areas, WM_PAINT, and device contexts for windows.
#include "platform/gdi/dc.h"
#include "platform/gdi/tools.h"
#include "platform/qt/desktop.h"
#include "platform/window/screen.h"
#include "platform/window/window_surface.h"

namespace {
// True if a visible window may be invalid; saves searching all windows.
bool mayNeedPaint = false;

// Searches depth first and finds a parent before its children, which may copy pixels from it. A
// hidden or minimised window is skipped with all its children.
Wnd* FirstInvalid(const std::vector<Wnd*>& windows) {
  for (Wnd* wnd : windows) {
    if (!wnd->IsVisible() || wnd->IsMinimized()) continue;
    if (!wnd->invalid.IsEmpty()) return wnd;
    if (Wnd* child = FirstInvalid(wnd->children)) return child;
  }
  return nullptr;
}

// A device context for `area`. Like `origin`, it is measured from the corner of the window.
HDC MakeDC(Wnd& wnd, CPoint origin, const gdi::Shape& area) {
  const auto clip = static_cast<HRGN>(gdi::AddTool(area));
  const HDC dc = CreateSurfaceDC(GetSurface(wnd), origin, clip);
  DeleteObject(clip);
  return dc;
}

// `area` is in client coordinates and is moved by the border to those of the window. With a border
// of 1, a client area of (0, 0, 18, 18) becomes (1, 1, 19, 19).
HDC MakeClientDC(Wnd& wnd, gdi::Shape area) {
  const int border = wnd.Border();
  area.Offset(border, border);
  return MakeDC(wnd, {border, border}, area);
}

// Makes the pixels of `area` transparent, so that the parent shows through until something is
// drawn there.
void Clear(Wnd& wnd, gdi::Shape area) {
  const auto surface = wnd.surface;
  if (!surface || surface->IsClear()) return;
  area.Offset(wnd.Border(), wnd.Border());
  // The rows are written through plain pointers, so the area must not reach beyond the surface.
  area = area & gdi::Shape(CRect(0, 0, surface->Width(), surface->Height()));
  {
    // Held only while pixels are written and released before OnChanged is called.
    const std::lock_guard guard(surface->pixelLock);
    for (const CRect rect : area.Rects())
      for (int y = rect.top; y < rect.bottom; ++y) std::fill_n(surface->Row(y) + rect.left, rect.Width(), 0);
  }
  surface->OnChanged(area.Box());
}

// Returns true if the window's handler still has to draw the background.
bool Erase(Wnd& wnd, const gdi::Shape& area) {
  // Cleared first, so that a handler which draws no background, or only part of one, leaves no old
  // pixels behind.
  Clear(wnd, area);
  const HDC dc = MakeClientDC(wnd, area);
  const bool erased = SendMessage(wnd.handle, WM_ERASEBKGND, reinterpret_cast<WPARAM>(dc));
  DeleteDC(dc);
  return !erased;
}

gdi::Shape AreaOrAll(const Wnd& wnd, const RECT* area) {
  return gdi::Shape(area ? CRect(*area) : wnd.Client());
}

}  // namespace

// While redrawing is off the area is dropped, not kept for later. An area outside the client area
// changes nothing and wakes nobody.
void Invalidate(Wnd& wnd, const gdi::Shape& area, bool erase) {
  if (!wnd.redraw) return;
  const gdi::Shape inside = area & gdi::Shape(wnd.Client());
  if (inside.IsEmpty()) return;
  wnd.invalid = wnd.invalid | inside;
  if (erase) wnd.erase = wnd.erase | inside;
  mayNeedPaint = true;
  WakeForeignLoop();
}

void InvalidateTree(Wnd& wnd) {
  wnd.frameInvalid = true;
  Invalidate(wnd, gdi::Shape(wnd.Client()), true);
  for (Wnd* child : wnd.children) InvalidateTree(*child);
}

// The search clears the flag once no visible window is invalid. Invalid areas of hidden windows do
// not keep it set, and only Invalidate sets it again.
Wnd* NextToPaint() {
  if (!mayNeedPaint) return nullptr;
  Wnd* next = FirstInvalid(TopLevelWindows());
  mayNeedPaint = next != nullptr;
  return next;
}

void PaintNow(Wnd& wnd) {
  if (!wnd.IsShown()) return;
  if (!wnd.invalid.IsEmpty()) DispatchPaint(wnd.handle);
  for (const HWND child : HandlesOf(wnd.children))  // handlers may destroy any window
    if (const auto found = FindWnd(child)) PaintNow(*found);
}

LRESULT DispatchPaint(HWND window) {
  const auto wnd = FindWnd(window);
  wnd->painted = false;
  const LRESULT result = SendMessage(window, WM_PAINT);
  // BeginPaint sets `painted`. A handler that never calls it would otherwise get WM_PAINT without
  // end. After BeginPaint nothing is cleared here, so what the handler invalidates while it paints
  // stays due.
  if (!wnd->painted) wnd->invalid = wnd->erase = {};
  return result;
}

// From another thread this does not wait, since painting happens later anyway.
BOOL InvalidateRect(HWND window, const RECT* area, BOOL erase) {
  const auto wnd = FindWnd(window);
  if (!wnd) return FALSE;
  // The rectangle is copied because the caller's may be gone when the work runs. Null is kept as
  // such and becomes the client area of that later moment. The window is looked up again, since it
  // may be destroyed by then.
  const auto work = [=, part = area ? std::optional(CRect(*area)) : std::nullopt] {
    if (const auto wnd = FindWnd(window)) Invalidate(*wnd, gdi::Shape(part.value_or(wnd->Client())), erase);
  };
  if (wnd->queue->mailbox->IsMine())
    work();
  else
    wnd->queue->mailbox->Post(work);
  return TRUE;
}

BOOL GetUpdateRect(HWND window, RECT* area, BOOL erase) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    // The area is taken out before erasing, so BeginPaint does not erase it a second time. The
    // invalid area stays, and WM_PAINT still comes.
    if (erase && !wnd.erase.IsEmpty()) Erase(wnd, std::exchange(wnd.erase, {}));
    if (area) *area = wnd.invalid.Box();
    return BOOL{!wnd.invalid.IsEmpty()};
  });
}

BOOL UpdateWindow(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) {
    PaintNow(wnd);
    FlushDrawings();
    return TRUE;
  });
}

BOOL RedrawWindow(HWND window, const RECT* area, HRGN region, UINT flags) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    // A region takes precedence over the rectangle; with neither, the whole client area is meant.
    const gdi::Shape part = region ? gdi::GetRegionShape(region) : AreaOrAll(wnd, area);
    if (flags & RDW_INVALIDATE) Invalidate(wnd, part, flags & RDW_ERASE);
    if (flags & RDW_INVALIDATE && flags & RDW_ALLCHILDREN)
      for (Wnd* child : wnd.children) {
        // A child that is merely touched is invalidated whole, with its descendants. For the area
        // (0, 0, 30, 30), a child at (10, 10, 50, 50) is repainted completely.
        CRect above = child->rect & CRect(part.Box());
        if (!above.IsRectEmpty()) InvalidateTree(*child);
      }
    if (flags & RDW_UPDATENOW) UpdateWindow(window);
    return TRUE;
  });
}

HDC GetDC(HWND window) {
  if (!window) return GetScreenDC();
  return OnWindowThread(window, [](Wnd& wnd) { return MakeClientDC(wnd, gdi::Shape(wnd.Client())); });
}

HDC GetWindowDC(HWND window) {
  if (!window) return GetScreenDC();
  return OnWindowThread(
      window, [](Wnd& wnd) { return MakeDC(wnd, {}, gdi::Shape(CRect(0, 0, wnd.rect.Width(), wnd.rect.Height()))); });
}

// GetDC makes a new context for a window each time, so releasing one means deleting it.
int ReleaseDC(HWND, HDC dc) {
  return DeleteDC(dc);
}

HDC BeginPaint(HWND window, PAINTSTRUCT* paint) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    // The frame is drawn before the client area. The mark is cleared even if the window has no
    // border.
    if (std::exchange(wnd.frameInvalid, false) && wnd.Border()) SendMessage(window, WM_NCPAINT, 1);
    // Taken out before WM_ERASEBKGND is sent, so an area that its handler invalidates is kept for
    // the next WM_PAINT.
    const gdi::Shape invalid = std::exchange(wnd.invalid, {});
    const gdi::Shape erase = std::exchange(wnd.erase, {}) & invalid;
    wnd.painted = true;
    paint->rcPaint = invalid.Box();
    // True only if there was something to erase and the handler of WM_ERASEBKGND returned 0.
    paint->fErase = !erase.IsEmpty() && Erase(wnd, erase);
    // Clipped to the exact invalid shape, while rcPaint is only the box around it.
    paint->hdc = MakeClientDC(wnd, invalid);
    return paint->hdc;
  });
}

// The window became valid in BeginPaint already; only the context is left to delete.
BOOL EndPaint(HWND, const PAINTSTRUCT* paint) {
  return DeleteDC(paint->hdc);
}
