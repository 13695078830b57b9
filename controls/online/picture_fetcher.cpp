#include "controls/online/picture_fetcher.h"

#include "controls/online/temp_file_name.h"
#include "controls/util/settings.h"
#include "platform/files/replace.h"
#include "platform/net/request.h"
#include "platform/picture/codec.h"
#include "platform/window/queue.h"

namespace controls {
namespace {

const wchar_t* ExtensionOf(PictureKind kind) {
  switch (kind) {
    case PictureKind::kPng:
      return L"png";
    case PictureKind::kJpeg:
      return L"jpg";
    case PictureKind::kGif:
      return L"gif";
    case PictureKind::kBmp:
      return L"bmp";
    default:
      return nullptr;
  }
}

}  // namespace

PictureFetcher::PictureFetcher(HWND window, std::vector<CString> addresses)
    : window_(window), addresses_(std::move(addresses)), files_(addresses_.size()), worker_(CreateThread([this] {
        for (size_t i = 0; i < addresses_.size() && !control_.IsStopped(); ++i) Fetch(i);
      })) {}

PictureFetcher::~PictureFetcher() {
  control_.Stop();
  WaitForSingleObject(worker_, INFINITE);
  CloseHandle(worker_);
}

// What is no picture, or too large to be one, never comes.
void PictureFetcher::Fetch(size_t index) {
  const HttpReply reply = SendRequest({.address = addresses_[index]}, control_);
  const ResourceBytes bytes(reinterpret_cast<const BYTE*>(reply.body.data()), reply.body.size());
  const PictureKind kind = reply.Succeeded() ? KindOfPicture(bytes) : PictureKind::kNone;
  const wchar_t* const extension = ExtensionOf(kind);
  const SharedPixels picture = extension ? DecodePicture(bytes) : nullptr;
  if (!picture || (picture->depth <= 8 && kind != PictureKind::kGif)) return;  // phones cannot use palettes
  CString folder;
  CFileOperate::GetExeFolder(folder);
  const CString file = MakeFolderTempFileName(folder + L"\\temp\\", std::to_wstring(index) + L"." + extension);
  if (file.IsEmpty() || !ReplaceWholeFile(file, reply.body, false)) return;
  files_[index] = file;
  PostMessage(window_, WM_PICTURE_FETCHED, index, reinterpret_cast<LPARAM>(this));
}

}  // namespace controls
