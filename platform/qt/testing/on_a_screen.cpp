// Tests that need a screen with a real mouse and keyboard. They run on a virtual display, with and without a window
// manager.
#include <cstdlib>

#include "platform/classes/controls.h"
#include "platform/classes/dialog.h"
#include "platform/process/process.h"
#include "platform/testing/driver.h"
#include "platform/testing/hand.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"

using Answer = std::optional<LRESULT>;

namespace {

constexpr int kButton = 1, kEdit = 2;
constexpr DWORD kChild = WS_CHILD | WS_VISIBLE;

// Like Do, but a moment later, while the window runs its own message loop.
void DoSoon(const std::string& what) {
  // The ampersand leaves the commands running in the background, so the caller can go on to open a
  // dialog whose loop then receives them.
  Do("sleep 0.3 " + what + " &");
}

// A main window with a caption of its own, a button and an edit.
class OnAScreen : public testing::Test {
 protected:
  void SetUp() override {
    button.CreateEx(0, L"BUTTON", L"Button", kChild, {20, 60, 120, 90}, CWnd::FromHandle(main), kButton);
    edit.CreateEx(0, L"EDIT", L"", kChild, {20, 100, 220, 125}, CWnd::FromHandle(main), kEdit);
    // This spot lies outside both children. Waiting for the move and then clearing the record lets
    // the tests count only the messages that they cause themselves.
    Do(At(main, {300, 200}));
    ASSERT_TRUE(PumpUntil([&] { return main.Count(WM_MOUSEMOVE) > 0; }));
    main.seen.clear();
  }

  // Declared before the button and the edit, so it is destroyed after them, as their parent must
  // be.
  TestWindow main{WS_POPUP | WS_VISIBLE, {100, 80, 500, 380}, nullptr, [this](HWND, UINT message, WPARAM w, LPARAM l) {
                    // A click has the notification code 0 in the high word, so the whole parameter
                    // equals the button's id.
                    if (message == WM_COMMAND && w == kButton) ++clicks;
                    const CRect caption(100, 80, 500, 120);
                    // WM_NCHITTEST carries screen coordinates, so the caption is given in them,
                    // too: the top 40 pixels of the window.
                    return message == WM_NCHITTEST && caption.PtInRect(CPoint(l)) ? Answer(HTCAPTION) : Answer();
                  }};
  CButton button;
  CEdit edit;
  int clicks = 0;
};

// A dialog with an edit above a Yes and a No button. The order of the items is also the order in
// which Tab visits them, and the tests rely on that.
class Question : public CDialog {
 protected:
  bool GetTemplate(DialogTemplate& dialog) const override {
    const auto item = [](const wchar_t* className, int y, int id) {
      DialogItem made;
      made.className = className, made.id = id;
      made.style = WS_VISIBLE | WS_TABSTOP;
      made.x = 4, made.y = y, made.width = 60, made.height = 14;
      return made;
    };
    dialog.style = WS_POPUP;
    dialog.width = 80, dialog.height = 60;
    dialog.items = {item(L"EDIT", 4, 10), item(L"BUTTON", 20, IDYES), item(L"BUTTON", 36, IDNO)};
    return true;
  }
  BOOL OnCommand(WPARAM command, LPARAM control) override {
    // Both buttons end the dialog with their own id as the result. Other commands, such as the
    // IDCANCEL that Escape causes, are left to the base class.
    if (command == IDYES || command == IDNO) return EndDialog(static_cast<int>(command)), TRUE;
    return CDialog::OnCommand(command, control);
  }
};

}  // namespace

TEST_F(OnAScreen, ButtonIsPressedByReleasingInside) {
  // Pressed inside but released outside, which must not count as a click. The full click on the
  // next line must, so the total is 1.
  Do(At(button, {10, 10}) + "mousedown 1 " + At(main, {300, 200}) + "mouseup 1");
  Do(At(button, {10, 10}) + "click 1");
  EXPECT_TRUE(PumpUntil([&] { return clicks > 0; }));
  // Handles what is still waiting, so that a surplus click would be counted before the check.
  PumpMessages();
  EXPECT_EQ(clicks, 1);
}

TEST_F(OnAScreen, HoverAndLeave) {
  TestWindow child(kChild, {200, 150, 260, 210}, main, [](HWND self, UINT message, WPARAM, LPARAM) {
    TRACKMOUSEEVENT request;
    request.dwFlags = TME_HOVER | TME_LEAVE;
    request.hwndTrack = self;
    request.dwHoverTime = 1;
    // A request is used up when its message arrives, so each move makes a new one. With a hover
    // time of one millisecond the pointer need not rest for long.
    if (message == WM_MOUSEMOVE) TrackMouseEvent(&request);
    return Answer();
  });
  Do(At(child, {5, 5}));
  EXPECT_TRUE(PumpUntil([&] { return child.Count(WM_MOUSEHOVER) == 1; }));
  Do(At({5, 5}));  // away from all our windows
  EXPECT_TRUE(PumpUntil([&] { return child.Count(WM_MOUSELEAVE) == 1; }));
  POINT position;
  GetCursorPos(&position);
  // The position must be right even where none of our windows receives mouse events.
  EXPECT_EQ(position, (POINT{5, 5}));
}

TEST_F(OnAScreen, EditTakesKeysAndTheClipboard) {
  Do(At(edit, {30, 10}) + "click 1");
  EXPECT_TRUE(PumpUntil([&] { return GetFocus() == edit.m_hWnd; }));
  const auto becomes = [&](const wchar_t* text) { return PumpUntil([&] { return GetWindowText(edit) == text; }); };
  Do("type 'Hello, 1'");
  EXPECT_TRUE(becomes(L"Hello, 1"));
  // Copies "Hello, 1" and pastes it at the end, which gives "Hello, 1Hello, 1"; BackSpace then
  // removes the last digit.
  Do("key ctrl+a ctrl+c End ctrl+v BackSpace");
  EXPECT_TRUE(becomes(L"Hello, 1Hello, "));
}

TEST_F(OnAScreen, DialogAnswersKeysAndKeepsTheMainWindowQuiet) {
  const struct {
    const char* keys;
    int result;
  } cases[] = {{"key Tab Return", IDYES}, {"key Tab Tab space", IDNO}, {"key Escape", IDCANCEL}};
  // The keyboard starts in the edit, so one Tab reaches Yes and two reach No. The click before
  // them aims at the main window's button while the dialog is open and must have no effect, as the
  // count of 0 at the end shows.
  for (const auto& c : cases) {
    DoSoon(At(button, {10, 10}) + "click 1 " + c.keys);
    Question question;
    EXPECT_EQ(question.DoModal(), c.result);
  }
  PumpMessages();
  EXPECT_EQ(clicks, 0);
}

TEST_F(OnAScreen, HeldKeyClosesOneWindow) {
  // The main window itself gets the focus back after the dialog, so stray keys would be counted
  // there and not go to a child.
  SetFocus(main);
  DoSoon("keydown Escape sleep 1.5 keyup Escape key F1");  // repeated after 0.7 s
  Question question;
  EXPECT_EQ(question.DoModal(), IDCANCEL);
  // The low bit of the key state flips with each press, so it shows that F1 has arrived, and with
  // it everything sent earlier.
  EXPECT_TRUE(PumpUntil([&] { return GetKeyState(VK_F1) & 1; }));
  // That one key is F1. The repeats of the held Escape, which go on after the dialog has closed,
  // must not reach the main window; a fresh press of Escape below must.
  EXPECT_EQ(main.Count(WM_KEYDOWN), 1);
  Do("key Escape");
  EXPECT_TRUE(PumpUntil([&] { return main.Count(WM_KEYDOWN) == 2; }));
}

TEST_F(OnAScreen, RestoredWindowShowsWhatIsNewWhereItWas) {
  // The command fails if no window manager reports an active window. Without one there is nothing
  // that could minimise and restore windows, so the test is skipped.
  if (std::system("xdotool getactivewindow > /dev/null 2>&1") != 0) GTEST_SKIP() << "there is no task bar";
  SetWindowText(main, L"Main");
  PumpMessages();
  // Minimised before the desktop has reported its new place.
  Do("search --name '^Main$' windowmove 30 50 windowminimize");
  ASSERT_TRUE(PumpUntil([&] { return IsIconic(main); }));
  // The colour changes while the window is minimised, so the screen can show it only if restoring
  // brings up the new picture.
  main.PaintWith(RGB(10, 20, 200));
  Do("search --name '^Main$' windowactivate");
  const HDC screen = GetDC(nullptr);
  // This pixel lies inside the window both at its old place, from (100, 80), and at its new one,
  // from (30, 50).
  EXPECT_TRUE(PumpUntil([&] { return GetPixel(screen, 200, 200) == RGB(10, 20, 200); }));
  ReleaseDC(nullptr, screen);
  CRect rect;
  GetWindowRect(main, rect);
  // The old left edge was 100 and the wanted one is 30; the tolerance leaves room for a window
  // manager that places it slightly differently.
  EXPECT_LT(rect.left, 60);
}

TEST_F(OnAScreen, DialogTakesKeysAgainWhenItsOwnerComesBack) {
  if (std::system("xdotool getactivewindow > /dev/null 2>&1") != 0) GTEST_SKIP() << "there is no task bar";
  SetWindowText(main, L"Owner");
  const TestWindow dialog(WS_POPUP | WS_VISIBLE, {200, 200, 300, 300}, main), field(kChild, {0, 0, 50, 20}, dialog);
  SetWindowText(dialog, L"Dialog");  // else it has its owner's name
  // The owner is disabled, as it is during a modal dialog, so activating it must pass the keyboard
  // on to the dialog and the focus to the field inside.
  EnableWindow(main, FALSE);
  SetFocus(field);
  ASSERT_TRUE(PumpUntil([&] { return HasKeyboard(dialog); }));  // while it opens, it would restore both windows
  Do("search --name '^Owner$' windowminimize");
  ASSERT_TRUE(PumpUntil([&] { return IsIconic(main); }));
  Do("search --name '^Owner$' windowactivate");
  EXPECT_TRUE(PumpUntil([&] { return !IsIconic(main) && GetFocus() == field && HasKeyboard(dialog); }));
}

TEST_F(OnAScreen, PopupsComeBackInTheirOrder) {
  if (std::system("xdotool getactivewindow > /dev/null 2>&1") != 0) GTEST_SKIP() << "there is no task bar";
  constexpr COLORREF kLower = RGB(200, 20, 10), kUpper = RGB(10, 20, 200);
  SetWindowText(main, L"Owner of two");
  TestWindow lower(WS_POPUP | WS_VISIBLE, {200, 200, 400, 400}, main);
  // Its owner is the lower popup, not the main window, so the three form a chain that must be
  // restored in order.
  TestWindow upper(WS_POPUP | WS_VISIBLE, {300, 300, 450, 450}, lower);
  SetWindowText(lower, L"Lower"), SetWindowText(upper, L"Upper");
  lower.PaintWith(kLower), upper.PaintWith(kUpper);
  const HDC screen = GetDC(nullptr);
  // Only the lower popup covers (250, 250), as the upper one starts at 300. Both cover (350, 350),
  // which has the upper colour only if that popup is in front.
  const auto isSeen = [&] { return GetPixel(screen, 250, 250) == kLower && GetPixel(screen, 350, 350) == kUpper; };
  ASSERT_TRUE(PumpUntil(isSeen));
  Do("search --name '^Owner of two$' windowminimize");
  // Waits until the popups have really left the screen; otherwise the last check could succeed on
  // the old picture.
  ASSERT_TRUE(PumpUntil([&] { return IsIconic(main) && !isSeen(); }));
  Do("search --name '^Owner of two$' windowactivate");
  EXPECT_TRUE(PumpUntil(isSeen));
  ReleaseDC(nullptr, screen);
}

TEST_F(OnAScreen, PressThatHidesItsWindowLeavesNoButtonDown) {
  TestWindow menu(WS_POPUP | WS_VISIBLE, {100, 300, 200, 350}, main, [](HWND self, UINT message, WPARAM, LPARAM) {
    // The window is gone before the button is released, so the release cannot arrive at the window
    // that got the press.
    if (message == WM_LBUTTONDOWN) ShowWindow(self, SW_HIDE);
    return Answer();
  });
  Do(At(menu, {10, 10}) + "mousedown 1 sleep 0.3 mouseup 1 " + At(main, {200, 150}));
  EXPECT_TRUE(PumpUntil([&] { return menu.Count(WM_LBUTTONDOWN) > 0 && main.Count(WM_MOUSEMOVE) > 0; }));
  Do(At(main, {210, 150}));
  // A negative state means that the key is down.
  EXPECT_TRUE(PumpUntil([&] { return GetKeyState(VK_LBUTTON) >= 0; }));
}

TEST_F(OnAScreen, FrameIsDraggedByItsCaption) {
  // In small steps, since a window manager needs a moment to take over.
  DoSoon(At({150, 90}) + "mousedown 1 sleep 0.1 " + At({151, 91}) + "sleep 0.3 " + At({170, 110}) + "sleep 0.1 " +
         At({190, 130}) + "sleep 0.1 mouseup 1");
  CRect rect;
  // The pointer moves by 40 in both directions, so the corner goes from (100, 80) to (140, 120).
  // Counted from the second step it moves by 39, to (139, 119). PtInRect excludes the right and
  // bottom edges, so just these values and their mixtures pass.
  const CRect aim(139, 119, 141, 121);  // a window manager moves the window from the second step on
  EXPECT_TRUE(PumpUntil([&] { return GetWindowRect(main, rect), aim.PtInRect(rect.TopLeft()); })) << rect.left;
}

TEST_F(OnAScreen, ClickOnTheCaptionMovesNothing) {
  // The point is (150, 90) on the screen, inside the caption. The later moves happen with the
  // button up and must not drag the window.
  Do(At(main, {50, 10}) + "click 1 sleep 0.1 " + At({300, 300}) + "sleep 0.1 " + At({320, 320}));
  PumpUntil([&] { return main.Count(WM_MOUSEMOVE) > 0; });
  PumpMessages();
  CRect rect;
  GetWindowRect(main, rect);
  EXPECT_EQ(rect.TopLeft(), CPoint(100, 80));
}

// The first screen is 1000 pixels wide, the second lies to its right.
TEST(OnTwoScreens, WindowsComeWhereTheActiveOneIs) {
  CRect work;
  for (const int left : {1100, 100}) {
    const TestWindow window(WS_POPUP | WS_VISIBLE, {left, 100, left + 300, 300});
    ASSERT_TRUE(PumpUntil([&] { return HasKeyboard(window); }));
    for (const bool isActive : {true, false}) {
      // Without a focus, the work area must still be that of the screen used last.
      if (!isActive) SetFocus(nullptr);  // as if another program were active
      SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
      EXPECT_EQ(work.left, left > 1000 ? 1000 : 0) << isActive;
      EXPECT_EQ(work.Width(), 1000);
    }
  }
  // The width covers both screens together, unlike the work area, which belongs to one of them.
  EXPECT_EQ(GetSystemMetrics(SM_CXSCREEN), 2000);
}

TEST(OnTwoScreens, PixelsAreReadWhereTheyAre) {
  // The windows meet at x = 1000, just where the screens do.
  TestWindow left(WS_POPUP | WS_VISIBLE, {700, 100, 1000, 300}), right(WS_POPUP | WS_VISIBLE, {1000, 100, 1300, 300});
  left.PaintWith(RGB(200, 10, 20));
  right.PaintWith(RGB(10, 20, 200));
  const HDC screen = GetDC(nullptr);
  const auto both = [&] {
    return GetPixel(screen, 990, 200) == RGB(200, 10, 20) && GetPixel(screen, 1290, 200) == RGB(10, 20, 200);
  };
  EXPECT_TRUE(PumpUntil(both));
  // A copy may cover both screens.
  const HDC copy = CreateCompatibleDC(screen);
  const HBITMAP bitmap = CreateCompatibleBitmap(screen, 20, 1);
  SelectObject(copy, bitmap);
  // Copies the columns 990 to 1009, ten from each screen. Pixel 2 is thus column 992 on the left
  // and pixel 17 is column 1007 on the right.
  BitBlt(copy, 0, 0, 20, 1, screen, 990, 200, SRCCOPY);
  EXPECT_EQ(GetPixel(copy, 2, 0), RGB(200, 10, 20));
  EXPECT_EQ(GetPixel(copy, 17, 0), RGB(10, 20, 200));
  DeleteDC(copy);
  DeleteObject(bitmap);
  ReleaseDC(nullptr, screen);
}

TEST(OnTwoScreens, ProgramsStartedHereAreScaledByTheDesktop) {
  // The platform changes both variables while Qt starts and then restores them. A started program
  // must see the original scale and no value for the second variable, for which the shell prints
  // nothing.
  EXPECT_EQ(RunTool("sh", {"-c", "echo $QT_SCALE_FACTOR $QT_ENABLE_HIGHDPI_SCALING"}, L"/"), "1.5\n");
}
