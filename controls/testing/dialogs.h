// For tests of dialogs: a program with a main window and a test user. Finds message boxes and reads their texts.
#pragma once

#include <gtest/gtest.h>

#include "companions/skarda/skarda.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/testing/test_user.h"
#include "platform/classes/app.h"

namespace controls {

struct DialogTest : testing::Test {
  DialogTest() { app.m_pMainWnd = &main; }

  TestSkin skin;
  TestHost main;
  CWinApp app;  // must be destroyed before `main`: a program ends with its main window
  TestUser user;
};

// The open message box, or null.
inline HWND FindMessageBox() {
  const HWND active = GetActiveWindow();
  return GetPluginByName(active, L"zolt_message_box") ? active : nullptr;
}

// Whether a waiting dialog is open.
inline bool IsWaiting() {
  constexpr int kWaitingText = 8280;
  return GetDlgItem(GetActiveWindow(), kWaitingText) != nullptr;
}

inline CString GetMessageText(HWND box) {  // each line ends with \n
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
