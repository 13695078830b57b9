/*
 * Runs real dialogs on files in a TestFolder, plays the user with simulated keys and clicks, and
 * compares the resulting paths. Picker posts itself a message once the controls exist, so that
 * `act` runs inside the dialog's message loop; afterwards a timer feeds in `keys` one at a time.
 * Clicks go to fixed positions, so the tests depend on the layout and on the order of the rows.
 */
#include "platform/classes/file_dialog.h"

#include <gtest/gtest.h>

#include <functional>

#include "platform/classes/controls.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"

namespace {

constexpr const wchar_t* kFilter = L"Pictures|*.png;*.jpg|Everything|*.*||";

// Runs a dialog; `act` is called when it is complete, and does what a user would do.
class Picker : public CFileDialog {
 public:
  using CFileDialog::CFileDialog;
  std::function<void(Picker&)> act;
  // They need `act` as well, because the timer that presses them is started only after it has run.
  std::vector<UINT> keys;  // pressed afterwards, one after the other, also in the message boxes that open
  std::vector<CString> selected;
  int ended = 0;
  // Makes OnFileNameOK return TRUE without the usual checks, as a caller does that rejects the
  // file.
  bool refuses = false;

  CWnd* Window() const { return GetParent(); }
  CButton& Open() const { return *static_cast<CButton*>(Window()->GetDlgItem(IDOK)); }

 protected:
  void OnInitDone() override {
    // Posted rather than called, so that `act` runs from the message loop and not in the middle of
    // the initialisation.
    if (act) PostMessage(WM_APP);
  }
  void OnFileNameChange() override { selected.push_back(GetFileName()); }
  BOOL OnFileNameOK() override { return refuses || CFileDialog::OnFileNameOK(); }
  void OnChildDone(int result) override { ended = result; }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_APP) {
      act(*this);
      // The timer keeps ticking while a message box runs its own loop, which is how the later keys
      // get to that box.
      if (!keys.empty()) SetTimer(1, 10);
      return 0;
    }
    if (message == WM_TIMER && !keys.empty()) {
      const UINT key = keys.front();
      // The key is removed before it is pressed: the press may open a message box, and the next
      // tick would then find the same key again.
      keys.erase(keys.begin());
      key == 'Y' ? TypeText(L"y") : PressKey(key);
      return 0;
    }
    return CFileDialog::WindowProc(message, wParam, lParam);
  }
};

void TypeName(const CString& name) {
  // Selects the old text, so that typing replaces it.
  PressKey('A', kControl);
  TypeText(name);
}

}  // namespace

TEST(FileDialog, WhatIsTypedAndWhatComesOut) {
  const TestFolder folder;
  for (const wchar_t* name : {L"there.png", L"old.jpg", L"sub\\inner.png", L"odd"}) folder.Write(name, "x");
  // The machine's own form of the path, as a user would type it; the result is still expected in
  // the inner form.
  const CString shown = ToShownPath(folder.GetPath());
  const struct {
    BOOL open;
    CString typed;
    // Where nothing is chosen, the keys also clear up: for "missing" the first Enter opens the
    // message, the second closes it, and Escape cancels the dialog.
    std::initializer_list<UINT> keys;
    const wchar_t* result;  // empty: cancelled
  } cases[] = {
      {TRUE, L"there.png", {VK_RETURN}, L"there.png"},
      {TRUE, L"there", {VK_RETURN}, L"there.png"},
      {TRUE, L"odd", {VK_RETURN}, L"odd"},
      {TRUE, L"missing", {VK_RETURN, VK_RETURN, VK_ESCAPE}, L""},  // a message, then cancelled
      {TRUE, L"sub", {VK_RETURN, VK_ESCAPE}, L""},                 // a folder is entered
      {TRUE, L"sub/inner.png", {VK_RETURN}, L"sub\\inner.png"},
      {TRUE, shown + L"/old.jpg", {VK_RETURN}, L"old.jpg"},
      {TRUE, L"", {VK_RETURN, VK_ESCAPE}, L""},
      {FALSE, L"new", {VK_RETURN}, L"new.png"},
      {FALSE, L"new.theme", {VK_RETURN}, L"new.theme"},
      {FALSE, L"中文", {VK_RETURN}, L"中文.png"},
      {FALSE, L"wallpaper 1.0", {VK_RETURN}, L"wallpaper 1.0.png"},
      {FALSE, L"there", {VK_RETURN, VK_RETURN, VK_ESCAPE}, L""},  // asks; Enter presses "no"
      {FALSE, L"there", {VK_RETURN, 'Y'}, L"there.png"},
      {FALSE, L"nowhere/new", {VK_RETURN, VK_RETURN, VK_ESCAPE}, L""},
  };
  for (const auto& c : cases) {
    Picker picker(c.open, L"png", nullptr, OFN_OVERWRITEPROMPT | OFN_HIDEREADONLY, kFilter);
    picker.SetInitialFolder(folder.GetPath());
    picker.act = [&](Picker&) { TypeName(c.typed); };
    picker.keys = c.keys;
    const INT_PTR result = picker.DoModal();
    // Only IDOK makes the path a choice; after a cancel it may still hold what was typed.
    const CString chosen = result == IDOK ? picker.GetPathName() : CString();
    EXPECT_EQ(chosen, *c.result ? folder / c.result : CString()) << ToUtf8(c.typed);
  }
}

// No window is opened here: the constructor stores the path, and the getters work on that alone.
// The root keeps its backslash, and only the last dot separates an extension.
TEST(FileDialog, PartsOfThePath) {
  const struct {
    const wchar_t *path, *folder, *name, *title, *extension;
  } cases[] = {
      {L"C:\\a\\b.c.theme", L"C:\\a", L"b.c.theme", L"b.c", L"theme"},
      {L"C:\\b", L"C:\\", L"b", L"b", L""},
      {L"name.png", L"", L"name.png", L"name", L"png"},
  };
  for (const auto& c : cases) {
    const CFileDialog dialog(TRUE, nullptr, c.path);
    EXPECT_EQ(dialog.GetFolderPath(), c.folder);
    EXPECT_EQ(dialog.GetFileName(), c.name);
    EXPECT_EQ(dialog.GetFileTitle(), c.title);
    EXPECT_EQ(dialog.GetFileExt(), c.extension);
  }
}

TEST(FileDialog, ListShowsFoldersFirstAndWhatFits) {
  const TestFolder folder;
  // "b.PNG" has to match *.png in spite of its case, while "c.txt" fits no pattern and the name
  // with a leading dot stays out of the list.
  for (const wchar_t* name : {L"b.PNG", L"a.jpg", L"c.txt", L"zoo\\x.png", L".hidden.png"}) folder.Write(name, "x");
  Picker picker(TRUE, nullptr, nullptr, 0, kFilter);
  picker.SetInitialFolder(folder.GetPath());
  picker.act = [&](Picker& self) {
    CListBox* list = nullptr;
    // The drop fields have list boxes too, but those are not visible while they are closed, so
    // this finds the list of files.
    for (CWnd* child = self.Window()->GetTopWindow(); child; child = child->GetNextWindow())
      if (child->IsKindOf(RUNTIME_CLASS(CListBox)) && child->IsWindowVisible()) list = static_cast<CListBox*>(child);
    ASSERT_TRUE(list);
    EXPECT_EQ(list->GetCount(), 3);  // zoo, a.jpg, b.PNG
    // Rows are 26 high, so y = 30 hits the second one, a.jpg, and y = 5 hits the folder zoo.
    Click(*list, {50, 30});
    EXPECT_EQ(self.GetPathName(), folder / L"a.jpg");
    Click(*list, {50, 5});
    EXPECT_EQ(self.GetPathName(), folder / L"a.jpg") << "a folder picks nothing";
    // A double click on a file counts as pressing Open, so it must do nothing while that button is
    // disabled.
    self.Open().EnableWindow(FALSE);
    DoubleClick(*list, {50, 30});
    EXPECT_TRUE(IsWindow(self)) << "Open is not allowed now";
    self.Open().EnableWindow();
    DoubleClick(*list, {50, 5});
    // The folder was entered and holds only x.png; the next double click on the same spot
    // therefore picks that file and ends the dialog.
    EXPECT_EQ(list->GetCount(), 1);
    DoubleClick(*list, {50, 5});
  };
  EXPECT_EQ(picker.DoModal(), IDOK);
  EXPECT_EQ(picker.GetPathName(), folder / L"zoo\\x.png");
  // a.jpg is reported twice because the click on the folder came between its two selections. The
  // folder itself is never reported.
  EXPECT_EQ(picker.selected, (std::vector<CString>{L"a.jpg", L"a.jpg", L"x.png"}));
}

TEST(FileDialog, ARowIsTakenAgainAfterAnotherNameWasTyped) {
  const TestFolder folder;
  for (const wchar_t* name : {L"a.png", L"b.png", L"sub\\x.png"}) folder.Write(name, "x");
  Picker picker(TRUE, nullptr, nullptr, 0, kFilter);
  picker.SetInitialFolder(folder.GetPath());
  picker.act = [&](Picker& self) {
    // The name box has the focus when the dialog opens. It is kept because each click on a row
    // takes the focus away.
    CWnd* const name = CWnd::GetFocus();
    const auto clickAndType = [&](CPoint row) {
      Click(*self.Window(), row);
      name->SetFocus();
      TypeName(L"b.png");
      EXPECT_EQ(self.GetFileName(), L"b.png");
    };
    // In the coordinates of the whole window the first row, the folder sub, is at y = 120 and
    // a.png is one row of 26 below it.
    clickAndType({60, 146});
    // The row may still be the selected one in the list, yet the click has to replace the typed
    // b.png.
    Click(*self.Window(), {60, 146});
    EXPECT_EQ(self.GetFileName(), L"a.png");
    clickAndType({60, 120});
    // The same for a folder: typing a name made it no longer wanted, and the double click must
    // still enter it.
    DoubleClick(*self.Window(), {60, 120});
    EXPECT_EQ(self.GetFolderPath(), folder / L"sub");
    PressKey(VK_ESCAPE);
  };
  EXPECT_EQ(picker.DoModal(), IDCANCEL);
}

TEST(FileDialog, NamesInTheListAreUsedAsTheyStand) {
  const TestFolder folder;
  // A leading space must not be trimmed, and a colon must not be read as the end of a drive name.
  // The names stand in the order of the list, so the loop below can go down row by row.
  const wchar_t* const names[] = {L" lead.png", L"9:16.png", L"a:b.png"};
  for (const wchar_t* name : names) folder.Write(name, "x");
  Picker picker(TRUE, nullptr, nullptr, 0, kFilter);
  picker.SetInitialFolder(folder.GetPath());
  picker.act = [&](Picker& self) {
    CWnd* const field = CWnd::GetFocus();
    int y = 120;
    for (const wchar_t* name : names) {
      Click(*self.Window(), {60, y});
      EXPECT_EQ(self.GetPathName(), folder / name);
      field->SetFocus();
      TypeName(name);
      EXPECT_EQ(self.GetPathName(), folder / name) << "typed";
      y += 26;
    }
    // No such file exists, so the name cannot be recognised by looking it up; even so, the letter
    // before the colon must not become a drive.
    TypeName(L"b:new.png");
    EXPECT_EQ(self.GetPathName(), folder / L"b:new.png");
    PressKey(VK_ESCAPE);
  };
  picker.DoModal();
}

TEST(FileDialog, FileTypesChooseWhatIsListedAndTheExtension) {
  const TestFolder folder;
  // Creates the folder sub, which gives the list a row to select; its file matches neither type.
  folder.Write(L"sub\\x", "");
  Picker picker(FALSE, nullptr, nullptr, 0, L"Themes|*.theme|Pictures|*.png||");
  picker.SetInitialFolder(folder.GetPath());
  picker.act = [](Picker& self) {
    CWnd* field = nullptr;
    for (CWnd* child = self.Window()->GetTopWindow(); child; child = child->GetNextWindow()) {
      CString text;
      child->GetWindowText(text);
      // The field shows the label of the selected type, and the first type is selected at the
      // start.
      if (text == L"Themes") field = child;
    }
    ASSERT_TRUE(field);
    Click(*field, {20, 10});
    // Opening the list gave it the focus. A click on the row already selected must close it all
    // the same and return the focus to the field.
    Click(*CWnd::GetFocus(), {20, 14});  // the row that is selected already
    EXPECT_EQ(CWnd::GetFocus(), field);
    Click(*self.Window(), {60, 120});  // the folder
    Click(*field, {20, 10});
    // Changing to Pictures fills the file list anew, which has to drop the selected folder;
    // otherwise the Enter below would go into sub.
    Click(*CWnd::GetFocus(), {20, 40});  // the second row of the list below it
    PressKey(VK_RETURN);
    EXPECT_TRUE(IsWindow(self)) << "there is no name, and the folder is not selected any more";
    for (CWnd* child = self.Window()->GetTopWindow(); child; child = child->GetNextWindow())
      if (child->IsKindOf(RUNTIME_CLASS(CEdit))) child->SetFocus();
    TypeName(L"x");
    PressKey(VK_RETURN);
  };
  EXPECT_EQ(picker.DoModal(), IDOK);
  // The constructor got no extension, so this one can only come from the file type.
  EXPECT_EQ(picker.GetFileName(), L"x.png");
}

TEST(FileDialog, CallersAnswerKeepsItOpen) {
  const TestFolder folder;
  folder.Write(L"a.png", "x");
  // No initial folder is set: the folder of the given file is where the dialog begins.
  Picker picker(TRUE, nullptr, folder / L"a.png", 0, kFilter);
  picker.refuses = true;
  picker.act = [](Picker& self) {
    EXPECT_EQ(self.GetFileName(), L"a.png") << "starts with the given file";
    PressKey(VK_RETURN);
    EXPECT_TRUE(IsWindow(self));
    self.refuses = false;
    PressKey(VK_RETURN);
  };
  EXPECT_EQ(picker.DoModal(), IDOK);
}

TEST(FileDialog, LivesInAnotherWindow) {
  const TestFolder folder;
  folder.Write(L"a.png", "x");
  CWnd host;
  host.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 700, 600), nullptr, 0);
  Picker picker(TRUE, nullptr, nullptr, 0, kFilter);
  picker.SetInitialFolder(folder.GetPath());
  // CreateChild returns at once and runs no loop, so the test presses the keys itself instead of
  // using `act`.
  const CWnd* page = picker.CreateChild(&host, {0, 46});
  ASSERT_TRUE(page);
  EXPECT_EQ(page->GetParent(), &host);
  CRect place;
  page->GetWindowRect(place);
  // The page keeps its own width and does not fill the 700 of its host.
  EXPECT_EQ(place.Width(), 640);
  for (CWnd* child = page->GetTopWindow(); child; child = child->GetNextWindow())
    if (child->IsKindOf(RUNTIME_CLASS(CEdit))) child->SetFocus();
  PressKey(VK_ESCAPE);
  // Escape only reports the end. The page stays usable, so the same picker can go on to choose a
  // file.
  EXPECT_EQ(picker.ended, IDCANCEL);
  TypeName(L"a.png");
  PressKey(VK_RETURN);
  EXPECT_EQ(picker.ended, IDOK);
  EXPECT_EQ(picker.GetPathName(), folder / L"a.png");

  // `picker` set no purpose, so its folder counts for the blank one and must not show up under
  // "another".
  for (const wchar_t* purpose : {L"", L"another"}) {
    Picker next(TRUE, nullptr, nullptr, 0, kFilter);
    next.SetPurpose(purpose);
    next.act = [](Picker&) { TypeName(L"a.png"); };
    // With the blank purpose the file exists, so the first Enter already ends the dialog and the
    // other keys are left over.
    next.keys = {VK_RETURN, VK_ESCAPE, VK_ESCAPE};  // the file is not found, so a message box opens first
    next.DoModal();
    // This works after a cancel too, because the path then still consists of the starting folder
    // and the typed name.
    EXPECT_EQ(next.GetPathName() == folder / L"a.png", !*purpose) << "begins in the folder used last for its purpose";
  }
}
