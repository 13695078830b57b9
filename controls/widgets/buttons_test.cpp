/*
 * Tests the single picture buttons: how they look in each state, which clicks count, what the
 * parent is told, and how they take their size and place. The cases put a button on a TestHost,
 * move and press a simulated mouse, and then compare pixels, window rectangles or the host's
 * recorded notices. The mouse keeps its position between calls, so the order of the steps within a
 * case matters.
 */
#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/widgets/caption_button.h"
#include "controls/widgets/double_button.h"
#include "controls/widgets/photo_button.h"
#include "platform/classes/dialog.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

constexpr DWORD kStyle = WS_CHILD | WS_VISIBLE | BS_OWNERDRAW;
constexpr COLORREF kRed = RGB(200, 0, 0), kBlue = RGB(0, 0, 200);

struct ButtonTest : testing::Test {
  TestSkin skin;
  TestHost host{{400, 300}, kRed};
};

// The point lies outside the buttons of the tests that call this, yet still inside the 400 x 300
// host. WM_MOUSELEAVE is a posted message, so the queue has to run before the result can be seen.
void LeaveAll(const TestHost& host) {
  MoveMouse(host, {390, 290});
  PumpMessages();
}

}  // namespace

TEST_F(ButtonTest, TransparentOnesShowWhatLiesBelow) {
  // Functions rather than buttons, so that each pass of the loop gets a new window that has not
  // seen the mouse yet.
  const std::function<std::unique_ptr<CImageButton>()> kinds[] = {
      [] {
        auto button = std::make_unique<CImageButtonTransparent>();
        button->SetImages(9318, 9319, 9314);
        return button;
      },
      [] { return std::make_unique<CCtrlWndDelButton>(); },
      [] { return std::make_unique<CCtrlWndImpButton>(); },
      [] { return std::make_unique<ZoltDeleteButton>(); },
      [] { return std::make_unique<ZoltImportButton>(); },
  };
  for (const auto& make : kinds) {
    const auto button = make();
    button->Create(L"", kStyle, CRect(20, 20, 100, 60), &host, 7);
    // The pass before left the host blue.
    host.SetBackground(kRed);
    // (79, 39) is the last pixel of the 80 x 40 rectangle given to Create, where the parent's
    // colour must show.
    EXPECT_EQ(LookAt(*button, 79, 39), kRed);
    const Surface before = Look(*button);
    Hover(*button);
    // The mouse stays within the host, so the two kinds derived from RowButton do not hide and can
    // still be compared.
    LeaveAll(host);
    EXPECT_TRUE(Look(*button) == before) << "a trace of the mouse";
    // A button that kept an old copy of its background would still show red here.
    host.SetBackground(kBlue);
    EXPECT_EQ(LookAt(*button, 79, 39), kBlue);
  }
}

TEST_F(ButtonTest, ClicksCountOnlyOnEnabledOnesAndWhenReleasedThere) {
  CImageButton button;
  button.SetImages(7007, 7006, 9251);
  button.Create(L"", kStyle, CRect(20, 20, 54, 50), &host, 7);
  const TestHost::Notice clicked = {WM_COMMAND, MAKEWPARAM(7, BN_CLICKED)};
  Click(button, {5, 5});
  EXPECT_EQ(host.notices, std::vector{clicked});
  // The mouse is still over the button from the click above. The press counts for nothing, as the
  // release comes elsewhere.
  PressMouse();
  LeaveAll(host);
  ReleaseMouse();
  button.SetShadowFlag(true);
  Click(button, {5, 5});
  EXPECT_EQ(host.notices.size(), 1u);
  button.SetShadowFlag(false);
  Click(button, {5, 5});
  EXPECT_EQ(host.notices.size(), 2u);
}

TEST_F(ButtonTest, EachStateLooksDifferent) {
  CImageButton button;
  button.SetImages(7007, 7006, 9251);
  button.Create(L"", kStyle, CRect(20, 20, 54, 50), &host, 7);
  std::vector<Surface> looks = {Look(button)};
  Hover(button);
  looks.push_back(Look(button));
  PressMouse();
  looks.push_back(Look(button));
  ReleaseMouse();
  // The button is released first, so this look is that of the disabled button and not of a pressed
  // one.
  button.SetShadowFlag(true);
  looks.push_back(Look(button));
  // Compares each pair once: four looks give six comparisons.
  for (size_t i = 0; i < looks.size(); ++i)
    for (size_t j = 0; j < i; ++j) EXPECT_FALSE(looks[i] == looks[j]) << i << " and " << j;
}

TEST_F(ButtonTest, TakesTheSizeOfItsPictureUnlessThatIsMissing) {
  CImageButton button;
  button.Create(L"", kStyle, CRect(20, 20, 40, 40), &host, 7);
  CRect client;
  // No picture has this id, so the window keeps its 20 x 20 pixels.
  button.SetImage(L"PNG", 1, false);
  button.GetClientRect(client);
  EXPECT_EQ(client, CRect(0, 0, 20, 20));
  button.SetImage(L"PNG", 7007, false);
  button.GetClientRect(client);
  EXPECT_EQ(client, CRect(0, 0, 34, 30));
}

TEST_F(ButtonTest, ParentIsNotifiedOnceWhenTheMouseEntersAndOnceWhenItLeaves) {
  CZoltButton button;
  button.Create(L"", kStyle, CRect(20, 20, 108, 50), &host, 7);
  // Entering and leaving send the same message with the same wParam. IsHoverState tells the parent
  // which of the two it was.
  const TestHost::Notice notice = {WM_BTN_HOVER_STATE, 0};
  Hover(button);
  MoveMouse(button, {9, 9});
  EXPECT_TRUE(button.IsHoverState());
  EXPECT_EQ(host.notices, std::vector{notice});
  LeaveAll(host);
  EXPECT_FALSE(button.IsHoverState());
  // With parentheses this is a vector of two equal notices, one for entering and one for leaving.
  EXPECT_EQ(host.notices, std::vector(2, notice));
}

TEST_F(ButtonTest, TakesThePlaceOfADialogsButton) {
  CButton former;
  former.Create(L"确定", WS_CHILD | WS_VISIBLE, CRect(20, 30, 150, 70), &host, 7);
  CZoltButton button;
  // The host has no child with the id 8, so nothing is replaced and the result is 0.
  EXPECT_EQ(button.CreateFromButton(8, &host, 7142, 7143, 7143, 0, 20), 0);
  ASSERT_TRUE(button.CreateFromButton(7, &host, 7142, 7143, 7143, 0, 20));
  EXPECT_FALSE(former.m_hWnd);
  EXPECT_EQ(host.GetDlgItem(7), &button);
  CRect place;
  button.GetWindowRect(place);
  host.ScreenToClient(place);
  // The new button keeps the 130 x 40 pixels of the former one.
  EXPECT_EQ(place, CRect(20, 30, 150, 70));
}

TEST_F(ButtonTest, RowButtonsStayWhileTheMouseIsOnTheirRow) {
  TestHost row({200, 100});
  ZoltImportButton button;
  button.Create(L"", kStyle, CRect(20, 20, 68, 44), &row, 7);
  Hover(button);
  MoveMouse(row, {150, 80});
  EXPECT_TRUE(button.IsWindowVisible());
  // The decision to hide is made when the mouse leaves the button, so it has to enter again before
  // it can leave for a point outside the 200 pixel wide row.
  Hover(button);
  MoveMouse(row, {250, 80});
  EXPECT_FALSE(button.IsWindowVisible());
}

TEST_F(ButtonTest, AccountNameGrowsToTheLeft) {
  CZoltLoginBtn button;
  button.Create(L"", kStyle, CRect(200, 10, 300, 30), &host, 7);
  button.SetWndRectInParent({200, 10, 300, 30});
  CRect shorter, longer;
  button.SetDrawText(L"R&B", 15, true);
  button.GetWindowRect(shorter);
  button.SetDrawText(L"R&B und mehr", 15, false);
  button.GetWindowRect(longer);
  EXPECT_EQ(shorter.right, longer.right);
  EXPECT_LT(longer.left, shorter.left);
  // The text is 15 high, 6 pixels are added to it, and the underline takes one more.
  EXPECT_EQ(shorter.Height(), 15 + 7);
  EXPECT_EQ(longer.Height(), 15 + 6);
}

TEST_F(ButtonTest, EachHalfOfATwoPartButtonReportsItsClicks) {
  CDoubleButton button;
  button.Create(L"", kStyle, CRect(20, 20, 30, 30), &host, 7);
  // The left picture comes first, because SetRightImage adds its own width to that of the left: 34
  // + 50 = 84. The height is the larger of 30 and 52.
  button.SetImage(L"PNG", 7013, false);       // 34 x 30
  button.SetRightImage(L"PNG", 9291, false);  // 50 x 52
  CRect client;
  button.GetClientRect(client);
  EXPECT_EQ(client, CRect(0, 0, 84, 52));
  // x = 33 is the last column of the left half, 34 the first of the right.
  Click(button, {33, 5});
  Click(button, {34, 5});
  // The ordinary WM_COMMAND of each click arrives as well and is not the subject here.
  std::erase_if(host.notices, [](const TestHost::Notice& notice) { return notice.message == WM_COMMAND; });
  EXPECT_EQ(host.notices, std::vector<TestHost::Notice>({{WM_DOUBLEBTN_LEFT, 0}, {WM_DOUBLEBTN_RIGHT, 0}}));
}

TEST_F(ButtonTest, APictureStandsInTheMiddleOfItsFace) {
  const TestFolder folder;
  CPhotoButton button;
  EXPECT_FALSE(button.CreateFromStatic(8, &host));
  CStatic former;
  former.Create(L"", WS_CHILD | WS_VISIBLE, CRect(20, 20, 60, 60), &host, 7);
  ASSERT_TRUE(button.CreateFromStatic(7, &host));
  // The colour is opaque with blue 200, the same as kBlue. In a face of 40 pixels a picture of 10
  // begins at (40 - 10) / 2 = 15, so 14 still shows the face.
  EXPECT_TRUE(button.SetImage(folder.Write(L"a.png", PngOf(MakePicture(10, 10, 0xFF0000C8)))));
  EXPECT_EQ(LookAt(button, 15, 15), kBlue);
  EXPECT_EQ(LookAt(button, 14, 15), RGB(235, 235, 235));
  Hover(button);
  EXPECT_EQ(LookAt(button, 14, 15), RGB(250, 200, 110));
  EXPECT_FALSE(button.SetImage(folder / L"missing.png"));
  // A failed SetImage also removes the former picture. The face has its hover colour, as the mouse
  // is still there.
  EXPECT_EQ(LookAt(button, 15, 15), RGB(250, 200, 110));
}
