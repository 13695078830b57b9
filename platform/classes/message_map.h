// A message map: which member function handles which message. In the class: DECLARE_MESSAGE_MAP(). In its source file:
//
//   BEGIN_MESSAGE_MAP(CPage, CWnd)
//     ON_WM_SIZE()                                          void OnSize(UINT type, int cx, int cy)
//     ON_BN_CLICKED(IDC_APPLY, &CPage::OnApply)             void OnApply()
//     ON_MESSAGE(WM_PICKED, &CPage::OnPicked)               LRESULT OnPicked(WPARAM, LPARAM)
//   END_MESSAGE_MAP()
//
// Messages that a map lacks are looked up in the map of the base class, which may be in another library.
#pragma once

#include "platform/base/geometry.h"
#include "platform/classes/object.h"
#include "platform/window/messages.h"

class CCmdTarget;
class CDC;
class CScrollBar;
class CWnd;

struct MessageArguments {
  UINT message;
  WPARAM w;
  LPARAM l;
};

struct AFX_MSGMAP_ENTRY {
  UINT message;
  const UINT* registered;  // for a message that gets its number at run time
  UINT code;               // of the notification, for WM_COMMAND
  UINT firstId, lastId;
  LRESULT (*call)(CCmdTarget* target, const MessageArguments& arguments);
};

struct AFX_MSGMAP {
  const AFX_MSGMAP* (*base)();
  const AFX_MSGMAP_ENTRY* entries;  // ends with an entry without a call

  const AFX_MSGMAP_ENTRY* Find(UINT message, UINT code = 0, UINT id = 0) const;
};

// An object that handles commands.
class CCmdTarget : public CObject {
  DECLARE_DYNAMIC(CCmdTarget)

 public:
  // Handles the command or notification `code` of `id`. FALSE if the map has no entry for it.
  virtual BOOL OnCmdMsg(UINT id, int code, const MessageArguments& arguments);

 protected:
  static const AFX_MSGMAP* GetThisMessageMap();
  virtual const AFX_MSGMAP* GetMessageMap() const;
};

#define afx_msg
#define DECLARE_MESSAGE_MAP()                   \
 protected:                                     \
  static const AFX_MSGMAP* GetThisMessageMap(); \
  const AFX_MSGMAP* GetMessageMap() const override;

// clang-format off
#define BEGIN_MESSAGE_MAP(name, baseName)                                               \
  const AFX_MSGMAP* name::GetMessageMap() const { return name::GetThisMessageMap(); }   \
  const AFX_MSGMAP* name::GetThisMessageMap() {                                         \
    using ThisClass [[maybe_unused]] = name;                                            \
    using BaseClass = baseName;                                                         \
    static const AFX_MSGMAP_ENTRY entries[] = {
#define END_MESSAGE_MAP()                                                               \
      {}};                                                                              \
    static const AFX_MSGMAP map = {&BaseClass::GetThisMessageMap, entries};             \
    return &map;                                                                        \
  }
// clang-format on

// --- The parts of the entries below. `self` is the object, `m` the message.
#define MESSAGE_CALL(answer)                                                      \
  [](CCmdTarget* target, [[maybe_unused]] const MessageArguments& m) -> LRESULT { \
    auto* self = static_cast<ThisClass*>(target);                                 \
    return answer;                                                                \
  }
#define ON_WINDOW_MESSAGE(message, answer) {message, nullptr, 0, 0, 0, MESSAGE_CALL(answer)},
#define ON_NOTIFICATION(code, first, last, answer)                                                           \
  {WM_COMMAND,          nullptr, static_cast<WORD>(code), static_cast<UINT>(first), static_cast<UINT>(last), \
   MESSAGE_CALL(answer)},

// Added to the number of a notification that the parent passes back to the control.
constexpr UINT WM_REFLECT_BASE = 0xBC00;
constexpr UINT WM_CTLCOLOR = 0x0019;  // in a map: any of WM_CTLCOLORMSGBOX to WM_CTLCOLORSTATIC

// Objects for the handles that messages carry.
CDC* MessageDC(WPARAM dc);
CWnd* MessageWindow(WPARAM window);
inline CWnd* MessageWindow(LPARAM window) {
  return MessageWindow(static_cast<WPARAM>(window));
}
CScrollBar* MessageScrollBar(LPARAM window);

// --- Any message
#define ON_MESSAGE(message, handler) ON_WINDOW_MESSAGE(message, (self->*(handler))(m.w, m.l))
#define ON_REGISTERED_MESSAGE(variable, handler) {0, &variable, 0, 0, 0, MESSAGE_CALL((self->*(handler))(m.w, m.l))},

// --- Commands and notifications: void handler(), and void handler(UINT id) for ranges
#define ON_CONTROL(code, id, handler) ON_NOTIFICATION(code, id, id, ((self->*(handler))(), 0))
#define ON_CONTROL_RANGE(code, first, last, handler) \
  ON_NOTIFICATION(code, first, last, ((self->*(handler))(LOWORD(m.w)), 0))
#define ON_COMMAND(id, handler) ON_CONTROL(0, id, handler)
#define ON_COMMAND_RANGE(first, last, handler) ON_CONTROL_RANGE(0, first, last, handler)
#define ON_BN_CLICKED(id, handler) ON_CONTROL(BN_CLICKED, id, handler)
#define ON_EN_CHANGE(id, handler) ON_CONTROL(EN_CHANGE, id, handler)
#define ON_EN_UPDATE(id, handler) ON_CONTROL(EN_UPDATE, id, handler)
#define ON_LBN_SELCHANGE(id, handler) ON_CONTROL(LBN_SELCHANGE, id, handler)
#define ON_LBN_DBLCLK(id, handler) ON_CONTROL(LBN_DBLCLK, id, handler)
#define ON_LBN_KILLFOCUS(id, handler) ON_CONTROL(LBN_KILLFOCUS, id, handler)

// --- Notifications that a control handles itself, before its parent gets them
#define ON_CONTROL_REFLECT(code, handler) \
  {WM_REFLECT_BASE + WM_COMMAND, nullptr, code, 0, 0, MESSAGE_CALL(((self->*(handler))(), 0))},
#define ON_WM_CTLCOLOR_REFLECT() /* HBRUSH CtlColor(CDC* dc, UINT kind) */ \
  ON_WINDOW_MESSAGE(WM_REFLECT_BASE + WM_CTLCOLOR,                         \
                    reinterpret_cast<LRESULT>(self->CtlColor(MessageDC(m.w), m.message - WM_CTLCOLORMSGBOX)))

// --- Creation and end
#define ON_WM_CREATE() /* int OnCreate(CREATESTRUCT* create) */ \
  ON_WINDOW_MESSAGE(WM_CREATE, self->OnCreate(reinterpret_cast<CREATESTRUCT*>(m.l)))
#define ON_WM_DESTROY() /* void OnDestroy() */ ON_WINDOW_MESSAGE(WM_DESTROY, (self->OnDestroy(), 0))
#define ON_WM_NCDESTROY() /* void OnNcDestroy() */ ON_WINDOW_MESSAGE(WM_NCDESTROY, (self->OnNcDestroy(), 0))
#define ON_WM_CLOSE() /* void OnClose() */ ON_WINDOW_MESSAGE(WM_CLOSE, (self->OnClose(), 0))
#define ON_WM_ACTIVATE() /* void OnActivate(UINT state, CWnd* other, BOOL minimized) */ \
  ON_WINDOW_MESSAGE(WM_ACTIVATE, (self->OnActivate(LOWORD(m.w), MessageWindow(m.l), HIWORD(m.w)), 0))
#define ON_WM_TIMER() /* void OnTimer(UINT_PTR id) */ ON_WINDOW_MESSAGE(WM_TIMER, (self->OnTimer(m.w), 0))

// --- Place
#define ON_WM_SIZE() /* void OnSize(UINT type, int cx, int cy) */ \
  ON_WINDOW_MESSAGE(WM_SIZE, (self->OnSize(static_cast<UINT>(m.w), LOWORD(m.l), HIWORD(m.l)), 0))
#define ON_WM_MOVE() /* void OnMove(int x, int y) */ \
  ON_WINDOW_MESSAGE(WM_MOVE, (self->OnMove(CPoint(m.l).x, CPoint(m.l).y), 0))
#define ON_WM_SHOWWINDOW() /* void OnShowWindow(BOOL show, UINT why) */ \
  ON_WINDOW_MESSAGE(WM_SHOWWINDOW, (self->OnShowWindow(static_cast<BOOL>(m.w), static_cast<UINT>(m.l)), 0))
#define ON_WM_GETMINMAXINFO() /* void OnGetMinMaxInfo(MINMAXINFO* info) */ \
  ON_WINDOW_MESSAGE(WM_GETMINMAXINFO, (self->OnGetMinMaxInfo(reinterpret_cast<MINMAXINFO*>(m.l)), 0))

// --- Painting
#define ON_WM_PAINT() /* void OnPaint() */ ON_WINDOW_MESSAGE(WM_PAINT, (self->OnPaint(), 0))
#define ON_WM_ERASEBKGND() /* BOOL OnEraseBkgnd(CDC* dc) */ \
  ON_WINDOW_MESSAGE(WM_ERASEBKGND, self->OnEraseBkgnd(MessageDC(m.w)))
#define ON_WM_CTLCOLOR() /* HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind) */                             \
  ON_WINDOW_MESSAGE(WM_CTLCOLOR, reinterpret_cast<LRESULT>(self->OnCtlColor(MessageDC(m.w), MessageWindow(m.l), \
                                                                            m.message - WM_CTLCOLORMSGBOX)))
#define ON_WM_DRAWITEM() /* void OnDrawItem(int id, DRAWITEMSTRUCT* item) */ \
  ON_WINDOW_MESSAGE(WM_DRAWITEM, (self->OnDrawItem(static_cast<int>(m.w), reinterpret_cast<DRAWITEMSTRUCT*>(m.l)), 0))
#define ON_WM_MEASUREITEM() /* void OnMeasureItem(int id, MEASUREITEMSTRUCT* item) */ \
  ON_WINDOW_MESSAGE(WM_MEASUREITEM,                                                   \
                    (self->OnMeasureItem(static_cast<int>(m.w), reinterpret_cast<MEASUREITEMSTRUCT*>(m.l)), 0))

// --- Mouse: void OnMouseMove(UINT flags, CPoint point), and so on
#define ON_MOUSE_MESSAGE(message, handler) \
  ON_WINDOW_MESSAGE(message, (self->handler(static_cast<UINT>(m.w), CPoint(m.l)), 0))
#define ON_WM_MOUSEMOVE() ON_MOUSE_MESSAGE(WM_MOUSEMOVE, OnMouseMove)
#define ON_WM_MOUSEHOVER() ON_MOUSE_MESSAGE(WM_MOUSEHOVER, OnMouseHover)
#define ON_WM_LBUTTONDOWN() ON_MOUSE_MESSAGE(WM_LBUTTONDOWN, OnLButtonDown)
#define ON_WM_LBUTTONUP() ON_MOUSE_MESSAGE(WM_LBUTTONUP, OnLButtonUp)
#define ON_WM_LBUTTONDBLCLK() ON_MOUSE_MESSAGE(WM_LBUTTONDBLCLK, OnLButtonDblClk)
#define ON_WM_RBUTTONDOWN() ON_MOUSE_MESSAGE(WM_RBUTTONDOWN, OnRButtonDown)
#define ON_WM_MOUSELEAVE() /* void OnMouseLeave() */ ON_WINDOW_MESSAGE(WM_MOUSELEAVE, (self->OnMouseLeave(), 0))
#define ON_WM_MOUSEWHEEL() /* BOOL OnMouseWheel(UINT flags, short delta, CPoint screen) */ \
  ON_WINDOW_MESSAGE(WM_MOUSEWHEEL, self->OnMouseWheel(LOWORD(m.w), static_cast<short>(HIWORD(m.w)), CPoint(m.l)))
#define ON_WM_CAPTURECHANGED() /* void OnCaptureChanged(CWnd* taker) */ \
  ON_WINDOW_MESSAGE(WM_CAPTURECHANGED, (self->OnCaptureChanged(MessageWindow(m.l)), 0))
#define ON_WM_SETCURSOR() /* BOOL OnSetCursor(CWnd* under, UINT hit, UINT message) */ \
  ON_WINDOW_MESSAGE(WM_SETCURSOR, self->OnSetCursor(MessageWindow(m.w), static_cast<UINT>(CPoint(m.l).x), HIWORD(m.l)))
#define ON_WM_NCHITTEST() /* LRESULT OnNcHitTest(CPoint screen) */ \
  ON_WINDOW_MESSAGE(WM_NCHITTEST, self->OnNcHitTest(CPoint(m.l)))

// --- Keyboard: void OnKeyDown(UINT key, UINT repeat, UINT flags), and so on
#define ON_KEY_MESSAGE(message, handler) \
  ON_WINDOW_MESSAGE(message, (self->handler(static_cast<UINT>(m.w), LOWORD(m.l), HIWORD(m.l)), 0))
#define ON_WM_KEYDOWN() ON_KEY_MESSAGE(WM_KEYDOWN, OnKeyDown)
#define ON_WM_CHAR() ON_KEY_MESSAGE(WM_CHAR, OnChar)
#define ON_WM_SETFOCUS() /* void OnSetFocus(CWnd* former) */ \
  ON_WINDOW_MESSAGE(WM_SETFOCUS, (self->OnSetFocus(MessageWindow(m.w)), 0))
#define ON_WM_KILLFOCUS() /* void OnKillFocus(CWnd* next) */ \
  ON_WINDOW_MESSAGE(WM_KILLFOCUS, (self->OnKillFocus(MessageWindow(m.w)), 0))
#define ON_WM_GETDLGCODE() /* UINT OnGetDlgCode() */ ON_WINDOW_MESSAGE(WM_GETDLGCODE, self->OnGetDlgCode())

// --- Scroll bars
#define ON_WM_HSCROLL() /* void OnHScroll(UINT code, UINT position, CScrollBar* bar) */ \
  ON_WINDOW_MESSAGE(WM_HSCROLL, (self->OnHScroll(LOWORD(m.w), HIWORD(m.w), MessageScrollBar(m.l)), 0))
#define ON_WM_VSCROLL() /* void OnVScroll(UINT code, UINT position, CScrollBar* bar) */ \
  ON_WINDOW_MESSAGE(WM_VSCROLL, (self->OnVScroll(LOWORD(m.w), HIWORD(m.w), MessageScrollBar(m.l)), 0))
