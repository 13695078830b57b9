// Two small skinned dialogs with a short message. They open in the middle of their parent, or of the main window:
//
//   CMessageHintDialog hint(L"账号绑定成功", L"message_hint_success_icon", this);
//   hint.SetStopTime(1000);
//   hint.DoModal();
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/dialog.h"

namespace controls {

// The base of both. The window grows with its text.
class CDuMessageDialog : public CDialog {
 public:
  INT_PTR DoModal() override;

 protected:
  CDuMessageDialog(UINT id, const wchar_t* skinWindow, const CString& text, CWnd* parent);

  BOOL OnInitDialog() override;
  duPlugin* Element(const wchar_t* name) const { return GetPluginByName(m_hWnd, name); }
  void SetMessageText(const wchar_t* text);

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
  void CenterDuWindow();

  const UINT id_;
  const CString skinWindow_;
  CString text_;
  CWnd* const parent_;
};

// Stays until its button is clicked.
class CMessageBoxDialog : public CDuMessageDialog {
 public:
  explicit CMessageBoxDialog(const CString& text, CWnd* parent = nullptr);

 private:
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  LRESULT OnOkBtnClick(duPlugin*, uintptr_t, uintptr_t) { return OnOK(), 0; }
  DECLARE_MESSAGE_MAP()
};

// Closes by itself.
class CMessageHintDialog : public CDuMessageDialog {
 public:
  CMessageHintDialog(const CString& text, const CString& icon, CWnd* parent = nullptr);
  void SetStopTime(int milliseconds) { stopTime_ = milliseconds; }  // call before DoModal; 0: stays until it is closed

  void SetHintText(const wchar_t* text) { SetMessageText(text); }
  void SetHintIcon(const wchar_t* name);  // the name of a picture in the skin's style

 private:
  BOOL OnInitDialog() override;
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

  const CString icon_;
  int stopTime_ = 0;
};

}  // namespace controls
