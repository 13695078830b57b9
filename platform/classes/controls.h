// The classes of the standard controls.
#pragma once

#include "platform/classes/wnd.h"
#include "platform/controls/progress_bar.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/spin_button.h"

class CButton : public CWnd {
  DECLARE_DYNCREATE(CButton)

 public:
  BOOL Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id);
  UINT GetState() const { return static_cast<UINT>(SendMessage(BM_GETSTATE)); }
  int GetCheck() const { return static_cast<int>(SendMessage(BM_GETCHECK)); }
  void SetCheck(int check) { SendMessage(BM_SETCHECK, check); }
  HBITMAP SetBitmap(HBITMAP bitmap);  // returns the former one

  virtual void DrawItem(DRAWITEMSTRUCT*) {}  // for BS_OWNERDRAW
  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;
};

class CStatic : public CWnd {
  DECLARE_DYNCREATE(CStatic)

 public:
  BOOL Create(const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id = 0xFFFF);
};

class CEdit : public CWnd {
  DECLARE_DYNCREATE(CEdit)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  void SetSel(int first, int end, BOOL noScroll = FALSE);              // 0, −1: everything; −1, 0: nothing
  void SetLimitText(UINT count) { SendMessage(EM_LIMITTEXT, count); }  // 0: no limit
  void SetMargins(UINT left, UINT right) {
    SendMessage(EM_SETMARGINS, EC_LEFTMARGIN | EC_RIGHTMARGIN, MAKELPARAM(left, right));
  }
  void GetRect(RECT* rect) const { SendMessage(EM_GETRECT, 0, reinterpret_cast<LPARAM>(rect)); }
  void SetRect(const RECT* rect) { SendMessage(EM_SETRECT, 0, reinterpret_cast<LPARAM>(rect)); }
};

// Two small arrows that change the number in an edit beside them.
class CSpinButtonCtrl : public CWnd {
  DECLARE_DYNCREATE(CSpinButtonCtrl)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  int SetPos(int position);  // returns the former one
  int GetPos() const;
};

class CProgressCtrl : public CWnd {
  DECLARE_DYNCREATE(CProgressCtrl)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  int SetPos(int position);  // 0 to 100; returns the former one
};

class CScrollBar : public CWnd {
  DECLARE_DYNCREATE(CScrollBar)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  BOOL SetScrollInfo(const SCROLLINFO* info, BOOL redraw = TRUE);
  BOOL GetScrollInfo(SCROLLINFO* info, UINT mask = SIF_ALL) const;
  int GetScrollPos() const;
  int GetScrollLimit() const;  // the largest position: maximum − page + 1 if there is a page
};

class CListBox : public CWnd {
  DECLARE_DYNCREATE(CListBox)

 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
  int GetCount() const { return Send(LB_GETCOUNT); }
  int AddString(const wchar_t* text) { return Send(LB_ADDSTRING, 0, text); }                       // returns its place
  int InsertString(int index, const wchar_t* text) { return Send(LB_INSERTSTRING, index, text); }  // −1: at the end
  int DeleteString(int index) { return Send(LB_DELETESTRING, index); }  // returns how many are left
  void ResetContent() { SendMessage(LB_RESETCONTENT); }
  int GetCurSel() const { return Send(LB_GETCURSEL); }  // −1: none
  int SetCurSel(int index) { return Send(LB_SETCURSEL, index); }
  // The next row after `after` that begins with the text, ignoring case; after the last row comes the first.
  int FindString(int after, const wchar_t* text) const { return Send(LB_FINDSTRING, after, text); }
  int SelectString(int after, const wchar_t* text) { return Send(LB_SELECTSTRING, after, text); }
  void GetText(int index, CString& text) const;
  int GetTopIndex() const { return Send(LB_GETTOPINDEX); }
  int SetItemHeight(int index, UINT height) { return static_cast<int>(SendMessage(LB_SETITEMHEIGHT, index, height)); }
  int GetItemHeight(int index) const { return Send(LB_GETITEMHEIGHT, index); }

  virtual void DrawItem(DRAWITEMSTRUCT*) {}  // for LBS_OWNERDRAWFIXED
  virtual void MeasureItem(MEASUREITEMSTRUCT*) {}
  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;

 private:
  int Send(UINT message, int index = 0, const wchar_t* text = nullptr) const {
    return static_cast<int>(SendMessage(message, static_cast<WPARAM>(index), reinterpret_cast<LPARAM>(text)));
  }
};
