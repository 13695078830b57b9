// Dialogs made from templates, and the exchange of values between their controls and their members.
#pragma once

#include <atomic>

#include "platform/classes/message_box.h"
#include "platform/classes/wnd.h"
#include "platform/resource/resource.h"

class CDialog : public CWnd {
  DECLARE_DYNAMIC(CDialog)

 public:
  CDialog() = default;
  explicit CDialog(UINT id, CWnd* parent = nullptr) : CDialog(MAKEINTRESOURCE(id), parent) {}
  explicit CDialog(const wchar_t* name, CWnd* parent = nullptr);

  // Shows the dialog and waits for its end. Its owner is disabled meanwhile: the parent's top-level window, else the
  // main window or its last active pop-up. −1 when there is no such template.
  virtual INT_PTR DoModal();
  // Makes it without waiting, as a child window if the template says so.
  BOOL Create(const wchar_t* name, CWnd* parent = nullptr);
  BOOL Create(UINT id, CWnd* parent = nullptr) { return Create(MAKEINTRESOURCE(id), parent); }
  BOOL CreateIndirect(const DialogTemplate& dialog, CWnd* parent = nullptr);
  // From any thread, also before the loop has begun. The last result counts. A modeless dialog is only hidden.
  void EndDialog(int result);

  virtual BOOL OnInitDialog();  // FALSE: the focus was set here
  virtual void OnOK();          // UpdateData, then the end with IDOK
  virtual void OnCancel();

  void SetDefID(UINT id) { SendMessage(DM_SETDEFID, id); }
  DWORD GetDefID() { return static_cast<DWORD>(SendMessage(DM_GETDEFID)); }

  BOOL PreTranslateMessage(MSG* message) override;  // Tab, arrows, Enter, Escape and the letters after an "&"

 protected:
  afx_msg LRESULT HandleInitDialog(WPARAM firstControl, LPARAM);
  DECLARE_MESSAGE_MAP()

  virtual bool GetTemplate(DialogTemplate& dialog) const;  // for DoModal

 private:
  BOOL CreateFrom(const DialogTemplate& dialog, HWND parent);
  int RunModal();

  CString name_;  // of the template, or
  UINT id_ = 0;   // its number
  CWnd* parent_ = nullptr;
  std::atomic<bool> modal_ = false, ended_ = false;
  std::atomic<int> result_ = -1;
};

// From dialog units to pixels: 4 are 6 across, 8 are 13 down, rounded.
CRect DialogToPixels(const RECT& units);

// One pass of values between a dialog's controls and its members.
class CDataExchange {
 public:
  CDataExchange(CWnd* dialog, BOOL saveAndValidate) : m_pDlgWnd(dialog), m_bSaveAndValidate(saveAndValidate) {}
  CWnd* m_pDlgWnd;
  BOOL m_bSaveAndValidate;  // TRUE: from the controls into the members

  [[noreturn]] void Fail() { throw Failed(); }  // ends the exchange: UpdateData is FALSE
  struct Failed {};
};

// Lets `control` take over the dialog's control of this number, once.
void DDX_Control(CDataExchange* exchange, int id, CWnd& control);
