// What Tab, arrows, Enter, Escape and letters do between the controls of a dialog.
#pragma once

#include "platform/window/queue.h"
#include "platform/window/window.h"

// The class of dialogs. They keep the id that Enter presses, and turn WM_CLOSE into the command IDCANCEL.
inline const wchar_t* const DIALOG_CLASS = L"#32770";

// The next control that Tab reaches, in the order of creation and round again. Null `from`: the first (or last) one.
// Looks into children with WS_EX_CONTROLPARENT.
HWND GetNextDlgTabItem(HWND dialog, HWND from, BOOL previous);
// The next one of the same group, for the arrow keys.
HWND GetNextDlgGroupItem(HWND dialog, HWND from, BOOL previous);

// Handles a key for the dialog; TRUE when it is used up. Other messages are left alone.
BOOL IsDialogMessage(HWND dialog, const MSG* message);

// Whether Enter would press this button now.
bool IsDefaultButton(HWND button);
