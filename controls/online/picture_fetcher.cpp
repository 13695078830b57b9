/*
 * Downloads pictures on one worker thread, which starts in the constructor and ends in the
 * destructor. FetchAll passes each address to Fetch, which checks, decodes and stores the reply,
 * then posts the index to the window. The paths in files_ are shared with the caller's thread
 * under lock_.
 */
#include "controls/online/picture_fetcher.h"

#include "controls/util/temp_image.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/picture/codec.h"
#include "platform/window/queue.h"

namespace controls {
namespace {

constexpr int64_t kMaxPixels = 16'000'000;  // more than the screen of any phone

const wchar_t* ExtensionOf(PictureKind kind) {
  switch (kind) {
    case PictureKind::kPng:
      return L".png";
    case PictureKind::kJpeg:
      return L".jpg";
    case PictureKind::kGif:
      return L".gif";
    case PictureKind::kBmp:
      return L".bmp";
    default:
      return nullptr;
  }
}

}  // namespace

// worker_ is declared last, so the thread starts when the other members are already built; files_
// has its final size by then.
PictureFetcher::PictureFetcher(HWND window, std::vector<CString> addresses)
    : window_(window),
      addresses_(std::move(addresses)),
      files_(addresses_.size()),
      worker_(CreateThread([this] { FetchAll(); })) {}

PictureFetcher::~PictureFetcher() {
  control_.Stop();
  WaitForSingleObject(worker_, INFINITE);
  CloseHandle(worker_);
  // The thread has ended, so files_ needs no lock here. Without Keep, kept_ is empty and equals no
  // index.
  for (size_t i = 0; i < files_.size(); ++i) {
    if (files_[i].IsEmpty() || i == kept_) continue;
    UncacheFilePicture(files_[i]);
    DeleteFile(files_[i]);
  }
}

CString PictureFetcher::GetFile(size_t index) const {
  std::lock_guard lock(lock_);
  return files_[index];
}

void PictureFetcher::FetchAll() {
  constexpr TimeLimits kQuick{.connect = std::chrono::seconds(3), .all = std::chrono::seconds(8)};
  std::vector<size_t> slow;
  for (size_t i = 0; i < addresses_.size(); ++i) {
    if (!Fetch(i, kQuick)) slow.push_back(i);
  }
  // Default limits apply now, and a second failure is not tried again.
  for (const size_t i : slow) Fetch(i, {});
}

// A reply that is no picture, or too large, is dropped.
bool PictureFetcher::Fetch(size_t index, const TimeLimits& limits) {
  const HttpReply reply = SendRequest({.address = addresses_[index], .limits = limits}, control_);
  if (reply.result == NetResult::kDisconnected) return false;
  const ResourceBytes bytes(reinterpret_cast<const BYTE*>(reply.body.data()), reply.body.size());
  const PictureKind kind = reply.Succeeded() ? KindOfPicture(bytes) : PictureKind::kNone;
  const wchar_t* const extension = ExtensionOf(kind);
  // The pixels are counted first, so a picture of 5000 x 5000 is dropped without being decoded.
  const SharedPixels picture = extension && CountPixels(bytes) <= kMaxPixels ? DecodePicture(bytes) : nullptr;
  // Phones cannot use pictures with a palette.
  if (!picture || (picture->depth <= 8 && kind != PictureKind::kGif)) return true;
  const CString file = MakeTempPath(extension);
  if (file.IsEmpty() || !ReplaceWholeFile(file, reply.body, false)) return true;
  {
    // Stored before the message is posted, so that its receiver finds the path with GetFile.
    std::lock_guard lock(lock_);
    files_[index] = file;
  }
  PostMessage(window_, WM_PICTURE_FETCHED, index, reinterpret_cast<LPARAM>(this));
  return true;
}

}  // namespace controls
