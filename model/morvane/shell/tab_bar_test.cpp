#include "model/morvane/shell/tab_bar.h"

#include <gtest/gtest.h>

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"

namespace morvane {
namespace {

constexpr TabLook kLook = {
    {9249, 9247, 9248}, {{9253, 9254, 9256}, {9257, 9259, 9259}, 7035, 9260, 20, 2}, RGB(92, 93, 95), RGB(11, 152, 75)};

class TabBar : public testing::Test {
 protected:
  void Show(size_t count, int width) {
    bar.SetItems(std::vector<CString>(count, L"x"), kLook, width);
    bar.Create(WS_VISIBLE, CRect(CPoint(), bar.GetSize()), &host, 1);
    PumpMessages();
  }
  int Left(int index) const {
    int x = 0;
    while (x < 999 && bar.HitTest({x, 5}) != index) ++x;
    return x;
  }

  const controls::TestSkin skin;
  controls::TestHost host{{800, 100}};
  CTabBarWnd bar;
  const int tab = controls::PictureId(kLook.tab[0]).Get().GetWidth();
  const int end = controls::PictureId(kLook.row.leftEnd[0]).Get().GetWidth();
};

TEST_F(TabBar, TabsShareTheStripWhenNoMoreFit) {
  const struct {
    const char* what;
    int width;
    bool shared;
  } cases[] = {{"room for one more", 4 * tab + 1, false}, {"exactly that", 4 * tab, true}, {"too many", 2 * tab, true}};
  for (const auto& c : cases) {
    bar.SetItems(std::vector<CString>(3, L"x"), kLook, c.width);
    EXPECT_EQ(Left(1) - Left(0), c.shared ? (c.width - 2 * end) / 3 : tab) << c.what;
    EXPECT_EQ(bar.GetSize().cx == c.width, c.shared) << c.what;
    bar.SetWidth(6 * tab);
    EXPECT_EQ(bar.GetSize().cx == 6 * tab, c.shared) << c.what << ", in a larger window";
  }
}

TEST_F(TabBar, AWholeClickOnAnotherTabSelectsIt) {
  Show(3, 700);
  const CPoint first(end + 5, 10), second(end + tab + 5, 10);
  const auto takeNotices = [&] { return std::exchange(host.notices, {}); };
  Click(bar, first);
  PumpMessages();
  EXPECT_TRUE(takeNotices().empty()) << "it is selected already";

  MoveMouse(bar, first);
  PressMouse();
  MoveMouse(bar, second);
  ReleaseMouse();
  PumpMessages();
  EXPECT_TRUE(takeNotices().empty()) << "released elsewhere";

  Click(bar, second);
  PumpMessages();
  EXPECT_EQ(takeNotices(), (std::vector<controls::TestHost::Notice>{{WM_CTRL_SELCHANGE, 1}}));
  EXPECT_EQ(bar.GetSelected(), 1);
}

}  // namespace
}  // namespace morvane
