#include "model/entry_points.h"

#include "model/morvane/shell/module.h"
#include "model/morvane/shell/start_wnd.h"

using namespace morvane;

namespace {
duWindowManager* skins = nullptr;  // the launcher's
}

void SetDuWindowManager(duWindowManager* manager) {
  skins = manager;
}

BOOL CreateThisWnd(const wchar_t* className, const wchar_t* windowName, DWORD style, RECT* rect, CWnd* parent,
                   HWND* editorWindow, controls::CConfigParser* look) {
  const CModuleResourceGuard resources;
  auto* start = new CStartWnd(skins);
  start->Create(nullptr, L"StartWnd", style, *rect, parent, kStartWindow);
  return TRUE;
}

BOOL DestroyPlayerWnd() {
  return TRUE;
}

bool CheckSaveStateWhenExit() {
  return true;
}

void GetWindowName(const wchar_t** name) {
  *name = kModuleTitle;
}
