// The system's own message box. Any thread may call it; the box belongs to the UI thread.
#pragma once

#include <vector>

#include "platform/base/text.h"
#include "platform/window/messages.h"

enum : UINT {
  MB_OK = 0,
  MB_OKCANCEL = 1,
  MB_ABORTRETRYIGNORE = 2,
  MB_YESNOCANCEL = 3,
  MB_YESNO = 4,
  MB_RETRYCANCEL = 5,
  MB_CANCELTRYCONTINUE = 6,
  MB_TYPEMASK = 0x0F,
  MB_ICONHAND = 0x10,
  MB_ICONERROR = 0x10,
  MB_ICONQUESTION = 0x20,
  MB_ICONEXCLAMATION = 0x30,
  MB_ICONWARNING = 0x30,
  MB_ICONINFORMATION = 0x40,
  MB_ICONMASK = 0xF0,
  MB_DEFBUTTON1 = 0,
  MB_DEFBUTTON2 = 0x100,
  MB_DEFBUTTON3 = 0x200,
  MB_DEFMASK = 0xF00,
};

// Returns the pressed button. Without an owner the box stands over the main window or its last active pop-up.
int MessageBox(HWND owner, const wchar_t* text, const wchar_t* caption, UINT type);
int AfxMessageBox(const wchar_t* text, UINT type = MB_OK, UINT help = 0);
int AfxMessageBox(UINT textId, UINT type = MB_OK, UINT help = 0);

// The buttons of a message box, from left to right: IDYES, IDNO, …
std::vector<int> GetMessageBoxButtons(UINT type);
