// The data of WM_DRAWITEM and WM_MEASUREITEM, for parents that draw a control or its items.
#pragma once

#include "platform/base/geometry.h"
#include "platform/window/messages.h"

struct DRAWITEMSTRUCT {
  UINT CtlType = 0;     // ODT_…
  UINT CtlID = 0;       // the control
  UINT itemID = 0;      // the row of a list
  UINT itemAction = 0;  // ODA_…
  UINT itemState = 0;   // ODS_…
  HWND hwndItem = nullptr;
  HDC hDC = nullptr;
  RECT rcItem;
  UINT_PTR itemData = 0;
};

struct MEASUREITEMSTRUCT {
  UINT CtlType = 0, CtlID = 0;
  UINT itemWidth = 0, itemHeight = 0;  // to be filled in, for all rows
};
