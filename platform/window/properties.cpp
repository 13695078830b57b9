// The properties of a window: styles, text, numbers, and values that others attach to it.
#include "platform/gdi/dc.h"
#include "platform/qt/host.h"
#include "platform/window/place.h"
#include "platform/window/screen.h"

WNDPROC GetWindowProc(HWND window) {
  const auto wnd = FindWnd(window);
  return wnd ? wnd->procedure.load() : nullptr;
}

WNDPROC SetWindowProc(HWND window, WNDPROC proc) {
  const auto wnd = FindWnd(window);
  return wnd ? wnd->procedure.exchange(proc) : nullptr;
}

LRESULT CallWindowProc(WNDPROC proc, HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  return proc(window, message, wParam, lParam);
}

DWORD GetWindowStyle(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return wnd.style; });
}

void SetWindowStyle(HWND window, DWORD style) {
  OnWindowThread(window, [&](Wnd& wnd) {
    InvalidateOnScreen(wnd);
    wnd.style = style;
    InvalidateOnScreen(wnd);
    return TRUE;
  });
}

DWORD GetWindowExStyle(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return wnd.exStyle; });
}

void SetWindowExStyle(HWND window, DWORD style) {
  OnWindowThread(window, [&](Wnd& wnd) {
    InvalidateOnScreen(wnd);
    wnd.exStyle = style;
    UpdateHost(wnd);
    InvalidateOnScreen(wnd);
    return TRUE;
  });
}

int GetDlgCtrlID(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return wnd.id; });
}

BOOL SetProp(HWND window, const wchar_t* name, HANDLE value) {
  return OnWindowThread(window, [&](Wnd& wnd) { return wnd.properties[name] = value, TRUE; });
}

HANDLE GetProp(HWND window, const wchar_t* name) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    const auto found = wnd.properties.find(name);
    return found == wnd.properties.end() ? nullptr : found->second;
  });
}

BOOL SetWindowText(HWND window, const wchar_t* text) {
  return static_cast<BOOL>(SendMessage(window, WM_SETTEXT, 0, reinterpret_cast<LPARAM>(text ? text : L"")));
}

CString GetWindowText(HWND window) {
  const auto length = static_cast<size_t>(SendMessage(window, WM_GETTEXTLENGTH));
  std::wstring text(length + 1, L'\0');
  const auto copied = SendMessage(window, WM_GETTEXT, text.size(), reinterpret_cast<LPARAM>(text.data()));
  text.resize(static_cast<size_t>(copied));
  return text;
}

int SetWindowRgn(HWND window, HRGN region, BOOL) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    InvalidateOnScreen(wnd);
    wnd.shape.reset();
    if (region) wnd.shape = gdi::GetRegionShape(region);
    DeleteObject(region);
    if (wnd.host) wnd.host->UpdateShape();
    InvalidateOnScreen(wnd);
    return 1;
  });
}

int GetWindowRgn(HWND window, HRGN copy) {
  return OnWindowThread(window, [&](Wnd& wnd) { return wnd.shape ? gdi::SetRegionShape(copy, *wnd.shape) : 0; });
}

BOOL SetLayeredWindowAttributes(HWND window, COLORREF, BYTE alpha, DWORD flags) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    if (!(wnd.exStyle & WS_EX_LAYERED) || !(flags & LWA_ALPHA)) return FALSE;
    wnd.alpha = alpha;
    if (wnd.host) wnd.host->UpdateOpacity();
    InvalidateOnScreen(wnd);
    return TRUE;
  });
}
