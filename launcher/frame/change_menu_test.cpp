#include "launcher/frame/change_menu.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "launcher/base/commands.h"
#include "launcher/testing/models.h"

namespace tavrix {
namespace {

TEST(ChangeMenu, NamesStandInThreeColumns) {
  const struct {
    std::vector<int> widths;
    std::vector<CPoint> places;
  } cases[] = {
      {{}, {}},
      {{60, 120, 60, 60}, {{74, 45}, {174, 45}, {74, 75}, {174, 75}}},
      {{100, 60, 60, 60}, {{74, 45}, {174, 45}, {274, 45}, {74, 75}}},
      {{60, 60, 101, 60, 60}, {{74, 45}, {174, 45}, {74, 75}, {274, 75}, {74, 105}}},
  };
  for (const auto& c : cases) EXPECT_EQ(LayoutGroup(c.widths, {74, 45}), c.places) << &c - cases;
}

class ChangeMenuTest : public testing::TestWithParam<const controls::TestSkin::Files*> {};

TEST_P(ChangeMenuTest, OffersTheInstalledModels) {
  const controls::TestSkin skin(*GetParam());
  const FolderWithoutModels program;
  for (const wchar_t* model : {L"dorvane", L"norvane", L"selvane", L"tilvane"}) {
    CModelListTable().InsertModel({.model = model});
  }
  CModelListTable().InsertModel({.model = L"morvane", .isCommon = 1});
  controls::TestHost frame({1031, 400}, RGB(244, 245, 249));
  frame.MoveWindow(0, 0, 1031, 400);

  CModleChangeMenuWnd menu;
  menu.Open(&frame);
  const CPoint norvane(200, 60);
  MoveMouse(menu, norvane);
  PumpMessages();
  CRect place;
  menu.GetWindowRect(place);
  EXPECT_EQ(place, CRect(CPoint(620, 120), CSize(388, 153)));
  std::filesystem::create_directories(PICTURES_FOLDER);
  SavePicture(menu, PICTURES_FOLDER "/" + ToUtf8(GetParam()->name) + "-change-menu.png");

  Click(menu, {200, 25});
  EXPECT_TRUE(menu.IsWindowVisible()) << "the heading picks nothing";
  Click(menu, norvane);
  EXPECT_FALSE(menu.m_hWnd);
  EXPECT_EQ(frame.notices.back().message, WM_CHANGE_MODEL);
  const CString path = reinterpret_cast<const wchar_t*>(frame.notices.back().wParam);
  EXPECT_EQ(path.Right(26), L"\\model\\norvane\\norvane.dll");

  menu.Open(&frame);
  frame.SetFocus();
  PumpMessages();
  EXPECT_FALSE(menu.m_hWnd) << "it goes with a click elsewhere";
}

INSTANTIATE_TEST_SUITE_P(ModuleManager, ChangeMenuTest,
                         testing::Values(&controls::TestSkin::kNight, &controls::TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });

}  // namespace
}  // namespace tavrix
