/*
 * Turns a time into the fixed texts of the screens; names of days and months come from tables, so
 * they do not depend on the system's language.
 */
#include "model/morvane/emulator/date_texts.h"

namespace morvane {

CString FormatClock(CTime time) {
  return time.Format(L"%H:%M");
}

CString FormatWeekday(CTime time) {
  static constexpr const wchar_t* kDays[] = {L"(日)", L"(一)", L"(二)", L"(三)", L"(四)", L"(五)", L"(六)"};
  // GetDayOfWeek counts from 1 for Sunday, the table from 0.
  return kDays[time.GetDayOfWeek() - 1];
}

CString FormatDate(CTime time, wchar_t separator) {
  CString date;
  date.Format(L"%04d%c%02d%c%02d", time.GetYear(), separator, time.GetMonth(), separator, time.GetDay());
  return date + FormatWeekday(time);
}

CString FormatYear(CTime time) {
  return time.Format(L"%Y");
}

CString FormatMonthName(CTime time) {
  static constexpr const wchar_t* kMonths[] = {L"JAN", L"FEB", L"MAR", L"APR", L"MAY", L"JUN",
                                               L"JUL", L"AUG", L"SEP", L"OCT", L"NOV", L"DEC"};
  // Months count from 1, so March, 3, is found at index 2.
  return kMonths[time.GetMonth() - 1];
}

}  // namespace morvane
