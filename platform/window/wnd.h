// The data of a window: its place in the tree, its pixels, and the area that must be painted again.
#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "platform/gdi/shape.h"
#include "platform/gdi/surface.h"
#include "platform/window/message_queue.h"
#include "platform/window/window.h"

class Host;
class TextInput;
class WindowSurface;

struct Wnd {
  HWND handle = nullptr;
  std::shared_ptr<MessageQueue> queue;  // the queue of its thread
  WNDCLASS windowClass;
  std::atomic<WNDPROC> procedure = nullptr;
  DWORD style = 0, exStyle = 0;  // `style` includes WS_VISIBLE and WS_DISABLED
  int id = 0;
  CString text;
  std::map<CString, HANDLE> properties;

  Wnd* parent = nullptr;       // null for top-level windows
  Wnd* owner = nullptr;        // for a pop-up; always a top-level window
  std::vector<Wnd*> children;  // topmost first
  CRect rect;                  // in the parent's client area, or on the screen

  bool isMessageOnly = false;
  bool attaching = false;  // before its first message
  bool destroying = false;
  std::optional<CSize> sentSize;  // the size in the last WM_SIZE

  std::shared_ptr<WindowSurface> surface;  // covers the whole window; created at the first drawing
  gdi::Shape invalid;                      // the area that the next WM_PAINT will paint, in client coordinates
  gdi::Shape erase;                        // the part of `invalid` that is erased first
  bool painted = false;                    // BeginPaint was called during the current WM_PAINT
  bool frameInvalid = true;                // the border must be drawn again
  bool redraw = true;                      // WM_SETREDRAW
  std::optional<gdi::Shape> shape;         // set with SetWindowRgn
  BYTE alpha = 255;                        // of a layered window

  std::unique_ptr<Host> host;          // the desktop's window; created when a top-level window is first shown
  Mailbox::Clock::time_point shownAt;  // of a top-level window
  HWND lastFocus = nullptr;            // of a top-level window: gets the focus when that is activated
  HICON icon = nullptr;                // of a top-level window
  TextInput* textInput = nullptr;

  Wnd();
  ~Wnd();

  bool IsVisible() const { return style & WS_VISIBLE; }
  bool IsDisabled() const { return style & WS_DISABLED; }
  bool IsMinimized() const { return style & WS_MINIMIZE; }
  bool IsShown() const;         // visible with all its parents, and no owner is minimised
  int Border() const;           // width of the border around the client area
  CRect Client() const;         // begins at 0, 0
  CPoint ScreenOrigin() const;  // of the whole window
  CPoint ClientOrigin() const;  // of the client area, on the screen
  Wnd& TopLevel();
  bool IsOwnedBy(const Wnd& other) const;  // also if owned by a window that `other` owns
  // True for a layered pop-up: it is drawn over its owners' windows and has no desktop window, so that it can be
  // translucent on any desktop.
  bool IsOverlay() const { return !parent && owner && exStyle & WS_EX_LAYERED; }
};

std::shared_ptr<Wnd> FindWnd(HWND window);
inline HWND HandleOf(const Wnd* wnd) {
  return wnd ? wnd->handle : nullptr;
}

// Handles of windows, for loops in which any of them may be destroyed.
std::vector<HWND> HandlesOf(const std::vector<Wnd*>& windows);

// The top-level windows, topmost first.
std::vector<Wnd*>& TopLevelWindows();

// Every call for a window of another thread passes through this function. `work(Wnd&)` runs on the window's thread; the
// result is 0 if the window does not exist.
template <class Work>
auto OnWindowThread(HWND window, const Work& work) {
  using Result = decltype(work(std::declval<Wnd&>()));
  Result result{};
  auto wnd = FindWnd(window);
  if (!wnd) return SetLastError(ERROR_INVALID_WINDOW_HANDLE), result;
  if (wnd->queue->mailbox->IsMine()) return work(*wnd);
  wnd->queue->mailbox->Run([&] {
    if (FindWnd(window)) result = work(*wnd);
  });
  return result;
}
