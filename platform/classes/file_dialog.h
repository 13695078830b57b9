// The dialog that opens and saves files: a file list, a list of types, a name box, and below them the caller's
// template. Users see and type the machine's own paths, callers get the inner form.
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
  // `filter`: L"Themes (*.theme)|*.theme|All files|*.*||". `extension`, without a dot, is added to the name of a saved
  // file if neither the name nor the file type has one.
  explicit CFileDialog(BOOL open, const wchar_t* extension = nullptr, const wchar_t* fileName = nullptr,
                       DWORD flags = OFN_HIDEREADONLY | OFN_OVERWRITEPROMPT, const wchar_t* filter = nullptr,
                       CWnd* parent = nullptr);
  ~CFileDialog() override;
  void SetTemplate(UINT id, HINSTANCE module);   // call it before the dialog opens
  void SetInitialFolder(const wchar_t* folder);  // by default the last one used, or the user's home
  void SetPurpose(const wchar_t* purpose);       // each purpose has its own last folder

  INT_PTR DoModal() override;
  // Shows the dialog inside `parent` and returns at once; OnChildDone is called at its end. Returns the window of the
  // whole dialog, which has the size that it needs; null on failure.
  CWnd* CreateChild(CWnd* parent, POINT at);

  // While the dialog is open, the path as typed; afterwards the chosen one.
  CString GetPathName() const;
  CString GetFileName() const;    // a.theme
  CString GetFileTitle() const;   // a
  CString GetFileExt() const;     // theme
  CString GetFolderPath() const;  // no "\" at its end, except for the root
  CString GetFilter() const;      // as given to the constructor

 protected:
  virtual void OnInitDone() {}             // all controls exist now
  virtual void OnFileNameChange() {}       // another existing file was selected or typed
  virtual BOOL OnFileNameOK();             // checks the file, and asks before replacing one; TRUE keeps the dialog open
  virtual void OnChildDone(int result) {}  // IDOK or IDCANCEL, for CreateChild
  CString GetFinalPath() const;            // what was typed, with its extension

  void OnOK() override {}  // Enter and Escape belong to the window with the list
  void OnCancel() override {}

 private:
  friend class FileBrowser;
  bool GetTemplate(DialogTemplate& dialog) const override;
  void Prepare();
  void StoreFolder() const;  // the next dialog begins there

  const BOOL open_;
  const DWORD flags_;
  const CString filter_;
  CString extension_;
  CWnd* const owner_;
  UINT templateId_ = 0;
  HINSTANCE templateModule_ = nullptr;
  CString purpose_;
  CString folder_;         // the folder that is shown first
  CString path_;           // as typed, later as chosen
  CString typeExtension_;  // of the selected file type
  std::unique_ptr<FileBrowser> browser_;
};
