// A window from the inside: a node of the tree, with its pixels and what of them must be painted again.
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
  std::shared_ptr<MessageQueue> queue;  // of the thread that it belongs to
  WNDCLASS windowClass;
  std::atomic<WNDPROC> procedure = nullptr;
  DWORD style = 0, exStyle = 0;  // hold WS_VISIBLE and WS_DISABLED too
  int id = 0;
  CString text;
  std::map<CString, HANDLE> properties;

  Wnd* parent = nullptr;       // null for top-level windows
  Wnd* owner = nullptr;        // of a pop-up: always a top-level window
  std::vector<Wnd*> children;  // topmost first
  CRect rect;                  // on the parent's client area, or on the screen

  bool isMessageOnly = false;
  bool attaching = false;  // still before its first message
  bool destroying = false;
  std::optional<CSize> toldSize;  // with WM_SIZE

  std::shared_ptr<WindowSurface> surface;  // of the whole window, made at the first drawing
  gdi::Shape invalid;                      // what WM_PAINT will paint, in client coordinates
  gdi::Shape erase;                        // the part of it that starts clear
  bool painted = false;                    // the running WM_PAINT has dealt with it
  bool frameInvalid = true;                // the border
  bool redraw = true;                      // WM_SETREDRAW
  std::optional<gdi::Shape> shape;         // set with SetWindowRgn
  BYTE alpha = 255;                        // of a layered window

  std::unique_ptr<Host> host;          // the desktop's window, made when a top-level window is first shown
  Mailbox::Clock::time_point shownAt;  // of a top-level window
  HWND lastFocus = nullptr;            // of a top-level window: gets the focus back when it is activated
  HICON icon = nullptr;                // of a top-level window
  TextInput* textInput = nullptr;

  Wnd();
  ~Wnd();

  bool IsVisible() const { return style & WS_VISIBLE; }
  bool IsDisabled() const { return style & WS_DISABLED; }
  bool IsMinimized() const { return style & WS_MINIMIZE; }
  bool IsShown() const;         // with all its parents
  int Border() const;           // on each side, round the client area
  CRect Client() const;         // begins at 0, 0
  CPoint ScreenOrigin() const;  // of the whole window
  CPoint ClientOrigin() const;  // of the client area, on the screen
  Wnd& TopLevel();
  bool IsOwnedBy(const Wnd& other) const;  // also through others
  // Drawn over its owners' windows instead of having one of the desktop: a shade needs no compositing manager then.
  bool IsOverlay() const { return !parent && owner && exStyle & WS_EX_LAYERED; }
};

std::shared_ptr<Wnd> FindWnd(HWND window);
inline HWND HandleOf(const Wnd* wnd) {
  return wnd ? wnd->handle : nullptr;
}

// Handles of windows, for loops in which any of them may be destroyed.
std::vector<HWND> HandlesOf(const std::vector<Wnd*>& windows);

// The top-level windows of the window thread, topmost first.
std::vector<Wnd*>& TopLevelWindows();

// The one place where calls for windows of another thread are handed over. `work(Wnd&)` runs on the window's thread;
// without the window the result is 0.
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
