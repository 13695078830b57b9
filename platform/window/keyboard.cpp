#include "platform/window/keyboard.h"

#include <array>

#include "platform/qt/host.h"
#include "platform/window/input.h"
#include "platform/window/wnd.h"

namespace {
struct Key {
  bool down = false, toggled = false;
};
std::array<Key, 256> keys;

// What the last pressed key types: a message has no room for it.
CString typed;

// What an input method shows in the focused window.
CString composed;

bool IsSystemKey(const InputEvent& event) {
  return event.alt && !event.control;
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
  const bool isDown = event.kind == InputEvent::kKeyDown;
  SetKeyDown(event.key, isDown);
  const HWND target = GetFocus() ? GetFocus() : event.window;
  const auto wnd = FindWnd(target);
  if (!wnd || wnd->TopLevel().IsDisabled()) return false;
  if (isDown) typed = event.key == VK_DELETE ? CString() : event.text;
  message.hwnd = target;
  message.message = (IsSystemKey(event) ? WM_SYSKEYDOWN : WM_KEYDOWN) + (isDown ? 0 : 1);
  message.wParam = static_cast<WPARAM>(event.key);
  message.lParam = 1;
  return true;
}

BOOL TranslateMessage(const MSG* message) {
  if (message->message != WM_KEYDOWN && message->message != WM_SYSKEYDOWN) return FALSE;
  const UINT kind = message->message == WM_KEYDOWN ? WM_CHAR : WM_SYSCHAR;
  for (const wchar_t letter : std::exchange(typed, {})) PostMessage(message->hwnd, kind, letter, 1);
  return TRUE;
}

void TakeComposedText(const InputEvent& event) {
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
