// Opens and saves themes and pictures. Asks before it replaces a file.
#pragma once

#include "platform/classes/file_dialog.h"

namespace controls {

class CVQFileDialog : public CFileDialog {
 public:
  // With `enforce`, files get the extension `enforcedExtension`, and saved ones also the label in their name: see
  // file_name_rules.h. GetPathName does not add the label.
  CVQFileDialog(int open, const CString& label, const wchar_t* defaultExtension, const wchar_t* fileName, DWORD flags,
                const wchar_t* filter, const CString& enforcedExtension, bool enforce, CWnd* parent = nullptr);

 protected:
  BOOL OnFileNameOK() override;
  BOOL CheckFileNameOnOpen();  // both return TRUE to refuse the name
  BOOL CheckFileNameOnSaveAs();

 private:
  const bool open_, enforce_;
  const CString label_, extension_;
};

}  // namespace controls
