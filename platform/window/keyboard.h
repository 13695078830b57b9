// The state of the keys, and the messages for key events. For the UI thread only.
#pragma once

#include "platform/window/input_event.h"
#include "platform/window/queue.h"

void SetKeyDown(int key, bool down);  // also for mouse buttons
void SetModifiers(const InputEvent& event);

bool HandleKeyEvent(const InputEvent& event, MSG& message);
void OnComposedText(const InputEvent& event);
// Enters the text being composed into the focused window. Call it before the focus moves or a click is handled: the
// input method knows only top-level windows, and would give the text to whichever child has the focus then.
void EndComposing();
