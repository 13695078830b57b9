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

// What an input method shows in the focused window.
CString composed;
// What the window got of it when the composing was ended. Some methods hand the same over a moment later.
CString taken;

bool IsSystemKey(const InputEvent& event) {
  return event.alt && !event.control;
}

// With Ctrl a key is a command, whatever stands on it. The desktop tells some digits and signs as control characters.
CString TextOf(const InputEvent& event) {
  if (event.key == VK_DELETE) return {};
  if (!event.control || event.alt || event.key <= int{VK_ESCAPE}) return event.text;
  const bool isLetter = event.key >= 'A' && event.key <= 'Z';
  return isLetter && event.text < L" " ? event.text : CString();
}

// At once: the window may be about to lose the focus.
void Enter(HWND window, const CString& text) {
  for (const wchar_t letter : text) SendMessage(window, WM_CHAR, letter, 1);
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

bool TakeKey(const InputEvent& event, MSG& message) {
  const bool repeats = event.kind == InputEvent::kKeyRepeat, isDown = event.kind != InputEvent::kKeyUp;
  const HWND target = GetFocus() ? GetFocus() : event.window;
  const auto wnd = FindWnd(target);
  if (!wnd) return false;
  if (isDown) {
    // A key that is held down while its window closes, or opens another one, is not meant for the next: it would answer
    // a question that nobody has read.
    const HWND topLevel = wnd->TopLevel().handle;
    HWND& receiver = keys[event.key & 0xFF].receiver;
    if (repeats && receiver != topLevel) return false;
    receiver = topLevel;
    SetKeyDown(event.key, true);
    taken.clear();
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
  for (const wchar_t letter : message->typed) PostMessage(message->hwnd, kind, letter, 1);
  return TRUE;
}

void TakeComposedText(const InputEvent& event) {
  if (!event.preedit.IsEmpty()) taken.clear();
  if (!event.text.IsEmpty() && event.text == std::exchange(taken, {})) return;
  const auto wnd = FindWnd(GetFocus());
  if (!wnd || !wnd->textInput) return;
  composed = event.preedit;
  wnd->textInput->ShowPreedit(event.preedit, event.caret, event.parts);
  Enter(wnd->handle, event.text);
}

void EndComposing() {
  CString letters = std::exchange(composed, {});
  const auto wnd = FindWnd(GetFocus());
  if (!wnd || !wnd->textInput) return;
  Host::ResetInputMethod();
  if (letters.IsEmpty()) return;
  wnd->textInput->ShowPreedit({}, 0, {});
  letters.Replace(L" ' ", L"");  // what stands between syllables
  letters.Remove(L' ');
  taken = letters;
  Enter(wnd->handle, letters);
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
