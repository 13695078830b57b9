// Opens a picture, and shows below the list what is selected, its data, and what is asked for.
#pragma once

#include <memory>

#include "controls/base/vqt_image.h"
#include "controls/widgets/picture_static.h"
#include "platform/classes/file_dialog.h"

namespace controls {

// What a picture must be like, and where the search for it starts.
struct PictureRequest {
  BOOL open = TRUE;
  CSize size{-1, -1};    // -1: any
  int maxFileSize = -1;  // bytes; -1: any
  int check = 0;         // Open works only for pictures that can be used
  CString extension, fileName, filter;
};

class CPreviewFileDlg : public CFileDialog {
 public:
  explicit CPreviewFileDlg(const PictureRequest& request, CWnd* parent = nullptr);
  ~CPreviewFileDlg() override;  // frees the memory of a picture that was only looked at

  CString GetImageFilePath() const { return GetPathName(); }
  CSize GetImageRequiredSize() const { return request_.size; }  // 128 x 128 when any will do
  int GetMaxImageSize() const { return request_.maxFileSize; }

 protected:
  void DoDataExchange(CDataExchange* exchange) override;
  BOOL OnInitDialog() override;
  void OnFileNameChange() override;
  BOOL OnFileNameOK() override;

 private:
  void ShowRequest();
  void ShowPicture();  // or that it is none
  bool IsDepthTooLow() const;
  void AllowOpen(bool allow);

  PictureRequest request_;
  CString path_;  // of what is shown
  bool isChosen_ = false;
  VqtImage picture_;
  CGdipImageStatic preview_;
};

}  // namespace controls
