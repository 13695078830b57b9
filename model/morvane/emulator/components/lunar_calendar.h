// The Chinese calendar from 1901 to 2050.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// 19 February 2015 is "乙未羊年正月初一". A leap month has the name of the month before it. Empty for dates outside the
// calendar.
CString FormatLunarDate(int year, int month, int day);

}  // namespace morvane
