/*
 * Tests the layout of tabs, the order in which pages and parents learn of a selection, and the
 * lookup of pages by name; then draws the controls in typical states for the gallery. The tests
 * observe the controls from outside, through hit tests, simulated mouse input and the notices that
 * the host has collected. Posted notices need PumpMessages before they can be checked.
 */
#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/gallery.h"
#include "controls/testing/tabs.h"
#include "controls/widgets/flat_tab_ctrl.h"
#include "controls/widgets/tab_static.h"

using namespace controls;

namespace {

// The left edge of each tab, and the right edge of the last one.
template <class Row>
std::vector<int> EdgesOf(const Row& row, int width) {
  std::vector<int> edges;
  for (int x = 0, last = -1; x < width; ++x)
    if (const int hit = row.HitTest({x, 5}); hit != std::exchange(last, hit)) edges.push_back(x);
  return edges;
}

using Shown = std::vector<bool>;

}  // namespace

TEST(TabStrip, TabsShareTheRoomBetweenItsEnds) {
  const TestSkin skin;
  const struct {
    std::vector<int> counts;
    std::vector<int> edges;
  } cases[] = {{{3, 3, 3}, {10, 203, 396, 589}}, {{2, 4, 4}, {10, 300, 445, 590}}, {{0}, {10, 590}}};
  // The ends take 10 pixels each, which leaves 580. Counts of 2, 4 and 4 give widths of 290, 145
  // and 145, hence edges at 10, 300, 445 and 590. A count of 0 gives one tab the whole 580.
  for (const auto& c : cases) {
    CZoltTab strip;
    strip.InitTabInfo({.nStripWidth = 600, .nTabHeight = 40, .nRightEdgeNormalPic = 7188});
    for (const int count : c.counts) strip.AddTabItem(L"x", count);
    // Scans past the strip's 600 pixels, so that the end of the last tab is found as well.
    EXPECT_EQ(EdgesOf(strip, 700), c.edges);
  }
}

TEST(TabSheet, ShowsThePageBeforeTheParentIsNotified) {
  const TestSkin skin;
  TestHost host;
  Tabs tabs(&host, {10, 10}, 300, {L"Home", L"About", L"Help"});
  EXPECT_EQ(tabs.Shown(), (Shown{true, false, false}));
  // Drops whatever arrived while the controls were set up.
  host.notices.clear();
  // Pressed on the second tab and released on the third: neither may be picked.
  MoveMouse(tabs.strip, {150, 10});
  PressMouse();
  MoveMouse(tabs.strip, {250, 10});
  ReleaseMouse();
  EXPECT_EQ(tabs.Shown(), (Shown{true, false, false})) << "released on another tab";

  Click(tabs.strip, {150, 10});
  // Checked before the messages are pumped: the page has to change during the click, while the
  // notice to the parent is still to be handled.
  EXPECT_EQ(tabs.Shown(), (Shown{false, true, false}));
  PumpMessages();
  // The exchange also empties the list, so that the next check sees new notices only.
  EXPECT_EQ(std::exchange(host.notices, {}), (std::vector<TestHost::Notice>{{WM_CTRL_SELCHANGE, 1}}));
  Click(tabs.strip, {150, 10});
  PumpMessages();
  EXPECT_TRUE(host.notices.empty()) << "it was selected";
}

TEST(TabSheet, FindsPagesByNameIgnoringCase) {
  const TestSkin skin;
  TestHost host;
  Tabs tabs(&host, {10, 10}, 300, {L"Home", L"About", L"Help"});
  host.notices.clear();
  tabs.sheet.SetCurrentSelDlg(L"ABOUT");
  tabs.sheet.SetCurrentSelDlg(L"nowhere");
  // Gives a posted notice the chance to arrive; otherwise the last check would pass even if one
  // had been posted.
  PumpMessages();
  EXPECT_EQ(tabs.Shown(), (Shown{false, true, false}));
  // The name comes back as it was given to AddPage, not as it was searched for.
  EXPECT_EQ(tabs.sheet.GetCurrentSelDlg(), L"About");
  EXPECT_EQ(tabs.sheet.GetCurrentSelDlgWnd(), tabs.pages[1].get());
  EXPECT_EQ(tabs.sheet.GetIndexOfCurDlg(L"help"), 2);
  // The same result as for the first page, so callers can't tell an unknown name from it.
  EXPECT_EQ(tabs.sheet.GetIndexOfCurDlg(L"nowhere"), 0);
  EXPECT_TRUE(host.notices.empty()) << "only choices of the user are reported";
}

TEST(TabSheet, HoldsSixteenPages) {
  CVQTabSheet sheet;
  CDialog page;
  EXPECT_EQ(sheet.GetCurrentSelDlg(), L"");
  EXPECT_EQ(sheet.GetCurrentSelDlgWnd(), nullptr);
  // The same dialog can be added repeatedly, as AddPage stores its pointer without looking at it.
  // The first 16 calls return 1, the 17th returns 0.
  for (int i = 0; i < 17; ++i) EXPECT_EQ(sheet.AddPage(L"x", &page, 0), i < 16);
  sheet.SetCurrentSelDlg(L"x");  // there is no strip to select it in
  sheet.ResetPageNumber();
  EXPECT_EQ(sheet.AddPage(L"y", &page, 0), 1);
}

TEST(FlatTabs, NotifyOnlyOfAnotherTab) {
  struct Control : CFlatTabCtrl {
    void OnSelectedChanged(int former, int index) override { changes.push_back({former, index}); }
    std::vector<std::pair<int, int>> changes;
  };
  const TestSkin skin;
  TestHost host({800, 300});
  Control control;
  for (int i = 0; i < 3; ++i) control.AddTabItem(7184, 9294, 7185, L"x", 3);
  control.Create(WS_VISIBLE, CRect(10, 10, 673, 210), &host, 1);
  // The control is 663 wide. With 6 pixels free on both sides, 651 are left, or 217 for each of
  // three tabs.
  EXPECT_EQ(EdgesOf(control, 700), (std::vector<int>{6, 223, 440, 657}));
  // The first tab is selected from the start, so a click on it is no change.
  Click(control, {50, 10});
  EXPECT_TRUE(control.changes.empty());
  Click(control, {300, 10});
  EXPECT_EQ(control.changes, (std::vector<std::pair<int, int>>{{0, 1}}));

  ZoltStatic page;
  page.Create(L"", WS_CHILD | WS_VISIBLE, CRect(), &control);
  // The page was created with an empty rectangle; resizing the control has to give it its place
  // below the tabs.
  control.MoveWindow(10, 10, 600, 250);
  CRect place, expected;
  page.GetWindowRect(place);
  // GetWindowRect gives screen coordinates, while GetClientRect2 is compared in those of the
  // control.
  control.ScreenToClient(place);
  control.GetClientRect2(expected);
  EXPECT_EQ(place, expected);
  EXPECT_EQ(place, CRect(10, 50, 590, 240));
}

// --- Pictures

namespace {

const GalleryEntry strip(L"CZoltTab", [](Gallery& gallery) {
  const CPoint corner(Gallery::kCard.x - 30, Gallery::kCard.y);
  {
    CZoltTab wide;
    tagTabInfo info = kCategoryTabs;
    wide.Create(WS_VISIBLE, CRect(corner, CSize(620, 40)), &gallery.host(), 1);
    // kCategoryTabs leaves the width at 0, so it has to be set before InitTabInfo copies the info.
    info.nStripWidth = 620;
    wide.InitTabInfo(info);
    wide.AddTabItems({L"单选按钮", L"复选按钮", L"弹出框", L"有列表的弹出框", L"开关按钮", L"进度条"});
    MoveMouse(wide, {120, 20});
    gallery.Show(L"different widths; first one selected, second one hovered", wide);
    // Otherwise the mouse would still hover over the next strip, which is put at the same corner.
    gallery.MoveMouseAway();
  }
  Tabs tabs(&gallery.host(), corner, 300, {L"拨号", L"通话", L"来电"});
  // No click is needed for the sheet to follow, so the picture of its page below shows the third
  // one.
  tabs.strip.SetCurSel(2);
  gallery.Show(L"last one selected", tabs.strip);
  gallery.Show(L"its page", tabs.sheet);
});

const GalleryEntry shadow(L"… with text shadow", [](Gallery& gallery) {
  CZoltTab tabs;
  // No pictures are given for the ends, so the two tabs share the full 240 pixels, 120 each.
  tabs.InitTabInfo({.nStripWidth = 240,
                    .nTabHeight = 46,
                    .nTabNormalPic = 9205,
                    .nTabHoverPic = 9206,
                    .nTabSelectedPic = 9204,
                    .nBackgroundPic = 9205});
  tabs.SetTextShadow(1);
  for (const wchar_t* name : {L"文件", L"颜色"}) tabs.AddTabItem(name, 2);
  tabs.Create(WS_VISIBLE, CRect(Gallery::kCard, CSize(240, 46)), &gallery.host(), 1);
  gallery.Show(L"first one selected", tabs);
});

const GalleryEntry flat(L"CFlatTabCtrl", [](Gallery& gallery) {
  CFlatTabCtrl control;
  for (const wchar_t* name : {L"桌面", L"下拉栏", L"组件"}) control.AddTabItem(7184, 9294, 7185, name, 6);
  control.Create(WS_VISIBLE, CRect(Gallery::kPaper, CSize(336, 90)), &gallery.host(), 1);
  Page page(&control, L"");
  page.ShowWindow(SW_SHOW);
  // The new height makes the control place its page, which was created after the control got its
  // first size.
  control.MoveWindow(CRect(Gallery::kPaper, CSize(336, 100)));
  MoveMouse(control, {160, 20});
  gallery.Show(L"first one selected, second one hovered", control);
  gallery.MoveMouseAway();
  control.SetCurSel(2);
  gallery.Show(L"last one selected", control);
});

const GalleryEntry label(L"CTabStatic", [](Gallery& gallery) {
  CTabStatic label;
  label.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(Gallery::kCard, CSize(68, 32)), &gallery.host());
  // The window exists already, so it takes the size of the first picture in place of 68 by 32.
  label.SetImage(L"PNG", 9249, 9247);
  label.SetStcText(L"标签", RGB(30, 30, 30), RGB(75, 170, 0), 22);
  gallery.Show(L"at rest", label);
  label.SetPressedFlag(true);
  gallery.Show(L"pressed", label);
  // The label is still pressed here, but the colour replaces the pressed picture and the text.
  label.SetBackColor(RGB(222, 230, 255));
  gallery.Show(L"plain colour", label);
});

}  // namespace
