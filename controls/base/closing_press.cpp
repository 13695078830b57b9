#include "controls/base/closing_press.h"

#include "platform/base/clock.h"

namespace controls {

// The loss of the focus arrives before the mouse press that caused it.
void ClosingPress::OnFocusLost(const CWnd* next, const CRect& button) {
  POINT mouse;
  GetCursorPos(&mouse);
  Clear();
  if (!next || !button.PtInRect(mouse)) return;
  state_ = kExpected;
  closedAt_ = GetTickCount();
  AddMessageFilter(OnMessage, this);
}

bool ClosingPress::HandleClick() {
  const bool isOver = state_ == kReleased;
  Clear();
  return isOver;
}

void ClosingPress::Clear() {
  if (state_ != kNone) RemoveMessageFilter(OnMessage, this);
  state_ = kNone;
}

// A second press means that the first was not released on the button. A press after more than 300 ms did not close the
// pop-up: a window that opened had taken the focus from it.
BOOL ClosingPress::OnMessage(MSG* message, void* context) {
  constexpr DWORD kLongest = 300;  // ms
  auto& press = *static_cast<ClosingPress*>(context);
  if (message->message == WM_LBUTTONUP) press.state_ = kReleased;
  if (message->message != WM_LBUTTONDOWN) return FALSE;
  if (press.state_ == kReleased || GetTickCount() - press.closedAt_ > kLongest) press.Clear();
  return FALSE;
}

}  // namespace controls
