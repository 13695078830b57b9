// Messages between the library's windows, and to the windows that use them. The numbers are fixed: the launcher and the
// editor module handle several of them.
#pragma once

#include "platform/window/messages.h"

enum : UINT {
  // Picture editor (controls/imageedit)
  WM_IMAGE_EDIT_REDRAW = 0x467,       // preview to the editor: there is a new result
  WM_IMAGE_EDIT_REDRAW_DONE = 0x468,  // the phone is drawn; wParam: Gdiplus::Bitmap*, owned by the sender
  WM_IMAGE_EDIT_ALPHA_EDIT = 0x472,
  WM_IMAGE_EDIT_APPLY = 0x47C,  // canvas to the editor, like the next three
  WM_IMAGE_EDIT_ROTATE_LEFT = 0x47D,
  WM_IMAGE_EDIT_ROTATE_RIGHT = 0x47E,
  WM_IMAGE_EDIT_ZOOM_BY_MENU = 0x47F,  // wParam: float*, the new zoom
  WM_IMAGE_EDIT_ZOOM_SLIDER = 0x495,   // wParam: float*, lParam: 1 when released

  // Pickers
  WM_COLOURGRID_PICK = 0x46C,  // colour grid to the colour page
  WM_PICKER_SELOK = 0x46F,     // colour page to the picker
  WM_PICKER_SELCANCEL = 0x470,
  WM_PICKER_COLOR_CHANGE = 0x482,  // posted from the colour page to the picker, sent on to its owner
  WM_FILEBROWSE_OK = 0x48B,        // file page to the picker
  WM_FILEBROWSE_CANCEL = 0x48C,

  // Online material
  WM_MATERIAL_OK = 0x490,  // material page to the picker; wParam: const wchar_t*, the chosen file
  WM_MATERIAL_CANCEL = 0x491,
  // Posted to the window that made a request. wParam: the request's data. Read it only if it equals
  // CInternetOperate::m_pResponseData: else the request was ended or replaced, and its data is gone. lParam: 1 if there
  // is a reply, whatever its status, in the request's file.
  WM_INTERNET_OPER_COMPLETE = 0x480,

  // Controls to their parents. Scroll bars send a code in wParam: see widgets/skin_scroll_bar.h.
  WM_DOUBLEBTN_LEFT = 0x465,
  WM_DOUBLEBTN_RIGHT = 0x466,
  WM_NINEPATCH_HSCROLL = 0x469,
  WM_NINEPATCH_VSCROLL = 0x46A,
  WM_BITSLIDER_CHANGED = 0x46B,
  WM_EDIT_TEXT_CHANGED = 0x471,
  WM_HSCROLLBAR_NOTIFY = 0x473,
  WM_CTRL_SELCHANGE = 0x481,  // wParam: the selected index
  WM_BTN_HOVER_STATE = 0x487,
  WM_SEARCH_TEXT_CHANGED = 0x48A,
  WM_VSCROLLBAR_NOTIFY = 0x493,
  WM_OSTREL_VSCROLLBAR_NOTIFY = 0x494,

  WM_TABSHEET_SELECT = 0x489,  // tab strip to its sheet; wParam: the new index
  WM_CLICKOUT = 0x499,         // a modal dialog to itself, after a click on a window that it disables
};
