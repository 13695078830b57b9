/*
 * Drives a live edit control with simulated keys, mouse, clipboard and input method, then checks
 * its text, its notifications to the parent and its pixels. SetUp makes the parent page once per
 * test, and Open puts a new edit into it, as often as a test needs. The helpers for typing and
 * composing name no window, so a test calls Open first to give the edit the focus. Tables of cases
 * share one fixture, and Open is what separates one case from the next.
 */
#include <gtest/gtest.h>

#include <QClipboard>
#include <QGuiApplication>
#include <QImage>

#include "platform/classes/controls.h"
#include "platform/controls/clipboard.h"
#include "platform/controls/edit_text.h"
#include "platform/controls/look.h"
#include "platform/testing/driver.h"

namespace {

// Refuses blanks and some special characters, like an edit for names.
class NameEdit : public CEdit {
 public:
  int refused = 0;

 protected:
  // Handing a character on to CEdit is what inserts it, so a refused one leaves no trace but the
  // count. wcschr also finds the terminator, so a character of 0 is refused too.
  void OnChar(UINT character, UINT repeat, UINT flags) {
    if (wcschr(L" <>&", static_cast<wchar_t>(character))) {
      ++refused;
    } else {
      CEdit::OnChar(character, repeat, flags);
    }
  }
  DECLARE_MESSAGE_MAP()
};
BEGIN_MESSAGE_MAP(NameEdit, CEdit)
  ON_WM_CHAR()
END_MESSAGE_MAP()

class Page : public CWnd {
 public:
  // One letter for each notification in order of arrival, so "uc" means an update followed by a
  // change.
  std::wstring received;

 protected:
  void OnUpdate() { received += L'u'; }
  void OnChange() { received += L'c'; }
  DECLARE_MESSAGE_MAP()
};
BEGIN_MESSAGE_MAP(Page, CWnd)
  ON_EN_UPDATE(1, &Page::OnUpdate)
  ON_EN_CHANGE(1, &Page::OnChange)
END_MESSAGE_MAP()

class Edits : public testing::Test {
 protected:
  void SetUp() override { page_.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 200, 120), nullptr, 0); }
  // The id 1 must match the entries in Page's message map. The log is cleared last because
  // SetWindowText itself notifies the page.
  void Open(DWORD style, const wchar_t* text = L"") {
    edit_.DestroyWindow();
    edit_.Create(style | WS_VISIBLE | WS_BORDER, CRect(0, 0, 200, 100), &page_, 1);
    edit_.SetWindowText(text);
    edit_.SetFocus();
    // Selects everything, so typing replaces the initial text unless a case first moves the caret
    // with Home, End or SetSel.
    edit_.SetSel(0, -1);
    page_.received.clear();
  }
  CString Text() const {
    CString text;
    edit_.GetWindowText(text);
    return text;
  }
  int Ink(COLORREF colour) const {  // pixels of this colour
    const Surface look = Look(edit_);
    int count = 0;
    for (int y = 0; y < look.Height(); ++y)
      for (int x = 0; x < look.Width(); ++x) {
        // A pixel holds red in bits 16 to 23 and blue lowest, while COLORREF has red lowest, hence
        // the rebuilding. Only exact matches count, not the blended pixels at the edges of
        // letters.
        const uint32_t word = look.Row(y)[x];
        count += RGB(word >> 16 & 0xFF, word >> 8 & 0xFF, word & 0xFF) == colour;
      }
    return count;
  }

  Page page_;
  NameEdit edit_;
};

// One full round of an input method: a provisional text, then the word that takes its place. Two
// rounds must give two undo steps.
void Compose(const wchar_t* word) {
  ComposeText(L"...");
  CommitText(word);
}

// The pixels stay unset, since only the kind of content matters.
void CopyPicture() {
  QGuiApplication::clipboard()->setImage(QImage(2, 2, QImage::Format_RGB32));
}

}  // namespace

TEST_F(Edits, KeysAndStyles) {
  const struct {
    const char* what;
    DWORD style;
    CString text;
    std::function<void()> act;
    CString result;
  } cases[] = {
      {"typing replaces what is selected", 0, L"old", [] { TypeText(L"new"); }, L"new"},
      {"Backspace and Delete", 0, L"abcd",
       [] { PressKey(VK_HOME), PressKey(VK_RIGHT), PressKey(VK_BACK), PressKey(VK_RIGHT), PressKey(VK_DELETE); },
       L"bd"},
      {"Shift selects", 0, L"abcd",
       [] { PressKey(VK_END), PressKey(VK_LEFT, kShift), PressKey(VK_LEFT, kShift), TypeText(L"x"); }, L"abx"},
      {"whole words", 0, L"one two", [] { PressKey(VK_END), PressKey(VK_LEFT, kControl | kShift), PressKey(VK_BACK); },
       L"one "},
      {"cut and paste", 0, L"ab", [] { PressKey('X', kControl), PressKey('V', kControl), PressKey('V', kControl); },
       L"abab"},
      {"a word back", 0, L"one two  ", [] { PressKey(VK_END), PressKey(VK_BACK, kControl); }, L"one "},
      {"a line break is a word", ES_MULTILINE, L"one\r\ntwo",
       [] { PressKey(VK_END), PressKey(VK_BACK, kControl), PressKey(VK_BACK, kControl); }, L"one"},
      {"a picture is no text", 0, L"ab", [] { CopyPicture(), PressKey('V', kControl), PressKey(VK_INSERT, kShift); },
       L"ab"},
      {"undo takes back what was typed at once", 0, L"ab", [] { TypeText(L"xyz"), PressKey('Z', kControl); }, L"ab"},
      {"undo takes back the last word that was composed", 0, L"",
       [] { Compose(L"你好"), Compose(L"世界"), PressKey('Z', kControl); }, L"你好"},
      {"undo stores a hundred steps", 0, std::wstring(150, L'a'),
       [] {
         PressKey(VK_END);
         for (int i = 0; i < 150; ++i) PressKey(VK_BACK);
         // Each Backspace stores a step, but only the last 100 of the 150 survive. Undoing them
         // leads from no letters back to 100, and the other 50 undos find nothing.
         for (int i = 0; i < 150; ++i) PressKey('Z', kControl);
       },
       std::wstring(100, L'a')},
      {"numbers only", ES_NUMBER, L"", [] { TypeText(L"1a2b3"); }, L"123"},
      {"read-only", ES_READONLY, L"ab", [] { TypeText(L"x"), PressKey(VK_BACK), PressKey('X', kControl); }, L"ab"},
      {"one line has no breaks", 0, L"", [] { TypeText(L"a"), PressKey(VK_RETURN), TypeText(L"b"); }, L"ab"},
      {"many lines", ES_MULTILINE, L"", [] { TypeText(L"a"), PressKey(VK_RETURN), TypeText(L"b"); }, L"a\r\nb"},
      {"a break is deleted whole", ES_MULTILINE, L"a\r\nb",
       [] { PressKey(VK_END), PressKey(VK_HOME), PressKey(VK_BACK); }, L"ab"},
      {"up and down", ES_MULTILINE, L"aa\r\nb\r\ncc",
       [] { PressKey(VK_END), PressKey(VK_UP), PressKey(VK_UP), TypeText(L"x"); }, L"aax\r\nb\r\ncc"},
      {"a handler refuses letters", 0, L"", [] { TypeText(L"a <b>&c"); }, L"abc"},
  };
  for (const auto& c : cases) {
    Open(c.style, c.text);
    c.act();
    // EXPECT lets the remaining cases run after a failure, and the label tells which one failed.
    EXPECT_EQ(Text(), c.result) << c.what;
  }
}

// While it is composed, 你好 is shown underlined and is not yet part of the text.
TEST_F(Edits, InputMethod) {
  for (const DWORD style : {DWORD{0}, DWORD{ES_MULTILINE}}) {
    Open(style, L"ab");
    // Selects the "b", which stays in the text during composition and is replaced only by the
    // commit.
    edit_.SetSel(1, 2);
    ComposeText(L"你好");
    EXPECT_EQ(Text(), L"ab");
    // Must be counted before the commit. Afterwards the same characters are shown, so the
    // difference comes from the underline; the margin of 20 pixels keeps small differences from
    // passing.
    const int composed = Ink(look::kInk);
    CommitText(L"你好");
    EXPECT_EQ(Text(), L"a你好") << "it took the place of the selection";
    EXPECT_GT(composed, Ink(look::kInk) + 20) << "the line under it is gone";

    ComposeText(L"xie");
    ComposeText(L"");
    EXPECT_EQ(Text(), L"a你好");
  }
}

// An input method's list of candidates would show the password.
TEST_F(Edits, PasswordsAreNotComposed) {
  Open(0);
  EXPECT_NE(InputMethodCaret(), CRect());
  Open(ES_PASSWORD);
  // An empty rectangle means that the edit offers the input method no caret. Plain typing has to
  // work all the same, even for é.
  EXPECT_EQ(InputMethodCaret(), CRect());
  TypeText(L"é1");
  EXPECT_EQ(Text(), L"é1");
}

TEST_F(Edits, TellEveryChange) {
  for (const DWORD style : {DWORD{0}, DWORD{ES_MULTILINE}}) {
    Open(style);
    edit_.SetWindowText(L"by code");
    EXPECT_EQ(page_.received, L"uc");
    TypeText(L"x");
    // The log goes on growing within one round: the typed letter adds a second pair, and moving
    // the caret adds none.
    EXPECT_EQ(page_.received, L"ucuc");
    PressKey(VK_LEFT);
    EXPECT_EQ(page_.received, L"ucuc");
  }
}

TEST_F(Edits, LimitHoldsForPeopleOnly) {
  Open(0);
  edit_.SetLimitText(3);
  TypeText(L"12345");
  EXPECT_EQ(Text(), L"123");
  SetClipboardText(L"abcdef");
  // Replacing the "3" leaves two characters, so the limit of 3 has room for just the first of the
  // six pasted ones.
  edit_.SetSel(2, 3);
  PressKey('V', kControl);
  EXPECT_EQ(Text(), L"12a");
  edit_.SetWindowText(L"by code");
  EXPECT_EQ(Text(), L"by code");
  // Deleting "by " leaves four characters, still above the limit, and must be allowed
  // nevertheless.
  edit_.SetSel(0, 3);
  PressKey(VK_DELETE);
  EXPECT_EQ(Text(), L"code") << "what is too long can be shortened";
}

TEST_F(Edits, MouseSelects) {
  Open(0, L"one two three");
  DoubleClick(edit_, {45, 50});
  PressKey('C', kControl);
  // A double click also takes the blanks after the word, so they are trimmed here.
  EXPECT_EQ(GetClipboardText().Trim(), L"two");
  MoveMouse(edit_, {199, 50});
  PressMouse();
  // The drag ends left of the window, where the edit must still follow the mouse and select up to
  // the start.
  MoveMouse(edit_, {-20, 50});
  ReleaseMouse();
  PressKey('C', kControl);
  EXPECT_EQ(GetClipboardText(), L"one two three");
}

TEST_F(Edits, ADoubleClickSelectsAWordOfItsLine) {
  // The 30 extra line feeds make the text taller than the edit, so that the scroll bar has
  // something to scroll.
  Open(ES_MULTILINE | WS_VSCROLL, L"one two\r\n\r\n  three" + CString(L'\n', 30));
  const struct {
    CPoint at;
    const wchar_t* selected;
  } cases[] = {
      {{12, 12}, L"one "}, {{45, 12}, L"two"},   {{150, 12}, L"two"},
      {{12, 28}, L""},     {{30, 44}, L"three"}, {{192, 90}, L""},  // the scroll bar
  };
  for (const auto& c : cases) {
    // Set anew for each case, or the word copied in the case before could pass for this result.
    SetClipboardText(L"");
    edit_.SetSel(0, 0);
    DoubleClick(edit_, c.at);
    PressKey('C', kControl);
    EXPECT_EQ(GetClipboardText(), c.selected) << c.at.x << " " << c.at.y;
  }
}

TEST_F(Edits, CaretGoesToTheNewLine) {
  Open(ES_MULTILINE, L"a");
  PressKey(VK_END);
  const CRect before = InputMethodCaret();
  PressKey(VK_RETURN);
  // Lines follow each other without a gap, so the new caret begins where the old one ended. It
  // also stands further left, as no "a" precedes it.
  EXPECT_EQ(InputMethodCaret().top, before.bottom);
  EXPECT_LT(InputMethodCaret().left, before.left);
}

TEST_F(Edits, SecretStaysSecret) {
  Open(ES_PASSWORD, L"hidden");
  // A known text on the clipboard reveals any copying. Everything in the edit is selected, so both
  // keys would have something to take.
  SetClipboardText(L"before");
  PressKey('C', kControl);
  PressKey('X', kControl);
  EXPECT_EQ(GetClipboardText(), L"before");
  EXPECT_EQ(Text(), L"hidden");
}
