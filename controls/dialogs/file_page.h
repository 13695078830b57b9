// The picker's page for files: the dialog that opens pictures, living inside the picker.
#pragma once

#include <memory>

#include "controls/dialogs/preview_file_dlg.h"

namespace controls {

class CShowFileView;

// Tells the picker with WM_FILEBROWSE_OK or WM_FILEBROWSE_CANCEL that the person has decided.
class CDlgFileBrowse : public CPreviewFileDlg {
 public:
  CDlgFileBrowse(const PictureRequest& request, CShowFileView& view, CWnd& picker)
      : CPreviewFileDlg(request), view_(view), picker_(picker) {}

 private:
  void OnChildDone(int result) override;

  CShowFileView& view_;
  CWnd& picker_;
};

// The picker's side of it. Keeps what was picked, also when the page is gone.
class CShowFileView {
 public:
  bool Create(CWnd& picker, POINT at, const PictureRequest& request);
  CWnd* GetPage() const { return page_; }  // null without one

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
