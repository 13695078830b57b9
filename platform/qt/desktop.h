// The desktop's event loop and screen, as the thread with the windows uses them.
#pragma once

#include "platform/base/geometry.h"
#include "platform/thread/mailbox.h"

void PollDesktop();  // takes in what has come: input, exposed areas
void WaitForDesktop(
    Mailbox::Clock::time_point until);  // the same, and sleeps until something comes or someone wakes it
void WakeDesktop();                     // from any thread

// While a loop of the desktop's own runs (drag and drop, for instance), our messages are dispatched from within it. It
// must hear of new ones.
void WakeForeignLoop();

CRect GetScreenRect();
CRect GetWorkArea();
HDC GetScreenDC();  // of the whole screen, for reading
