// The dialog that opens and saves files: the file list, the list of types, the name box, and below them a template of
// the caller. People see and type the machine's own paths, callers get the inner form.
#pragma once

#include <memory>

#include "platform/classes/dialog.h"

enum : DWORD {
  OFN_OVERWRITEPROMPT = 0x00000002,
  OFN_HIDEREADONLY = 0x00000004,
  OFN_EXTENSIONDIFFERENT = 0x00000400,
  OFN_FILEMUSTEXIST = 0x00001000,
};

class FileBrowser;

// The object's own window is the caller's template (empty without one); its parent is the window with the list, where
// the Open button is control 1.
class CFileDialog : public CDialog {
  DECLARE_DYNAMIC(CFileDialog)

 public:
  // `filter`: L"Themes (*.theme)|*.theme|All files|*.*||". The extension, without a dot, is given to a saved name that
  // has none and whose file type names none.
  explicit CFileDialog(BOOL open, const wchar_t* extension = nullptr, const wchar_t* fileName = nullptr,
                       DWORD flags = OFN_HIDEREADONLY | OFN_OVERWRITEPROMPT, const wchar_t* filter = nullptr,
                       CWnd* parent = nullptr);
  ~CFileDialog() override;
  void SetTemplate(UINT id, HINSTANCE module);   // before the dialog opens
  void SetInitialFolder(const wchar_t* folder);  // else the one used last, else the user's home
  void SetPurpose(const wchar_t* purpose);       // dialogs of each purpose have a last folder of their own

  INT_PTR DoModal() override;
  // Lives inside `parent` instead of waiting; OnChildDone tells the end. The window, which has the size that it needs,
  // is that of the whole dialog. Null when it fails.
  CWnd* CreateChild(CWnd* parent, POINT at);

  // While the dialog is open, as typed; afterwards, what was chosen.
  CString GetPathName() const;
  CString GetFileName() const;    // a.theme
  CString GetFileTitle() const;   // a
  CString GetFileExt() const;     // theme
  CString GetFolderPath() const;  // no "\" at its end, except for the root
  CString GetFilter() const;      // as given to the constructor

 protected:
  virtual void OnInitDone() {}             // everything is in its place
  virtual void OnFileNameChange() {}       // another file was selected
  virtual BOOL OnFileNameOK();             // TRUE keeps the dialog open. Asks what the flags ask for.
  virtual void OnChildDone(int result) {}  // IDOK or IDCANCEL, for CreateChild
  CString GetFinalPath() const;            // what was typed, with the extension that belongs to it

  void OnOK() override {}  // Enter and Escape belong to the window with the list
  void OnCancel() override {}

 private:
  friend class FileBrowser;
  bool GetTemplate(DialogTemplate& dialog) const override;
  void Prepare();
  void RememberFolder() const;  // for the next dialog

  const BOOL open_;
  const DWORD flags_;
  const CString filter_;
  CString extension_;
  CWnd* const owner_;
  UINT templateId_ = 0;
  HINSTANCE templateModule_ = nullptr;
  CString purpose_;
  CString folder_;         // where it starts
  CString path_;           // as typed, at the end as chosen
  CString typeExtension_;  // of the file type that is selected
  std::unique_ptr<FileBrowser> browser_;
};
