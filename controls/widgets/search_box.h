// A round search field with a magnifier, and a hint while it is empty.
#pragma once

#include "controls/base/zolt_wnd.h"
#include "platform/classes/controls.h"

namespace controls {

// Notifies its parent of each new text with WM_SEARCH_TEXT_CHANGED; wParam: const CString*, valid during the call.
class CSearchEdit : public CEdit {
 public:
  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  afx_msg void OnEnChange();
  DECLARE_MESSAGE_MAP()

 private:
  CString text_;  // the last text that was sent
};

// Create it with the size of its picture, 188 x 25 pixels. It ignores Enter: the parent handles the key while
// GetEditWnd has the focus.
class CSearchBox : public CZoltWnd {
 public:
  CSearchBox() { m_strClassName = L"SEARCH_EDIT_WND"; }

  CString GetEditText() const { return ::GetWindowText(edit_); }
  void ClearEditText() { edit_.SetWindowText(L""); }
  CWnd* GetEditWnd() { return &edit_; }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnSetFocus(CWnd*) { edit_.SetFocus(); }
  afx_msg void OnEditFocus() { Invalidate(); }
  afx_msg LRESULT OnEditText(WPARAM, LPARAM) { return Invalidate(), 0; }
  DECLARE_MESSAGE_MAP()

 private:
  CSearchEdit edit_;
};

}  // namespace controls
