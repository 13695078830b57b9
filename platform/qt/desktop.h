// The desktop's event loop and screen, for the UI thread.
#pragma once

#include "platform/base/geometry.h"
#include "platform/thread/mailbox.h"

void OpenDesktop();  // call it after Qt has started

// Handle events of the desktop, such as input. `PollDesktop` returns at once, `WaitForDesktop` sleeps until there is an
// event or `WakeDesktop` is called.
void PollDesktop();
void WaitForDesktop(Mailbox::Clock::time_point until);
void WakeDesktop();  // from any thread

// While an event loop of Qt runs, such as that of drag and drop, our messages are dispatched inside it. Call this when
// there is a new message, timer or invalid area.
void WakeForeignLoop();

CRect GetScreenRect();  // the whole desktop, with all its screens
CRect GetWorkArea();    // of the screen on which new windows open
HDC GetScreenDC();      // covers the whole desktop; for reading only
