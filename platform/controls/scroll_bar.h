// SCROLLBAR: a track with a thumb. Notifies its parent with WM_HSCROLL or WM_VSCROLL; the parent sets the new position.
#pragma once

#include "platform/window/messages.h"

enum : UINT { SIF_RANGE = 1, SIF_PAGE = 2, SIF_POS = 4, SIF_TRACKPOS = 16, SIF_ALL = 23 };
struct SCROLLINFO {
  UINT cbSize = sizeof(SCROLLINFO);
  UINT fMask = SIF_ALL;
  int nMin = 0, nMax = 100;
  UINT nPage = 0;
  int nPos = 0;
  int nTrackPos = 0;  // while the thumb is dragged
};

enum : UINT { SBM_SETSCROLLINFO = 0xE9, SBM_GETSCROLLINFO = 0xEA };
