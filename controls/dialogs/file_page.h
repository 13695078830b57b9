// The picker's page for files: the dialog that opens pictures, as a child of the picker.
#pragma once

#include <memory>

#include "controls/dialogs/preview_file_dlg.h"

namespace controls {

class CShowFileView;

// Notifies the picker with WM_FILEBROWSE_OK or WM_FILEBROWSE_CANCEL.
class CDlgFileBrowse : public CPreviewFileDlg {
 public:
  CDlgFileBrowse(const PictureRequest& request, CShowFileView& view, CWnd& picker)
      : CPreviewFileDlg(request), view_(view), picker_(picker) {}

 private:
  void OnChildDone(int result) override;

  CShowFileView& view_;
  CWnd& picker_;
};

// Creates the file page for the picker, and keeps the chosen file after the page has closed.
class CShowFileView {
 public:
  bool Create(CWnd& picker, POINT at, const PictureRequest& request);
  CWnd* GetPage() const { return page_; }  // null: there is no page

  CString GetFilePath() const { return path_; }
  CString GetStrFilter() const { return filter_; }  // the name of the first file type
  CSize GetRequiredSize() const { return requiredSize_; }
  int GetMaxImageSize() const { return maxFileSize_; }
  void SetFileInfo(const CString& path, const CString& filter, CSize requiredSize, int maxFileSize);

 private:
  std::unique_ptr<CDlgFileBrowse> dialog_;
  CWnd* page_ = nullptr;
  CString path_, filter_;
  CSize requiredSize_;
  int maxFileSize_ = 0;
};

}  // namespace controls
