/*
 * Runs several controls through clicks, the mouse wheel and painting without setting up a
 * TestSkin, so that the pictures they ask for are missing. They have to keep working all the same.
 */
#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "controls/testing/tabs.h"
#include "controls/widgets/arrow_scroll_bars.h"
#include "controls/widgets/check_base.h"
#include "controls/widgets/flat_tab_ctrl.h"
#include "controls/widgets/search_box.h"

using namespace controls;

// A skin library may lack all pictures.
TEST(WithoutSkin, ControlsGoOnWithTextsAndColours) {
  TestHost host({500, 400});
  const CRect place(10, 10, 210, 210);
  CVertScrollBarInDll vertical;
  CHorzScrollBarInDll horizontal;
  CSearchBox search;
  CFlatTabCtrl flat;
  CCheckBase check;
  const ZScrollInfo info = {1000, 200};
  vertical.Create(WS_VISIBLE, place, &host, 1), vertical.SetScrollInfo(&info, true);
  horizontal.Create(WS_VISIBLE, place, &host, 2), horizontal.SetScrollInfo(&info, true);
  search.Create(WS_VISIBLE, place, &host, 3);
  flat.Create(WS_VISIBLE, place, &host, 4), flat.AddTabItem(7184, 9294, 7185, L"x", 6);
  check.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place, &host, 5), check.SetImage(L"PNG", 7860, 7859);
  for (CWnd* control : std::initializer_list<CWnd*>{&vertical, &horizontal, &search, &flat, &check}) {
    // All five controls occupy the same place, so each is raised before its turn; otherwise the
    // clicks would hit another one.
    control->SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
    for (const POINT at : {POINT{5, 5}, POINT{100, 100}, POINT{195, 195}}) Click(*control, at);
    TurnWheel(-1);
    Look(*control);
  }
  // Three clicks are an odd number, so the box ends up checked.
  EXPECT_EQ(check.GetCheck(), 1);

  Tabs tabs(&host, {10, 220}, 300, {L"a", L"b"});
  // This lies on the second tab; its page has to appear although neither strip nor ends have
  // pictures.
  Click(tabs.strip, {200, 10});
  EXPECT_EQ(tabs.Shown(), (std::vector<bool>{false, true}));
}
