// Tests that need a real mouse and keyboard. They run on a virtual screen with a window manager.
#include "controls/base/messages.h"
#include "controls/dialogs/waiting_dlg.h"
#include "controls/testing/dialogs.h"
#include "controls/testing/popup.h"
#include "controls/testing/tabs.h"
#include "controls/widgets/arrow_scroll_bars.h"
#include "controls/widgets/check_base.h"
#include "controls/widgets/drop_button.h"
#include "controls/widgets/search_box.h"
#include "platform/testing/hand.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace {

class ControlsOnAScreen : public DialogTest {
 protected:
  ControlsOnAScreen() {
    main.MoveWindow(20, 10, 600, 500);
    PumpUntil([&] { return HasKeyboard(main); });
  }
  static std::function<bool()> HasOpened(const CDialog& dialog) {
    return [&] { return IsOpen(dialog)() && HasKeyboard(dialog); };
  }
  // Handles all messages for 200 ms, so that late ones arrive.
  void Settle() {
    PumpUntil([] { return false; }, 200);
  }
  int Count(UINT message) const {
    return static_cast<int>(std::count_if(main.notices.begin(), main.notices.end(),
                                          [&](const TestHost::Notice& notice) { return notice.message == message; }));
  }
};

}  // namespace

TEST_F(ControlsOnAScreen, AClickBesideADialogFlashesItsFrame) {
  Popup dialog;
  user.When(HasOpened(dialog), [&] {
    const Surface still = Look(dialog);
    Do(At(main, {20, 20}) + "click 1 sleep 0.05 click 1");
    EXPECT_EQ(dialog.CountFrames(), 4);
    EXPECT_TRUE(Look(dialog) == still);
    EXPECT_TRUE(HasKeyboard(dialog));
    Do("key Escape");
  });
  EXPECT_EQ(dialog.DoModal(), IDCANCEL);
}

TEST_F(ControlsOnAScreen, OnlyTheCloseButtonAsksToStop) {
  const HANDLE cancel = CreateEvent(FALSE, FALSE);
  const auto wasAsked = [&] { return WaitForSingleObject(cancel, 0) == WAIT_OBJECT_0; };
  CWaitingDlg dialog;
  dialog.EnalbeSystemCloseBtn();
  dialog.SetSyncParam(cancel);
  user.When(HasOpened(dialog), [&] {
    Do("key Escape Return space");
    Settle();
    EXPECT_FALSE(wasAsked());
    Do(At(*dialog.GetDlgItem(9307), {8, 8}) + "click 1 sleep 0.1 click 1");
    EXPECT_TRUE(PumpUntil([&] { return GetWindowText(*dialog.GetDlgItem(8280)) == L"正在取消..."; }));
    EXPECT_TRUE(wasAsked());
    Settle();
    EXPECT_FALSE(wasAsked());
    dialog.CloseDialog();
  });
  EXPECT_EQ(dialog.DoModal(), IDCANCEL);
  CloseHandle(cancel);
}

TEST_F(ControlsOnAScreen, SearchFieldShowsItsHintAgain) {
  CSearchBox box;
  box.Create(WS_VISIBLE, CRect(20, 20, 208, 45), &main, 1);
  PumpMessages();
  const Surface hint = Look(box);
  Do(At(box, {60, 12}) + "click 1");
  Do("type x");
  EXPECT_TRUE(PumpUntil([&] { return box.GetEditText() == L"x"; }));
  box.ClearEditText();
  CSearchBox other;
  other.Create(WS_VISIBLE, CRect(20, 80, 208, 105), &main, 2);
  Do(At(other, {60, 12}) + "click 1");
  EXPECT_TRUE(PumpUntil([&] { return Look(box) == hint; }));
}

TEST_F(ControlsOnAScreen, CheckBoxTurnsWithAClickOfItsOwnAndWithSpace) {
  CCheckBase box;
  box.SetImage(L"PNG", 7860, 7859);
  box.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(20, 20, 36, 36), &main, 1);
  Do(At(box, {8, 8}) + "click 1");
  EXPECT_TRUE(PumpUntil([&] { return box.GetCheck() == 1; }));
  Do(At(main, {200, 200}) + "mousedown 1 sleep 0.1 " + At(box, {8, 8}) + "sleep 0.1 mouseup 1");
  Settle();
  EXPECT_EQ(box.GetCheck(), 1);
  Do("key space");
  EXPECT_TRUE(PumpUntil([&] { return box.GetCheck() == 0; }));
  EXPECT_EQ(Count(WM_COMMAND), 2);
}

TEST_F(ControlsOnAScreen, ADropButtonOpensAndClosesItsList) {
  CDropButton button;
  button.Create(CRect(20, 20, 130, 46), &main, 1, 1);
  for (const wchar_t* entry : {L"设置", L"工具箱", L"通话记录"}) button.AddString(entry);
  button.SetCurSel(1);
  const CWnd& list = *button.GetList()->GetParent();
  const auto isUnrolled = [&] {
    CRect place;
    list.GetWindowRect(place);
    return place.Height() == 76;
  };
  const auto click = [&](HWND window, POINT at, bool opens) {
    Do(At(window, at) + "click 1");
    EXPECT_TRUE(PumpUntil([&] { return list.IsWindowVisible() ? opens && isUnrolled() : !opens; }));
    Settle();
  };
  click(button, {60, 13}, true);
  click(button, {60, 13}, false);
  EXPECT_EQ(Count(WM_CTRL_SELCHANGE), 1) << "SetCurSel";
  click(button, {60, 13}, true);
  click(*button.GetList(), {30, 36}, false);  // the chosen entry
  EXPECT_EQ(Count(WM_CTRL_SELCHANGE), 2);
  click(button, {60, 13}, true);
  click(main, {400, 300}, false);
  EXPECT_EQ(Count(WM_CTRL_SELCHANGE), 2);
}

TEST_F(ControlsOnAScreen, ADialogEndsTheDragOfAThumb) {
  CVertScrollBarInDll bar;
  const ZScrollInfo info = {1000, 200};
  bar.Create(WS_VISIBLE, CRect(20, 20, 42, 276), &main, 1);
  bar.SetScrollInfo(&info, true);
  const auto position = [&] {
    ZScrollInfo now;
    bar.GetScrollInfo(&now);
    return now.m_nPos;
  };
  Do(At(bar, {11, 50}) + "mousedown 1 sleep 0.1 " + At(bar, {11, 70}));
  EXPECT_TRUE(PumpUntil([&] { return position() == 100; }));
  Popup dialog;
  user.When(HasOpened(dialog), [] { Do("mouseup 1 key Escape"); });
  dialog.DoModal();
  Do(At(bar, {11, 220}));
  Settle();
  EXPECT_EQ(position(), 100) << "no longer dragged";
  Do("click 1");
  EXPECT_TRUE(PumpUntil([&] { return position() == 300; }));
}

TEST_F(ControlsOnAScreen, TabsShowTheirPageBeforeTheyNotify) {
  Tabs tabs(&main, {20, 20}, 300, {L"拨号", L"通话", L"来电"});
  Do(At(tabs.strip, {150, 20}) + "mousedown 1 sleep 0.1 " + At(tabs.strip, {250, 20}) + "mouseup 1");
  Settle();
  EXPECT_EQ(Count(WM_CTRL_SELCHANGE), 0);
  Do(At(tabs.strip, {150, 20}) + "click 1");
  EXPECT_TRUE(PumpUntil([&] { return tabs.Shown() == std::vector<bool>{false, true, false}; }));
  EXPECT_TRUE(PumpUntil([&] { return Count(WM_CTRL_SELCHANGE) == 1; }));
}
