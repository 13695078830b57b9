/*
 * Clicks on the colour cells of the real system dialog and checks the notifications, the number
 * fields and the refusal of the transparent colour. The fixture's main window is the owner and
 * collects the messages it receives. The steps run inside DoModal and have to close the dialog.
 */
#include "controls/dialogs/my_color_dialog.h"

#include "controls/base/messages.h"
#include "controls/testing/dialogs.h"

using namespace controls;

namespace {

struct MyColorDialogTest : DialogTest {
  MyColorDialogTest() { main.MoveWindow(0, 0, 700, 500); }
  INT_PTR Run(const std::function<void()>& act) {
    user.When([&] { return dialog.m_hWnd && GetActiveWindow() == dialog.m_hWnd; }, act);
    return dialog.DoModal();
  }
  // The cells are in rows of 8, with 26 pixels from one to the next. Cell 19 is in column 3 of row
  // 2, both counted from 0: x is 30 + 78 = 108 and y is 66 + 52 = 118.
  void ClickCell(int index) { Click(dialog, {30 + index % 8 * 26, 66 + index / 8 * 26}); }

  CMyColorDialogInDll dialog{RGB(1, 2, 3), CC_RGBINIT, &main};
};

}  // namespace

TEST_F(MyColorDialogTest, TheOwnerIsNotifiedOfColoursAlsoFromTheScreen) {
  EXPECT_EQ(Run([&] {
              ClickCell(16);
              Click(*dialog.GetDlgItem(CPipette::kButton), {10, 10});
              EXPECT_FALSE(dialog.GetDlgItem(CPipette::kButton)->IsWindowEnabled());
              // With the pipette active, this click reads the green of the cell from the screen
              // instead of choosing the cell.
              ClickCell(19);
              EXPECT_TRUE(dialog.GetDlgItem(CPipette::kButton)->IsWindowEnabled());
              PressKey(VK_RETURN);
            }),
            IDOK);
  EXPECT_EQ(dialog.GetColor(), RGB(0, 255, 0));
  const TestHost::Notice change{WM_PICKER_COLOR_CHANGE, 0};
  // The notifications are posted, so some may still be waiting in the queue. One comes from the
  // plain click and one from the pipette.
  PumpMessages();
  EXPECT_EQ(std::count(main.notices.begin(), main.notices.end(), change), 2);
}

TEST_F(MyColorDialogTest, AZeroIsShown) {
  CMyColorDialogInDll red(RGB(255, 0, 0), CC_RGBINIT, &main);
  user.When([&] { return red.m_hWnd && GetActiveWindow() == red.m_hWnd; },
            [&] {
              constexpr int kRed = 706, kGreen = 707, kBlue = 708;
              // Both kinds of value are checked: a part that is 0 must show the digit, not an
              // empty field.
              for (const int id : {kRed, kGreen, kBlue})
                EXPECT_EQ(GetWindowText(GetDlgItem(red, id)), id == kRed ? L"255" : L"0");
              PressKey(VK_ESCAPE);
            });
  red.DoModal();
}

TEST_F(MyColorDialogTest, TheTransparentColourOfThePhoneIsRefused) {
  int warnings = 0;
  EXPECT_EQ(Run([&] {
              // Both answers are registered beforehand, because each warning blocks the step that
              // causes it: first the click on the cell, then Enter, which checks the colour again.
              for (int i = 0; i < 2; ++i) user.When(FindMessageBox, [&] { ++warnings, PressKey(VK_RETURN); });
              ClickCell(22);
              PressKey(VK_RETURN);
              EXPECT_TRUE(dialog.IsWindowVisible());
              PressKey(VK_ESCAPE);
            }),
            IDCANCEL);
  EXPECT_EQ(warnings, 2);
}
