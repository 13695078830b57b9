// Dates and times of the local time zone. Tests set the clock with `SetTestClock` (platform/testing).
#pragma once

#include <ctime>

#include "platform/base/text.h"

struct SYSTEMTIME {
  WORD wYear, wMonth, wDayOfWeek, wDay, wHour, wMinute, wSecond, wMilliseconds;  // Sunday is day 0
};

void GetLocalTime(SYSTEMTIME* now);
DWORD GetTickCount();  // milliseconds since an arbitrary start; begins again at 0 after 49 days

class CTime {
 public:
  CTime() = default;
  explicit CTime(time_t seconds) : seconds_(seconds) {}
  CTime(int year, int month, int day, int hour, int minute, int second);
  static CTime GetCurrentTime();

  int GetYear() const;
  int GetMonth() const;      // from 1
  int GetDay() const;        // from 1
  int GetDayOfWeek() const;  // Sunday is 1
  int GetHour() const;
  int GetMinute() const;
  int GetSecond() const;
  time_t GetTime() const { return seconds_; }
  CString Format(const wchar_t* format) const;  // %Y %m %d %H %M %S %y %j %%
  auto operator<=>(const CTime&) const = default;

 private:
  tm Local() const;
  time_t seconds_ = 0;
};

// `CTime` under a second name, which some callers use.
class COleDateTime : public CTime {
 public:
  using CTime::CTime;
  COleDateTime(CTime time) : CTime(time) {}
  static COleDateTime GetCurrentTime() { return CTime::GetCurrentTime(); }
};
