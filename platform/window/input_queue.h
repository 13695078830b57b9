// What the desktop has told, as messages. Only for the thread with the windows.
#pragma once

#include "platform/window/input_event.h"
#include "platform/window/queue.h"

bool TakeInput(MSG& message);  // false when nothing is left
