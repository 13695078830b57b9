// What message boxes say, and answers to them.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/testing/person.h"

namespace controls {

// The message box that waits for an answer; null when there is none.
inline HWND FindMessageBox() {
  const HWND active = GetActiveWindow();
  return GetPluginByName(active, L"zolt_message_box") ? active : nullptr;
}

inline CString GetMessageText(HWND box) {  // lines end with \n
  CString text, number;
  for (int i = 0;; ++i) {
    number.Format(L"box_one_line_of_message%d", i);
    duPlugin* line = GetPluginByName(box, number);
    if (!line) return text;
    text += GetPluginText(line) + L"\n";
  }
}

inline void ClickOn(HWND window, const wchar_t* element) {
  Click(window, GetPluginRect(GetPluginByName(window, element)).CenterPoint());
}

}  // namespace controls
