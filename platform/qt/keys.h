// The desktop's keys as virtual keys.
#pragma once

#include "platform/window/messages.h"

int ToVirtualKey(int qtKey);  // 0xFF for one that has no number here
int ToQtKey(int virtualKey);
