#include "platform/files/replace.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>

#include "platform/files/path.h"
#include "platform/files/system.h"

namespace fs = std::filesystem;

namespace {

constexpr int kMaxLinks = 40;
constexpr size_t kMaxName = 255;
constexpr int kMaxWait = 10000;  // milliseconds, for another writer of the same file

// The target of a link, also if it does not exist yet.
fs::path ResolveLinks(fs::path path) {
  char target[4096];
  for (int i = 0; i < kMaxLinks; ++i) {
    const ssize_t length = readlink(path.c_str(), target, sizeof target);
    if (length <= 0) break;
    path = path.parent_path() / std::string(target, static_cast<size_t>(length));
  }
  return path;
}

// One temporary name for each target, so that the next writer reuses what a killed one has left.
fs::path NameBeside(const fs::path& target) {
  return target.parent_path() / (("." + target.filename().string()).substr(0, kMaxName - 4) + ".new");
}

bool IsSameFile(int file, const std::string& path) {
  struct stat a, b;
  return fstat(file, &a) == 0 && stat(path.c_str(), &b) == 0 && a.st_dev == b.st_dev && a.st_ino == b.st_ino;
}

bool MayReplace(const std::string& target) {
  struct stat status;
  if (stat(target.c_str(), &status) != 0) return errno == ENOENT;
  if (S_ISREG(status.st_mode) && status.st_mode & S_IWUSR && access(target.c_str(), W_OK) == 0) return true;
  errno = EACCES;
  return false;
}

void KeepPermissions(int file, const std::string& target) {
  struct stat status;
  if (stat(target.c_str(), &status) != 0) return;
  // Only root may change the owner; for others the new file is their own, which is fine.
  [[maybe_unused]] const int given = fchown(file, status.st_uid, status.st_gid);
  fchmod(file, status.st_mode & 07777);
}

void AllowToExecute(int file, mode_t users) {
  struct stat status;
  if (users != 0 && fstat(file, &status) == 0) fchmod(file, status.st_mode | (users & (status.st_mode & 0444) >> 2));
}

int OpenFolderOf(const fs::path& path, int flags) {
  const fs::path folder = path.parent_path();
  return open(folder.empty() ? "." : folder.c_str(), flags | O_DIRECTORY | O_CLOEXEC);
}

}  // namespace

FileReplacement::FileReplacement(const wchar_t* path) : target_(ResolveLinks(ToMachinePath(path))) {
  beside_ = NameBeside(target_);
  failed_ = !SetErrorUnless(!target_.empty() && MayReplace(target_) && Lock());
}

FileReplacement::~FileReplacement() {
  if (file_ < 0) return;
  unlink(beside_.c_str());
  close(file_);
}

// Only the holder of the lock on the temporary file may write. The last holder may have renamed or removed that file
// while we waited; then we start again.
bool FileReplacement::Lock() {
  const OpenedFile folder(OpenFolderOf(beside_, O_PATH));
  if (folder < 0) return false;
  for (int waited = 0; waited < kMaxWait;) {
    file_ = openat(folder, fs::path(beside_).filename().c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0666);
    if (file_ < 0) return false;
    const bool locked = flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;  // some disks have no locks
    if (locked && IsSameFile(file_, beside_)) {
      if (ftruncate(file_, 0) != 0) return false;
      GiveToOwnerOf(folder, file_);
      return true;
    }
    close(file_);
    file_ = -1;
    if (locked) continue;
    usleep(1000);
    ++waited;
  }
  errno = EWOULDBLOCK;
  return false;
}

void FileReplacement::MakePrivate() {
  failed_ = failed_ || !SetErrorUnless(fchmod(file_, 0600) == 0);
}

bool FileReplacement::Write(const void* bytes, size_t size) {
  if (failed_) return false;
  failed_ = !SetErrorUnless(WriteBytes(file_, bytes, size));
  return !failed_;
}

bool FileReplacement::Seek(ULONGLONG position) {
  return !failed_ && lseek(file_, static_cast<off_t>(position), SEEK_SET) >= 0;
}

ULONGLONG FileReplacement::GetPosition() const {
  return static_cast<ULONGLONG>(lseek(file_, 0, SEEK_CUR));
}

bool FileReplacement::Commit(bool flushed, const std::function<bool()>& isWanted) {
  if (failed_) return false;
  KeepPermissions(file_, target_);
  AllowToExecute(file_, executable_);
  if (!SetErrorUnless(!flushed || fsync(file_) == 0) || (isWanted && !isWanted())) return false;
  if (!SetErrorUnless(rename(beside_.c_str(), target_.c_str()) == 0)) return false;
  if (flushed) fsync(OpenedFile(OpenFolderOf(target_, O_RDONLY)));
  close(file_);
  file_ = -1;
  return true;
}

bool ReplaceWholeFile(const wchar_t* path, std::string_view bytes, bool flushed) {
  FileReplacement file(path);
  return file.Write(bytes.data(), bytes.size()) && file.Commit(flushed);
}
