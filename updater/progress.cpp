/*
 * Turns byte counts into a speed text, measured between accepted samples.
 */
#include "updater/progress.h"

namespace pellor {

const CString& DownloadSpeed::Sample(ULONGLONG done, ULONGLONG now) {
  // The first text needs no full second, but equal times would divide by zero.
  if (now <= time_ || (now - time_ <= 1000 && !text_.IsEmpty())) return text_;
  const double rate = static_cast<double>(done - done_) * 1000 / static_cast<double>(now - time_);
  if (rate > 1000)
    text_.Format(L"%.2fkb/s", rate / 1024);
  else
    text_.Format(L"%db/s", static_cast<int>(rate));
  time_ = now, done_ = done;
  return text_;
}

}  // namespace pellor
