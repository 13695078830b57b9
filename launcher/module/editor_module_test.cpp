/*
 * Loads a real module, opens its start window and unloads it ten times, checking after each round
 * that neither window, library nor resource handle is left behind.
 */
#include "launcher/module/editor_module.h"

#include <gtest/gtest.h>

#include "companions/skarda/skarda.h"
#include "controls/base/look_config.h"
#include "controls/base/skin.h"
#include "launcher/testing/memory.h"
#include "platform/testing/driver.h"

using namespace tavrix;

namespace {

const CString program = ToInnerPath(PROGRAM_FOLDER);
const CString morvane = program + L"\\model\\morvane\\morvane.dll";

}  // namespace

TEST(EditorModule, IsReallyUnloaded) {
  SetSkinLibrary(AfxLoadLibrary(program + L"\\resourceDll.dll"));
  duWindowManager* const skins = LoadStyleW(program + L"\\skin\\skin-Tavrix\\config.xml");
  // Must be set before the first Load, which passes this manager on to the module.
  controls::CLoadSkarda::SetWinManager(skins);
  CWnd host;
  host.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 1031, 760), nullptr, 0);
  const HINSTANCE resources = AfxGetResourceHandle();

  // Repeated, because a reference or window left by one round may show only in the next.
  for (int round = 0; round < 10; ++round) {
    EditorModuleTable module;
    ASSERT_TRUE(module.Load(morvane));
    const wchar_t* name = nullptr;
    module.GetWindowName(&name);
    EXPECT_EQ(CString(name), L"ririv(Quenlo)");

    CRect place(2, 120, 1029, 749);
    HWND editor = nullptr;
    controls::CConfigParser look;
    ASSERT_TRUE(module.CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &host, &editor, &look));
    PumpMessages();
    EXPECT_TRUE(host.GetDlgItem(kStartWindow));
    EXPECT_TRUE(module.CheckSaveStateWhenExit());

    // Called explicitly rather than left to the destructor, so that the emptied table can still be
    // checked.
    module.Unload(host);
    EXPECT_FALSE(module.CreateThisWnd);
    EXPECT_FALSE(host.GetWindow(GW_CHILD));
    EXPECT_FALSE(IsInMemory(morvane));
    EXPECT_EQ(AfxGetResourceHandle(), resources);
    // A message still meant for the module's code would be delivered here, after that code has
    // gone.
    PumpMessages();
  }
  // The shared pointer is cleared before the style it points to is released.
  controls::CLoadSkarda::SetWinManager(nullptr);
  ReleaseStyle(skins);
}
