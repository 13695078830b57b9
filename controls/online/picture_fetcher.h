// Fetches the pictures of a page one after the other, in the background. Slow ones wait until the others are there.
#pragma once

#include <mutex>
#include <optional>
#include <vector>

#include "platform/net/request.h"
#include "platform/thread/thread.h"
#include "platform/window/window.h"

namespace controls {

// Posted to the window for each picture that has come. wParam: its index, lParam: the fetcher.
constexpr UINT WM_PICTURE_FETCHED = WM_USER + 0x7A;

class PictureFetcher {
 public:
  PictureFetcher(HWND window, std::vector<CString> addresses);
  ~PictureFetcher();  // ends it, and deletes its files but the one that was kept
  PictureFetcher(const PictureFetcher&) = delete;
  PictureFetcher& operator=(const PictureFetcher&) = delete;

  CString GetFile(size_t index) const;  // below temp\, once the message has come
  void Keep(size_t index) { kept_ = index; }

 private:
  void FetchAll();
  bool Fetch(size_t index, const TimeLimits& limits);  // false when the server has not answered in time

  const HWND window_;
  const std::vector<CString> addresses_;
  mutable std::mutex lock_;  // of the files
  std::vector<CString> files_;
  std::optional<size_t> kept_;
  TransferControl control_;
  HANDLE worker_;
};

}  // namespace controls
