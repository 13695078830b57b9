// The keys that are down, and the messages that come of them. Only for the thread with the windows.
#pragma once

#include "platform/window/input_event.h"
#include "platform/window/queue.h"

void SetKeyDown(int key, bool down);  // mouse buttons too
void SetModifiers(const InputEvent& event);

bool TakeKey(const InputEvent& event, MSG& message);
void TakeComposedText(const InputEvent& event);
// To an input method all of a top-level window is one place. So the focused window gets what is being composed in it
// before another one gets the focus, or a click does something with its text.
void EndComposing();
