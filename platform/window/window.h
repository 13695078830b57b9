// The window tree: one list of children for each window, topmost first. Only top-level windows are known to the
// desktop. Windows belong to the UI thread; calls from other threads run there, and wait for the result.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"
#include "platform/gdi/metrics.h"
#include "platform/window/messages.h"

using WNDPROC = LRESULT (*)(HWND, UINT, WPARAM, LPARAM);

enum : DWORD {
  WS_OVERLAPPED = 0x00000000,
  WS_POPUP = 0x80000000,
  WS_CHILD = 0x40000000,
  WS_MINIMIZE = 0x20000000,
  WS_VISIBLE = 0x10000000,
  WS_DISABLED = 0x08000000,
  WS_CLIPSIBLINGS = 0x04000000,  // no effect, since each window has its own pixels
  WS_CLIPCHILDREN = 0x02000000,  // no effect either
  WS_CAPTION = 0x00C00000,
  WS_BORDER = 0x00800000,
  WS_DLGFRAME = 0x00400000,
  WS_VSCROLL = 0x00200000,
  WS_HSCROLL = 0x00100000,
  WS_SYSMENU = 0x00080000,
  WS_THICKFRAME = 0x00040000,
  WS_GROUP = 0x00020000,
  WS_MINIMIZEBOX = 0x00020000,
  WS_TABSTOP = 0x00010000,
  WS_MAXIMIZEBOX = 0x00010000,
  WS_OVERLAPPEDWINDOW = WS_CAPTION | WS_SYSMENU | WS_THICKFRAME | WS_MINIMIZEBOX | WS_MAXIMIZEBOX,
};
enum : DWORD {
  WS_EX_TOPMOST = 0x00000008,
  WS_EX_TRANSPARENT = 0x00000020,
  WS_EX_TOOLWINDOW = 0x00000080,
  WS_EX_CLIENTEDGE = 0x00000200,
  WS_EX_CONTROLPARENT = 0x00010000,  // Tab also goes through its children
  WS_EX_LAYERED = 0x00080000
};
enum : UINT {
  CS_VREDRAW = 0x0001,
  CS_HREDRAW = 0x0002,
  CS_DBLCLKS = 0x0008,
  CS_SAVEBITS = 0x0800,
  CS_DROPSHADOW = 0x20000
};

struct WNDCLASS {
  UINT style = 0;
  WNDPROC lpfnWndProc = nullptr;
  HINSTANCE hInstance = nullptr;
  HICON hIcon = nullptr;
  HCURSOR hCursor = nullptr;
  HBRUSH hbrBackground = nullptr;  // null: the window paints its own background
  CString lpszClassName;
};

struct CREATESTRUCT {
  void* lpCreateParams = nullptr;
  HINSTANCE hInstance = nullptr;
  HMENU hMenu = nullptr;  // the id of a child
  HWND hwndParent = nullptr;
  int cy = 0, cx = 0, y = 0, x = 0;
  DWORD style = 0;
  CString lpszName, lpszClass;
  DWORD dwExStyle = 0;
};

struct MINMAXINFO {
  POINT ptReserved, ptMaxSize, ptMaxPosition, ptMinTrackSize, ptMaxTrackSize;
};

// Class names ignore case. An empty name is replaced by a fixed one.
BOOL RegisterClass(const WNDCLASS& windowClass);
BOOL GetClassInfo(HINSTANCE instance, const wchar_t* name, WNDCLASS* found);
int GetClassName(HWND window, wchar_t* name, int size);

// A new child goes below its siblings, a new top-level window on top. If WM_CREATE returns −1, the window gets
// WM_DESTROY and WM_NCDESTROY, and the result is null. `attach` gets the new handle before the first message and may
// replace the window procedure. The rectangle of `create` is applied after `attach`.
using WindowAttach = void (*)(HWND window, void* context);
HWND CreateWindowEx(const CREATESTRUCT& create, WindowAttach attach = nullptr, void* context = nullptr);
// As parent: creates an invisible window that only gets messages. It belongs to the calling thread; all other windows
// are created on the UI thread, whichever thread calls.
inline const HWND HWND_MESSAGE = reinterpret_cast<HWND>(intptr_t{-3});
BOOL DestroyWindow(HWND window);
BOOL IsWindow(HWND window);

// The window procedure can be replaced, and restored later.
WNDPROC GetWindowProc(HWND window);
WNDPROC SetWindowProc(HWND window, WNDPROC proc);
LRESULT CallWindowProc(WNDPROC proc, HWND window, UINT message, WPARAM wParam, LPARAM lParam);

DWORD GetWindowStyle(HWND window);
void SetWindowStyle(HWND window, DWORD style);
DWORD GetWindowExStyle(HWND window);
void SetWindowExStyle(HWND window, DWORD style);
int GetDlgCtrlID(HWND window);
BOOL SetProp(HWND window, const wchar_t* name, HANDLE value);
HANDLE GetProp(HWND window, const wchar_t* name);

// Parents, owners, children and siblings. For a pop-up, `GetParent` returns the owner.
enum : UINT { GW_HWNDFIRST = 0, GW_HWNDLAST = 1, GW_HWNDNEXT = 2, GW_HWNDPREV = 3, GW_OWNER = 4, GW_CHILD = 5 };
HWND GetWindow(HWND window, UINT relation);
HWND GetParent(HWND window);
HWND GetTopLevelWindow(HWND window);
BOOL IsChild(HWND parent, HWND window);
HWND GetDlgItem(HWND parent, int id);
HWND GetLastActivePopup(HWND owner);
HWND WindowFromPoint(POINT screen);

// Showing, place and order
enum : int {
  SW_HIDE = 0,
  SW_SHOWNORMAL = 1,
  SW_SHOWMINIMIZED = 2,
  SW_SHOWMAXIMIZED = 3,
  SW_SHOWNOACTIVATE = 4,
  SW_SHOW = 5,
  SW_MINIMIZE = 6,
  SW_SHOWNA = 8,
  SW_RESTORE = 9
};
BOOL ShowWindow(HWND window, int command);  // TRUE if it was visible before
BOOL IsWindowVisible(HWND window);          // TRUE only if all its parents are visible, too
BOOL EnableWindow(HWND window, BOOL enable);
BOOL IsWindowEnabled(HWND window);
BOOL IsIconic(HWND window);

enum : UINT {
  SWP_NOSIZE = 0x0001,
  SWP_NOMOVE = 0x0002,
  SWP_NOZORDER = 0x0004,
  SWP_NOACTIVATE = 0x0010,
  SWP_FRAMECHANGED = 0x0020,
  SWP_SHOWWINDOW = 0x0040,
  SWP_HIDEWINDOW = 0x0080,
};
inline const HWND HWND_TOP = nullptr;
inline const HWND HWND_BOTTOM = reinterpret_cast<HWND>(intptr_t{1});
BOOL SetWindowPos(HWND window, HWND after, int x, int y, int width, int height, UINT flags);
BOOL MoveWindow(HWND window, int x, int y, int width, int height, BOOL repaint = TRUE);
BOOL BringWindowToTop(HWND window);
BOOL SetForegroundWindow(HWND window);
HWND GetActiveWindow();
HWND SetActiveWindow(HWND window);

using HDWP = struct HDWP__*;
HDWP BeginDeferWindowPos(int hint);
HDWP DeferWindowPos(HDWP batch, HWND window, HWND after, int x, int y, int width, int height, UINT flags);
BOOL EndDeferWindowPos(HDWP batch);

BOOL GetWindowRect(HWND window, RECT* screen);
BOOL GetClientRect(HWND window, RECT* client);  // begins at 0, 0
BOOL ClientToScreen(HWND window, POINT* point);
BOOL ScreenToClient(HWND window, POINT* point);
int MapWindowPoints(HWND from, HWND to, POINT* points, UINT count);  // null is the screen

// Text, shape, opacity
BOOL SetWindowText(HWND window, const wchar_t* text);
CString GetWindowText(HWND window);
int SetWindowRgn(HWND window, HRGN region, BOOL redraw);  // the window owns the region afterwards
int GetWindowRgn(HWND window, HRGN copy);                 // 0 if the window has none; `copy` is then unchanged
BOOL SetLayeredWindowAttributes(HWND window, COLORREF key, BYTE alpha, DWORD flags);
constexpr DWORD LWA_ALPHA = 2;
enum : DWORD { AW_HIDE = 0x10000, AW_ACTIVATE = 0x20000, AW_BLEND = 0x80000 };
BOOL AnimateWindow(HWND window, DWORD milliseconds, DWORD flags);  // for top-level windows; FALSE at once for others
bool IsAnimationOff();  // SUITE_QUICK=1, so that tests need not wait for animations

// Painting. An area that is invalidated with `erase` becomes transparent before it is painted; else its pixels stay.
BOOL InvalidateRect(HWND window, const RECT* area, BOOL erase);
BOOL GetUpdateRect(HWND window, RECT* area, BOOL erase);
BOOL UpdateWindow(HWND window);  // sends WM_PAINT now, if anything is invalid
enum : UINT { RDW_INVALIDATE = 0x0001, RDW_ERASE = 0x0004, RDW_ALLCHILDREN = 0x0080, RDW_UPDATENOW = 0x0100 };
BOOL RedrawWindow(HWND window, const RECT* area, HRGN region, UINT flags);
