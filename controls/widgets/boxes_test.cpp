/*
 * Tests the tick boxes and the group box in a host window with simulated input: when the parent
 * learns of a new state, which presses count, how large a box becomes, and that a group box does
 * not take clicks meant for a control under it. The gallery entries show the boxes enabled and
 * disabled, and the group box around other controls.
 */
#include <gtest/gtest.h>

#include "controls/testing/gallery.h"
#include "controls/widgets/check_base.h"
#include "controls/widgets/group_box.h"

using namespace controls;

namespace {

// Windows keeps no tick for an owner-drawn button, so the state these tests read has to be held by
// the box's own class.
constexpr DWORD kButton = WS_CHILD | WS_VISIBLE | BS_OWNERDRAW;

// Stores the state of the box at each BN_CLICKED.
struct Owner : TestHost {
  CCheckBase box;
  std::vector<int> found;

  Owner() {
    // The rectangle is 40 by 40 on purpose larger than the picture: the size test expects the box
    // to shrink to 16 by 16.
    box.Create(L"", kButton, CRect(10, 10, 50, 50), this, 1);
    // Here the picture is set after Create, in the gallery before it; the box has to take both
    // orders.
    box.SetImage(L"PNG", 7860, 7859);
    PumpMessages();
  }
  // Reads the state inside the handler, so a box that changed after notifying would store the old
  // one.
  void OnClicked() { found.push_back(box.GetCheck()); }
  DECLARE_MESSAGE_MAP()
};
BEGIN_MESSAGE_MAP(Owner, TestHost)
  ON_BN_CLICKED(1, &Owner::OnClicked)
END_MESSAGE_MAP()

}  // namespace

TEST(CheckBox, HasItsNewStateWhenTheParentIsNotified) {
  const TestSkin skin;
  Owner owner;
  Click(owner.box, {5, 5});
  owner.box.SetFocus();
  PressKey(VK_SPACE);
  Click(owner.box, {5, 5});
  // Click, space and click turn the box on, off and on again, with one notification each.
  EXPECT_EQ(owner.found, (std::vector<int>{1, 0, 1}));
  // The press falls on the bare owner and only the release on the box, which must stay ticked.
  MoveMouse(owner, {100, 100});
  PressMouse();
  MoveMouse(owner.box, {5, 5});
  ReleaseMouse();
  EXPECT_EQ(owner.box.GetCheck(), 1) << "the press was not on it";
}

TEST(CheckBox, TakesTheSizeOfItsPictureAndShowsWhatWasSetWhileHidden) {
  const TestSkin skin;
  Owner owner;
  CRect client;
  owner.box.GetClientRect(client);
  EXPECT_EQ(client.Size(), CSize(16, 16));
  const Surface unticked = Look(owner.box);
  owner.box.ShowWindow(SW_HIDE);
  // Set while the window is hidden, the tick has to appear at the next showing.
  owner.box.SetCheck(1);
  owner.box.ShowWindow(SW_SHOW);
  EXPECT_FALSE(Look(owner.box) == unticked);
}

TEST(GroupBox, LetsClicksThrough) {
  TestHost host;
  CButton below;
  CGroupBox group;
  group.CreateEx(0, nullptr, L"x", WS_CHILD | WS_VISIBLE, CRect(0, 0, 200, 200), &host, 1);
  below.Create(L"", WS_CHILD | WS_VISIBLE, CRect(50, 50, 100, 100), &host, 2);
  // Puts the group box above the button it covers, so the click reaches the button only if the
  // group box lets it through.
  group.SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
  // Drops what creating the windows may have reported, as the list is compared whole.
  host.notices.clear();
  Click(below, {5, 5});
  EXPECT_EQ(host.notices, (std::vector<TestHost::Notice>{{WM_COMMAND, 2}}));
}

namespace {

// Expects a box without a window yet, since it creates it. A disabled box still takes SetCheck and
// shows both states.
void ShowBox(Gallery& gallery, CCheckBase& box) {
  box.Create(L"", kButton, CRect(Gallery::kCard, CSize(16, 16)), &gallery.host(), 7);
  for (const bool disabled : {false, true}) {
    box.EnableWindow(!disabled);
    box.SetCheck(0);
    gallery.Show(disabled ? L"unticked, disabled" : L"unticked", box);
    box.SetCheck(1);
    gallery.Show(disabled ? L"ticked, disabled" : L"ticked", box);
  }
}
const GalleryEntry checkBox(L"CCheckBase", [](Gallery& gallery) {
  CCheckBase box;
  box.SetImage(L"PNG", 7860, 7859);
  ShowBox(gallery, box);
});
const GalleryEntry plainCheckBox(L"CCheck", [](Gallery& gallery) {
  CCheck box;
  ShowBox(gallery, box);
});

const GalleryEntry groupBox(L"CGroupBox", [](Gallery& gallery) {
  const CRect place(Gallery::kCard, CSize(174, 100));
  const struct {
    const wchar_t *state, *caption;
    UINT picture;
  } kinds[] = {{L"with a caption", L"标题栏"}, {L"without", L""}, {L"with a picture", L"", 7861}};
  // The controls are locals of the loop, so their windows are gone before the next kind is shown
  // at the same place.
  for (const auto& kind : kinds) {
    CEdit field;
    CCheckBase box;
    field.Create(WS_CHILD | WS_VISIBLE | WS_BORDER, CRect(place.TopLeft() + CPoint(16, 24), CSize(142, 26)),
                 &gallery.host(), 2);
    field.SetWindowText(L"新建主题");
    box.SetImage(L"PNG", 7860, 7859);
    box.Create(L"", kButton, CRect(place.TopLeft() + CPoint(16, 64), CSize(16, 16)), &gallery.host(), 3);
    box.SetCheck(1);
    CGroupBox group;
    group.CreateEx(0, nullptr, kind.caption, WS_CHILD | WS_VISIBLE, place, &gallery.host(), 1);
    // The first two kinds leave `picture` at 0, which means no picture.
    if (kind.picture) group.SetBkImg(kind.picture, false);
    gallery.Show(kind.state, group);
  }
});

}  // namespace
