#include "platform/window/keyboard.h"

#include <array>

#include "platform/qt/host.h"
#include "platform/window/input.h"
#include "platform/window/wnd.h"

namespace {
struct Key {
  bool down = false, toggled = false;
  HWND receiver = nullptr;  // the top-level window that got the press
};
std::array<Key, 256> keys;

// The text that an input method is composing in the focused window.
CString composed;
// What `EndComposing` has sent. Some input methods still commit the same text afterwards; that is ignored.
CString sentCharacters;

bool IsSystemKey(const InputEvent& event) {
  return event.alt && !event.control;
}

// With Ctrl, letters type their control characters. The desktop also sends control characters for some digits and
// punctuation; these are dropped.
CString TextOf(const InputEvent& event) {
  if (event.key == VK_DELETE) return {};
  if (!event.control || event.alt || event.key <= int{VK_ESCAPE}) return event.text;
  const bool isLetter = event.key >= 'A' && event.key <= 'Z';
  return isLetter && event.text < L" " ? event.text : CString();
}

// Sent, not posted: the window may be about to lose the focus.
void SendCharacters(HWND window, const CString& text) {
  for (const wchar_t character : text) SendMessage(window, WM_CHAR, character, 1);
}
}  // namespace

void SetKeyDown(int key, bool down) {
  Key& state = keys[key & 0xFF];
  if (down && !state.down) state.toggled = !state.toggled;
  state.down = down;
}

void SetModifiers(const InputEvent& event) {
  SetKeyDown(VK_SHIFT, event.shift);
  SetKeyDown(VK_CONTROL, event.control);
  SetKeyDown(VK_MENU, event.alt);
}

int16_t GetKeyState(int key) {
  const Key& state = keys[key & 0xFF];
  return static_cast<int16_t>((state.down ? 0x8000 : 0) | (state.toggled ? 1 : 0));
}

bool HandleKeyEvent(const InputEvent& event, MSG& message) {
  const bool repeats = event.kind == InputEvent::kKeyRepeat, isDown = event.kind != InputEvent::kKeyUp;
  const HWND target = GetFocus() ? GetFocus() : event.window;
  const auto wnd = FindWnd(target);
  if (!wnd) return false;
  if (isDown) {
    // If a held key closes its window, or opens another one, its repeats are not for the next window: they would answer
    // a question that has just appeared.
    const HWND topLevel = wnd->TopLevel().handle;
    HWND& receiver = keys[event.key & 0xFF].receiver;
    if (repeats && receiver != topLevel) return false;
    receiver = topLevel;
    SetKeyDown(event.key, true);
    sentCharacters.clear();
    message.typed = TextOf(event);
  }
  if (wnd->TopLevel().IsDisabled()) return false;
  message.hwnd = target;
  message.message = (IsSystemKey(event) ? WM_SYSKEYDOWN : WM_KEYDOWN) + (isDown ? 0 : 1);
  message.wParam = static_cast<WPARAM>(event.key);
  message.lParam = MAKELPARAM(1, repeats ? KF_REPEAT : 0);
  return true;
}

BOOL TranslateMessage(const MSG* message) {
  if (message->message != WM_KEYDOWN && message->message != WM_SYSKEYDOWN) return FALSE;
  const UINT kind = message->message == WM_KEYDOWN ? WM_CHAR : WM_SYSCHAR;
  for (const wchar_t character : message->typed) PostMessage(message->hwnd, kind, character, 1);
  return TRUE;
}

void OnComposedText(const InputEvent& event) {
  if (!event.preedit.IsEmpty()) sentCharacters.clear();
  if (!event.text.IsEmpty() && event.text == std::exchange(sentCharacters, {})) return;
  const auto wnd = FindWnd(GetFocus());
  if (!wnd || !wnd->textInput) return;
  composed = event.preedit;
  wnd->textInput->ShowPreedit(event.preedit, event.caret, event.parts);
  SendCharacters(wnd->handle, event.text);
}

void EndComposing() {
  CString characters = std::exchange(composed, {});
  const auto wnd = FindWnd(GetFocus());
  if (!wnd || !wnd->textInput) return;
  Host::ResetInputMethod();
  if (characters.IsEmpty()) return;
  wnd->textInput->ShowPreedit({}, 0, {});
  characters.Replace(L" ' ", L"");  // the separator that input methods put between syllables
  characters.Remove(L' ');
  sentCharacters = characters;
  SendCharacters(wnd->handle, characters);
}

void SetTextInput(HWND window, TextInput* input) {
  OnWindowThread(window, [&](Wnd& wnd) {
    wnd.textInput = input;
    if (GetFocus() == window) Host::UpdateInputMethod();
    return TRUE;
  });
}

void UpdateTextInput(HWND window) {
  if (GetFocus() == window) Host::UpdateInputMethod();
}
