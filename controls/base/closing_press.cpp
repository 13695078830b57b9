#include "controls/base/closing_press.h"

#include "platform/base/clock.h"

namespace controls {

// The desktop tells of the focus first and then of the press.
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

// When another press comes, the first one was released elsewhere. A press that comes late did not close the pop-up: a
// window that opened had taken the focus from it.
BOOL ClosingPress::OnMessage(MSG* message, void* context) {
  constexpr DWORD kLongest = 300;  // ms
  auto& press = *static_cast<ClosingPress*>(context);
  if (message->message == WM_LBUTTONUP) press.state_ = kReleased;
  if (message->message != WM_LBUTTONDOWN) return FALSE;
  if (press.state_ == kReleased || GetTickCount() - press.closedAt_ > kLongest) press.Clear();
  return FALSE;
}

}  // namespace controls
