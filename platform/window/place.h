// Place, order and visibility of windows. Used inside the platform only.
#pragma once

#include "platform/window/wnd.h"

void PlaceWindow(Wnd& wnd, const CRect& rect);
void SendMove(Wnd& wnd);
void SendSize(Wnd& wnd);  // only if the size has changed since the last WM_SIZE
// Creates and shows the desktop's window of a visible top-level window; removes it if the window is an overlay now.
void UpdateHost(Wnd& wnd);
void HideQuietly(Wnd& wnd);  // without sending it a message

// Call these after the desktop has moved, minimised or restored a window.
void UpdatePlaceFromDesktop(Wnd& topLevel);
void SetMinimized(Wnd& topLevel, bool minimized);
