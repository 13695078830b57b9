// A window whose messages a test records and handles.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "platform/gdi/dc.h"
#include "platform/window/queue.h"

class TestWindow {
 public:
  // Messages for which it returns nothing get the default handling.
  using Handler = std::function<std::optional<LRESULT>(HWND window, UINT message, WPARAM wParam, LPARAM lParam)>;

  TestWindow(DWORD style, const CRect& rect, HWND parent = nullptr, Handler handler = {}, DWORD exStyle = 0);
  ~TestWindow();
  TestWindow(const TestWindow&) = delete;
  TestWindow& operator=(const TestWindow&) = delete;

  operator HWND() const { return window_; }
  Handler handler;
  std::vector<UINT> seen;           // all its messages, in order
  int Count(UINT message) const;    // how often it came
  void PaintWith(COLORREF colour);  // fills the window with this colour from now on

 private:
  static LRESULT Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam);
  HWND window_ = nullptr;
};

void Fill(HDC dc, const CRect& rect, COLORREF colour);
