// Brings the pixels of the windows to the desktop: changed areas are collected, then composed for each top-level
// window. For the UI thread only.
#pragma once

#include "platform/window/wnd.h"

// Marks the window, or an area of it, to be composed and shown again. Areas are measured from the window's corner.
void InvalidateOnScreen(Wnd& wnd);
void InvalidateOnScreen(Wnd& wnd, const RECT& area);

// Composes and shows all marked areas.
void FlushDrawings();

// The desktop's window in which a top-level window is shown: its own, or that of its nearest owner.
Host* FindHost(Wnd& topLevel);

// The pixels of a window; created if there are none yet.
std::shared_ptr<WindowSurface> GetSurface(Wnd& wnd);
void ResizeSurface(Wnd& wnd);

// Sends WM_PAINT to the window and its children, where they are invalid.
void PaintNow(Wnd& wnd);
LRESULT DispatchPaint(HWND window);  // sends WM_PAINT; if the handler paints nothing, the window counts as valid
Wnd* NextToPaint();
void Invalidate(Wnd& wnd, const gdi::Shape& area, bool erase);
void InvalidateTree(Wnd& wnd);  // the whole window and its children
