// The pixels of one window. Threads may draw on them while the window is resized and gets others.
#pragma once

#include <atomic>
#include <vector>

#include "platform/gdi/surface.h"

class WindowSurface : public Surface {
 public:
  WindowSurface(HWND window, int width, int height) : Surface(width, height), window_(window) {}

  HWND Window() const { return window_; }
  bool IsClear() const { return isClear_; }  // nobody has drawn on it yet
  void OnChanged(const RECT& area) override;
  // Below clear pixels lies the parent, and what is below it.
  void Read(const RECT& area, Surface& into) const override;

  struct Change {
    HWND window;
    CRect area;
  };
  static std::vector<Change> TakeChanges();  // of all windows since the last time

 private:
  const HWND window_;
  std::atomic<bool> isClear_ = true;
};
