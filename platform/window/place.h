// Place, order and visibility of windows, from the inside.
#pragma once

#include "platform/window/wnd.h"

void PlaceWindow(Wnd& wnd, const CRect& rect);
void TellMove(Wnd& wnd);
void TellSize(Wnd& wnd);     // unless it knows
void UpdateHost(Wnd& wnd);   // only a visible top-level window that is no overlay has one
void HideQuietly(Wnd& wnd);  // without a message to it

// The desktop has moved, minimised or restored a window.
void TakeDesktopPlace(Wnd& topLevel);
void TakeMinimized(Wnd& topLevel, bool minimized);
