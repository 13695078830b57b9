// A dialog that opens a picture. It shows the selected picture with its data, and the required size.
#pragma once

#include <memory>

#include "controls/base/vqt_image.h"
#include "controls/widgets/picture_static.h"
#include "platform/classes/file_dialog.h"

namespace controls {

// The requirements for a picture, and the first folder and file type of the dialog.
struct PictureRequest {
  BOOL open = TRUE;
  CSize size{-1, -1};    // -1: any
  int maxFileSize = -1;  // bytes; -1: any
  int check = 0;         // nonzero: the Open button is disabled for unusable pictures
  CString extension, fileName, filter;
};

class CPreviewFileDlg : public CFileDialog {
 public:
  explicit CPreviewFileDlg(const PictureRequest& request, CWnd* parent = nullptr);
  ~CPreviewFileDlg() override;  // frees the cached picture if it was not chosen

  CString GetImageFilePath() const { return GetPathName(); }
  CSize GetImageRequiredSize() const { return request_.size; }  // 128 x 128 if any size is allowed
  int GetMaxImageSize() const { return request_.maxFileSize; }

 protected:
  void DoDataExchange(CDataExchange* exchange) override;
  BOOL OnInitDialog() override;
  void OnFileNameChange() override;
  BOOL OnFileNameOK() override;

 private:
  void ShowRequest();
  void ShowPicture();  // or that the file is no picture
  bool IsDepthTooLow() const;
  void AllowOpen(bool allow);

  PictureRequest request_;
  CString path_;  // of the shown picture
  bool isChosen_ = false;
  VqtImage picture_;
  CGdipImageStatic preview_;
};

}  // namespace controls
