/*
 * Turns method calls into messages to the control windows. The state lives in those windows, and
 * the objects here add no fields of their own. Each Create passes the name of the control's window
 * class to CWnd::Create. For owner-drawn buttons and list boxes, OnChildNotify passes the drawing
 * request to the virtual DrawItem, which derived classes override.
 */
#include "platform/classes/controls.h"

IMPLEMENT_DYNCREATE(CButton, CWnd)
IMPLEMENT_DYNCREATE(CStatic, CWnd)
IMPLEMENT_DYNCREATE(CEdit, CWnd)
IMPLEMENT_DYNCREATE(CSpinButtonCtrl, CWnd)
IMPLEMENT_DYNCREATE(CProgressCtrl, CWnd)
IMPLEMENT_DYNCREATE(CScrollBar, CWnd)
IMPLEMENT_DYNCREATE(CListBox, CWnd)

BOOL CButton::Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(L"BUTTON", text, style, rect, parent, id);
}
// The 0 is IMAGE_BITMAP, so the answer is a bitmap handle too.
HBITMAP CButton::SetBitmap(HBITMAP bitmap) {
  return reinterpret_cast<HBITMAP>(SendMessage(BM_SETIMAGE, 0, reinterpret_cast<LPARAM>(bitmap)));
}
BOOL CButton::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  if (message != WM_DRAWITEM) return CWnd::OnChildNotify(message, wParam, lParam, result);
  DrawItem(reinterpret_cast<DRAWITEMSTRUCT*>(lParam));
  // TRUE reports the notification as handled. Other messages get their answer from the base class.
  return TRUE;
}

BOOL CStatic::Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(L"STATIC", text, style, rect, parent, id);
}

BOOL CEdit::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(L"EDIT", nullptr, style, rect, parent, id);
}
// The last argument has no effect here. The -1 in `first` or `end` goes through the casts
// unchanged in meaning for EM_SETSEL.
void CEdit::SetSel(int first, int end, BOOL) {
  SendMessage(EM_SETSEL, static_cast<WPARAM>(first), end);
}

BOOL CSpinButtonCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(UPDOWN_CLASS, nullptr, style, rect, parent, id);
}
int CSpinButtonCtrl::SetPos(int position) {
  // The 32-bit message is used because the older UDM_SETPOS carries only 16 bits.
  return static_cast<int>(SendMessage(UDM_SETPOS32, 0, position));
}
int CSpinButtonCtrl::GetPos() const {
  return static_cast<int>(SendMessage(UDM_GETPOS32));
}

BOOL CProgressCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(PROGRESS_CLASS, nullptr, style, rect, parent, id);
}
int CProgressCtrl::SetPos(int position) {
  return static_cast<int>(SendMessage(PBM_SETPOS, static_cast<WPARAM>(position)));
}

BOOL CScrollBar::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(L"SCROLLBAR", nullptr, style, rect, parent, id);
}
BOOL CScrollBar::SetScrollInfo(const SCROLLINFO* info, BOOL redraw) {
  // The message answers with a position, which is dropped, so the result is TRUE in every case.
  SendMessage(SBM_SETSCROLLINFO, redraw, reinterpret_cast<LPARAM>(info));
  return TRUE;
}
BOOL CScrollBar::GetScrollInfo(SCROLLINFO* info, UINT mask) const {
  // Replaces whatever mask the caller had set. The mask selects which fields the control fills in.
  info->fMask = mask;
  return SendMessage(SBM_GETSCROLLINFO, 0, reinterpret_cast<LPARAM>(info)) != 0;
}
int CScrollBar::GetScrollPos() const {
  SCROLLINFO info;
  GetScrollInfo(&info);
  return info.nPos;
}
int CScrollBar::GetScrollLimit() const {
  SCROLLINFO info;
  GetScrollInfo(&info);
  // With a maximum of 99 and a page of 10 the limit is 90, where the page shows 90 to 99. The cast
  // keeps the subtraction signed, as nPage is unsigned.
  return info.nPage ? info.nMax - static_cast<int>(info.nPage) + 1 : info.nMax;
}

BOOL CListBox::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CWnd::Create(L"LISTBOX", nullptr, style, rect, parent, id);
}
void CListBox::GetText(int index, CString& text) const {
  text.Empty();
  const int length = Send(LB_GETTEXTLEN, index);
  // LB_GETTEXTLEN answers -1 for an index that does not exist. The text is then empty, just as for
  // an empty row.
  if (length <= 0) return;
  // LB_GETTEXT also writes a closing zero and is told no buffer size, hence the extra character.
  std::vector<wchar_t> characters(static_cast<size_t>(length) + 1);
  SendMessage(LB_GETTEXT, static_cast<WPARAM>(index), reinterpret_cast<LPARAM>(characters.data()));
  text = characters.data();
}
BOOL CListBox::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  if (message == WM_DRAWITEM) {
    DrawItem(reinterpret_cast<DRAWITEMSTRUCT*>(lParam));
  } else if (message == WM_MEASUREITEM) {
    // MeasureItem writes its answer into the struct that lParam points to, so the sender sees it
    // when the call returns.
    MeasureItem(reinterpret_cast<MEASUREITEMSTRUCT*>(lParam));
  } else {
    return CWnd::OnChildNotify(message, wParam, lParam, result);
  }
  return TRUE;
}
