/*
 * Drives the real file dialog with typed names and checks the message box and the resulting path.
 * Type queues the steps for one name on `user`, runs the dialog and returns an Outcome; the tests
 * go through tables of names for saving themes, saving pictures and opening. The last test calls
 * the rules for names directly, without a dialog.
 */
#include "controls/dialogs/vq_file_dialog.h"

#include "controls/dialogs/file_name_rules.h"
#include "controls/testing/dialogs.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

struct FileDialogTest : DialogTest {
  TestFolder folder;

  struct Outcome {
    CString message;  // the text of the message box, in one line
    CString path;
  };
  // Types a name and Enter, clicks `button` of the message box, and cancels the dialog if it `stays` open.
  Outcome Type(CVQFileDialog& dialog, const wchar_t* name, const wchar_t* button, bool stays) {
    Outcome outcome;
    dialog.SetInitialFolder(folder.GetPath());
    // The window of a CFileDialog is a child of the system's dialog, so it is the parent that
    // becomes active. The condition is false again while a message box is in front.
    const auto isReady = [&] { return dialog.m_hWnd && GetActiveWindow() == GetParent(dialog); };
    user.When(isReady, [&] {
      // Selects the suggested name, so that typing replaces it.
      PressKey('A', kControl);
      TypeText(name);
      PressKey(VK_RETURN);
    });
    if (button) {
      user.When(FindMessageBox, [&] {
        outcome.message = GetMessageText(FindMessageBox());
        // The place of the line breaks depends on the length of the folder's path, so they are
        // left out of the comparison.
        outcome.message.Remove(L'\n');
        ClickOn(FindMessageBox(), button);
      });
    }
    if (stays) user.When(isReady, [] { PressKey(VK_ESCAPE); });
    if (dialog.DoModal() == IDOK) outcome.path = dialog.GetPathName();
    // If an expected message box did not appear, its step is still waiting and would act on the
    // next case.
    user.ClearSteps();
    return outcome;
  }
  CString Shown(const wchar_t* name) const { return ToShownPath(folder / name); }
};

const wchar_t *const kYes = L"box_btn_one", *const kNo = L"box_btn_two";
constexpr const wchar_t* kForbidden = L"文件名中不能包含特殊字符.";

}  // namespace

TEST_F(FileDialogTest, SavedThemesCarryTheirLabel) {
  for (const wchar_t* name : {L"a(Quenlo).theme", L"a.b(Quenlo).theme"}) folder.Write(name, "x");
  // Only a known extension is cut off: `a.theme` becomes a(Quenlo).theme, but `a.b` becomes
  // a.b(Quenlo).theme. A label typed in another case is kept and not added twice. Sixteen Chinese
  // characters make 32 bytes at two each and pass; seventeen make 34 and are refused.
  const struct {
    const wchar_t *typed, *replaced, *message;  // the file that the question names; the text of any other message
    const wchar_t* button;
    bool accepted;
  } cases[] = {
      {L"a", L"a(Quenlo).theme", nullptr, kNo, false},
      {L"a", L"a(Quenlo).theme", nullptr, kYes, true},
      {L"a.theme", L"a(Quenlo).theme", nullptr, kYes, true},
      {L"a.THEME", L"a(Quenlo).theme", nullptr, kYes, true},
      {L"a(quenlo)", L"a(quenlo).theme", nullptr, kYes, true},
      {L"a.b", L"a.b(Quenlo).theme", nullptr, kYes, true},
      {L"new", nullptr, nullptr, nullptr, true},
      {L"一二三四五六七八九十一二三四五六", nullptr, nullptr, nullptr, true},
      {L"一二三四五六七八九十一二三四五六七", nullptr, L"文件名不能超过32 个字符.", kYes, false},
      {L"a~b", nullptr, kForbidden, kYes, false},
      {L"a>b", nullptr, kForbidden, kYes, false},
  };
  for (const auto& c : cases) {
    CVQFileDialog dialog(FALSE, L"Quenlo", nullptr, nullptr, OFN_HIDEREADONLY, L"Theme File(*.theme)|*.theme||",
                         L"theme", true);
    const Outcome outcome = Type(dialog, c.typed, c.button, !c.accepted);
    EXPECT_EQ(outcome.message, c.replaced ? Shown(c.replaced) + L"文件已经存在。替换原文件?" : CString(c.message))
        << ToUtf8(c.typed);
    // Only emptiness is compared, because GetPathName returns the path without the label.
    EXPECT_EQ(outcome.path.IsEmpty(), !c.accepted) << ToUtf8(c.typed);
  }
}

// Nothing is enforced here: `foo` gets the default extension and meets the existing foo.png, while
// `foo.jpg` keeps its own and raises no question.
TEST_F(FileDialogTest, OtherFilesGetTheirExtensionBeforeTheQuestion) {
  folder.Write(L"foo.png", "x");
  const struct {
    const wchar_t *typed, *button, *result;
  } cases[] = {
      {L"foo", kNo, L""},
      {L"foo", kYes, L"foo.png"},
      {L"foo.jpg", nullptr, L"foo.jpg"},
      {L"bar", nullptr, L"bar.png"},
  };
  for (const auto& c : cases) {
    CVQFileDialog dialog(FALSE, L"", L"png", L"zolt_theme_preview.png", OFN_OVERWRITEPROMPT,
                         L"PNG File (*.png)|*.png||", L"", false);
    // An empty result marks a case in which the dialog stays open and has to be cancelled.
    const Outcome outcome = Type(dialog, c.typed, c.button, !*c.result);
    EXPECT_EQ(outcome.path, *c.result ? folder / c.result : CString()) << ToUtf8(c.typed);
  }
}

TEST_F(FileDialogTest, OpensOnlyFilesThatAreThere) {
  for (const wchar_t* name : {L"x.theme", L"x.medx", L"sub\\y.theme"}) folder.Write(name, "x");
  constexpr const wchar_t* kMissing = L"找不到文件，请确认该文件是否存在。";
  // X.THEME finds x.theme, as file names ignore case, and the result keeps the typed spelling. For
  // `sub` the dialog enters the folder instead of returning, so there is neither a message nor a
  // path.
  const struct {
    const wchar_t *typed, *message, *result;
  } cases[] = {
      {L"x", nullptr, L"x.theme"},       {L"x.medx", nullptr, L"x.medx"},
      {L"X.THEME", nullptr, L"X.THEME"}, {L"sub/y", nullptr, L"sub\\y.theme"},
      {L"missing", kMissing, L""},       {L"sub", nullptr, L""},
      {L"a~b", kForbidden, L""},
  };
  for (const auto& c : cases) {
    CVQFileDialog dialog(TRUE, L"Quenlo", L"theme", nullptr, OFN_FILEMUSTEXIST, L"Theme File (*.theme)|*.theme||",
                         L"theme", true);
    const Outcome outcome = Type(dialog, c.typed, c.message ? kYes : nullptr, !*c.result);
    EXPECT_EQ(outcome.message, CString(c.message)) << ToUtf8(c.typed);
    EXPECT_EQ(outcome.path, *c.result ? folder / c.result : CString()) << ToUtf8(c.typed);
  }
}

TEST(FileNameRules, QuestionsAboutLongNamesHaveLineBreaks) {
  // With the three characters of the drive the paths are 23, 43 and 73 long. The number of lines
  // is one more than the number of breaks.
  const struct { int characters, lines; } cases[] = {{20, 2}, {40, 3}, {70, 4}};
  for (const auto& c : cases) {
    const CString question = GetReplaceQuestion(L"C:\\" + CString(L'x', c.characters));
    EXPECT_EQ(std::count(question.begin(), question.end(), L'\n') + 1, c.lines) << c.characters;
  }
}
