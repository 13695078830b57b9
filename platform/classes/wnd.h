// `CWnd`, the object behind a window, and `CFrameWnd`, a program's main window.
#pragma once

#include "platform/base/text.h"
#include "platform/classes/message_map.h"
#include "platform/controls/owner_draw.h"
#include "platform/gdi/objects.h"
#include "platform/window/input.h"
#include "platform/window/queue.h"
#include "platform/window/window.h"

class CDataExchange;

// An object may exist without a window, and on any thread. Its window belongs to the UI thread.
class CWnd : public CCmdTarget {
  DECLARE_DYNCREATE(CWnd)

 public:
  HWND m_hWnd = nullptr;

  CWnd() = default;
  ~CWnd() override;  // destroys the window

  // --- Creation and end
  // These call PreCreateWindow, then PreSubclassWindow with a valid handle, and then send WM_CREATE.
  BOOL Create(const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id,
              void* parameter = nullptr);
  BOOL CreateEx(DWORD exStyle, const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect,
                CWnd* parent, UINT id, void* parameter = nullptr);
  BOOL CreateEx(DWORD exStyle, const wchar_t* className, const wchar_t* text, DWORD style, int x, int y, int width,
                int height, HWND parent, HMENU id, void* parameter = nullptr);
  virtual BOOL DestroyWindow();

  // Attaches this object to an existing window. `SubclassWindow` lets it handle the window's messages, too.
  BOOL Attach(HWND window);
  HWND Detach();
  BOOL SubclassWindow(HWND window);
  BOOL SubclassDlgItem(UINT id, CWnd* parent);

  // The object of a window. If it has none, a temporary object is made, which lives as long as the window.
  static CWnd* FromHandle(HWND window);
  static CWnd* FromHandlePermanent(HWND window);  // null if there is no permanent one
  HWND GetSafeHwnd() const { return m_hWnd; }
  operator HWND() const { return m_hWnd; }

  // --- For derived classes to override
  virtual BOOL PreCreateWindow(CREATESTRUCT& create);  // FALSE: do not create
  virtual void PreSubclassWindow() {}
  virtual BOOL PreTranslateMessage(MSG* message) { return FALSE; }  // TRUE: the message was used
  virtual LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam);
  virtual BOOL OnWndMsg(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result);
  virtual BOOL OnCommand(WPARAM wParam, LPARAM lParam);  // TRUE: it was handled
  virtual BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result);
  virtual LRESULT DefWindowProc(UINT message, WPARAM wParam, LPARAM lParam);
  virtual void PostNcDestroy() {}  // the window is gone; the object may delete itself
  virtual void DoDataExchange(CDataExchange* exchange) {}
  BOOL UpdateData(BOOL saveAndValidate = TRUE);  // TRUE: from the controls into the members

  static const CWnd wndTop, wndBottom;  // for SetWindowPos

  // --- Messages
  LRESULT SendMessage(UINT message, WPARAM wParam = 0, LPARAM lParam = 0) const {
    return ::SendMessage(m_hWnd, message, wParam, lParam);
  }
  BOOL PostMessage(UINT message, WPARAM wParam = 0, LPARAM lParam = 0) const {
    return ::PostMessage(m_hWnd, message, wParam, lParam);
  }
  LRESULT Default();  // the default handling of the current message
  UINT_PTR SetTimer(UINT_PTR id, UINT milliseconds, TimerProc proc = nullptr) {
    return ::SetTimer(m_hWnd, id, milliseconds, proc);
  }
  BOOL KillTimer(UINT_PTR id) { return ::KillTimer(m_hWnd, id); }

  // --- Style and text
  DWORD GetStyle() const { return GetWindowStyle(m_hWnd); }
  DWORD GetExStyle() const { return GetWindowExStyle(m_hWnd); }
  BOOL ModifyStyle(DWORD remove, DWORD add, UINT positionFlags = 0);  // FALSE if nothing has changed
  BOOL ModifyStyleEx(DWORD remove, DWORD add, UINT positionFlags = 0);
  int GetDlgCtrlID() const { return ::GetDlgCtrlID(m_hWnd); }
  void SetWindowText(const wchar_t* text) { ::SetWindowText(m_hWnd, text); }
  void GetWindowText(CString& text) const { text = ::GetWindowText(m_hWnd); }
  int GetWindowText(wchar_t* text, int size) const;
  int GetWindowTextLength() const { return ::GetWindowText(m_hWnd).GetLength(); }
  void SetFont(CFont* font, BOOL redraw = TRUE);
  CFont* GetFont() const;
  HICON SetIcon(HICON icon, BOOL big);

  // --- Parent, owner, children
  CWnd* GetParent() const { return FromHandle(::GetParent(m_hWnd)); }  // the owner of a pop-up
  CWnd* GetWindow(UINT relation) const { return FromHandle(::GetWindow(m_hWnd, relation)); }
  CWnd* GetTopWindow() const { return GetWindow(GW_CHILD); }
  CWnd* GetNextWindow(UINT relation = GW_HWNDNEXT) const { return GetWindow(relation); }
  CWnd* GetDlgItem(int id) const { return FromHandle(::GetDlgItem(m_hWnd, id)); }
  BOOL IsChild(const CWnd* window) const { return ::IsChild(m_hWnd, window->m_hWnd); }
  static CWnd* WindowFromPoint(POINT screen) { return FromHandle(::WindowFromPoint(screen)); }

  // --- Children by number
  void SetDlgItemText(int id, const wchar_t* text) { ::SetWindowText(::GetDlgItem(m_hWnd, id), text); }
  int GetDlgItemText(int id, CString& text) const {
    return (text = ::GetWindowText(::GetDlgItem(m_hWnd, id))).GetLength();
  }
  void SetDlgItemInt(int id, UINT value, BOOL isSigned = TRUE);
  UINT GetDlgItemInt(int id, BOOL* isNumber = nullptr, BOOL isSigned = TRUE) const;
  LRESULT SendDlgItemMessage(int id, UINT message, WPARAM wParam = 0, LPARAM lParam = 0) {
    return ::SendMessage(::GetDlgItem(m_hWnd, id), message, wParam, lParam);
  }
  UINT IsDlgButtonChecked(int id) const;

  // --- Showing, place and order
  BOOL ShowWindow(int command) { return ::ShowWindow(m_hWnd, command); }
  BOOL IsWindowVisible() const { return ::IsWindowVisible(m_hWnd); }
  BOOL EnableWindow(BOOL enable = TRUE) { return ::EnableWindow(m_hWnd, enable); }
  BOOL IsWindowEnabled() const { return ::IsWindowEnabled(m_hWnd); }
  BOOL IsIconic() const { return ::IsIconic(m_hWnd); }
  BOOL SetWindowPos(const CWnd* after, int x, int y, int width, int height, UINT flags) {
    return ::SetWindowPos(m_hWnd, after ? after->m_hWnd : nullptr, x, y, width, height, flags);
  }
  void MoveWindow(int x, int y, int width, int height, BOOL repaint = TRUE) {
    ::MoveWindow(m_hWnd, x, y, width, height, repaint);
  }
  void MoveWindow(const RECT* rect, BOOL repaint = TRUE) {
    MoveWindow(rect->left, rect->top, rect->right - rect->left, rect->bottom - rect->top, repaint);
  }
  void BringWindowToTop() { ::BringWindowToTop(m_hWnd); }
  BOOL SetForegroundWindow() { return ::SetForegroundWindow(m_hWnd); }
  static CWnd* GetActiveWindow() { return FromHandle(::GetActiveWindow()); }
  CWnd* SetActiveWindow() { return FromHandle(::SetActiveWindow(m_hWnd)); }
  CWnd* GetLastActivePopup() const { return FromHandle(::GetLastActivePopup(m_hWnd)); }
  // Centres the window over `over`; by default over its owner, or in its parent. A pop-up stays inside the work area.
  void CenterWindow(CWnd* over = nullptr);

  void GetWindowRect(RECT* screen) const { ::GetWindowRect(m_hWnd, screen); }
  void GetClientRect(RECT* client) const { ::GetClientRect(m_hWnd, client); }
  void ClientToScreen(POINT* point) const { ::ClientToScreen(m_hWnd, point); }
  void ScreenToClient(POINT* point) const { ::ScreenToClient(m_hWnd, point); }
  void ClientToScreen(RECT* rect) const;
  void ScreenToClient(RECT* rect) const;
  void MapWindowPoints(const CWnd* to, POINT* points, UINT count) const {
    ::MapWindowPoints(m_hWnd, to ? to->m_hWnd : nullptr, points, count);
  }
  void MapWindowPoints(const CWnd* to, RECT* rect) const;

  int SetWindowRgn(HRGN region, BOOL redraw) { return ::SetWindowRgn(m_hWnd, region, redraw); }
  int GetWindowRgn(HRGN copy) const { return ::GetWindowRgn(m_hWnd, copy); }
  BOOL SetLayeredWindowAttributes(COLORREF key, BYTE alpha, DWORD flags) {
    return ::SetLayeredWindowAttributes(m_hWnd, key, alpha, flags);
  }
  BOOL AnimateWindow(DWORD milliseconds, DWORD flags) { return ::AnimateWindow(m_hWnd, milliseconds, flags); }

  // --- Painting
  CDC* GetDC();  // release it with ReleaseDC
  int ReleaseDC(CDC* dc);
  void Invalidate(BOOL erase = TRUE) { ::InvalidateRect(m_hWnd, nullptr, erase); }
  void InvalidateRect(const RECT* area, BOOL erase = TRUE) { ::InvalidateRect(m_hWnd, area, erase); }
  BOOL GetUpdateRect(RECT* area, BOOL erase = FALSE) { return ::GetUpdateRect(m_hWnd, area, erase); }
  void UpdateWindow() { ::UpdateWindow(m_hWnd); }
  BOOL RedrawWindow(const RECT* area = nullptr, CRgn* region = nullptr, UINT flags = RDW_INVALIDATE | RDW_UPDATENOW);
  void SetRedraw(BOOL redraw = TRUE) { SendMessage(WM_SETREDRAW, redraw); }

  // --- Input
  CWnd* SetFocus() { return FromHandle(::SetFocus(m_hWnd)); }
  static CWnd* GetFocus() { return FromHandle(::GetFocus()); }
  CWnd* SetCapture() { return FromHandle(::SetCapture(m_hWnd)); }
  static CWnd* GetCapture() { return FromHandle(::GetCapture()); }

  int MessageBox(const wchar_t* text, const wchar_t* caption = nullptr, UINT type = 0);

 protected:
  // --- The default handlers, for maps and for derived handlers that call them
  afx_msg int OnCreate(CREATESTRUCT*) { return static_cast<int>(Default()); }
  afx_msg void OnDestroy() { Default(); }
  afx_msg void OnNcDestroy();
  afx_msg void OnClose() { Default(); }
  afx_msg void OnActivate(UINT, CWnd*, BOOL) { Default(); }
  afx_msg void OnTimer(UINT_PTR) { Default(); }
  afx_msg void OnSize(UINT, int, int) { Default(); }
  afx_msg void OnMove(int, int) { Default(); }
  afx_msg void OnShowWindow(BOOL, UINT) { Default(); }
  afx_msg void OnGetMinMaxInfo(MINMAXINFO*) { Default(); }
  afx_msg void OnPaint() { Default(); }
  afx_msg BOOL OnEraseBkgnd(CDC*) { return static_cast<BOOL>(Default()); }
  afx_msg HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind);  // the control may choose the brush first
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);         // lets the control draw itself
  afx_msg void OnMeasureItem(int id, MEASUREITEMSTRUCT* item);
  afx_msg void OnMouseMove(UINT, CPoint) { Default(); }
  afx_msg void OnMouseHover(UINT, CPoint) { Default(); }
  afx_msg void OnMouseLeave() { Default(); }
  afx_msg BOOL OnMouseWheel(UINT, short, CPoint) { return static_cast<BOOL>(Default()); }
  afx_msg void OnLButtonDown(UINT, CPoint) { Default(); }
  afx_msg void OnLButtonUp(UINT, CPoint) { Default(); }
  afx_msg void OnLButtonDblClk(UINT, CPoint) { Default(); }
  afx_msg void OnRButtonDown(UINT, CPoint) { Default(); }
  afx_msg void OnCaptureChanged(CWnd*) { Default(); }
  afx_msg BOOL OnSetCursor(CWnd*, UINT, UINT) { return static_cast<BOOL>(Default()); }
  afx_msg LRESULT OnNcHitTest(CPoint) { return Default(); }
  afx_msg void OnKeyDown(UINT, UINT, UINT) { Default(); }
  afx_msg void OnChar(UINT, UINT, UINT) { Default(); }
  afx_msg void OnSetFocus(CWnd*) { Default(); }
  afx_msg void OnKillFocus(CWnd*) { Default(); }
  afx_msg UINT OnGetDlgCode() { return static_cast<UINT>(Default()); }
  afx_msg void OnHScroll(UINT code, UINT position, CScrollBar* bar);  // notifies the bar first
  afx_msg void OnVScroll(UINT code, UINT position, CScrollBar* bar);
  DECLARE_MESSAGE_MAP()

 private:
  explicit CWnd(HWND place) : m_hWnd(place) {}
  BOOL LetChildAnswer(HWND child, LRESULT* result = nullptr);
  static LRESULT Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam);

  WNDPROC superProc_ = nullptr;  // the window's own procedure, below this object
};

// Deletes itself when its window is destroyed. Commands that it does not handle go to the application object.
class CFrameWnd : public CWnd {
  DECLARE_DYNCREATE(CFrameWnd)

 public:
  static const RECT rectDefault;  // three quarters of the work area, in its middle
  BOOL m_bAutoMenuEnable = TRUE;

  BOOL Create(const wchar_t* className, const wchar_t* text, DWORD style = WS_OVERLAPPEDWINDOW,
              const RECT& rect = rectDefault, CWnd* parent = nullptr, const wchar_t* menu = nullptr, DWORD exStyle = 0,
              void* context = nullptr);
  BOOL OnCmdMsg(UINT id, int code, const MessageArguments& arguments) override;
  void PostNcDestroy() override { delete this; }
};

// The name of a window class with these properties.
const wchar_t* AfxRegisterWndClass(UINT style, HCURSOR cursor = nullptr, HBRUSH background = nullptr,
                                   HICON icon = nullptr);
[[noreturn]] void AfxThrowResourceException();
