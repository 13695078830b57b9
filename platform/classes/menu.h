// The system's pop-up menu.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"

enum : UINT { MF_STRING = 0x000, MF_SEPARATOR = 0x800 };
enum : UINT { TPM_LEFTBUTTON = 0x0000, TPM_RETURNCMD = 0x0100 };

class CMenu {
 public:
  BOOL CreatePopupMenu();  // creates an empty menu; FALSE if there is one already
  BOOL AppendMenu(UINT flags, UINT_PTR command = 0, const wchar_t* text = nullptr);

  // Opens the menu at this place of the screen, and returns when it is closed. The owner gets WM_COMMAND for the chosen
  // item; FALSE if there is none. With TPM_RETURNCMD the command is returned instead.
  BOOL TrackPopupMenu(UINT flags, int x, int y, CWnd* owner) const;

  struct Item {
    UINT command;
    CString text;  // empty: a line between two groups
  };

 private:
  bool created_ = false;
  std::vector<Item> items_;
};
