// Fetches the pictures of a page one after the other, in the background.
#pragma once

#include <vector>

#include "platform/net/control.h"
#include "platform/thread/thread.h"
#include "platform/window/window.h"

namespace controls {

// Posted to the window for each picture that has come. wParam: its index, lParam: the fetcher.
constexpr UINT WM_PICTURE_FETCHED = WM_USER + 0x7A;

class PictureFetcher {
 public:
  PictureFetcher(HWND window, std::vector<CString> addresses);
  ~PictureFetcher();  // ends it
  PictureFetcher(const PictureFetcher&) = delete;
  PictureFetcher& operator=(const PictureFetcher&) = delete;

  const CString& GetFile(size_t index) const { return files_[index]; }  // below temp\, once the message has come

 private:
  void Fetch(size_t index);

  const HWND window_;
  const std::vector<CString> addresses_;
  std::vector<CString> files_;
  TransferControl control_;
  HANDLE worker_;
};

}  // namespace controls
