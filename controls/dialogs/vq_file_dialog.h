// Opens and saves themes and pictures. Never replaces a file unasked.
#pragma once

#include "platform/classes/file_dialog.h"

namespace controls {

class CVQFileDialog : public CFileDialog {
 public:
  // With `enforce`, files have the extension `enforcedExtension`, and saved ones the label in their name, too: look at
  // file_name_rules.h. GetPathName gives what was typed, all the same.
  CVQFileDialog(int open, const CString& label, const wchar_t* defaultExtension, const wchar_t* fileName, DWORD flags,
                const wchar_t* filter, const CString& enforcedExtension, bool enforce, CWnd* parent = nullptr);

 protected:
  BOOL OnFileNameOK() override;
  BOOL CheckFileNameOnOpen();  // both: TRUE refuses the name
  BOOL CheckFileNameOnSaveAs();

 private:
  const bool open_, enforce_;
  const CString label_, extension_;
};

}  // namespace controls
