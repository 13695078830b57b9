// The system's pop-up menu.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"

enum : UINT { MF_STRING = 0x000, MF_SEPARATOR = 0x800 };
enum : UINT { TPM_LEFTBUTTON = 0x0000, TPM_RETURNCMD = 0x0100 };

class CMenu {
 public:
  BOOL CreatePopupMenu();  // without items yet; FALSE when that was done already
  BOOL AppendMenu(UINT flags, UINT_PTR command = 0, const wchar_t* text = nullptr);

  // Opens the menu there on the screen and waits for its end. The owner gets WM_COMMAND with what was chosen, by mouse
  // or keyboard. FALSE when it was nothing. TPM_RETURNCMD: the command is the result, and the owner gets nothing.
  BOOL TrackPopupMenu(UINT flags, int x, int y, CWnd* owner) const;

  struct Item {
    UINT command;
    CString text;  // empty: a line between two groups
  };

 private:
  bool created_ = false;
  std::vector<Item> items_;
};
