// Stops the clock for a test. Ticks and timers go on.
#pragma once

#include "platform/base/clock.h"

void SetTestClock(CTime now);  // CTime() restores the real time
