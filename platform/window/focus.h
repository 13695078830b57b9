// Which window is active, has the keyboard and has the mouse. Only for the thread with the windows.
#pragma once

#include "platform/window/wnd.h"

// Makes a top-level window the active one; null: another program has become active.
void Activate(Wnd* topLevel, WPARAM how = WA_ACTIVE);
void TakeOverActivation();  // the desktop has changed it

// The window is hidden, disabled or destroyed: focus, capture and activation go elsewhere.
void LeaveInput(Wnd& wnd);
void ForgetInput(Wnd& wnd);    // no message reaches it any more
void ReturnToInput(Wnd& wnd);  // it is enabled again
void TakeBackFocus(const Wnd& topLevel);

// Whether the window is `outer` or lies in it.
bool IsInside(const Wnd* wnd, const Wnd& outer);
// The topmost visible window that belongs to `owner`, also through others; else `owner` itself.
Wnd& LastPopup(Wnd& owner);
