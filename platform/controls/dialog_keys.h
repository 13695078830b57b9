// Moving through the controls of a dialog with Tab, arrows, Enter, Escape and the characters after an "&".
#pragma once

#include "platform/window/queue.h"
#include "platform/window/window.h"

// The class of dialogs. They store the id that Enter presses, and turn WM_CLOSE into the command IDCANCEL.
inline const wchar_t* const DIALOG_CLASS = L"#32770";

// The control that Tab reaches after `from`, in the order of creation; after the last comes the first. Null `from`: the
// first (or last) control. Includes the controls in children with WS_EX_CONTROLPARENT.
HWND GetNextDlgTabItem(HWND dialog, HWND from, BOOL previous);
// The next control of the same group, for the arrow keys.
HWND GetNextDlgGroupItem(HWND dialog, HWND from, BOOL previous);

// Handles a key for the dialog; TRUE if it was used. Other messages are ignored.
BOOL IsDialogMessage(HWND dialog, const MSG* message);

// True if Enter would press this button now.
bool IsDefaultButton(HWND button);
