/*
 * Answers the Win32 queries for work area, screen size and colours from the desktop and from the
 * palette in `look`, so that code written against Windows matches the controls drawn here. Colours
 * are read at each call, so a result kept across a change of palette goes stale.
 */
#include "platform/gdi/metrics.h"

#include "platform/controls/look.h"
#include "platform/qt/desktop.h"

BOOL SystemParametersInfo(UINT what, UINT, void* value, UINT) {
  // For any other query `value` stays untouched, so a caller must check the result before using
  // it.
  if (what != SPI_GETWORKAREA) return FALSE;
  *static_cast<RECT*>(value) = GetWorkArea();
  return TRUE;
}

int GetSystemMetrics(int what) {
  switch (what) {
    case SM_CXSCREEN:
      return GetScreenRect().Width();
    case SM_CYSCREEN:
      return GetScreenRect().Height();
    case SM_CXVSCROLL:
    case SM_CYHSCROLL:
      return 17;
  }
  return 0;
}

COLORREF GetSysColor(int index) {
  switch (index) {
    case COLOR_WINDOW:
    case COLOR_BTNHIGHLIGHT:
      return look::kCard;
    case COLOR_SCROLLBAR:
      return look::kSoft;
    case COLOR_BTNFACE:
      return look::kPaper;
    case COLOR_3DLIGHT:
      return look::kLine;
    case COLOR_WINDOWFRAME:
      return look::kEdge;
    case COLOR_BTNSHADOW:
      return look::kThumb;
    case COLOR_GRAYTEXT:
      return look::kFaint;
    case COLOR_3DDKSHADOW:
      return look::kIcon;
    case COLOR_HIGHLIGHT:
      return look::kAccent;
    case COLOR_HIGHLIGHTTEXT:
      return RGB(255, 255, 255);
    case COLOR_MENUTEXT:
    case COLOR_WINDOWTEXT:
    case COLOR_BTNTEXT:
      return look::kInk;
  }
  return RGB(0, 0, 0);
}
