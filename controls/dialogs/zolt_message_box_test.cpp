/*
 * Opens real message boxes and plays the user. A test first registers an action with user.When,
 * which fires when the box is found, and then makes the call that blocks until this action has
 * closed the box; registered after the call, it would come too late. Covered are the answers by
 * mouse, key and system, the layout, calls from worker threads, the shade, and the fallback
 * without a skin.
 */
#include "controls/dialogs/zolt_message_box.h"

#include "controls/testing/dialogs.h"
#include "platform/classes/dialog.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace {

struct MessageBoxTest : DialogTest {
  int Ask(const wchar_t* text, UINT type, const std::function<void(HWND box)>& answer) {
    user.When(FindMessageBox, [&] { answer(FindMessageBox()); });
    return ZoltMessageBox(text, L"ririv", type);
  }
};

}  // namespace

TEST_F(MessageBoxTest, ButtonsKeysAndTheDesktopAnswer) {
  const auto key = [](UINT code) { return [=](HWND) { PressKey(code); }; };
  const auto click = [](const wchar_t* element) { return [=](HWND box) { ClickOn(box, element); }; };
  // Does something that must not close the box, and then presses Enter.
  const auto nothing = [](const std::function<void(HWND)>& act) {
    return [=](HWND box) {
      act(box);
      EXPECT_TRUE(IsWindowVisible(box));
      // Enter gives the first button, so a result of IDYES shows that the act before it closed
      // nothing.
      PressKey(VK_RETURN);
    };
  };
  const wchar_t *one = L"box_btn_one", *two = L"box_btn_two", *three = L"box_btn_three", *cross = L"box_sys_close_btn";
  // The types are MB_ values: those up to 6 select buttons, 0x10 adds an icon to OK, and 36 = 32 +
  // 4 adds one to Yes and No. 15 is no known set of buttons and must give OK.
  const struct {
    UINT type;
    std::function<void(HWND)> answer;
    int result;
  } cases[] = {
      {0, click(one), IDOK},
      {0, key(VK_ESCAPE), IDCANCEL},
      {0, click(cross), IDCANCEL},
      {0, CloseByDesktop, IDCANCEL},
      {0x10, key(VK_SPACE), IDOK},
      {1, click(two), IDCANCEL},
      {2, click(one), IDABORT},
      {2, click(two), IDRETRY},
      {2, click(three), IDIGNORE},
      {3, click(three), IDCANCEL},
      {3, key('N'), IDNO},
      {3, nothing(key('X')), IDYES},
      {36, click(one), IDYES},
      {36, click(two), IDNO},
      {36, nothing(key(VK_ESCAPE)), IDYES},
      {36, nothing(click(cross)), IDYES},
      {36, nothing(CloseByDesktop), IDYES},
      {36, nothing([&](HWND) { CloseByDesktop(main); }), IDYES},
      {5, click(one), IDRETRY},
      {6, key(VK_RETURN), IDCANCEL},
      {6, click(two), IDTRYAGAIN},
      {6, click(three), IDCONTINUE},
      {15, click(one), IDOK},
  };
  for (const auto& c : cases) EXPECT_EQ(Ask(L"?", c.type, c.answer), c.result) << "type " << c.type;
  EXPECT_TRUE(main.IsWindowEnabled());
}

// Otherwise the next name that is typed could answer: "y" means yes.
TEST_F(MessageBoxTest, EscapeReplacesNoFile) {
  // The plus turns both lambdas into function pointers, so that the list has one element type.
  for (const auto& keep : {+[] { PressKey(VK_ESCAPE); }, +[] { CloseByDesktop(FindMessageBox()); }}) {
    user.When(FindMessageBox, [&] {
      keep();
      PressKey(VK_RETURN);  // means yes, if the box is still open
    });
    EXPECT_FALSE(AskToReplace(L"?", L"ririv"));
    // Handles what still waits in the queue, so that it cannot reach the next box.
    PumpMessages();
  }
  user.When(FindMessageBox, [] { PressKey('Y'); });
  EXPECT_TRUE(AskToReplace(L"?", L"ririv"));
}

// Ten lines of 20 with gaps of 5 need 250 + 95 = 345 in height, hence 345 / 5 * 7 = 483 in width.
// The shorter texts stay at the smallest size.
TEST_F(MessageBoxTest, GrowsWithItsText) {
  const CString ten = L"1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n";
  const struct {
    CString text;
    CString lines;
    CSize size;
  } cases[] = {
      {L"", L"\n", {245, 175}},
      {L"主题文件保存成功!", L"主题文件保存成功!\n", {245, 175}},
      {L"R&B\r\n\r\nx\n", L"R&B\nx\n", {245, 175}},
      {ten, ten, {483, 345}},
  };
  for (const auto& c : cases) {
    Ask(c.text, MB_OK, [&](HWND box) {
      CRect place, around;
      GetWindowRect(box, place);
      main.GetWindowRect(around);
      EXPECT_EQ(place.Size(), c.size);
      EXPECT_EQ(place.left, around.left + (around.Width() - place.Width()) / 2);
      EXPECT_EQ(place.top, around.top + (around.Height() - place.Height()) / 2);
      EXPECT_EQ(GetMessageText(box), c.lines);
      PressKey(VK_RETURN);
    });
  }
}

TEST_F(MessageBoxTest, FitsIntoTheWorkArea) {
  CRect workArea;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &workArea, 0);
  const CString chinese(L'题', 120), latin(L'x', 5000);
  const struct {
    CString text, caption;
    const wchar_t* beginning;
  } cases[] = {
      {chinese, L"", L"题题题"},
      {latin, L"", L"xxx"},
      {L"?", latin, L"?"},
      {[] {
         CString lines;
         for (int i = 0; i < 1000; ++i) lines += L"line\n";
         return lines;
       }(),
       L"", L"line\nline\n"},
  };
  for (const auto& c : cases) {
    user.When(FindMessageBox, [&] {
      const HWND box = FindMessageBox();
      CRect place;
      GetWindowRect(box, place);
      // The intersection equals the box only if the box lies wholly inside.
      EXPECT_EQ(place & workArea, place);
      EXPECT_EQ(GetMessageText(box).Find(c.beginning), 0);
      PressKey(VK_RETURN);
    });
    ZoltMessageBox(c.text, c.caption, MB_OK);
  }
}

// The UI thread is idle, waits for the worker, or is inside another dialog.
TEST_F(MessageBoxTest, WorkersAskToo) {
  const auto answerYes = [&] { user.When(FindMessageBox, [] { ClickOn(FindMessageBox(), L"box_btn_one"); }); };
  // 0 is no button id and so means that no answer has come yet.
  int answer = 0;
  const auto ask = [&] { answer = ZoltMessageBox(L"继续吗?", L"ririv", MB_YESNO); };

  answerYes();
  HANDLE worker = CreateThread(ask);
  EXPECT_TRUE(PumpUntil([&] { return answer != 0; }));
  EXPECT_EQ(answer, IDYES);
  WaitForSingleObject(worker, INFINITE);
  CloseHandle(worker);

  answer = 0;
  answerYes();
  worker = CreateThread(ask);
  // The UI thread handles no messages here, so a box that needed it would hang; the time limit
  // turns that into a failure.
  EXPECT_EQ(WaitForSingleObject(worker, 5000), WAIT_OBJECT_0);
  EXPECT_EQ(answer, IDYES);
  CloseHandle(worker);

  answer = 0;
  class Other : public CDialog {
    bool GetTemplate(DialogTemplate& dialog) const override { return dialog.style = WS_POPUP, true; }
  } other;
  // A chain: when the other dialog is visible the worker asks, then its box is answered, and only
  // then the other dialog ends.
  user.When([&] { return other.m_hWnd && other.IsWindowVisible(); }, [&] { worker = CreateThread(ask); });
  answerYes();
  user.When([&] { return answer != 0; }, [&] { other.EndDialog(5); });
  // 5 shows that the box did not end this dialog with its own result.
  EXPECT_EQ(other.DoModal(), 5);
  EXPECT_EQ(answer, IDYES);
  WaitForSingleObject(worker, INFINITE);
  CloseHandle(worker);
}

TEST_F(MessageBoxTest, StandsOverTheDarkenedMainWindow) {
  // Stands for a drag that is under way when the box opens.
  main.SetCapture();
  const COLORREF bright = LookAt(main, 20, 20);
  Ask(L"?", MB_OK, [&](HWND) {
    const COLORREF dark = LookAt(main, 20, 20);
    // The shade leaves 155 of 255 parts of the brightness: 200 becomes 121, give or take 1 for
    // rounding.
    EXPECT_NEAR(GetRValue(dark), GetRValue(bright) * 155 / 255, 1);
    EXPECT_FALSE(GetCapture()) << "a drag goes on below";
    PressKey(VK_RETURN);
  });
  EXPECT_EQ(LookAt(main, 20, 20), bright);
}

// A program that cannot load its skin must be able to show that.
TEST_F(MessageBoxTest, MessagesAreSeenWithoutASkin) {
  // Without a window manager the box cannot attach to its skin, which leads to the system's box.
  duWindowManager* style = std::exchange(CLoadSkarda::m_pWinManager, nullptr);
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != main; }, [] { PressKey(VK_RETURN); });
  EXPECT_EQ(ZoltMessageBox(L"?", L"ririv", MB_YESNO), IDYES);
  CLoadSkarda::m_pWinManager = style;
}
