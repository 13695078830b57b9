/*
 * Wraps the system calls for files and turns their errno values into Windows error codes.
 * Functions here leave errno set when they fail, and SetErrorUnless converts it for GetLastError.
 * Two global hooks let tests watch writes or make them fail.
 */
#include "platform/files/system.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <filesystem>

#include "platform/testing/writes.h"

namespace {
std::atomic<int> writesToFailure = 0;  // counts down: at 1 the next write fails
std::function<void()> writeWatcher;

bool NextWriteFails() {
  // FailFromWrite(3) lets two writes pass, 3 to 2 to 1; at 1 the counter stops and each further
  // write fails until it is set anew.
  if (writesToFailure > 1) return --writesToFailure, false;
  if (IsFullDiskSimulated()) errno = ENOSPC;
  return IsFullDiskSimulated();
}
}  // namespace

bool IsFullDiskSimulated() {
  return writesToFailure == 1;
}

void FailFromWrite(int n) {
  writesToFailure = n;
}
void SetWriteWatcher(std::function<void()> watcher) {
  writeWatcher = std::move(watcher);
}

DWORD ErrorOfMachine(int code) {
  switch (code) {
    case 0:
      return ERROR_SUCCESS;
    case ENOENT:
      return ERROR_FILE_NOT_FOUND;
    case ENOTDIR:
      return ERROR_PATH_NOT_FOUND;
    case EEXIST:
    case ENOTEMPTY:
      return ERROR_ALREADY_EXISTS;
    case ENOSPC:
    case EDQUOT:
    case EFBIG:
      return ERROR_DISK_FULL;
    case EWOULDBLOCK:
      return ERROR_SHARING_VIOLATION;
    case EINVAL:
    case ENAMETOOLONG:
      return ERROR_INVALID_PARAMETER;
    default:
      return ERROR_ACCESS_DENIED;
  }
}

BOOL SetErrorUnless(bool success) {
  if (!success) SetLastError(ErrorOfMachine(errno));
  return success;
}

void GiveToOwnerOf(int folder, int file) {
  struct stat status;
  std::error_code error;
  if (geteuid() != 0 || fstat(folder, &status) != 0) return;
  // If the check itself fails, is_empty returns false and the owner stays as it is.
  if (!std::filesystem::is_empty("/proc/self/fd/" + std::to_string(file), error)) return;  // it is not the new one
  [[maybe_unused]] const int given = fchown(file, status.st_uid, status.st_gid);
}

int OpenRegularFile(const std::string& path) {
  // Without O_NONBLOCK, opening a pipe would wait here for a writer, before fstat can refuse it.
  const int file = open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
  struct stat status;
  if (file < 0 || (fstat(file, &status) == 0 && S_ISREG(status.st_mode))) return file;
  close(file);
  // Set after close, which may change errno itself.
  errno = EACCES;
  return -1;
}

bool WriteBytes(int file, const void* bytes, size_t size) {
  if (writeWatcher) writeWatcher();
  if (NextWriteFails()) return false;
  for (auto* at = static_cast<const char*>(bytes); size > 0;) {
    const ssize_t written = write(file, at, size);
    if (written < 0 && errno == EINTR) continue;
    // A result of 0 counts as a failure, as the loop might never end otherwise.
    if (written <= 0) return false;
    at += written, size -= static_cast<size_t>(written);
  }
  return true;
}
