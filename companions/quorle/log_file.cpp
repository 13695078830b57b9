#include "companions/quorle/log_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>

#include "platform/files/path.h"
#include "platform/files/tree.h"

void LogFile::Write(std::string line) {
  std::replace_if(
      line.begin(), line.end(), [](char character) { return character == '\n' || character == '\r'; }, ' ');
  line += '\n';

  std::lock_guard lock(mutex_);
  if (file_ < 0) {
    CreateDirectoryPath(ToInnerPath(path_.parent_path().native()));
    Open();
    if (file_ < 0 && errno == EACCES) KeepAsOld(), Open();  // the file belongs to another user, such as root
  }
  // By one call, since a second process may write to the same file.
  if (file_ < 0 || write(file_, line.data(), line.size()) < 0) return;
  if (lseek(file_, 0, SEEK_END) >= static_cast<off_t>(full_)) KeepAsOld();
}

void LogFile::Open() {
  file_ = open(path_.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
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
