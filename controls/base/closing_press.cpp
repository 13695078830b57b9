#include "controls/base/closing_press.h"

namespace controls {

// The desktop tells of the focus first and then of the press.
void ClosingPress::Remember(const CWnd* next, const CRect& button) {
  POINT mouse;
  GetCursorPos(&mouse);
  Forget();
  if (!next || !button.PtInRect(mouse)) return;
  state_ = kPressed;
  AddMessageFilter(Watch, this);
}

bool ClosingPress::UseUp() {
  const bool isRemembered = state_ != kNone;
  Forget();
  return isRemembered;
}

void ClosingPress::Forget() {
  if (state_ != kNone) RemoveMessageFilter(Watch, this);
  state_ = kNone;
}

// The press was released elsewhere when another one comes.
BOOL ClosingPress::Watch(MSG* message, void* context) {
  auto& press = *static_cast<ClosingPress*>(context);
  if (message->message == WM_LBUTTONUP) press.state_ = kReleased;
  if (message->message == WM_LBUTTONDOWN && press.state_ == kReleased) press.Forget();
  return FALSE;
}

}  // namespace controls
