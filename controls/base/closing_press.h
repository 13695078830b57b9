// Buttons that open a pop-up and close it again.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// A press on the button takes the focus from its open pop-up, which hides. The click that ends this press must not open
// it again.
class ClosingPress {
 public:
  ClosingPress() = default;
  ClosingPress(const ClosingPress&) = delete;
  ClosingPress& operator=(const ClosingPress&) = delete;
  ~ClosingPress() { Clear(); }

  // The pop-up has lost the focus to `next`: null when that is another program's. `button` is its place on the screen.
  void OnFocusLost(const CWnd* next, const CRect& button);
  bool HandleClick();  // by a click: true when it ends the press that was remembered

 private:
  static BOOL OnMessage(MSG* message, void* press);
  void Clear();

  enum { kNone, kExpected, kReleased } state_ = kNone;
  DWORD closedAt_ = 0;
};

}  // namespace controls
