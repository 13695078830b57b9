#include "platform/process/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace {
// The file is empty while the suite works, and has a letter while it is being updated.
constexpr char kFileName[] = "/suite.lock";
}  // namespace

FolderState FolderLock::Take(const std::string& folder, FolderUse use) {
  Release();
  // The file may be there in a folder that has been closed to us since.
  if (access(folder.c_str(), W_OK) == 0) file_ = open((folder + kFileName).c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666);
  if (file_ < 0) return FolderState::kNotWritable;
  fchmod(file_, 0666);  // one start as root must not keep its user out

  // Some network disks know no locks: better twice than never.
  if (flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    char letter;
    const bool isUpdate = pread(file_, &letter, 1, 0) == 1;
    close(std::exchange(file_, -1));
    return isUpdate ? FolderState::kBeingUpdated : FolderState::kAtWork;
  }
  // On a full disk others read that the suite works here, which keeps them away as well.
  [[maybe_unused]] const bool isNoted =
      ftruncate(file_, 0) == 0 && (use == FolderUse::kWork || pwrite(file_, "u", 1, 0) == 1);
  return FolderState::kOurs;
}

void FolderLock::Release() {
  if (file_ < 0) return;
  [[maybe_unused]] const int ignored = ftruncate(file_, 0);
  flock(file_, LOCK_UN);  // also when a program that is just being started still has the file
  close(std::exchange(file_, -1));
}
