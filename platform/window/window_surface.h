// The pixels of one window. A resized window gets a new surface; other threads may still draw on the old one.
#pragma once

#include <atomic>
#include <vector>

#include "platform/gdi/surface.h"

class WindowSurface : public Surface {
 public:
  WindowSurface(HWND window, int width, int height) : Surface(width, height), window_(window) {}

  HWND Window() const { return window_; }
  bool IsClear() const { return isClear_; }  // nothing was drawn yet
  void OnChanged(const RECT& area) override;
  // Copies what is visible of the area: where this window is transparent, its parents show through.
  void Read(const RECT& area, Surface& into) const override;

  struct Change {
    HWND window;
    CRect area;
  };
  static std::vector<Change> TakeChanges();  // all changes since the last call, for all windows

 private:
  const HWND window_;
  std::atomic<bool> isClear_ = true;
};
