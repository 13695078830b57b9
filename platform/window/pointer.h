// Which window the mouse is over, and the messages that come of it. Only for the thread with the windows.
#pragma once

#include "platform/thread/mailbox.h"
#include "platform/window/input_event.h"
#include "platform/window/queue.h"

// The message for a mouse event; false when nobody gets it.
bool TakePointer(const InputEvent& event, MSG& message);
void PointerLeft(CPoint screen);  // it is over none of our windows
void ForgetPress();               // what opens from now on is not the last press's doing: a key came in between

// Windows have come, gone or moved: another one may lie under the resting pointer. `FollowWindows` looks, and is true
// when there is something new in the queue.
void PointerMayHaveMoved();
bool FollowWindows();

// The pointer has rested long enough for the window that asked to be told; and when that will be.
bool PostDueHover();
Mailbox::Clock::time_point NextHover();

HWND FindWindowAt(CPoint screen);

CPoint PointerPosition();
bool IsButtonDown();  // the left one
