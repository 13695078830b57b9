// The window under the mouse, and the messages for mouse events. For the UI thread only.
#pragma once

#include "platform/thread/mailbox.h"
#include "platform/window/input_event.h"
#include "platform/window/queue.h"

// Creates the message for a mouse event; false if no window gets it.
bool HandlePointerEvent(const InputEvent& event, MSG& message);
void PointerLeft(CPoint screen);  // the pointer has left all our windows
void ClearPressTime();            // a key was pressed: a window that opens now was not opened by the last click

// Call `InvalidatePointerTarget` when another window may lie under the pointer. `UpdatePointerTarget` then finds out,
// and returns true if there may be a new message.
void InvalidatePointerTarget();
bool UpdatePointerTarget();

// `PostDueHover` posts WM_MOUSEHOVER if it is due; `NextHover` returns when that will be.
bool PostDueHover();
Mailbox::Clock::time_point NextHover();

HWND FindWindowAt(CPoint screen);

CPoint PointerPosition();
bool IsButtonDown();  // the left button
