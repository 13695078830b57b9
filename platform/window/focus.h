// The active window, the focus and the mouse capture. For the UI thread only.
#pragma once

#include "platform/window/wnd.h"

// Makes a top-level window active; null: another program has become active.
void Activate(Wnd* topLevel, WPARAM how = WA_ACTIVE);
void OnDesktopActivation();  // the desktop has activated another window

// The window was hidden or disabled: takes focus, capture and activation away from it.
void ReleaseInput(Wnd& wnd);
void RemoveFromInput(Wnd& wnd);  // for a window that is destroyed: it gets no more messages
void RestoreInput(Wnd& wnd);     // the window was enabled again
void RestoreFocus(const Wnd& topLevel);

// True if the window is `outer` or lies in it.
bool IsInside(const Wnd* wnd, const Wnd& outer);
// The topmost visible window that belongs to `owner`, also through others; else `owner` itself. Menus, drop-down lists
// and balloons are passed over: a dialog that belonged to one would not disable `owner`.
Wnd& LastPopup(Wnd& owner);
