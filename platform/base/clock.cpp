/*
 * Tells the local time from a clock that tests can fix. `GetLocalTime` and `CTime::GetCurrentTime`
 * both ask `Now` and so follow the test clock, while `GetTickCount` uses the steady clock and runs
 * on regardless. A `CTime` stores only seconds; its getters convert them to local time at each
 * call.
 */
#include "platform/base/clock.h"

#include <atomic>
#include <chrono>
#include <cwchar>

#include "platform/testing/clock.h"

using std::chrono::system_clock;

namespace {
std::atomic<time_t> testTime = 0;

system_clock::time_point Now() {
  const time_t fixed = testTime;
  // 0 stands for the real clock, so `SetTestClock(CTime())` releases a fixed time.
  return fixed ? system_clock::from_time_t(fixed) : system_clock::now();
}
}  // namespace

void SetTestClock(CTime now) {
  testTime = now.GetTime();
}

void GetLocalTime(SYSTEMTIME* now) {
  const auto time = Now();
  const time_t seconds = system_clock::to_time_t(time);
  const auto rest = time - system_clock::from_time_t(seconds);
  tm t = {};
  localtime_r(&seconds, &t);
  const auto word = [](auto value) { return static_cast<WORD>(value); };
  *now = {word(t.tm_year + 1900), word(t.tm_mon + 1),
          word(t.tm_wday),        word(t.tm_mday),
          word(t.tm_hour),        word(t.tm_min),
          word(t.tm_sec),         word(std::chrono::duration_cast<std::chrono::milliseconds>(rest).count())};
}

DWORD GetTickCount() {
  const auto since = std::chrono::steady_clock::now().time_since_epoch();
  return static_cast<DWORD>(std::chrono::duration_cast<std::chrono::milliseconds>(since).count());
}

CTime::CTime(int year, int month, int day, int hour, int minute, int second) {
  tm t = {};
  t.tm_year = year - 1900, t.tm_mon = month - 1, t.tm_mday = day;
  t.tm_hour = hour, t.tm_min = minute, t.tm_sec = second;
  // Lets `mktime` find out whether summer time applies; 0 would claim that it does not.
  t.tm_isdst = -1;
  seconds_ = mktime(&t);
}

CTime CTime::GetCurrentTime() {
  return CTime(system_clock::to_time_t(Now()));
}

tm CTime::Local() const {
  tm t = {};
  localtime_r(&seconds_, &t);
  return t;
}

int CTime::GetYear() const {
  return Local().tm_year + 1900;
}
int CTime::GetMonth() const {
  return Local().tm_mon + 1;
}
int CTime::GetDay() const {
  return Local().tm_mday;
}
int CTime::GetDayOfWeek() const {
  return Local().tm_wday + 1;
}
int CTime::GetHour() const {
  return Local().tm_hour;
}
int CTime::GetMinute() const {
  return Local().tm_min;
}
int CTime::GetSecond() const {
  return Local().tm_sec;
}

CString CTime::Format(const wchar_t* format) const {
  const tm t = Local();
  wchar_t text[256];
  // `wcsftime` returns 0 when the text and its terminator do not fit into 256 characters, so the
  // length passed on is then 0.
  return CString(text, static_cast<int>(wcsftime(text, std::size(text), format, &t)));
}
