// The editor in the launcher's window, for tests that use it like a designer.
#pragma once

#include "controls/testing/dialogs.h"
#include "model/entry_points.h"
#include "model/morvane/package/testing/theme.h"
#include "model/morvane/shell/start_wnd.h"
#include "model/morvane/themedata/quillon_engine.h"

namespace morvane {

struct WithEditor : controls::DialogTest {
  WithEditor() {
    main.MoveWindow(0, 0, 1031, 760);
    CreateQuillonEngine(GetModulePaths().module, L"1080", L"1920", L"morvane");
    SetDuWindowManager(controls::CLoadSkarda::m_pWinManager);
    CRect place(2, 120, 1029, 749);
    CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &main, &editor, nullptr);
  }
  ~WithEditor() override {
    DestroyPlayerWnd();
    CStartWnd::DestroyAll();
    DeleteQuillonEngine();
  }

  TestTheme theme;
  HWND editor = nullptr;
};

}  // namespace morvane
