// The editor's windows as a designer uses them; pictures of them go to build/<preset>/editor/.
#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/entry_points.h"
#include "model/morvane/package/testing/theme.h"
#include "model/morvane/shell/start_wnd.h"
#include "model/morvane/themedata/quillon_engine.h"

namespace morvane {
namespace {

class EditorTest : public testing::Test {
 protected:
  EditorTest() {
    std::filesystem::create_directories(EDITOR_PICTURES);
    CreateQuillonEngine(GetModulePaths().module, L"1080", L"1920", L"morvane");
    SetDuWindowManager(controls::CLoadSkarda::m_pWinManager);
    CRect place(2, 120, 1029, 749);
    CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &host_, &editor_, nullptr);
  }
  ~EditorTest() override {
    DestroyPlayerWnd();
    CStartWnd::DestroyAll();
    DeleteQuillonEngine();
  }

  void Save(const std::string& name) {
    PumpMessages();
    SavePicture(host_, EDITOR_PICTURES "/" + name + ".png");
  }

  const controls::TestSkin skin_;
  TestTheme theme_;
  controls::TestHost host_{{1031, 760}};
  HWND editor_ = nullptr;
};

TEST_F(EditorTest, EveryCategoryOfEverySheet) {
  Save("start");
  ButtonNew();
  ASSERT_TRUE(IsWindow(editor_));
  const HWND pane = GetDlgItem(editor_, 9003);
  const int sheets = static_cast<int>(GetTabSheets().size());
  for (int sheet = 0; sheet < sheets; ++sheet) {
    SendMessage(pane, WM_CTRL_SELCHANGE, static_cast<WPARAM>(sheet));
    HWND page = GetWindow(pane, GW_CHILD);
    while (page && (!IsWindowVisible(page) || GetDlgCtrlID(page) != 62001)) page = GetWindow(page, GW_HWNDNEXT);
    const int categories = static_cast<int>(GetCategories(GetTabSheets()[static_cast<size_t>(sheet)].name).size());
    for (int category = 0; category < categories; ++category) {
      SendMessage(page, WM_CTRL_SELCHANGE, static_cast<WPARAM>(category));
      Save("sheet " + std::to_string(sheet + 1) + "." + std::to_string(category + 1));
    }
  }
}

class CellTest : public EditorTest {
 protected:
  CellTest() {
    ButtonNew();
    // The first cell of the first page
    HWND window = GetDlgItem(editor_, 9003);
    for (const int id : {62001, 62001, 62002, 62003, 23456}) window = FindShown(window, id);
    cell_ = window;
  }
  static HWND FindShown(HWND parent, int id) {
    HWND child = GetWindow(parent, GW_CHILD);
    while (child && (!IsWindowVisible(child) || GetDlgCtrlID(child) != id)) child = GetWindow(child, GW_HWNDNEXT);
    return child;
  }

  HWND cell_ = nullptr;
};

TEST_F(CellTest, ShowsItsItemOnThePhoneWhileTheMouseIsOverIt) {
  ASSERT_TRUE(cell_);
  Save("rest");
  const HWND phone = GetDlgItem(editor_, 9002);
  const Surface before = Look(phone);
  MoveMouse(cell_, {50, 50});
  PumpUntil([&] { return !GetSelection().itemName.IsEmpty(); });
  Save("hover");
  EXPECT_FALSE(GetSelection().itemName.IsEmpty());
  MoveMouse(host_, {5, 5});
  PumpUntil([&] { return GetSelection().itemName.IsEmpty(); });
  EXPECT_TRUE(GetSelection().itemName.IsEmpty());
}

}  // namespace
}  // namespace morvane
