#include "controls/dialogs/balloon.h"

#include <gtest/gtest.h>

#include "controls/testing/stage.h"

using namespace controls;

namespace {

struct BalloonTip : testing::Test {
  BalloonTip() { balloon.Create(host, anchor, L"只能输入数字"); }

  TestSkin skin;
  TestHost host;
  const CRect anchor{150, 300, 250, 320};
  CBalloonTipDlg balloon;
};

}  // namespace

TEST_F(BalloonTip, OpensAboveItsPlaceWithoutTakingTheFocus) {
  CRect place;
  balloon.GetWindowRect(place);
  EXPECT_EQ(place, CRect(150, 200, 335, 300));
  EXPECT_EQ(GetActiveWindow(), host.m_hWnd);
}

TEST_F(BalloonTip, ClosesAfterAClickBesideItOrItsTime) {
  Click(balloon, {20, 20});
  EXPECT_TRUE(balloon.m_hWnd);
  Click(host, {390, 290});
  EXPECT_FALSE(balloon.m_hWnd);

  balloon.SetLiveTime(50);
  balloon.Create(host, anchor, L"只能输入数字");
  EXPECT_TRUE(PumpUntil([&] { return !balloon.m_hWnd; }));
}

namespace {

const GalleryEntry balloon(L"CBalloonTipDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  CRect place(CPoint(Gallery::kCard), CSize(100, 20));
  gallery.host().ClientToScreen(place);
  for (const wchar_t* text : {L"只能输入数字", L"名字不能有空格，也不能有引号或尖括号"}) {
    CBalloonTipDlg balloon;
    balloon.Create(gallery.host(), place, text);
    gallery.ShowDialog(CString(text).GetLength() > 9 ? L"three lines" : L"one line", balloon);
  }
});

}  // namespace
