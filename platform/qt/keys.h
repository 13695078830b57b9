// Converts Qt's keys to virtual keys and back.
#pragma once

#include "platform/window/messages.h"

int ToVirtualKey(int qtKey);  // 0xFF for a key without a virtual key
int ToQtKey(int virtualKey);
