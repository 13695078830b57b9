// Turns input events of the desktop into messages. For the UI thread only.
#pragma once

#include "platform/window/input_event.h"
#include "platform/window/queue.h"

bool TakeInput(MSG& message);  // false if there is no more input
