// For buttons that open a pop-up with the first click, and close it with the second.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// Pressing the button takes the focus from its open pop-up, which then hides. Releasing the button must not open it
// again.
class ClosingPress {
 public:
  ClosingPress() = default;
  ClosingPress(const ClosingPress&) = delete;
  ClosingPress& operator=(const ClosingPress&) = delete;
  ~ClosingPress() { Clear(); }

  // Call this when the pop-up loses the focus. `next`: the window that gets it, null for one of another program;
  // `button`: in screen coordinates.
  void OnFocusLost(const CWnd* next, const CRect& button);
  bool HandleClick();  // true: this click ends the press that closed the pop-up, so do not open it again

 private:
  static BOOL OnMessage(MSG* message, void* press);
  void Clear();

  enum { kNone, kExpected, kReleased } state_ = kNone;
  DWORD closedAt_ = 0;
};

}  // namespace controls
