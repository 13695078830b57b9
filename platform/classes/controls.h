// The objects behind the standard controls.
#pragma once

#include "platform/classes/wnd.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/spin_button.h"

class CButton : public CWnd {
  DECLARE_DYNCREATE(CButton)

 public:
  BOOL Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id);
  UINT GetState() const { return static_cast<UINT>(SendMessage(BM_GETSTATE)); }
  void SetState(BOOL pressed) { SendMessage(BM_SETSTATE, pressed); }
  int GetCheck() const { return static_cast<int>(SendMessage(BM_GETCHECK)); }
  void SetCheck(int check) { SendMessage(BM_SETCHECK, check); }
  void SetButtonStyle(UINT style, BOOL redraw = TRUE) { SendMessage(BM_SETSTYLE, style, redraw); }
  HBITMAP SetBitmap(HBITMAP bitmap);  // the former one
  HBITMAP GetBitmap() const;

  virtual void DrawItem(DRAWITEMSTRUCT*) {}  // for BS_OWNERDRAW
  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;
};

class CStatic : public CWnd {
  DECLARE_DYNCREATE(CStatic)

 public:
  BOOL Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id = 0xFFFF);
  HBITMAP SetBitmap(HBITMAP bitmap);  // the former one
  HBITMAP GetBitmap() const;

  virtual void DrawItem(DRAWITEMSTRUCT*) {}  // for SS_OWNERDRAW
  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;
};

class CEdit : public CWnd {
  DECLARE_DYNCREATE(CEdit)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  void GetSel(int& first, int& end) const;
  void SetSel(int first, int end, BOOL noScroll = FALSE);  // 0, −1: everything; −1, 0: nothing
  void ReplaceSel(const wchar_t* text, BOOL canUndo = FALSE);
  void SetLimitText(UINT count) { SendMessage(EM_LIMITTEXT, count); }  // 0: as much as one likes
  void LimitText(int count = 0) { SetLimitText(static_cast<UINT>(count)); }
  UINT GetLimitText() const { return static_cast<UINT>(SendMessage(EM_GETLIMITTEXT)); }
  BOOL SetReadOnly(BOOL readOnly = TRUE) { return SendMessage(EM_SETREADONLY, readOnly) != 0; }
  BOOL GetModify() const { return SendMessage(EM_GETMODIFY) != 0; }
  void SetModify(BOOL modified = TRUE) { SendMessage(EM_SETMODIFY, modified); }
  int GetLineCount() const { return static_cast<int>(SendMessage(EM_GETLINECOUNT)); }
  void SetMargins(UINT left, UINT right) { SendMessage(EM_SETMARGINS, 3, MAKELPARAM(left, right)); }
  void GetRect(RECT* rect) const { SendMessage(EM_GETRECT, 0, reinterpret_cast<LPARAM>(rect)); }
  void SetRect(const RECT* rect) { SendMessage(EM_SETRECT, 0, reinterpret_cast<LPARAM>(rect)); }
};

// Two small arrows that count the number in an edit beside them up and down.
class CSpinButtonCtrl : public CWnd {
  DECLARE_DYNCREATE(CSpinButtonCtrl)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  CWnd* SetBuddy(CWnd* edit);  // the former one
  CWnd* GetBuddy() const;
  void SetRange(int lower, int upper);
  void GetRange(int& lower, int& upper) const;
  int SetPos(int position);  // the former one
  int GetPos() const;
};

class CScrollBar : public CWnd {
  DECLARE_DYNCREATE(CScrollBar)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  BOOL SetScrollInfo(const SCROLLINFO* info, BOOL redraw = TRUE);
  BOOL GetScrollInfo(SCROLLINFO* info, UINT mask = SIF_ALL) const;
  void SetScrollRange(int minimum, int maximum, BOOL redraw = TRUE);
  void GetScrollRange(int* minimum, int* maximum) const;
  int SetScrollPos(int position, BOOL redraw = TRUE);  // the former one
  int GetScrollPos() const;
  int GetScrollLimit() const;  // the largest position: maximum − page + 1 when there is a page
};

class CListBox : public CWnd {
  DECLARE_DYNCREATE(CListBox)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  int GetCount() const { return Ask(LB_GETCOUNT); }
  int AddString(const wchar_t* text) { return Ask(LB_ADDSTRING, 0, text); }  // its place
  int InsertString(int index, const wchar_t* text) { return Ask(LB_INSERTSTRING, index, text); }
  int DeleteString(int index) { return Ask(LB_DELETESTRING, index); }  // how many are left
  void ResetContent() { SendMessage(LB_RESETCONTENT); }
  int GetCurSel() const { return Ask(LB_GETCURSEL); }  // −1: none
  int SetCurSel(int index) { return Ask(LB_SETCURSEL, index); }
  int GetTextLen(int index) const { return Ask(LB_GETTEXTLEN, index); }
  void GetText(int index, CString& text) const;
  UINT_PTR GetItemData(int index) const { return static_cast<UINT_PTR>(SendMessage(LB_GETITEMDATA, index)); }
  int SetItemData(int index, UINT_PTR data) { return static_cast<int>(SendMessage(LB_SETITEMDATA, index, data)); }
  int GetTopIndex() const { return Ask(LB_GETTOPINDEX); }
  int SetTopIndex(int index) { return Ask(LB_SETTOPINDEX, index); }
  int GetItemRect(int index, RECT* rect) const;
  int SetItemHeight(int index, UINT height) { return static_cast<int>(SendMessage(LB_SETITEMHEIGHT, index, height)); }
  int GetItemHeight(int index) const { return Ask(LB_GETITEMHEIGHT, index); }
  UINT ItemFromPoint(CPoint point, BOOL& outside) const;

  virtual void DrawItem(DRAWITEMSTRUCT*) {}  // for LBS_OWNERDRAWFIXED and LBS_OWNERDRAWVARIABLE
  virtual void MeasureItem(MEASUREITEMSTRUCT*) {}
  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;

 private:
  int Ask(UINT message, int index = 0, const wchar_t* text = nullptr) const {
    return static_cast<int>(SendMessage(message, static_cast<WPARAM>(index), reinterpret_cast<LPARAM>(text)));
  }
};
