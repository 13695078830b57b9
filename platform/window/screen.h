// How the windows' own pixels reach the desktop: changed areas are collected, then each top-level window is composed
// anew there. Only for the thread with the windows.
#pragma once

#include "platform/window/wnd.h"

// What a person sees of the window, or of an area of it, is out of date. Areas count from the window's corner.
void ShowAgain(Wnd& wnd);
void ShowAgain(Wnd& wnd, const RECT& area);

// Composes and shows all that is out of date.
void FlushDrawings();

// The desktop's window in which a top-level window is seen: its own, or that of its nearest owner.
Host* FindHost(Wnd& topLevel);

// The pixels of a window, made now if there are none yet.
std::shared_ptr<WindowSurface> GetSurface(Wnd& wnd);
void ResizeSurface(Wnd& wnd);

// Sends WM_PAINT to the window and those in it, as far as they are invalid.
void PaintNow(Wnd& wnd);
LRESULT DispatchPaint(HWND window);  // WM_PAINT; what its handler leaves invalid is valid afterwards
Wnd* NextToPaint();
void Invalidate(Wnd& wnd, const gdi::Shape& area, bool erase);
void InvalidateTree(Wnd& wnd);  // all of it, and the windows in it
