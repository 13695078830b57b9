/*
 * Runs the message dialogs with a simulated user and checks how they end, where they stand and how
 * they grow. What the user does is registered before DoModal, which blocks until a step or the
 * hint's own timer ends the dialog. The last test uses no fixture and covers the way without a
 * skin.
 */
#include "controls/dialogs/message_dialogs.h"

#include "controls/testing/dialogs.h"

using namespace controls;

namespace {

struct MessageDialogTest : DialogTest {
  // Calls `act` as soon as the skin window is open.
  void WhenOpen(const wchar_t* name, const std::function<void(HWND)>& act) {
    // Recognises the window by an element of the skin, so the steps start only after the skin has
    // been attached. The name is kept as a pointer and has to outlive the wait, as a literal does.
    user.When([=] { return GetPluginByName(GetActiveWindow(), name) != nullptr; }, [=] { act(GetActiveWindow()); });
  }
};

CRect PlaceOf(HWND window) {
  CRect place;
  GetWindowRect(window, &place);
  return place;
}

}  // namespace

// A click and Enter both give OK, while Escape gives cancel. Each case needs a new box, as each
// one ends its box.
TEST_F(MessageDialogTest, ButtonAndKeysEndTheBox) {
  const struct {
    std::function<void(HWND)> act;
    int result;
  } cases[] = {
      {[](HWND box) { ClickOn(box, L"affirm_button"); }, IDOK},
      {[](HWND) { PressKey(VK_RETURN); }, IDOK},
      {[](HWND) { PressKey(VK_ESCAPE); }, IDCANCEL},
  };
  for (const auto& c : cases) {
    CMessageBoxDialog box(L"主题文件保存成功!");
    WhenOpen(L"message_box_dialog", [&](HWND window) {
      EXPECT_EQ(GetPluginText(GetPluginByName(window, L"message_text_static")), L"主题文件保存成功!");
      c.act(window);
    });
    EXPECT_EQ(box.DoModal(), c.result);
  }
}

TEST_F(MessageDialogTest, HintStandsOverItsParent) {
  TestHost parent({300, 200});
  // Puts the parent's centre at (550, 400), as 400 + 300 / 2 and 300 + 200 / 2, so that standing
  // over it differs from standing over the main window.
  parent.MoveWindow(400, 300, 300, 200);
  for (CWnd* over : {static_cast<CWnd*>(&parent), static_cast<CWnd*>(nullptr)}) {
    CMessageHintDialog hint(L"用户名或密码不正确", L"message_hint_failure_icon", over);
    CRect place;
    WhenOpen(L"message_hint_dialog", [&](HWND window) {
      // Measured while the hint is open, since its window is gone when DoModal returns.
      place = PlaceOf(window);
      PressKey(VK_ESCAPE);
    });
    hint.DoModal();
    const CSize off = place.CenterPoint() - PlaceOf(over ? *over : main).CenterPoint();
    // Halving an odd width or height can move the centre by one pixel.
    EXPECT_LE(std::max(std::abs(off.cx), std::abs(off.cy)), 1);
  }
}

// No user step is registered, so only the timer can end this hint.
TEST_F(MessageDialogTest, HintEndsInTime) {
  CMessageHintDialog hint(L"账号绑定成功", L"message_hint_success_icon");
  hint.SetStopTime(50);
  EXPECT_EQ(hint.DoModal(), IDOK);
}

TEST_F(MessageDialogTest, HintWithoutTimeStaysAndGrowsWithItsText) {
  CMessageHintDialog hint(L"账号绑定成功", L"message_hint_success_icon");
  WhenOpen(L"message_hint_dialog", [&](HWND window) {
    const int narrow = PlaceOf(window).Width();
    hint.SetHintText(L"需要激活，激活邮件已经发送，请到您的邮箱里打开它");
    EXPECT_GT(PlaceOf(window).Width(), narrow);
    const duPlugin* text = GetPluginByName(window, L"message_text_static");
    EXPECT_GE(GetPluginRect(const_cast<duPlugin*>(text)).Width(), GetPluginTextExtent(const_cast<duPlugin*>(text)).cx);
  });
  // Runs as a second step on the same open window, after the first text has been checked.
  user.Then([&] {
    CRect workArea;
    SystemParametersInfo(SPI_GETWORKAREA, 0, &workArea, 0);
    hint.SetHintText(CString(L'x', 5000));
    const CRect place = PlaceOf(GetActiveWindow());
    // The intersection equals the window's rectangle only if the window lies wholly inside the
    // work area.
    EXPECT_EQ(place & workArea, place);
    PressKey(VK_ESCAPE);
  });
  EXPECT_EQ(hint.DoModal(), IDCANCEL);
}

TEST(MessageDialogWithoutSkin, ShowsTheSystemsMessageBox) {
  TestHost main;
  CWinApp app;
  app.m_pMainWnd = &main;
  TestUser user;
  // The first window that is active besides the main one is the system's box. Enter presses its
  // only button, which gives the expected IDOK.
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != main; }, [] { PressKey(VK_RETURN); });
  CMessageHintDialog hint(L"?", L"");
  hint.SetStopTime(1);
  EXPECT_EQ(hint.DoModal(), IDOK);
}
