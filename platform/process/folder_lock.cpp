#include "platform/process/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace {
// The file is empty while the suite runs, and has one character while it is being updated.
constexpr char kFileName[] = "/suite.lock";
}  // namespace

FolderState FolderLock::Take(const std::string& folder, FolderUse use) {
  Release();
  // The folder is checked first: an old lock file may still be writable when the folder no longer is.
  if (access(folder.c_str(), W_OK) == 0) file_ = open((folder + kFileName).c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666);
  if (file_ < 0) return FolderState::kNotWritable;
  fchmod(file_, 0666);  // after one start as root, other users must still be able to open it

  // Some network disks have no locks; there every program gets the folder, rather than none.
  if (flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    char character;
    const bool isUpdate = pread(file_, &character, 1, 0) == 1;
    close(std::exchange(file_, -1));
    return isUpdate ? FolderState::kBeingUpdated : FolderState::kAtWork;
  }
  // If the disk is full this may fail. Other programs then think that the suite runs here, which keeps them away, too.
  [[maybe_unused]] const bool isNoted =
      ftruncate(file_, 0) == 0 && (use == FolderUse::kWork || pwrite(file_, "u", 1, 0) == 1);
  return FolderState::kOurs;
}

void FolderLock::Release() {
  if (file_ < 0) return;
  [[maybe_unused]] const int ignored = ftruncate(file_, 0);
  // Unlocked explicitly, since a program that is just being started may still have the file open.
  flock(file_, LOCK_UN);
  close(std::exchange(file_, -1));
}
