#include "platform/classes/controls.h"

#include <gtest/gtest.h>

#include <climits>

#include "platform/classes/app.h"
#include "platform/controls/look.h"
#include "platform/testing/driver.h"

namespace {

// Records the notifications of its controls.
class Parent : public CWnd {
 public:
  CString received;
  UINT drawn = 0;  // the state of the last item

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    CString text;
    if (message == WM_COMMAND && CWnd::FromHandlePermanent(m_hWnd)) {
      text.Format(L"%d:%d ", LOWORD(wParam), HIWORD(wParam));
      if (::GetFocus() != reinterpret_cast<HWND>(lParam)) text += L"unfocused ";
    }
    if (message == WM_HSCROLL || message == WM_VSCROLL) text.Format(L"scroll %d %d ", LOWORD(wParam), HIWORD(wParam));
    if (message == WM_DRAWITEM) drawn = reinterpret_cast<DRAWITEMSTRUCT*>(lParam)->itemState;
    received += text;
    return CWnd::WindowProc(message, wParam, lParam);
  }
};

class Controls : public testing::Test {
 protected:
  void SetUp() override { parent_.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0); }
  CString Received() {
    PumpMessages();
    CString received = parent_.received;
    parent_.received.Empty();
    return received.TrimRight();
  }
  Parent parent_;
};

}  // namespace

TEST_F(Controls, ButtonCountsAClickOnReleaseInside) {
  CButton button;
  button.Create(L"x", WS_VISIBLE | BS_OWNERDRAW, CRect(10, 10, 60, 40), &parent_, 7);
  MoveMouse(button, {5, 5});
  PressMouse();
  PumpMessages();
  EXPECT_TRUE(parent_.drawn & ODS_SELECTED);
  MoveMouse(button, {100, 5});
  PumpMessages();
  EXPECT_FALSE(parent_.drawn & ODS_SELECTED);
  ReleaseMouse();
  EXPECT_EQ(Received(), L"");

  Click(button, {5, 5});
  EXPECT_EQ(Received(), L"7:0");
  DoubleClick(button, {5, 5});
  EXPECT_EQ(Received(), L"7:0 7:0") << "two quick clicks are two";
  button.EnableWindow(FALSE);
  Click(button, {5, 5});
  EXPECT_EQ(Received(), L"");
  EXPECT_TRUE(parent_.drawn & ODS_DISABLED);
}

TEST_F(Controls, HeldSpaceIsOneClick) {
  CButton button;
  button.Create(L"x", WS_VISIBLE, CRect(10, 10, 60, 40), &parent_, 7);
  button.SetFocus();
  HoldKey(VK_SPACE);
  EXPECT_EQ(Received(), L"7:0");
}

// A parent may open a box when the focus changes; the box then gets the release of the mouse button.
TEST_F(Controls, ABoxTakesTheMouseFromWhatWasPressed) {
  struct Asking : CWnd {
    BOOL OnCommand(WPARAM, LPARAM) override { return EnableWindow(FALSE), EnableWindow(), TRUE; }
  } parent;
  parent.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 100, 100), nullptr, 0);
  CEdit edit;
  edit.Create(WS_VISIBLE, CRect(0, 0, 50, 50), &parent, 1);
  CListBox list;
  list.Create(WS_VISIBLE, CRect(50, 0, 100, 50), &parent, 2);
  CSpinButtonCtrl spin;
  spin.Create(WS_VISIBLE | UDS_AUTOBUDDY, CRect(0, 50, 50, 100), &parent, 3);
  for (const CWnd* control : std::initializer_list<const CWnd*>{&edit, &list, &spin}) {
    MoveMouse(*control, {5, 5});
    PressMouse();
    EXPECT_FALSE(GetCapture()) << control->GetDlgCtrlID();
    ReleaseMouse();
  }
}

TEST_F(Controls, ATitleButtonTakesNoFocus) {
  CButton button;
  button.Create(L"x", WS_VISIBLE | BS_OWNERDRAW | BS_NOFOCUS, CRect(10, 10, 60, 40), &parent_, 7);
  parent_.SetFocus();
  Click(button, {5, 5});
  EXPECT_EQ(Received(), L"7:0 unfocused");
}

TEST_F(Controls, ButtonMayDestroyItselfAndItsParent) {
  struct SelfDestroying : Parent {
    BOOL OnCommand(WPARAM, LPARAM) override { return DestroyWindow(); }
  } parent;
  parent.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
  CButton button;
  button.Create(L"x", WS_VISIBLE, CRect(0, 0, 50, 50), &parent, 7);
  Click(button, {5, 5});
  EXPECT_FALSE(button.m_hWnd);
  EXPECT_FALSE(parent.m_hWnd);
}

TEST_F(Controls, ChecksAndRadios) {
  CButton check, one, two;
  check.Create(L"", WS_VISIBLE | BS_AUTOCHECKBOX, CRect(0, 0, 50, 20), &parent_, 1);
  one.Create(L"", WS_VISIBLE | WS_GROUP | BS_AUTORADIOBUTTON, CRect(0, 20, 50, 40), &parent_, 2);
  two.Create(L"", WS_VISIBLE | BS_AUTORADIOBUTTON, CRect(0, 40, 50, 60), &parent_, 3);
  Click(check, {5, 5});
  Click(one, {5, 5});
  Click(two, {5, 5});
  EXPECT_TRUE(check.GetCheck());
  EXPECT_FALSE(one.GetCheck());
  EXPECT_TRUE(two.GetCheck());
  Click(check, {5, 5});
  EXPECT_FALSE(check.GetCheck());

  CButton three;
  three.Create(L"", WS_VISIBLE | BS_AUTORADIOBUTTON, CRect(0, 60, 50, 80), &parent_, 4);
  one.ShowWindow(SW_HIDE);
  one.SendMessage(BM_CLICK);
  EXPECT_TRUE(one.GetCheck()) << "code may click what nobody sees";
  EXPECT_FALSE(two.GetCheck());
}

TEST_F(Controls, StaticLetsTheMouseThroughUnlessItNotifies) {
  CStatic silent, notifying;
  silent.Create(L"", WS_VISIBLE, CRect(0, 0, 50, 50), &parent_, 1);
  notifying.Create(L"", WS_VISIBLE | SS_NOTIFY, CRect(50, 0, 100, 50), &parent_, 2);
  POINT at = {5, 5};
  parent_.ClientToScreen(&at);
  EXPECT_EQ(CWnd::WindowFromPoint(at), &parent_);
  Click(notifying, {5, 5});
  EXPECT_EQ(Received(), L"2:0 unfocused");
}

// A label has no background of its own: the parent is visible, and a new text leaves no trace of the old one.
TEST_F(Controls, StaticHasNoBackground) {
  struct Coloured : CWnd {
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
      if (message != WM_ERASEBKGND) return CWnd::WindowProc(message, wParam, lParam);
      const CBrush brush(RGB(10, 200, 30));
      CDC::FromHandle(reinterpret_cast<HDC>(wParam))->FillRect(CRect(0, 0, 100, 50), &brush);
      return TRUE;
    }
  } parent;
  parent.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 100, 50), nullptr, 0);
  CWnd between;
  between.CreateEx(0, nullptr, L"", WS_CHILD | WS_VISIBLE, CRect(0, 0, 100, 50), &parent, 1);
  CStatic text;
  text.Create(L"██████", WS_VISIBLE, CRect(0, 0, 100, 50), &between, 2);
  EXPECT_NE(LookAt(parent, 10, 10), RGB(10, 200, 30));
  text.SetWindowText(L"");
  EXPECT_EQ(LookAt(parent, 10, 10), RGB(10, 200, 30));
}

TEST_F(Controls, ScrollBarAsksForPositions) {
  CScrollBar bar;
  bar.Create(WS_VISIBLE | SBS_VERT, CRect(0, 0, 14, 200), &parent_, 1);
  SCROLLINFO info;
  info.nMax = 99, info.nPage = 20, info.nPos = 200;
  bar.SetScrollInfo(&info);
  EXPECT_EQ(bar.GetScrollLimit(), 80);
  EXPECT_EQ(bar.GetScrollPos(), 80);
  info.nPos = 0;
  bar.SetScrollInfo(&info);

  Click(bar, {7, 190});
  EXPECT_EQ(Received(), L"scroll 3 0 scroll 8 0");
  MoveMouse(bar, {7, 5});
  PressMouse();
  MoveMouse(bar, {7, 500});
  EXPECT_EQ(Received(), L"scroll 5 80");
  EXPECT_EQ(bar.GetScrollPos(), 0) << "the parent decides";
  ReleaseMouse();
  EXPECT_EQ(Received(), L"scroll 4 80 scroll 8 0");
}

TEST_F(Controls, ListBoxSelectsAndScrolls) {
  CListBox list;
  list.Create(WS_VISIBLE | LBS_NOTIFY, CRect(0, 0, 100, 60), &parent_, 1);
  list.SetItemHeight(0, 20);
  for (const wchar_t* text : {L"a", L"b", L"c", L"d", L"e"}) list.AddString(text);
  Click(list, {5, 30});
  EXPECT_EQ(Received(), L"1:4 1:1");
  EXPECT_EQ(list.GetCurSel(), 1);
  PressKey(VK_END);
  EXPECT_EQ(list.GetCurSel(), 4);
  EXPECT_EQ(list.GetTopIndex(), 2);
  TurnWheel(1);
  EXPECT_EQ(list.GetTopIndex(), 0);
  EXPECT_EQ(Received(), L"1:1");
  list.SetCurSel(0);
  EXPECT_EQ(Received(), L"") << "only the user's choices are reported";
  list.DeleteString(0);
  EXPECT_EQ(list.GetCurSel(), -1);
  CString text;
  list.GetText(0, text);
  EXPECT_EQ(text, L"b");
}

TEST_F(Controls, ProgressBarFillsWithItsPosition) {
  CProgressCtrl bar;
  bar.Create(WS_VISIBLE | WS_BORDER, CRect(0, 0, 104, 20), &parent_, 5);
  const auto isFilled = [&](int x) { return LookAt(bar, x, 10) != look::kSoft; };
  const struct {
    int position;
    bool quarter, half;
  } cases[] = {{0, false, false}, {30, true, false}, {60, true, true}, {300, true, true}, {-5, false, false}};
  for (const auto& c : cases) {
    bar.SetPos(c.position);
    EXPECT_EQ(isFilled(26), c.quarter) << c.position;
    EXPECT_EQ(isFilled(52), c.half) << c.position;
    EXPECT_EQ(bar.SetPos(1), c.position);
  }
}

TEST_F(Controls, ListBoxFindsRowsByTheirBeginning) {
  CListBox list;
  list.Create(WS_VISIBLE, CRect(0, 0, 100, 60), &parent_, 1);
  EXPECT_EQ(list.FindString(-1, L"a"), LB_ERR);
  EXPECT_EQ(list.InsertString(-1, L"Alarm"), 0);
  EXPECT_EQ(list.InsertString(0, L"Browser"), 0);
  EXPECT_EQ(list.InsertString(2, L"album"), 2);
  EXPECT_EQ(list.InsertString(4, L"beyond the end"), LB_ERR);
  const struct {
    int after;
    const wchar_t* start;
    int found;
  } cases[] = {{-1, L"al", 1}, {1, L"AL", 2}, {2, L"al", 1}, {1, L"alarm", 1}, {-1, L"alarms", LB_ERR}};
  for (const auto& c : cases) EXPECT_EQ(list.FindString(c.after, c.start), c.found) << c.after << ToUtf8(c.start);
  EXPECT_EQ(list.SelectString(1, L"Al"), 2);
  EXPECT_EQ(list.SelectString(1, L"x"), LB_ERR);
  EXPECT_EQ(list.GetCurSel(), 2) << "as before";
}

TEST_F(Controls, SpinButtonCountsItsBuddy) {
  CEdit edit;
  edit.Create(WS_VISIBLE, CRect(0, 0, 60, 40), &parent_, 1);
  CSpinButtonCtrl spin;
  spin.Create(WS_VISIBLE | UDS_SETBUDDYINT | UDS_AUTOBUDDY | UDS_ARROWKEYS, CRect(60, 0, 80, 40), &parent_, 2);
  spin.SendMessage(UDM_SETRANGE32, 0, 255);
  edit.SetWindowText(L"254");
  for (int i = 0; i < 3; ++i) Click(spin, {5, 5});
  CString text;
  edit.GetWindowText(text);
  EXPECT_EQ(text, L"255");
  Click(spin, {5, 35});
  EXPECT_EQ(spin.GetPos(), 254);
  edit.SetFocus();
  PressKey(VK_DOWN);
  EXPECT_EQ(spin.GetPos(), 253);
}
