// The window of a file dialog: folder, file list, name box, file type, buttons, and the caller's template.
#pragma once

#include <vector>

#include "platform/classes/controls.h"
#include "platform/classes/titled_dialog.h"
#include "platform/files/files.h"

class CFileDialog;

// A field that opens a list below itself.
class DropField {
 public:
  DropField(UINT fieldId, UINT listId) : fieldId(fieldId), listId(listId) {}
  const UINT fieldId, listId;

  void Create(CWnd* parent);
  void SetEntries(const std::vector<CString>& entries, int selected);
  int Selected() const { return list_.GetCurSel(); }
  void Open();              // opens the list, or closes it if it is open
  void Press(HWND window);  // call it before a click in `window`, so that the selected entry can be chosen again
  void Close();             // restores the entry that was selected when it was opened
  void Leave();             // call it when another window gets the focus
  bool IsOpen() const { return list_.m_hWnd && list_.IsWindowVisible(); }
  void Draw(const DRAWITEMSTRUCT& item, bool folder) const;
  CButton field;

 private:
  CListBox list_;
  int former_ = -1;
};

class FileBrowser : public CTitledDialog {
 public:
  explicit FileBrowser(CFileDialog& client);
  CWnd* CreateChild(CWnd* parent, POINT at);

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override;
  void OnCancel() override { End(IDCANCEL); }
  BOOL PreTranslateMessage(MSG* message) override;

  afx_msg void OnPaint();
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg void OnFileSelected();
  afx_msg void OnNameChanged();
  afx_msg void OnUp();
  afx_msg void OnOpenFolders() { folders_.Open(); }
  afx_msg void OnOpenTypes() { types_.Open(); }
  afx_msg void OnLeaveFolders() { folders_.Leave(); }
  afx_msg void OnLeaveTypes() { types_.Leave(); }
  afx_msg void OnListClicked(UINT listId);
  afx_msg LRESULT OnChosen(WPARAM listId, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  struct FileType {
    CString label;
    std::vector<CString> patterns;
    CString Extension() const;  // of its first pattern; empty if that has none
  };

  void ReadTypes(CString filter);
  void CreateControls();
  bool CreateTemplate();
  void Enter(const CString& folder);
  void ListFiles();
  CString Resolve(CString typed) const;
  void End(int result);
  void DrawFile(const DRAWITEMSTRUCT& item) const;
  static void DrawUp(const DRAWITEMSTRUCT& item);

  CFileDialog& client_;
  std::vector<FileType> fileTypes_;
  CString folder_;
  std::vector<CString> places_;  // the folders that the upper field offers
  std::vector<FileInfo> files_;
  DropField folders_, types_;
  CListBox list_;
  CEdit name_;
  CRect card_;                 // the frame around the list
  bool folderWanted_ = false;  // a folder is selected: Open enters it
};
