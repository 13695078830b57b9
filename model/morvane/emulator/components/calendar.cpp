/*
 * Draws the month of the current date as a grid of seven columns and six rows, in three passes:
 * weekday names and week numbers, then the days from the first of the month on, then the days
 * before it. The grid hangs on two numbers worked out beforehand, the weekday of the first day and
 * the length of the month. Both come from the chrono calendar, so leap years need no code here.
 * Each call reads the clock anew and keeps nothing.
 */
#include "model/morvane/emulator/components/calendar.h"

#include <chrono>

#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "platform/base/clock.h"

namespace morvane {
namespace {

constexpr const wchar_t *kGreen = L"255,0,198,0", *kRed = L"255,255,0,0", *kGrey = L"255,163,163,163",
                        *kBlack = L"255,0,0,0", *kWhite = L"255,255,255,255";
constexpr int kDays = 7, kWeeks = 6;
constexpr int kLeft = 39, kTop = 118;  // the corner of the days: week numbers are left of them, weekdays above

int GetWeekday(int year, int month) {  // the weekday of the first day of the month; Sunday is 0
  return static_cast<int>(std::chrono::weekday(std::chrono::year(year) / month / 1).c_encoding());
}

int GetLength(int year, int month) {
  using namespace std::chrono;
  return static_cast<int>(unsigned(year_month_day_last(std::chrono::year(year) / month / last).day()));
}

void Write(HDC dc, const CRect& place, const CString& text, const CString& color) {
  CTextRenderer().DrawAlignedText(dc, place, kTextCenter, text, {color, color, {L"0", L"0"}});
}

const wchar_t* GetDayColor(int weekday, const wchar_t* workday) {
  return weekday == 0 ? kRed : weekday == kDays - 1 ? kGreen : workday;
}

void DrawToday(HDC dc, CRect cell) {
  CRectRenderer::DrawOutlineRect(dc, cell, L"255,255,255,0", 0);
  cell.DeflateRect(1, 1);
  CRectRenderer::DrawSolidRect(dc, cell, L"255,0,252,255", 0);
}

}  // namespace

int GetFirstWeekNumber(int year, int month) {
  using std::chrono::sys_days;
  const auto january = std::chrono::year(year) / 1 / 1, first = std::chrono::year(year) / month / 1;
  // Counting from the Sunday on or before 1 January makes whole weeks a plain division. 1 March
  // 2015 is 59 days after 1 January, a Thursday (4), so the result is 1 + (59 + 4) / 7 = 10.
  return 1 + static_cast<int>((sys_days(first) - sys_days(january)).count() + GetWeekday(year, 1)) / kDays;
}

void DrawCalendar(const ScreenDrawing& screen, const CControl& control) {
  const HDC dc = screen.dc;
  const CRect rect = control.GetRect();
  const CTime today = CTime::GetCurrentTime();
  const int year = today.GetYear(), month = today.GetMonth(), length = GetLength(year, month);
  const int first = GetWeekday(year, month), firstWeek = GetFirstWeekNumber(year, month);
  const CSize cell((rect.Width() - kLeft) / kDays, (rect.Height() - 299) / kWeeks);

  // Names and numbers stay at the edge of the screen, wherever the sheet is.
  for (int i = 0; i < kDays; ++i) {
    const CRect place(CPoint(kLeft + i * cell.cx, kTop - 20), CSize(cell.cx, 20));
    Write(dc, place, std::wstring(1, L"日一二三四五六"[i]), kGreen);
  }
  for (int i = 0; i < kWeeks; ++i) {
    const CRect place(CPoint(0, rect.top + kTop + i * cell.cy), CSize(kLeft, cell.cy));
    Write(dc, place, L"w" + std::to_wstring(firstWeek + i), kGreen);
  }

  // The cell index gives column and row, while day runs past the end of the month without a reset.
  // In a month of 31 days, day 32 is thus written as 1, in grey.
  for (int i = first, day = 1; i < kDays * kWeeks; ++i, ++day) {
    const int weekday = i % kDays;
    const CRect place(rect.TopLeft() + CPoint(kLeft + 1 + weekday * cell.cx, kTop + i / kDays * cell.cy),
                      CSize(cell.cx - 1, cell.cy - 1));
    if (place.bottom > rect.bottom) return;
    if (day == today.GetDay()) {
      DrawToday(dc, place);
      Write(dc, place, std::to_wstring(day), GetDayColor(weekday, kWhite));
    } else if (day > length) {
      Write(dc, place, std::to_wstring(day - length), kGrey);
    } else {
      Write(dc, place, std::to_wstring(day), GetDayColor(weekday, kBlack));
    }
  }

  // The last days of the previous month are half a cell further left than the rest of their column.
  const int lastDay = month > 1 ? GetLength(year, month - 1) : 31;
  // Runs leftwards from the cell before the first. April 2015 begins on a Wednesday, so first is
  // 3, and 31, 30 and 29 go to columns 2, 1 and 0.
  for (int i = 0; i < first; ++i) {
    const CRect place(rect.TopLeft() + CPoint(19 + (first - 1 - i) * cell.cx, kTop), CSize(cell.cx - 1, cell.cy - 1));
    Write(dc, place, std::to_wstring(lastDay - i), kGrey);
  }
}

}  // namespace morvane
