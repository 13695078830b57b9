// Progress and speed of a download or installation.
#pragma once

#include "platform/base/text.h"

namespace pellor {

struct ProgressRecord {
  ULONGLONG total = 0, done = 0;  // bytes
  CString speed;                  // of a download

  int GetPercent() const { return total ? static_cast<int>(done * 100 / total) : 0; }
};

// The speed of one download as text: "812b/s", "1843.20kb/s".
class DownloadSpeed {
 public:
  explicit DownloadSpeed(ULONGLONG now = 0) : time_(now) {}  // ms

  // Updates the text at most once a second.
  const CString& Sample(ULONGLONG done, ULONGLONG now);

 private:
  ULONGLONG time_, done_ = 0;
  CString text_;
};

}  // namespace pellor
