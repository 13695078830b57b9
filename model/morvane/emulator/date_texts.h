// Dates and times as the phone's screens write them.
#pragma once

#include "platform/base/clock.h"

namespace morvane {

CString FormatClock(CTime time);                    // "09:05"
CString FormatWeekday(CTime time);                  // "(日)"
CString FormatDate(CTime time, wchar_t separator);  // "2015:03:08(日)"
CString FormatYear(CTime time);                     // "2015"
CString FormatMonthName(CTime time);                // "MAR"

}  // namespace morvane
