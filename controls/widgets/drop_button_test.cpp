/*
 * Drives a drop button, its list and a scrollable list box with simulated clicks, keys and wheel
 * turns, and checks window places, messages to the parent and pixel colours. DropTest keeps a
 * button in a host, with helpers that fill, open and measure its list; ListTest puts a list box
 * straight into the host and aims at its bar by host coordinates. Choices are posted rather than
 * sent, so the message queue must run before they are counted. The gallery entries at the end
 * bring the same controls into fixed states and take pictures of them.
 */
#include "controls/widgets/drop_button.h"

#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/gallery.h"
#include "controls/widgets/my_list_box.h"

using namespace controls;

namespace {

struct DropTest : testing::Test {
  DropTest() { button.Create(CRect(20, 20, 130, 46), &host, 7, 1); }

  // Leaves exactly the entries "a entry", "b entry" and so on, so the first letter tells the
  // index.
  void Fill(int entries) {
    while (button.GetCount() > 0) button.DeleteString(0);
    for (int i = 0; i < entries; ++i) button.InsertString(i, CString(L'a' + static_cast<wchar_t>(i)) + L" entry");
  }
  // The list box lies inside an outer window. That one is shown, hidden and measured here.
  CWnd* List() const { return button.GetList()->GetParent(); }
  bool IsOpen() const { return List()->IsWindowVisible(); }
  CRect Place() const {
    CRect place;
    List()->GetWindowRect(place);
    return place;
  }
  void Open(int height) {
    // Pumps messages until the list has this height, so that later clicks meet its final layout.
    Click(button, {5, 5});
    EXPECT_TRUE(PumpUntil([&] { return Place().Height() == height; }));
  }
  // The indices from the WM_CTRL_SELCHANGE messages to the parent.
  std::vector<WPARAM> Choices() const {
    std::vector<WPARAM> choices;
    for (const TestHost::Notice& notice : host.notices)
      if (notice.message == WM_CTRL_SELCHANGE) choices.push_back(notice.wParam);
    return choices;
  }

  // The order matters: the skin exists before the host and the button, and is destroyed after
  // them.
  TestSkin skin;
  TestHost host;
  CDropButton button;
};

}  // namespace

TEST_F(DropTest, TheListIsAsHighAsItsEntriesUpToALimit) {
  // Each entry adds 24 pixels to a base of 4: 3 * 24 + 4 = 76 and 6 * 24 + 4 = 148. Seven would
  // need 172, but get the fixed 146, which is even less than six take.
  const struct { int entries, height; } cases[] = {{3, 76}, {6, 148}, {7, 146}};
  for (const auto& c : cases) {
    Fill(c.entries);
    Open(c.height);
    // In screen coordinates, with the host's client area at (100, 100): the button's left 20 and
    // bottom 46 become 120 and 146.
    EXPECT_EQ(Place(), CRect(CPoint(120, 146), CSize(110, c.height)));
    Click(button, {5, 5});
    EXPECT_FALSE(IsOpen()) << "the press took its focus";
  }
  // With `dropDown` 0 the list starts at the button's top right corner: 130 + 100 = 230 and 60 +
  // 100 = 160.
  CDropButton aside;
  aside.Create(CRect(20, 60, 130, 86), &host, 8, 0);
  aside.AddString(L"entry");
  Click(aside, {5, 5});
  CRect place;
  aside.GetList()->GetParent()->GetWindowRect(place);
  EXPECT_EQ(place.TopLeft(), CPoint(230, 160));
}

TEST_F(DropTest, EachChoiceIsReportedOnce) {
  Fill(3);
  EXPECT_EQ(button.SetCurSel(1), -1);
  // Choosing the same entry again is still reported, hence the two 1s expected below.
  EXPECT_EQ(button.SetCurSel(1), 1);
  EXPECT_EQ(button.SetCurSel(3), 1) << "no such entry";
  EXPECT_EQ(button.SelectString(-1, L"C E"), 2);
  EXPECT_EQ(button.SelectString(-1, L"x"), LB_ERR);
  // The messages are posted, so they reach the host only when the queue is emptied.
  PumpMessages();
  EXPECT_EQ(Choices(), std::vector<WPARAM>({1, 1, 2}));
  EXPECT_EQ(::GetWindowText(button), L"c entry");

  host.notices.clear();
  Open(76);
  // With rows of 24 pixels, y = 60 lies in row 2 and y = 10 in row 0.
  Click(*button.GetList(), {20, 60});  // the chosen entry
  EXPECT_FALSE(IsOpen());
  Open(76);
  Click(*button.GetList(), {20, 10});
  EXPECT_EQ(Choices(), std::vector<WPARAM>({2, 0}));

  Open(76);
  // The key only moves the highlight; a click elsewhere closes the list and drops that move.
  PressKey(VK_DOWN);
  Click(host, {390, 290});
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(button.GetCurSel(), 0) << "nothing was chosen";
  Open(76);
  // The highlight starts again at the chosen entry 0, so one step gives 1. Had the abandoned step
  // been kept, this would give 2.
  PressKey(VK_DOWN);
  PressKey(VK_RETURN);
  EXPECT_EQ(Choices(), std::vector<WPARAM>({2, 0, 1}));
  EXPECT_EQ(CWnd::GetFocus(), &button);
}

TEST_F(DropTest, AnOpenListStaysForItsBarAndNotWithoutItsButton) {
  Fill(10);
  Open(146);
  // Inside the drop button's window, the bar is the sibling right after the list box.
  CWnd& bar = *button.GetList()->GetNextWindow();
  Click(bar, {5, 130});
  EXPECT_TRUE(IsOpen());
  EXPECT_EQ(button.GetList()->GetTopIndex(), 1);
  // Nothing is chosen yet, so the first step down goes to entry 0, although the list has scrolled
  // to 1.
  PressKey(VK_DOWN);
  PressKey(VK_RETURN);
  EXPECT_EQ(button.GetCurSel(), 0) << "the list still has the keyboard";

  Open(146);
  // Moves the button down by 10 pixels without a click or a change of focus; the move alone must
  // close the list.
  button.SetWindowPos(nullptr, 20, 30, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
  EXPECT_FALSE(IsOpen()) << "its page has scrolled";
}

// --- Lists and their bar

namespace {

struct ListTest : testing::Test {
  ListTest() {
    list.Create(WS_VISIBLE | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS, CRect(20, 20, 140, 120), &host, 7);
    SetRows(10);
  }
  void SetRows(int count) {
    while (list.GetCount() > count) list.DeleteString(0);
    while (list.GetCount() < count) list.AddString(L"row");
    PumpMessages();
  }
  // In coordinates of the host. The bar is 104 pixels high, with its groove from 16 to 88.
  CPoint OnBar(int y) const { return {146, 18 + y}; }

  TestSkin skin;
  TestHost host;
  CMyListBox list;
};

}  // namespace

TEST_F(ListTest, TheBarMovesTheListAndKnowsItsLength) {
  // y = 98 is below the groove, which ends at 88, so this is a step of one row; y = 5 further down
  // is the step back.
  Click(host, OnBar(98));
  EXPECT_EQ(list.GetTopIndex(), 1);
  MoveMouse(host, OnBar(30));
  PressMouse();
  MoveMouse(host, OnBar(80));
  EXPECT_EQ(list.GetTopIndex(), 5);
  ReleaseMouse();
  // Ten rows let the drag end at index 5. With one more row, the next step must reach 6, so the
  // bar has to learn the new length.
  SetRows(11);
  const Surface former = Look(host);
  Click(host, OnBar(98));
  EXPECT_EQ(list.GetTopIndex(), 6);
  EXPECT_FALSE(Look(host) == former);
  Click(host, OnBar(5));
  EXPECT_EQ(list.GetTopIndex(), 5);
  MoveMouse(host, OnBar(50));
  // The mouse is over the bar, not the list, and one notch still scrolls three rows, from 5 to 2.
  TurnWheel(1);
  EXPECT_EQ(list.GetTopIndex(), 2);

  SetRows(5);
  EXPECT_EQ(LookAt(host, 152, 70), RGB(255, 255, 255)) << "frame and bar are gone";
}

// Uses no fixture, because both create a TestSkin. Clicks go to the bar's place with no rows and
// with ten, and an empty drop list must still open and close.
TEST(List, WorksWithoutASinglePicture) {
  TestHost host;
  CMyListBox list;
  list.Create(WS_VISIBLE | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS, CRect(20, 20, 140, 120), &host, 7);
  Click(host, {146, 70});
  for (int i = 0; i < 10; ++i) list.AddString(L"row");
  PumpMessages();
  Click(host, {146, 110});
  CDropButton button;
  button.Create(CRect(20, 140, 130, 166), &host, 8, 1);
  Click(button, {5, 5});
  EXPECT_TRUE(button.GetList()->GetParent()->IsWindowVisible()) << "empty";
  PressKey(VK_RETURN);
  PressKey(VK_ESCAPE);
  EXPECT_FALSE(button.GetList()->GetParent()->IsWindowVisible());
}

TEST_F(ListTest, FrameAndBarGoWithTheList) {
  const COLORREF frame = LookAt(host, 17, 70);
  EXPECT_NE(frame, RGB(255, 255, 255));
  // Repainting the host must not wipe out the frame, which lies outside the list's own rectangle:
  // x = 17 is 3 pixels left of it.
  host.Invalidate();
  EXPECT_EQ(LookAt(host, 17, 70), frame);
  EXPECT_EQ(LookAt(host, 153, 70), frame) << "around the bar, too";
  // The frame follows to 50 - 3 = 47, and its old place gets the host's white again.
  list.MoveWindow(50, 20, 120, 100);
  EXPECT_EQ(LookAt(host, 17, 70), RGB(255, 255, 255));
  EXPECT_EQ(LookAt(host, 47, 70), frame);
  list.ShowWindow(SW_HIDE);
  EXPECT_EQ(LookAt(host, 47, 70), RGB(255, 255, 255));
}

// --- Pictures

namespace {

const wchar_t* const kApplications[] = {L"拨号", L"短信", L"电话本", L"浏览器", L"相机",
                                        L"图库", L"设置", L"天气",   L"音乐",   L"日历"};

const GalleryEntry list(L"CMyListBox", [](Gallery& gallery) {
  CMyListBox list;
  list.Create(WS_VISIBLE | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS, CRect(Gallery::kCard, CSize(120, 100)), &gallery.host(),
              7);
  const auto show = [&](const wchar_t* state) {
    PumpMessages();
    gallery.Show(state, list.GetNextWindow()->m_hWnd);  // the frame
  };
  for (int i = 0; i < 3; ++i) list.AddString(kApplications[i]);
  list.SetCurSel(0);
  show(L"three rows");
  for (int i = 3; i < 10; ++i) list.AddString(kApplications[i]);
  list.SetCurSel(3);
  show(L"ten rows");
  list.SendMessage(WM_VSCROLL, SB_BOTTOM);
  show(L"at the end");
  // Here the frame is the list's next sibling, and the bar is the frame's child.
  const HWND bar = list.GetNextWindow()->GetTopWindow()->m_hWnd;
  MoveMouse(bar, {5, 70});
  PressMouse();
  // The button stays pressed until the picture is taken, so it shows the thumb in mid-drag, 14
  // pixels up from the grip.
  MoveMouse(bar, {5, 56});
  show(L"thumb dragged");
  ReleaseMouse();
});

const GalleryEntry dropButton(L"CDropButton", [](Gallery& gallery) {
  const auto open = [&](CDropButton& button, int entries, int height) {
    // Only the case with six entries passes 0 here, and so opens to the right.
    button.Create(CRect(Gallery::kCard, CSize(110, 26)), &gallery.host(), 7, entries != 6);
    for (int i = 0; i < entries; ++i) button.AddString(kApplications[i]);
    button.SetCurSel(0);
    gallery.MoveMouseAway();
    if (entries == 3) {
      gallery.Show(L"closed", button);
      Hover(button);
      gallery.Show(L"hovered", button);
    }
    Click(button, {50, 10});
    PumpUntil([&] {
      CRect place;
      button.GetList()->GetParent()->GetWindowRect(place);
      return place.Height() == height;
    });
  };
  CDropButton below, aside, full;
  open(below, 3, 76);
  gallery.ShowDialog(L"open", *below.GetList()->GetParent(), 30);
  MoveMouse(*below.GetList(), {30, 30});
  gallery.ShowDialog(L"second row hovered", *below.GetList()->GetParent(), 30);
  // All three buttons use the same place and id, so each is destroyed before the next is created.
  below.DestroyWindow();
  open(aside, 6, 148);
  gallery.ShowDialog(L"open to the right", *aside.GetList()->GetParent(), 30);
  aside.DestroyWindow();
  open(full, 10, 146);
  gallery.ShowDialog(L"more than fit", *full.GetList()->GetParent(), 30);
});

}  // namespace
