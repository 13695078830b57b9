// The keys that are down, and the messages that come of them. Only for the thread with the windows.
#pragma once

#include "platform/window/input_event.h"
#include "platform/window/queue.h"

void SetKeyDown(int key, bool down);  // mouse buttons too
void SetModifiers(const InputEvent& event);

bool TakeKey(const InputEvent& event, MSG& message);
void TakeComposedText(const InputEvent& event);
