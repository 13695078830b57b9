/*
 * Sends messages to real windows and checks which handler ran, what arguments it got and what it
 * answered. SpecialPage adds a map of its own to that of Page, so the search through base classes
 * is tested as well. OwnEdit and Parent count notifications to show which of the two got them. The
 * remaining test covers the run-time class information on which the casts of the library rest.
 */
#include <gtest/gtest.h>

#include "platform/classes/controls.h"
#include "platform/testing/driver.h"

namespace {

// The map stores the address of this variable and not its value, so a plain constant would not do.
const UINT WM_OWN = RegisterWindowMessage(L"own message");

// Each handler records its arguments.
class Page : public CWnd {
  DECLARE_DYNCREATE(Page)

 public:
  CString received;

 protected:
  void OnSize(UINT type, int cx, int cy) { received.Format(L"size %u %d %d", type, cx, cy); }
  void OnMouseMove(UINT flags, CPoint at) { received.Format(L"move %u %d %d", flags, at.x, at.y); }
  // The comma records the text first and then yields TRUE, which the test expects as the answer of
  // SendMessage.
  BOOL OnMouseWheel(UINT, short delta, CPoint at) { return received.Format(L"wheel %d %d", delta, at.x), TRUE; }
  void OnChar(UINT character, UINT repeat, UINT) { received.Format(L"char %u %u", character, repeat); }
  void OnTimer(UINT_PTR id) { received.Format(L"timer %u", id); }
  void OnApply() { received = L"apply"; }
  void OnRange(UINT id) { received.Format(L"range %u", id); }
  void OnChange() { received = L"change"; }
  // The answers 7 and 8 are given by no other handler here, so they show that a result gets back
  // to the sender.
  LRESULT OnMessage(WPARAM w, LPARAM l) { return received.Format(L"message %u %d", w, l), 7; }
  LRESULT OnOwn(WPARAM w, LPARAM) { return received.Format(L"own %u", w), 8; }
  DECLARE_MESSAGE_MAP()
};
IMPLEMENT_DYNCREATE(Page, CWnd)
BEGIN_MESSAGE_MAP(Page, CWnd)
  ON_WM_SIZE()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEWHEEL()
  ON_WM_CHAR()
  ON_WM_TIMER()
  ON_BN_CLICKED(5, &Page::OnApply)
  ON_COMMAND_RANGE(10, 12, &Page::OnRange)
  ON_EN_CHANGE(5, &Page::OnChange)
  ON_MESSAGE(WM_USER + 1, &Page::OnMessage)
  ON_REGISTERED_MESSAGE(WM_OWN, &Page::OnOwn)
END_MESSAGE_MAP()

// Inherits the map, and handles one message differently.
class SpecialPage : public Page {
  DECLARE_DYNAMIC(SpecialPage)

 protected:
  void OnTimer(UINT_PTR id) {
    // The search stops at the entry of SpecialPage, so the handler of Page runs only because it is
    // called here. Timer 511323 thus leaves "timer 511323 special".
    Page::OnTimer(id);
    received += L" special";
  }
  DECLARE_MESSAGE_MAP()
};
IMPLEMENT_DYNAMIC(SpecialPage, Page)
BEGIN_MESSAGE_MAP(SpecialPage, Page)
  ON_WM_TIMER()
END_MESSAGE_MAP()

class OwnEdit : public CEdit {
 public:
  int changes = 0;

 protected:
  void OnChange() { ++changes; }
  HBRUSH CtlColor(CDC*, UINT) { return background_; }
  DECLARE_MESSAGE_MAP()

 private:
  // A member and not a local, because CtlColor hands out its handle and the brush must still exist
  // when the control is painted.
  CBrush background_{RGB(1, 2, 3)};
};
BEGIN_MESSAGE_MAP(OwnEdit, CEdit)
  ON_CONTROL_REFLECT(EN_CHANGE, &OwnEdit::OnChange)
  ON_WM_CTLCOLOR_REFLECT()
END_MESSAGE_MAP()

class Parent : public CWnd {
 public:
  int changes = 0, updates = 0;

 protected:
  void OnChange() { ++changes; }
  void OnUpdate() { ++updates; }
  DECLARE_MESSAGE_MAP()
};
BEGIN_MESSAGE_MAP(Parent, CWnd)
  ON_EN_CHANGE(5, &Parent::OnChange)
  ON_EN_UPDATE(5, &Parent::OnUpdate)
END_MESSAGE_MAP()

}  // namespace

TEST(MessageMap, HandsEachMessageToItsHandler) {
  SpecialPage page;
  ASSERT_TRUE(page.CreateEx(0, nullptr, L"", WS_POPUP, CRect(0, 0, 50, 50), nullptr, 0));
  // The width 40000 must stay unsigned, while the mouse position -5 must keep its sign. Id 5
  // reaches two handlers, told apart by the notification code. Id 11 lies within the range 10 to
  // 12 and 13 just past it, so 13 leaves no text.
  const struct {
    UINT message;
    WPARAM w;
    LPARAM l;
    const wchar_t* received;
    LRESULT answer;
  } cases[] = {
      {WM_SIZE, SIZE_MINIMIZED, MAKELPARAM(40000, 3), L"size 1 40000 3", 0},
      {WM_MOUSEMOVE, MK_SHIFT, MAKELPARAM(-5, 20), L"move 4 -5 20", 0},
      {WM_MOUSEWHEEL, MAKEWPARAM(0, -120), MAKELPARAM(9, 9), L"wheel -120 9", TRUE},
      {WM_CHAR, L'你', 1, L"char 20320 1", 0},
      {WM_TIMER, 511323, 0, L"timer 511323 special", 0},
      {WM_COMMAND, MAKEWPARAM(5, BN_CLICKED), 0, L"apply", 0},
      {WM_COMMAND, MAKEWPARAM(5, EN_CHANGE), 0, L"change", 0},
      {WM_COMMAND, 11, 0, L"range 11", 0},
      {WM_COMMAND, 13, 0, L"", 0},
      {WM_USER + 1, 3, -4, L"message 3 -4", 7},
      {WM_OWN, 6, 0, L"own 6", 8},
      {WM_USER + 2, 0, 0, L"", 0},
  };
  for (const auto& c : cases) {
    // Without this, a message that no handler takes would show the text of the case before.
    page.received.Empty();
    EXPECT_EQ(page.SendMessage(c.message, c.w, c.l), c.answer) << c.message;
    EXPECT_EQ(page.received, c.received) << c.message;
  }
}

TEST(RuntimeClass, KnowsItsBases) {
  const SpecialPage page;
  EXPECT_TRUE(page.IsKindOf(RUNTIME_CLASS(Page)));
  EXPECT_TRUE(page.IsKindOf(RUNTIME_CLASS(CObject)));
  EXPECT_FALSE(page.IsKindOf(RUNTIME_CLASS(CButton)));
  // SpecialPage is declared with DYNAMIC, which stores no function for creating objects, so the
  // result is null.
  EXPECT_FALSE(RUNTIME_CLASS(SpecialPage)->CreateObject());
  // The object comes from new and belongs to the caller.
  const std::unique_ptr<CObject> made(RUNTIME_CLASS(Page)->CreateObject());
  EXPECT_EQ(made->GetRuntimeClass(), RUNTIME_CLASS(Page));
}

// The control gets its notifications first; what it does not handle goes to the parent.
TEST(MessageMap, ControlsAnswerForThemselves) {
  Parent parent;
  ASSERT_TRUE(parent.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 60, 40), nullptr, 0));
  OwnEdit edit;
  ASSERT_TRUE(edit.Create(WS_VISIBLE, CRect(0, 0, 60, 40), &parent, 5));
  // One change of text causes both notifications. OwnEdit has an entry for EN_CHANGE and keeps it
  // from the parent; it has none for EN_UPDATE, which therefore goes on to the parent.
  edit.SetWindowText(L"x");
  EXPECT_EQ(edit.changes, 1);
  EXPECT_EQ(parent.changes, 0);
  EXPECT_EQ(parent.updates, 1);
  EXPECT_EQ(LookAt(edit, 50, 30), RGB(1, 2, 3)) << "its own background";
}
