// The default handling of messages.
#include "platform/gdi/dc.h"
#include "platform/qt/host.h"
#include "platform/window/focus.h"
#include "platform/window/input.h"
#include "platform/window/keyboard.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
constexpr UINT kCommandMask = 0xFFF0;  // the lowest bits say how the command was given

// Moves the window with the mouse until the button is released or the capture is lost. If the desktop can move windows
// itself, it takes over, but only once the mouse moves: after a mere click it would go on without a pressed button.
void MoveByMouse(Wnd& wnd) {
  const HWND window = wnd.handle;
  const CPoint start = PointerPosition();
  // The distance from the window's corner to the mouse stays constant. With the corner at (100,
  // 100) and the press at (130, 110) it is (30, 10), so a mouse at (150, 140) puts the corner at
  // (120, 130).
  const CSize grip = start - wnd.rect.TopLeft();
  SetCapture(window);
  MSG message;
  while (GetCapture() == window) {
    // WM_QUIT has ended only this inner loop, so it is posted again for the outer one.
    if (!GetMessage(&message)) return PostQuitMessage(static_cast<int>(message.wParam));
    if (message.message == WM_LBUTTONUP) {
      ReleaseCapture();
    } else if (message.message != WM_MOUSEMOVE) {
      // Other windows keep painting and reacting during the move. If a handler destroys this
      // window, its capture is released and the loop ends.
      DispatchMessage(&message);
    } else if (start != message.pt && wnd.host && wnd.host->StartMove()) {
      SetKeyDown(VK_LBUTTON, false);
      ReleaseCapture();
    } else {
      SetWindowPos(window, nullptr, message.pt.x - grip.cx, message.pt.y - grip.cy, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    }
  }
}

LRESULT DoSystemCommand(Wnd& wnd, WPARAM command) {
  // SC_MOVE is 0xF010; a command of 0xF012, as given by dragging the caption, is masked to it.
  switch (command & kCommandMask) {
    case SC_CLOSE:
      return SendMessage(wnd.handle, WM_CLOSE);
    case SC_MINIMIZE:
      return ShowWindow(wnd.handle, SW_MINIMIZE), 0;
    case SC_MAXIMIZE:
      return ShowWindow(wnd.handle, SW_SHOWMAXIMIZED), 0;
    case SC_RESTORE:
      return ShowWindow(wnd.handle, SW_RESTORE), 0;
    case SC_MOVE:
      return MoveByMouse(wnd), 0;
  }
  return 0;
}

BOOL EraseBackground(const Wnd& wnd, HDC dc) {
  const HBRUSH brush = wnd.windowClass.hbrBackground;
  if (!brush) return FALSE;
  const CRect client = wnd.Client();
  return FillRect(dc, &client, brush);
}

void PaintBorder(const Wnd& wnd) {
  const HDC dc = GetWindowDC(wnd.handle);
  const HBRUSH brush = CreateSolidBrush(GetSysColor(COLOR_WINDOWFRAME));
  CRect edge(0, 0, wnd.rect.Width(), wnd.rect.Height());
  // For a window of 100 x 50 with a border of 2, this frames (0, 0, 100, 50) and then (1, 1, 99,
  // 49).
  for (int i = 0; i < wnd.Border(); ++i, edge.DeflateRect(1, 1)) FrameRect(dc, &edge, brush);
  DeleteObject(brush);
  ReleaseDC(wnd.handle, dc);
}

// Beginning and ending a paint marks the area as painted; without that, WM_PAINT would keep
// coming.
void PaintNothing(HWND window) {
  PAINTSTRUCT paint;
  BeginPaint(window, &paint);
  EndPaint(window, &paint);
}

LRESULT SetIcon(Wnd& wnd, HICON icon) {
  const HICON former = std::exchange(wnd.icon, icon);
  if (wnd.host) wnd.host->UpdateIcon();
  return reinterpret_cast<LRESULT>(former);
}

LRESULT StoreText(Wnd& wnd, LPARAM text) {
  wnd.text = reinterpret_cast<const wchar_t*>(text);
  if (wnd.host) wnd.host->UpdateTitle();
  return TRUE;
}

LRESULT CopyText(const Wnd& wnd, WPARAM size, LPARAM target) {
  // Returning here also keeps `size - 1` from wrapping round to a huge length.
  if (size == 0) return 0;
  // `size` includes the terminating null: "Hello" with size 4 is copied as "Hel", and 3 is
  // returned.
  const size_t length = std::min(wnd.text.size(), size - 1);
  const auto text = reinterpret_cast<wchar_t*>(target);
  std::copy_n(wnd.text.c_str(), length, text);
  text[length] = L'\0';
  return static_cast<LRESULT>(length);
}

// The parent may choose the cursor; otherwise the client area shows the one of the window's class.
LRESULT ChooseCursor(const Wnd& wnd, WPARAM over, LPARAM where) {
  // With default handling all the way up, the question climbs to the outermost parent first. Each
  // ancestor then returns FALSE at the next check, because `over` names another window, and the
  // choice falls back to this one.
  if (wnd.parent && SendMessage(wnd.parent->handle, WM_SETCURSOR, over, where)) return TRUE;
  if (reinterpret_cast<HWND>(over) != wnd.handle) return FALSE;
  // The hit-test code is a signed 16-bit value in the low word; without the cast a negative one
  // would turn into a large positive number.
  const bool isClient = static_cast<int16_t>(LOWORD(static_cast<DWORD_PTR>(where))) == HTCLIENT;
  SetCursor(isClient && wnd.windowClass.hCursor ? wnd.windowClass.hCursor : LoadCursor(nullptr, IDC_ARROW));
  return TRUE;
}

LRESULT PassToParent(const Wnd& wnd, UINT message, WPARAM wParam, LPARAM lParam) {
  return wnd.parent ? SendMessage(wnd.parent->handle, message, wParam, lParam) : 0;
}
}  // namespace

LRESULT DefWindowProc(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  // `found` keeps the object alive even if the handling below destroys the window.
  const auto found = FindWnd(window);
  if (!found) return 0;
  Wnd& wnd = *found;
  switch (message) {
    case WM_NCCREATE:
      // Zero here would make `Create` destroy the window.
      return TRUE;
    case WM_NCHITTEST:
      return HTCLIENT;
    case WM_CLOSE:
      return DestroyWindow(window), 0;
    case WM_PAINT:
      return PaintNothing(window), 0;
    case WM_NCPAINT:
      return PaintBorder(wnd), 0;
    case WM_ERASEBKGND:
      return EraseBackground(wnd, reinterpret_cast<HDC>(wParam));
    case WM_SETREDRAW:
      return wnd.redraw = wParam, 0;
    case WM_SETTEXT:
      return StoreText(wnd, lParam);
    case WM_GETTEXT:
      return CopyText(wnd, wParam, lParam);
    case WM_GETTEXTLENGTH:
      return wnd.text.GetLength();
    case WM_SETICON:
      return SetIcon(wnd, reinterpret_cast<HICON>(lParam));
    case WM_ACTIVATE:
      if (LOWORD(wParam) != WA_INACTIVE) RestoreFocus(wnd);
      return 0;
    case WM_SETCURSOR:
      return ChooseCursor(wnd, wParam, lParam);
    case WM_MOUSEWHEEL:
    case WM_CONTEXTMENU:
      return PassToParent(wnd, message, wParam, lParam);
    case WM_NCLBUTTONDOWN:
      return wParam == HTCAPTION ? MoveByMouse(wnd), 0 : 0;
    case WM_SYSCOMMAND:
      return DoSystemCommand(wnd, wParam);
    case WM_SYSKEYDOWN:
      // Alt+F4 in a child closes its top-level window: SC_CLOSE leads to WM_CLOSE, whose default
      // is `DestroyWindow`. Posting lets the handling of the key end first.
      return wParam == VK_F4 ? PostMessage(wnd.TopLevel().handle, WM_SYSCOMMAND, SC_CLOSE) : 0;
  }
  return 0;
}
