/*
 * Previews the picture named in a file dialog and refuses PNG and BMP files whose depth is too
 * low. A new name goes to OnFileNameChange, which loads the file, and on to ShowPicture, which
 * fills the pane and sets the Open button. OnFileNameOK decides when the user confirms. They share
 * path_, picture_ and isChosen_, from which the destructor knows whether to drop the cached
 * picture.
 */
#include "controls/dialogs/preview_file_dlg.h"

#include <utility>

#include "controls/base/library.h"

namespace controls {

namespace {

constexpr UINT kTemplate = 8284;
enum : int { kPreview = 1170, kSize = 1172, kFileSize, kSizeAsked, kFileSizeAsked, kDepth = 1181, kDepthAsked };
constexpr int kMinDepth = 16;

template <class... Values>
CString Formatted(UINT id, const Values&... values) {
  CString text;
  text.Format(LoadDllString(id), values...);
  return text;
}

int DepthOf(const Gdiplus::Image& picture) {
  // Bits 8 to 15 of a GDI+ pixel format hold the bits per pixel: 0x21808, 24-bit RGB, gives 0x18 =
  // 24.
  return picture.GetPixelFormat() >> 8 & 0xFF;
}

}  // namespace

CPreviewFileDlg::CPreviewFileDlg(const PictureRequest& request, CWnd* parent)
    : CFileDialog(request.open, request.extension, request.fileName, OFN_HIDEREADONLY | OFN_OVERWRITEPROMPT,
                  request.filter, parent),
      request_(request) {
  SetTemplate(kTemplate, GetLibraryModule());
}

CPreviewFileDlg::~CPreviewFileDlg() {
  if (!isChosen_) UncacheFilePicture(path_);
}

void CPreviewFileDlg::DoDataExchange(CDataExchange* exchange) {
  CFileDialog::DoDataExchange(exchange);
  DDX_Control(exchange, kPreview, preview_);
}

BOOL CPreviewFileDlg::OnInitDialog() {
  CFileDialog::OnInitDialog();
  ShowRequest();
  return TRUE;
}

void CPreviewFileDlg::ShowRequest() {
  CString text;
  if (request_.size.cx == -1 || request_.size.cy == -1) {
    GetDlgItem(kSizeAsked)->ShowWindow(SW_HIDE);
    // Set after the test for -1, so that the field stays hidden while GetImageRequiredSize still
    // returns a usable size.
    request_.size = {128, 128};
  } else {
    text.Format(L"%s %d X %d", LoadDllString(8060), request_.size.cx, request_.size.cy);
    SetDlgItemText(kSizeAsked, text);
  }
  if (request_.maxFileSize == -1) {
    GetDlgItem(kFileSizeAsked)->ShowWindow(SW_HIDE);
  } else {
    text.Format(L"%s %.2f KB", LoadDllString(8287), request_.maxFileSize / 1024.0);
    SetDlgItemText(kFileSizeAsked, text);
  }
  SetDlgItemText(kDepthAsked, LoadDllString(64032));
}

void CPreviewFileDlg::OnFileNameChange() {
  // Having accepted an earlier name must not keep the picture of the new one in the cache.
  isChosen_ = false;
  // The exchange stores the new path and hands over the old one, whose picture is dropped.
  if (GetFinalPath() != path_) UncacheFilePicture(std::exchange(path_, GetFinalPath()));
  for (const int id : {kSize, kFileSize, kDepth}) SetDlgItemText(id, LoadDllString(64027));
  // The preview holds a pointer to picture_, so it lets go before the picture is loaded anew.
  preview_.SetImage(nullptr);
  picture_.LoadUpright(path_);
  ShowPicture();
}

void CPreviewFileDlg::ShowPicture() {
  if (picture_.IsNull()) {
    for (const int id : {kSize, kFileSize, kDepth}) SetDlgItemText(id, LoadDllString(64031));
    return AllowOpen(false);
  }
  SIZE size;
  picture_.GetImageSize(&size);
  SetDlgItemText(kSize, Formatted(64028, size.cx, size.cy));
  SetDlgItemText(kFileSize, Formatted(64029, picture_.GetFileSize() / 1024.0));
  SetDlgItemText(kDepth, Formatted(64030, DepthOf(*picture_.GetImage())));
  preview_.SetImage(&picture_);
  AllowOpen(!IsDepthTooLow());
}

// Phones cannot use PNG and BMP pictures with a palette. Other formats are converted.
bool CPreviewFileDlg::IsDepthTooLow() const {
  const CString ending = path_.Right(4);
  const bool kept = ending.CompareNoCase(L".png") == 0 || ending.CompareNoCase(L".bmp") == 0;
  return kept && !picture_.IsNull() && DepthOf(*picture_.GetImage()) < kMinDepth;
}

void CPreviewFileDlg::AllowOpen(bool allow) {
  if (request_.check) GetParent()->GetDlgItem(IDOK)->EnableWindow(allow);
}

BOOL CPreviewFileDlg::OnFileNameOK() {
  const bool isShown = GetFinalPath() == path_;
  // Loading again may change picture_, so the depth is tested once more below.
  if (isShown && (picture_.IsNull() || IsDepthTooLow())) OnFileNameChange();  // the file may have been repaired since
  if (isShown && IsDepthTooLow()) return MessageBox(LoadDllString(64033), LoadDllString(64034), MB_OK), TRUE;
  // OnFileNameOK returns 0 to accept the file; nonzero keeps the dialog open.
  isChosen_ = !CFileDialog::OnFileNameOK();
  return !isChosen_;
}

}  // namespace controls
