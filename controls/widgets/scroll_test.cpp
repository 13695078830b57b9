/*
 * Tests the scroll arithmetic alone, then a scrolling page with real child windows, a scroll bar
 * and simulated mouse input. A page's position is read from the top of its first child, which
 * moves up as the page scrolls down: a position of 200 shows as -200.
 */
#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/widgets/scroll_wnd.h"
#include "platform/testing/test_window.h"

using namespace controls;

namespace {

// A page with children of 100 pixels each, one below the other.
struct Page : CZoltScrollWnd {
  Page(CWnd* parent, const CRect& rect, int children) {
    Create(WS_VISIBLE, rect, parent, 5);
    for (int i = 0; i < children; ++i) {
      this->children.push_back(
          std::make_unique<TestWindow>(WS_CHILD | WS_VISIBLE, CRect(0, i * 100, 50, i * 100 + 100), m_hWnd));
    }
    // The children were added after the page got its size. Setting the same size again would send
    // no size message, so the height is changed by one pixel and back.
    Resize(rect.Height() + 1);
    Resize(rect.Height());
  }
  void Resize(int height) { SetWindowPos(nullptr, 0, 0, 100, height, SWP_NOMOVE | SWP_NOZORDER); }
  int Top() const {  // the top of the first child
    CRect rect;
    GetWindowRect(*children[0], rect);
    ScreenToClient(rect);
    return rect.top;
  }
  using CWnd::ScreenToClient;
  using CZoltScrollWnd::GetOffset;
  static void GetWindowRect(HWND window, RECT* rect) { ::GetWindowRect(window, rect); }

  std::vector<std::unique_ptr<TestWindow>> children;
};

}  // namespace

TEST(ScrollInfo, StaysWithinTheContent) {
  ZScrollInfo info;
  EXPECT_FALSE(info.LineDown() || info.PageDown() || info.LineUp() || info.PageUp()) << "all of it fits";
  // The limit is 1000 - 200 = 800 and a line is 200 / 40 = 5 pixels, so the step from 798 is cut
  // to 2.
  info = {1000, 200, 798, 0, 40};
  EXPECT_TRUE(info.LineDown());
  EXPECT_EQ(info.m_nPos, 800);
  EXPECT_EQ(info.LineHeight(), 2);
  EXPECT_FALSE(info.LineDown());
  info.m_nPos = 3;
  EXPECT_TRUE(info.LineUp());
  EXPECT_EQ(info.m_nPos, 0);
  EXPECT_EQ(info.LineHeight(), 3);
  EXPECT_TRUE(info.PageDown());
  EXPECT_EQ(info.m_nPos, 200);
  // Zero lines count as one, which makes a line as long as the page: 200 to 400.
  info.m_nLinesInPage = 0;
  EXPECT_TRUE(info.LineDown());
  EXPECT_EQ(info.m_nPos, 400);
  // The content shrinks below the position; the next move brings it back into range.
  info.m_nMax = 0;
  EXPECT_TRUE(info.LineUp());
  EXPECT_EQ(info.m_nPos, 0);
}

TEST(ScrollPage, MovesItsChildrenByPagesAndPutsThemBackWhenAllFit) {
  const TestSkin skin;
  TestHost host({400, 700});
  Page page(&host, CRect(0, 0, 100, 300), 5);
  CSimpleVerScrollBar& bar = page.GetVertScrollCtrl();
  ASSERT_TRUE(bar.IsWindowVisible());
  // The bar takes 6 of the 100 pixels.
  EXPECT_EQ(page.GetClientRc().right, 94);
  // A click below the thumb asks for 300 pixels, but 500 of content in a page of 300 leave only
  // 200.
  Click(bar, {3, 290});
  EXPECT_EQ(page.Top(), -200);
  EXPECT_EQ(page.GetOffset(), -200);
  Click(bar, {3, 290});
  EXPECT_EQ(page.Top(), -200) << "nothing is left to show";

  // The limit falls to 100, and the position has to follow it.
  page.Resize(400);
  EXPECT_EQ(page.Top(), -100) << "no gap below the last one";
  page.Resize(600);
  EXPECT_EQ(page.Top(), 0);
  EXPECT_FALSE(bar.IsWindowVisible());
}

TEST(ScrollPage, ChildrenFollowADragWhenItEnds) {
  const TestSkin skin;
  TestHost host({400, 700});
  Page page(&host, CRect(0, 0, 100, 300), 10);
  CSimpleVerScrollBar& bar = page.GetVertScrollCtrl();
  MoveMouse(bar, {3, 10});
  PressMouse();
  // 60 pixels on a bar of 300 stand for 200 of the 1000 pixels of content. The children stay at 0
  // until the button is released.
  MoveMouse(bar, {3, 70});
  EXPECT_EQ(page.Top(), 0);
  ReleaseMouse();
  EXPECT_EQ(page.Top(), -200);

  PressMouse();
  MoveMouse(bar, {3, 40});
  // Losing the capture ends the drag as a release does: 30 pixels back are 100 of content.
  ReleaseCapture();  // another window captures the mouse
  EXPECT_EQ(page.Top(), -100);
  ReleaseMouse();
  Click(bar, {3, 290});
  EXPECT_EQ(page.Top(), -400);
  DoubleClick(bar, {3, 5});
  EXPECT_EQ(page.Top(), 0) << "two pages";
}

TEST(ScrollPage, TheWheelMovesTheInnermostPage) {
  const TestSkin skin;
  TestHost host({400, 700});
  Page outer(&host, CRect(0, 0, 100, 300), 5);
  Page inner(&outer, CRect(50, 0, 90, 150), 3);
  MoveMouse(*inner.children[0], {5, 5});
  TurnWheel(-1);
  EXPECT_EQ(inner.Top(), -20);
  EXPECT_EQ(outer.Top(), 0);
  // Two notches up would pass the beginning, so the page stops at 0.
  TurnWheel(2);
  EXPECT_EQ(inner.Top(), 0);
  // This point is 195 pixels down the outer page, below the inner one, which ends at 150.
  MoveMouse(*outer.children[1], {5, 95});
  TurnWheel(-1);
  EXPECT_EQ(outer.Top(), -20);
}
