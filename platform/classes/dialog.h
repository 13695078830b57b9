// Dialogs made from templates, and the exchange of values between their controls and member variables.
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

  // Shows the dialog and returns when it is closed. Meanwhile its owner is disabled: the parent's top-level window, or
  // else the main window or its last active pop-up. −1 if there is no such template.
  virtual INT_PTR DoModal();
  // Creates the dialog and returns at once. It is a child window if the template says so.
  BOOL Create(const wchar_t* name, CWnd* parent = nullptr);
  BOOL Create(UINT id, CWnd* parent = nullptr) { return Create(MAKEINTRESOURCE(id), parent); }
  BOOL CreateIndirect(const DialogTemplate& dialog, CWnd* parent = nullptr);
  // May be called on any thread, also before the dialog is shown; the last result counts. Only hides a modeless dialog.
  void EndDialog(int result);

  virtual BOOL OnInitDialog();  // FALSE: the function has set the focus itself
  virtual void OnOK();          // closes the dialog with IDOK if UpdateData succeeds
  virtual void OnCancel();

  void SetDefID(UINT id) { SendMessage(DM_SETDEFID, id); }
  DWORD GetDefID() { return static_cast<DWORD>(SendMessage(DM_GETDEFID)); }

  BOOL PreTranslateMessage(MSG* message) override;  // Tab, arrows, Enter, Escape and the characters after an "&"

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

// Converts dialog units to pixels: 4 units are 6 pixels across, 8 units are 13 pixels down.
CRect DialogToPixels(const RECT& units);

// One exchange of values between a dialog's controls and its member variables.
class CDataExchange {
 public:
  CDataExchange(CWnd* dialog, BOOL saveAndValidate) : m_pDlgWnd(dialog), m_bSaveAndValidate(saveAndValidate) {}
  CWnd* m_pDlgWnd;
  BOOL m_bSaveAndValidate;  // TRUE: from the controls into the members

  [[noreturn]] void Fail() { throw Failed(); }  // ends the exchange: UpdateData returns FALSE
  struct Failed {};
};

// At the first call, attaches `control` to the dialog's control with this number.
void DDX_Control(CDataExchange* exchange, int id, CWnd& control);
