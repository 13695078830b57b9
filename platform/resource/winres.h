// For resource scripts only: the styles that dialogs use, as plain numbers.
#pragma once

// Supplies window and control styles as macros, which the preprocessor of a resource compiler can
// substitute; scripts join them with |.
#define WS_POPUP 0x80000000
#define WS_CHILD 0x40000000
#define WS_VISIBLE 0x10000000
#define WS_CAPTION 0x00C00000
#define WS_BORDER 0x00800000
#define WS_SYSMENU 0x00080000
#define WS_GROUP 0x00020000
#define WS_TABSTOP 0x00010000
#define WS_EX_TRANSPARENT 0x00000020
#define WS_EX_CONTROLPARENT 0x00010000

#define DS_SETFONT 0x0040
#define DS_MODALFRAME 0x0080

// 3 and 11 are alternative kinds of button, not to be combined; BS_BITMAP is a flag added to one.
#define BS_AUTOCHECKBOX 3
#define BS_OWNERDRAW 11
#define BS_BITMAP 0x0080

#define SS_NOTIFY 0x0100
#define SS_NOPREFIX 0x80

#define ES_AUTOHSCROLL 128
#define ES_NUMBER 8192

#define UDS_SETBUDDYINT 2
#define UDS_ALIGNRIGHT 4
#define UDS_AUTOBUDDY 16
#define UDS_ARROWKEYS 32

#define IDOK 1
