/*
 * Opens real dialogs and message boxes, drives them with key presses, threads and timers, and
 * checks what they return. Form is the common dialog: it builds its template in code, exchanges
 * three values and counts notifications. A test sets `start` or `act`, calls DoModal, which blocks
 * until the form ends, and then inspects the members. Tests of modeless dialogs build a template
 * and call CreateIndirect, or load one from the resources.
 */
#include "platform/classes/dialog.h"

#include <gtest/gtest.h>

#include <functional>

#include "platform/classes/app.h"
#include "platform/classes/controls.h"
#include "platform/testing/driver.h"
#include "platform/thread/thread.h"

namespace {

// Begins at 100 to stay clear of IDOK and IDCANCEL, which are 1 and 2 and number two buttons of
// the same form.
enum : int { kName = 100, kCount, kTick, kApply, kLabel };

// Items differ only in height on the form; each is 60 by 14 units, which makes 90 by 23 pixels.
DialogItem Item(const wchar_t* className, const wchar_t* text, DWORD style, int y, int id) {
  DialogItem item;
  item.className = className, item.text = text;
  item.style = style | WS_VISIBLE;
  item.x = 4, item.y = y, item.width = 60, item.height = 14;
  item.id = id;
  return item;
}

// Two edits, a check box and three buttons. `start` runs in OnInitDialog, `act` once the dialog is open.
class Form : public CDialog {
 public:
  CString name;
  // `applied` and `changes` count notifications; `count` and `tick` are filled from the controls
  // when the form is saved.
  int count = 0, tick = 0, applied = 0, changes = 0;
  CEdit nameEdit;
  std::function<void(Form&)> start, act;

  BOOL OnInitDialog() override {
    // Comes first, because its UpdateData attaches `nameEdit` and fills the edits before `start`
    // runs.
    CDialog::OnInitDialog();
    if (start) start(*this);
    // Posted, not sent, so that it waits in the queue until the modal loop runs and the dialog is
    // shown.
    if (act) PostMessage(WM_APP);
    return TRUE;
  }

 protected:
  bool GetTemplate(DialogTemplate& dialog) const override {
    dialog.style = WS_POPUP;
    dialog.width = 80, dialog.height = 110;
    // The order of the items is the order of Tab: name, count, check box, Apply, OK, Cancel. The
    // label has no WS_TABSTOP and is passed over. The key tests count their Tabs by this list.
    dialog.items = {
        Item(L"EDIT", L"", WS_TABSTOP, 4, kName),
        Item(L"STATIC", L"&Count", 0, 20, kLabel),
        Item(L"EDIT", L"", WS_TABSTOP | ES_NUMBER, 36, kCount),
        Item(L"BUTTON", L"Tick", WS_TABSTOP | BS_AUTOCHECKBOX, 52, kTick),
        Item(L"BUTTON", L"&Apply", WS_TABSTOP, 68, kApply),
        Item(L"BUTTON", L"OK", WS_TABSTOP | BS_DEFPUSHBUTTON, 84, IDOK),
        Item(L"BUTTON", L"Cancel", WS_TABSTOP, 96, IDCANCEL),
    };
    return true;
  }
  void DoDataExchange(CDataExchange* exchange) override {
    // Stands before the branch, as the member must be attached whichever way the values go. The
    // first exchange is the one in OnInitDialog.
    DDX_Control(exchange, kName, nameEdit);
    if (!exchange->m_bSaveAndValidate) return SetDlgItemText(kName, name), SetDlgItemInt(kCount, count);
    GetDlgItemText(kName, name);
    count = static_cast<int>(GetDlgItemInt(kCount));
    tick = static_cast<int>(IsDlgButtonChecked(kTick));
  }
  void OnApply() { ++applied; }
  void OnChange() { ++changes; }
  LRESULT OnAct(WPARAM, LPARAM) { return act(*this), 0; }
  DECLARE_MESSAGE_MAP()
};
BEGIN_MESSAGE_MAP(Form, CDialog)
  ON_BN_CLICKED(kApply, &Form::OnApply)
  ON_EN_CHANGE(kName, &Form::OnChange)
  ON_MESSAGE(WM_APP, &Form::OnAct)
END_MESSAGE_MAP()

void PressKeys(std::initializer_list<UINT> keys) {
  for (const UINT key : keys) PressKey(key);
}

}  // namespace

// Writes a word for each stage and compares the whole sentence. A question mark in the log means
// that a stage came too early: WM_INITDIALOG before the controls exist, or the window showing
// before `nameEdit` is attached.
TEST(Dialog, HasItsControlsAndValuesBeforeItShows) {
  struct Recorder : Form {
    std::wstring log;
    void PreSubclassWindow() override { log += L"join"; }
    LRESULT WindowProc(UINT message, WPARAM w, LPARAM l) override {
      if (message == WM_CREATE) log += L" create";
      if (message == WM_INITDIALOG) log += GetDlgItem(IDCANCEL) ? L" init" : L" init?";
      // `w` is zero when the window is being hidden, which isn't logged.
      if (message == WM_SHOWWINDOW && w) log += nameEdit.m_hWnd ? L" show" : L" show?";
      if (message == WM_PAINT) log += L" paint";
      if (message == WM_NCDESTROY) log += L" end";
      return Form::WindowProc(message, w, l);
    }
  } form;
  form.act = [](Form& self) {
    // Paints at once; otherwise the dialog could end before any WM_PAINT and the log would lack
    // that word.
    self.UpdateWindow();
    self.EndDialog(IDOK);
  };
  form.DoModal();
  EXPECT_EQ(form.log, L"join create init show paint end");
}

TEST(Dialog, KeysLeadFromControlToControl) {
  const struct {
    const char* what;
    std::initializer_list<UINT> keys;
    INT_PTR result;
    int applied;
  } cases[] = {
      {"Enter in an edit presses the default button", {VK_RETURN}, IDOK, 0},
      {"Escape", {VK_ESCAPE}, IDCANCEL, 0},
      {"Enter on another button presses that one", {VK_TAB, VK_TAB, VK_TAB, VK_RETURN, VK_ESCAPE}, IDCANCEL, 1},
      {"Space presses the button with the focus", {VK_TAB, VK_TAB, VK_TAB, VK_SPACE, VK_TAB, VK_SPACE}, IDOK, 1},
      {"Tab goes round", {VK_TAB, VK_TAB, VK_TAB, VK_TAB, VK_TAB, VK_TAB, VK_RETURN}, IDOK, 0},
      {"a letter on the check box", {VK_TAB, VK_TAB, 'A', VK_ESCAPE}, IDCANCEL, 1},
  };
  for (const auto& c : cases) {
    Form form;
    form.act = [&](Form&) {
      // 'A' marks typed text instead of a key press: the check box takes no characters, so the
      // letter reaches the button labelled "&Apply".
      for (const UINT key : c.keys) key == 'A' ? TypeText(L"a") : PressKey(key);
    };
    EXPECT_EQ(form.DoModal(), c.result) << c.what;
    EXPECT_EQ(form.applied, c.applied) << c.what;
  }
}

TEST(Dialog, ArrowsChooseAmongRadioButtons) {
  DialogTemplate dialog;
  dialog.style = WS_POPUP | WS_VISIBLE;
  dialog.width = dialog.height = 60;
  // WS_GROUP on the first and third button makes the first two one group. Down goes from 1 to 2
  // and then back to 1, since 3 begins the next group.
  dialog.items = {
      Item(L"BUTTON", L"1", WS_GROUP | WS_TABSTOP | BS_AUTORADIOBUTTON, 0, 1001),
      Item(L"BUTTON", L"2", BS_AUTORADIOBUTTON, 14, 1002),
      Item(L"BUTTON", L"3", WS_GROUP | WS_TABSTOP, 28, 1003),
  };
  CDialog radios;
  ASSERT_TRUE(radios.CreateIndirect(dialog));
  EXPECT_FALSE(radios.IsDlgButtonChecked(1001)) << "the focus alone chooses nothing";
  PressKey(VK_DOWN);
  EXPECT_TRUE(radios.IsDlgButtonChecked(1002));
  PressKey(VK_DOWN);
  EXPECT_TRUE(radios.IsDlgButtonChecked(1001)) << "round the group, not out of it";
  EXPECT_FALSE(radios.IsDlgButtonChecked(1002));
}

// Follows one path through the form. Tab selects the "3", so that "42" replaces it instead of
// joining it; Shift+Tab does the same for "old". Two more Tabs reach the check box, Space ticks
// it, and Enter presses OK, which saves the values into the members.
TEST(Dialog, TabSelectsTheTextOfAnEdit) {
  Form form;
  form.name = L"old", form.count = 3;
  form.act = [](Form& self) {
    PressKeys({VK_TAB});
    TypeText(L"42");
    PressKey(VK_TAB, kShift);
    TypeText(L"new");
    PressKeys({VK_TAB, VK_TAB, VK_SPACE, VK_RETURN});
  };
  EXPECT_EQ(form.DoModal(), IDOK);
  EXPECT_EQ(form.name, L"new");
  EXPECT_EQ(form.count, 42);
  EXPECT_EQ(form.tick, BST_CHECKED);
}

TEST(Dialog, NotificationsAreIgnoredWhileValuesAreExchanged) {
  Form form;
  form.act = [](Form& self) {
    // Filling the edit may have been counted before, so the count starts afresh. UpdateData
    // changes the text without a notification, while the direct SetWindowText must give exactly
    // one.
    self.changes = 0;
    self.name = L"by exchange";
    self.UpdateData(FALSE);
    EXPECT_EQ(self.changes, 0);
    self.nameEdit.SetWindowText(L"by hand");
    EXPECT_EQ(self.changes, 1);
    self.EndDialog(IDOK);
  };
  form.DoModal();
}

TEST(Dialog, EndsWheneverItIsTold) {
  // The calling thread waits here for the worker, so EndDialog must not need an answer from the
  // window thread. It only stores values and posts a message.
  const auto byThread = [](Form& form, int result) {
    const HANDLE thread = CreateThread([&form, result] { form.EndDialog(result); });
    WaitForSingleObject(thread, INFINITE);
    CloseHandle(thread);
  };
  const struct {
    const char* what;
    std::function<void(Form&)> start, act;
    INT_PTR result;
  } cases[] = {
      {"in OnInitDialog", [](Form& f) { f.EndDialog(11); }, nullptr, 11},
      {"by a thread before the loop", [&](Form& f) { byThread(f, 12); }, nullptr, 12},
      {"by a thread during the loop", nullptr, [&](Form& f) { byThread(f, 13); }, 13},
      {"twice", [](Form& f) { f.EndDialog(14); }, nullptr, 14},
      {"twice, the last result counts", nullptr, [](Form& f) { f.EndDialog(1), f.EndDialog(15); }, 15},
      {"destroyed", nullptr, [](Form& f) { f.DestroyWindow(); }, -1},
  };
  for (const auto& c : cases) {
    Form form;
    form.start = c.start, form.act = c.act;
    EXPECT_EQ(form.DoModal(), c.result) << c.what;
    EXPECT_FALSE(form.m_hWnd) << c.what;
    // The same object is shown again: RunModal has to reset `ended_`, or the second loop would
    // stop before `act` runs.
    EXPECT_EQ(form.DoModal(), c.result) << c.what << ", again";
  }
}

TEST(Dialog, OwnerIsDisabledMeanwhile) {
  CWinApp app;
  CWnd main;
  main.CreateEx(0, nullptr, L"main", WS_POPUP | WS_VISIBLE, CRect(100, 100, 500, 400), nullptr, 0);
  app.m_pMainWnd = &main;
  Form outer;
  outer.act = [&](Form& self) {
    EXPECT_FALSE(main.IsWindowEnabled());
    EXPECT_EQ(self.GetParent(), &main);
    CRect place;
    self.GetWindowRect(place);
    // The main window spans 100 to 500 and 100 to 400, so its centre is (300, 250). One pixel is
    // allowed for rounding when the dialog's size is odd.
    EXPECT_NEAR(place.CenterPoint().x, 300, 1);
    EXPECT_NEAR(place.CenterPoint().y, 250, 1);

    Form inner;  // its owner is the topmost dialog, since none is given
    inner.act = [&](Form& innerSelf) {
      EXPECT_EQ(innerSelf.GetParent(), &self);
      EXPECT_FALSE(self.IsWindowEnabled());
      CloseByDesktop(main);
      EXPECT_TRUE(IsWindow(main)) << "a disabled window takes no close request";
      innerSelf.EndDialog(IDOK);
    };
    inner.DoModal();
    EXPECT_TRUE(self.IsWindowEnabled());
    // The inner dialog enables only its own owner. The main window stays disabled until the outer
    // one ends.
    EXPECT_FALSE(main.IsWindowEnabled());
    self.EndDialog(IDOK);
  };
  outer.DoModal();
  EXPECT_TRUE(main.IsWindowEnabled());
  // `main` is declared after `app` and so destroyed before it; the pointer is cleared while the
  // window object still exists.
  app.m_pMainWnd = nullptr;
}

TEST(Dialog, WithoutDefaultButtonEnterEndsNothing) {
  struct Waiting : Form {
    LRESULT WindowProc(UINT message, WPARAM w, LPARAM l) override {
      // Claims a default button with the number 0, which no control of the form has. Enter must
      // then do nothing and leave the end to Escape; if it pressed OK, the result would be IDOK.
      return message == DM_GETDEFID ? MAKELONG(0, DC_HASDEFID) : Form::WindowProc(message, w, l);
    }
  } form;
  form.act = [](Form&) { PressKeys({VK_RETURN, VK_ESCAPE}); };
  EXPECT_EQ(form.DoModal(), IDCANCEL);
}

TEST(Dialog, QuitEndsAllLoops) {
  CWinApp app;
  Form form;
  // The modal loop must stop at the quit message yet leave it in force, so that the application's
  // own loop still returns 7.
  form.act = [](Form&) { PostQuitMessage(7); };
  form.DoModal();
  EXPECT_EQ(app.Run(), 7);
}

TEST(Dialog, OfAModelessOneOnlyHides) {
  DialogTemplate dialog;
  dialog.style = WS_POPUP | WS_VISIBLE;
  dialog.width = dialog.height = 50;
  CDialog modeless;
  ASSERT_TRUE(modeless.CreateIndirect(dialog));
  EXPECT_TRUE(modeless.IsWindowVisible());
  modeless.EndDialog(IDOK);
  EXPECT_FALSE(modeless.IsWindowVisible());
  EXPECT_TRUE(IsWindow(modeless));
}

TEST(Dialog, ComesFromTheResources) {
  CDialog dialog;
  ASSERT_TRUE(dialog.Create(102));
  EXPECT_EQ(dialog.GetWindowTextLength(), 2);
  CRect place;
  dialog.GetClientRect(place);
  EXPECT_EQ(place.Size(), CSize(300, 163)) << "4 units are 6 pixels across, 8 are 13 down";
  EXPECT_TRUE(dialog.GetDlgItem(1001)->IsKindOf(RUNTIME_CLASS(CEdit)));
  // The high word of the answer carries the DC_HASDEFID flag, so only the low word is the number.
  EXPECT_EQ(LOWORD(dialog.GetDefID()), IDOK);

  CDialog missing(9999u);
  EXPECT_EQ(missing.DoModal(), -1);
  EXPECT_FALSE(missing.Create(L"missing"));
}

// The worker waits for the answer, and the UI thread waits for the worker.
TEST(MessageBox, AnyThreadMayAsk) {
  // The timer belongs to this thread, which is about to wait for the worker. It can fire only if
  // that wait goes on handling messages. The letter is typed only when a window is active to
  // receive it.
  const UINT_PTR timer = SetTimer(nullptr, 0, 20, [](HWND, UINT, UINT_PTR, DWORD) {
    if (GetActiveWindow()) TypeText(L"y");
  });
  int answer = 0;
  const HANDLE worker = CreateThread([&] { answer = AfxMessageBox(L"继续吗？", MB_YESNO | MB_ICONQUESTION); });
  WaitForSingleObject(worker, INFINITE);
  CloseHandle(worker);
  KillTimer(nullptr, timer);
  EXPECT_EQ(answer, IDYES);
}

TEST(MessageBox, ButtonsAndKeys) {
  // Static, because a timer callback is a plain function pointer and its lambda can't capture a
  // local.
  static UINT key;
  const struct {
    UINT type, key;
    int answer;
  } cases[] = {
      {MB_OK, VK_RETURN, IDOK},
      {MB_OK, VK_ESCAPE, IDOK},
      {MB_OKCANCEL, VK_ESCAPE, IDCANCEL},
      {MB_YESNO | MB_DEFBUTTON2, VK_RETURN, IDNO},
      {MB_ABORTRETRYIGNORE, VK_RETURN, IDABORT},
      {MB_CANCELTRYCONTINUE | MB_DEFBUTTON3, VK_RETURN, IDCONTINUE},
  };
  for (const auto& c : cases) {
    key = c.key;
    const UINT_PTR timer = SetTimer(nullptr, 0, 10, [](HWND, UINT, UINT_PTR, DWORD) { PressKey(key); });
    EXPECT_EQ(MessageBox(nullptr, L"text", L"title", c.type), c.answer) << c.type;
    // Stopped after each box, or its key presses would go on into the next one.
    KillTimer(nullptr, timer);
  }
}

TEST(MessageBox, AsLargeAsTheDeskAtMost) {
  static CRect place, desk;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &desk, 0);
  // One text is a single word without a break, the other a script whose lines may break between
  // characters.
  for (const wchar_t character : {L'x', L'题'}) {
    const UINT_PTR timer = SetTimer(nullptr, 0, 10, [](HWND, UINT, UINT_PTR, DWORD) {
      // Measured before Return closes the box, as the window is gone once MessageBox returns.
      if (GetActiveWindow()) GetWindowRect(GetActiveWindow(), &place);
      PressKey(VK_RETURN);
    });
    MessageBox(nullptr, CString(character, 50'000), L"title", MB_OK);
    KillTimer(nullptr, timer);
    EXPECT_FALSE(place.IsRectEmpty());
    // The intersection equals the box only if the box lies wholly within the work area.
    EXPECT_EQ(place & desk, place);
  }
}
