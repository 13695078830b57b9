/*
 * Simulates typing, held keys and an input method, and checks what the windows' handlers receive.
 * The fixture gives the focus to a child window whose handler records characters and pressed keys.
 * Keys pass through HandleKeyEvent and TranslateMessage, while composed text passes through
 * OnComposedText and EndComposing to a TextInput that a test attaches. That object is local to its
 * test, so it has to be detached from the fixture's window before the test ends.
 */
#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"
#include "platform/window/text_input.h"

using Answer = std::optional<LRESULT>;

namespace {
class Keyboard : public testing::Test {
 protected:
  // The members exist by now, so messages caused by the focus change find the strings and lists
  // ready.
  Keyboard() { SetFocus(window); }
  // Declared before the windows, whose handler writes to it: it is then built before them and
  // destroyed after them.
  CString typed;
  std::vector<std::pair<UINT, WPARAM>> keys;
  const TestWindow top{WS_POPUP | WS_VISIBLE, {0, 0, 300, 200}};
  const TestWindow window{WS_CHILD | WS_VISIBLE, {20, 30, 200, 60}, top, [this](HWND, UINT message, WPARAM w, LPARAM) {
                            if (message == WM_CHAR) typed += static_cast<wchar_t>(w);
                            if (message == WM_KEYDOWN || message == WM_SYSKEYDOWN) keys.push_back({message, w});
                            return Answer();
                          }};
};

// Keeps only the latest call of ShowPreedit, so a test sees the state after the last change.
class Composer : public TextInput {
 public:
  bool CanCompose() const override { return true; }
  void ShowPreedit(const CString& text, int at, const std::vector<PreeditPart>& shown) override {
    preedit = text, caret = at, parts = shown;
  }
  CRect GetCaretRect() const override { return {7, 2, 8, 20}; }
  CString preedit;
  int caret = 0;
  std::vector<PreeditPart> parts;
};
}  // namespace

TEST_F(Keyboard, KeysAndWhatTheyType) {
  TypeText(L"a1中");
  PressKey(VK_BACK);
  // Ctrl+C types the control character 3, which TextOf keeps because C is a letter; Ctrl+1 below
  // types nothing.
  PressKey('C', kControl);
  EXPECT_EQ(typed, L"a1中\b\x03");
  typed.clear();
  PressKey(VK_LEFT);
  PressKey(VK_DELETE);
  PressKey(VK_TAB, kShift);
  PressKey('1', kControl);  // Ctrl makes it a command
  EXPECT_EQ(typed, L"\t");
  // With Alt the characters come as WM_SYSCHAR, so only the key is recorded.
  PressKey('X', kAlt);
  EXPECT_EQ(keys.back(), std::make_pair(UINT{WM_SYSKEYDOWN}, WPARAM{'X'}));
}

// A window may fetch WM_CHAR while it handles WM_KEYDOWN; keys that already wait must keep their order.
TEST_F(Keyboard, CharactersOfABusyMomentStayWithTheirKeys) {
  TestWindow page(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, top, [&](HWND self, UINT message, WPARAM, LPARAM) {
    MSG character;
    if (message == WM_APP) TypeText(L"abc");
    // Only characters fetched here are counted, since this handler ignores a WM_CHAR that is
    // dispatched to it. Each key must find its own character waiting and not those of later keys.
    while (message == WM_KEYDOWN && PeekMessage(&character, self, WM_CHAR, WM_CHAR, PM_REMOVE))
      typed += static_cast<wchar_t>(character.wParam);
    return Answer();
  });
  SetFocus(page);
  PostMessage(page, WM_APP);
  PumpMessages();
  EXPECT_EQ(typed, L"abc");
}

// A held key must not answer a question that has just appeared.
TEST_F(Keyboard, HeldKeyIsNotForTheNextWindow) {
  TestWindow question(WS_POPUP, {0, 100, 50, 150}, top);
  const TestWindow field(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, top, [&](HWND, UINT message, WPARAM, LPARAM) {
    if (message == WM_KEYDOWN) ShowWindow(question, SW_SHOW);
    return Answer();
  });
  SetFocus(field);
  // The first press shows the question. Its repeats still have `top` as their receiver, so
  // HandleKeyEvent drops them.
  HoldKey(VK_RETURN);
  EXPECT_EQ(question.Count(WM_KEYDOWN), 0);
  PressKey(VK_RETURN);
  EXPECT_EQ(question.Count(WM_KEYDOWN), 1);

  question.handler = [](HWND self, UINT message, WPARAM, LPARAM) {
    if (message == WM_KEYDOWN) ShowWindow(self, SW_HIDE);
    return Answer();
  };
  SetFocus(window);
  keys.clear();
  ShowWindow(question, SW_SHOW);
  // The other direction: the press hides the question, and the repeats must not reach the window
  // that gets the focus back.
  HoldKey(VK_ESCAPE);
  EXPECT_TRUE(keys.empty());
  HoldKey(VK_LEFT);
  // No window opens or closes here, so the press and its repeats all arrive, three messages in
  // all.
  EXPECT_EQ(keys.size(), 3u);
}

TEST_F(Keyboard, StateIsThatOfTheMessageBeingHandled) {
  // A pressed key sets the top bit of the 16-bit result, which makes it negative.
  EXPECT_GE(GetKeyState(VK_SHIFT), 0);
  bool held = false;
  const TestWindow other(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, top, [&](HWND, UINT message, WPARAM, LPARAM) {
    if (message == WM_KEYDOWN) held = GetKeyState(VK_CONTROL) < 0;
    return Answer();
  });
  SetFocus(other);
  PressKey('A', kControl);
  EXPECT_TRUE(held);
  SetFocus(nullptr);  // another program gets the release of Ctrl
  EXPECT_GE(GetKeyState(VK_CONTROL), 0);
}

TEST_F(Keyboard, InputMethodComposesThenCommits) {
  Composer composer;
  SetTextInput(window, &composer);
  ComposeText(L"ni hao");
  EXPECT_EQ(composer.preedit, L"ni hao");
  // The caret stands behind the six characters of the text, the space included.
  EXPECT_EQ(composer.caret, 6);
  ASSERT_EQ(composer.parts.size(), 1u);
  EXPECT_EQ(composer.parts[0].length, 6);
  EXPECT_EQ(typed, L"");
  CommitText(L"你好😀");
  EXPECT_EQ(composer.preedit, L"");
  EXPECT_EQ(typed, L"你好😀");
  EXPECT_EQ(InputMethodCaret(), CRect(27, 32, 28, 50));  // in the coordinates of the desktop's window
  // The window outlives the composer, so it must not keep the pointer.
  SetTextInput(window, nullptr);
}

TEST_F(Keyboard, WhatIsComposedIsKeptWhenSomethingElseIsUsed) {
  Composer composer;
  SetTextInput(window, &composer);
  const TestWindow button(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, top);  // does not take the focus
  const TestWindow dialog(WS_POPUP, {0, 100, 50, 150}, top);
  const struct {
    const char* what;
    std::function<void()> act;
  } cases[] = {
      {"another window gets the focus", [&] { SetFocus(top); }},
      {"a click on a button", [&] { Click(button, CPoint(5, 5)); }},
      {"a dialog opens", [&] { ShowWindow(dialog, SW_SHOW); }},
      {"the window is disabled", [&] { EnableWindow(window, FALSE); }},
  };
  for (const auto& c : cases) {
    // Each case starts with the window enabled and focused, whatever the one before it did.
    EnableWindow(window, TRUE);
    SetFocus(window);
    typed.clear();
    ComposeText(L"qu xi ' an");
    c.act();
    // EndComposing removes the separator with its spaces, then the other spaces: "qu xi ' an"
    // becomes "qu xian", then "quxian".
    EXPECT_EQ(typed, L"quxian") << c.what;
    EXPECT_EQ(composer.preedit, L"") << c.what;
  }
  SetTextInput(window, nullptr);
}

// Some input methods still commit a text after they were reset.
TEST_F(Keyboard, WhatWasComposedComesOnce) {
  Composer composer, other;
  SetTextInput(window, &composer);
  // Shares the handler of the first window, so a text that came twice would show up in `typed`
  // whichever window got it.
  const TestWindow next(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, top, window.handler);
  SetTextInput(next, &other);
  ComposeText(L"wqvb");
  SetFocus(next);
  // The focus change has already sent this text to the first window. The late commit equals what
  // was sent, so it is dropped.
  CommitText(L"wqvb");
  EXPECT_EQ(typed, L"wqvb");
  // A new composition clears the remembered text, so the same letters count again when they are
  // committed.
  ComposeText(L"wqvb");
  CommitText(L"wqvb");
  EXPECT_EQ(typed, L"wqvbwqvb");
  SetTextInput(window, nullptr);
}
