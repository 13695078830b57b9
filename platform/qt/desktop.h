// The desktop's event loop and screen, as the thread with the windows uses them.
#pragma once

#include "platform/base/geometry.h"
#include "platform/thread/mailbox.h"

void OpenDesktop();  // after Qt has started

// Takes in what has come: input, exposed areas. `WaitForDesktop` sleeps until something comes or someone wakes it.
void PollDesktop();
void WaitForDesktop(Mailbox::Clock::time_point until);
void WakeDesktop();  // from any thread

// While a loop of the desktop's own runs (drag and drop, for instance), our messages are dispatched from within it. It
// must hear of new ones.
void WakeForeignLoop();

CRect GetScreenRect();  // the whole desktop, with all its screens
CRect GetWorkArea();    // of the screen where a new window belongs
HDC GetScreenDC();      // of the whole desktop, for reading
