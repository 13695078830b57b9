#include "companions/quorle/log_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>

void LogFile::Write(std::string line) {
  std::replace_if(
      line.begin(), line.end(), [](char letter) { return letter == '\n' || letter == '\r'; }, ' ');
  line += '\n';

  std::lock_guard lock(mutex_);
  if (file_ < 0) {
    std::error_code ignored;
    std::filesystem::create_directories(path_.parent_path(), ignored);
    file_ = open(path_.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
  }
  // In one piece, since a second process may write to the same file.
  if (file_ < 0 || write(file_, line.data(), line.size()) < 0) return;
  if (lseek(file_, 0, SEEK_END) >= static_cast<off_t>(full_)) KeepAsOld();
}

void LogFile::Close() {
  std::lock_guard lock(mutex_);
  if (file_ >= 0) close(file_);
  file_ = -1;
}

void LogFile::KeepAsOld() {
  std::error_code ignored;
  std::filesystem::rename(path_, std::filesystem::path(path_).replace_extension(".old.log"), ignored);
  close(file_);
  file_ = -1;
}
