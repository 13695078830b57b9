// A main window for the controls of a test. Stores their messages.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "platform/classes/wnd.h"
#include "platform/testing/driver.h"
#include "platform/window/queue.h"

namespace controls {

class TestHost : public CWnd {
 public:
  explicit TestHost(CSize size = {400, 300}, COLORREF background = RGB(255, 255, 255)) : background_(background) {
    CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(CPoint(100, 100), size), nullptr, 0);
  }

  // Repaints only this window, not its children.
  void SetBackground(COLORREF colour) {
    background_ = colour;
    Invalidate();
    PumpMessages();
  }

  // The messages from its controls: WM_COMMAND, and those from WM_USER on.
  struct Notice {
    UINT message;
    WPARAM wParam;
    bool operator==(const Notice&) const = default;
  };
  std::vector<Notice> notices;

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_COMMAND || (message >= WM_USER && message < 0x8000)) notices.push_back({message, wParam});
    if (message == WM_ERASEBKGND) {
      PaintBackground(MessageDC(wParam));
      return TRUE;
    }
    return CWnd::WindowProc(message, wParam, lParam);
  }

 protected:
  virtual void PaintBackground(CDC* dc) {
    CRect client;
    GetClientRect(client);
    dc->FillSolidRect(client, background_);
  }

 private:
  COLORREF background_;
};

// Moves the mouse over the control, and waits until it gets WM_MOUSEHOVER.
inline void Hover(HWND control, POINT at = {5, 5}) {
  bool hasNoticed = false;
  const MessageFilter watch = [](MSG* message, void* noticed) -> BOOL {
    if (message->message == WM_MOUSEHOVER) *static_cast<bool*>(noticed) = true;
    return FALSE;
  };
  AddMessageFilter(watch, &hasNoticed);
  MoveMouse(control, at);
  EXPECT_TRUE(PumpUntil([&] { return hasNoticed; })) << "the mouse was there already";
  PumpMessages();
  RemoveMessageFilter(watch, &hasNoticed);
}

inline bool operator==(const Surface& a, const Surface& b) {
  return a.Width() == b.Width() && a.Height() == b.Height() &&
         std::equal(a.Row(0), a.Row(0) + size_t{1} * a.Width() * a.Height(), b.Row(0));
}

}  // namespace controls
