// Fetches the pictures of a page in the background, one after the other. Slow ones are tried again at the end.
#pragma once

#include <mutex>
#include <optional>
#include <vector>

#include "platform/net/request.h"
#include "platform/thread/thread.h"
#include "platform/window/window.h"

namespace controls {

// Posted to the window for each fetched picture. wParam: its index, lParam: the fetcher.
constexpr UINT WM_PICTURE_FETCHED = WM_USER + 0x7A;

class PictureFetcher {
 public:
  PictureFetcher(HWND window, std::vector<CString> addresses);
  ~PictureFetcher();  // ends fetching, and deletes the files, except the one from Keep
  PictureFetcher(const PictureFetcher&) = delete;
  PictureFetcher& operator=(const PictureFetcher&) = delete;

  CString GetFile(size_t index) const;  // in the folder temp; empty until the picture has been fetched
  void Keep(size_t index) { kept_ = index; }

 private:
  void FetchAll();
  bool Fetch(size_t index, const TimeLimits& limits);  // false if the server has not answered in time

  const HWND window_;
  const std::vector<CString> addresses_;
  mutable std::mutex lock_;  // protects files_
  std::vector<CString> files_;
  std::optional<size_t> kept_;
  TransferControl control_;
  HANDLE worker_;
};

}  // namespace controls
