/*
 * Checks the dialogs as real child windows of a test host: how anchored controls move with the
 * edges, how content scrolls, and what a screen's description hides. The dialogs come from an
 * empty template, so each test page creates its controls itself in OnInitDialog. Expected places
 * are in client coordinates of the dialog, which makes them independent of where the host lies.
 * The last test needs no window and looks up control ids directly.
 */
#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/widgets/my_list_box.h"
#include "model/morvane/pages/dialogs/base_dialog.h"
#include "model/morvane/pages/dialogs/category_dialog_base.h"
#include "model/morvane/pages/dialogs/dialog_controls_map.h"
#include "model/morvane/pages/dialogs/scroll_dialog.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/classes/controls.h"

namespace morvane {
namespace {

constexpr int kControl = 500;

// Gives any dialog class one text control at a chosen place. Open stores size and place first,
// because CreateIndirect runs OnInitDialog before it returns.
template <class Dialog>
struct Page : Dialog {
  void Open(CWnd& host, CSize dialog, const CRect& control) {
    size = dialog, place = control;
    DialogTemplate empty;
    empty.style = WS_CHILD;
    ASSERT_TRUE(this->CreateIndirect(empty, &host));
  }
  BOOL OnInitDialog() override {
    // Size and control must be final before the base class runs, as it measures distances and
    // content height there.
    this->MoveWindow(CRect(CPoint(), size));
    text.Create(L"", WS_CHILD | WS_VISIBLE, place, this, kControl);
    return Dialog::OnInitDialog();
  }
  CRect PlaceOf(int id) {
    CRect rect;
    this->GetDlgItem(id)->GetWindowRect(rect);
    this->ScreenToClient(rect);
    return rect;
  }

  CSize size;
  CRect place;
  CStatic text;
};

struct AnchoredDialogs : testing::Test {
  controls::TestSkin skin;
  controls::TestHost host{{800, 800}};
};

TEST_F(AnchoredDialogs, AnchorsKeepTheirDistance) {
  using Anchors = CAnchorDialog;
  constexpr int kAll = Anchors::kTop | Anchors::kLeft | Anchors::kRight | Anchors::kBottom;
  // The dialog grows from 100 x 100 to 130 x 120. A control held only at the right moves from 10
  // to 40; one held on all sides keeps its corner and ends at 90, 60 instead of 60, 40. Without
  // any edge it moves by the full 30 and 20.
  const struct {
    int edges;
    CRect place;  // in a dialog that is 30 wider and 20 higher
  } cases[] = {
      {Anchors::kTop | Anchors::kLeft, {10, 10, 60, 40}},
      {Anchors::kTop | Anchors::kRight, {40, 10, 90, 40}},
      {Anchors::kLeft | Anchors::kBottom, {10, 30, 60, 60}},
      {0, {40, 30, 90, 60}},
      {kAll, {10, 10, 90, 60}},
  };
  for (const auto& c : cases) {
    Page<CAnchorDialog> page;
    page.AddAnchor(kControl + 1, kAll);  // the dialog has no such control yet
    page.AddAnchor(kControl, c.edges);
    page.Open(host, {100, 100}, {10, 10, 60, 40});
    CStatic later;
    later.Create(L"", WS_CHILD, {1, 2, 3, 4}, &page, kControl + 1);
    page.MoveWindow(0, 0, 130, 120);
    EXPECT_EQ(page.PlaceOf(kControl), c.place) << c.edges;
    EXPECT_EQ(page.PlaceOf(kControl + 1), CRect(1, 2, 3, 4)) << "its distances were not measured";
  }
}

TEST_F(AnchoredDialogs, ContentScrollsWithTheBar) {
  Page<CScrollDialog> page;
  page.Open(host, {300, 200}, {10, 460, 60, 500});
  CWnd& bar = *page.GetDlgItem(CScrollDialog::kScrollBarId);
  page.ShowWindow(SW_SHOW);
  page.MoveWindow(0, 0, 300, 201);
  ASSERT_TRUE(bar.IsWindowVisible());

  // In coordinates of the bar, not of the page.
  const CRect groove(0, 150, 22, 160);  // below the thumb: a click scrolls by a page
  // The content is 500 high and the page 201, so the position can reach 299. The first click
  // scrolls by 201, the second is cut off at 299, and the third changes nothing.
  const int tops[] = {460 - 201, 460 - 299, 460 - 299};
  for (const int top : tops) {
    Click(bar, groove.CenterPoint());
    EXPECT_EQ(page.PlaceOf(kControl).top, top);
    EXPECT_EQ(page.PlaceOf(CScrollDialog::kScrollBarId), CRect(278, 0, 300, 201));
  }
  MoveMouse(page, {20, 20});
  TurnWheel(1);
  PumpMessages();
  // A notch up takes the content 48 pixels down again, from 161 to 209.
  EXPECT_EQ(page.PlaceOf(kControl).top, tops[1] + 48) << "the wheel serves all of the page";

  page.MoveWindow(0, 0, 320, 250);
  EXPECT_EQ(page.PlaceOf(kControl).top, 460) << "a resize takes it back";
  EXPECT_EQ(page.PlaceOf(CScrollDialog::kScrollBarId), CRect(298, 0, 320, 250));
  // Now the page is exactly as high as its content, which is the smallest height without a bar.
  page.MoveWindow(0, 0, 320, 500);
  EXPECT_FALSE(bar.IsWindowVisible());
}

// The frame of a list is a window of its own, which moves with the list.
TEST_F(AnchoredDialogs, AListKeepsItsFrameWhenThePageScrolls) {
  Page<CScrollDialog> page;
  page.Open(host, {300, 500}, {10, 460, 60, 500});
  controls::CMyListBox list;
  // Created after the page has measured its content, yet it scrolls along, since the children are
  // listed anew at each scroll.
  list.Create(WS_VISIBLE | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS, CRect(20, 300, 140, 400), &page, 7);
  page.ShowWindow(SW_SHOW);
  page.MoveWindow(0, 0, 300, 200);
  MoveMouse(page, {20, 20});
  for (int turns = 0; turns < 3; ++turns) {
    TurnWheel(-1);
    PumpMessages();
  }
  CRect frame;
  list.GetNextWindow()->GetWindowRect(frame);
  page.ScreenToClient(frame);
  const CRect place = page.PlaceOf(7);
  EXPECT_LT(place.top, 300);
  // The frame starts 3 pixels outside the list on both axes. A frame that was moved twice, or not
  // at all, would break this distance.
  EXPECT_EQ(frame.TopLeft(), place.TopLeft() - CSize(3, 3));
}

// Skips the base class's OnInitDialog, so only the edit rules decide whether the two controls are
// shown. The ids must be those that the map gives for the wallpaper, or the rules would not find
// the controls.
struct WallpaperPage : CBaseDialog {
  static constexpr int kCaption = 1289, kPicture = 1019;
  BOOL OnInitDialog() override {
    caption.Create(L"", WS_CHILD | WS_VISIBLE, {0, 0, 9, 9}, this, kCaption);
    picture.Create(L"", WS_CHILD | WS_VISIBLE, {0, 9, 9, 18}, this, kPicture);
    ApplyScreenEditRules();
    return TRUE;
  }
  CStatic caption, picture;
};

TEST_F(AnchoredDialogs, WhatThePhoneKeepsIsNotShown) {
  const auto makeImage = [](const char* flags) {
    return std::string(
               "<CONTROLSET NAME='COMMON_CONTROL_SET'><CONTROL NAME='SCR_BG'><IMAGE imageid='WALLPAPER' isactive='") +
           flags + "'/></CONTROL></CONTROLSET>";
  };
  // The first two cases test the background's own switch, the others the flags of a picture. 129
  // hides it, while 128 concerns only a button, which this page lacks.
  const struct {
    std::string screen;
    bool isShown;
  } cases[] = {
      {"<BACKGROUNDIMG customize='0' backgroundid='wallpaper'/>", false},
      {"<BACKGROUNDIMG customize='1' backgroundid='wallpaper'/>", true},
      {makeImage("129"), false},
      {makeImage("128"), true},
  };
  for (const auto& c : cases) {
    // The page reads the screen's description while it is being created, so the phone must be set
    // up before that.
    const TestPhone phone("<SCREEN SCRID='MMI_SCRCATEGORY33_ID'>" + c.screen + "</SCREEN>");
    WallpaperPage page;
    page.Attach(L"MMI_SCRCATEGORY33_ID", nullptr, nullptr);
    DialogTemplate empty;
    empty.style = WS_CHILD;
    ASSERT_TRUE(page.CreateIndirect(empty, &host));
    // The style is read because the page itself is never shown: IsWindowVisible would be false for
    // its children in every case.
    for (const CWnd* control : {&page.caption, &page.picture})
      EXPECT_EQ((control->GetStyle() & WS_VISIBLE) != 0, c.isShown) << c.screen;
  }
}

TEST(DialogControlsMap, KnowsItsScreens) {
  EXPECT_EQ(CDialogControlsMap::GetControlId(L"mmi_scrcategory33_id", L"WALLPAPER"), 1019);
  EXPECT_EQ(CDialogControlsMap::GetControlId(L"", L"TITLE_FILLEDAREA_ID_BUTTON"), 6048);
  // A key that other screens know still gives 0 on a screen without such a control.
  EXPECT_EQ(CDialogControlsMap::GetControlId(L"MMI_SCRCATEGORY14_PAGE_ID", L"wallpaper"), 0);
}

}  // namespace
}  // namespace morvane
