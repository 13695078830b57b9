// The one way to replace a user's file. Everything is written to a temporary file beside it, which `Commit` renames. So
// at every moment either the whole old file or the whole new one exists.
#pragma once

#include <functional>

#include "platform/base/text.h"

// Permissions are kept, and a link stays a link. Refuses a read-only file. Two writers of one file wait for each other.
class FileReplacement {
 public:
  explicit FileReplacement(const wchar_t* path);
  FileReplacement(const FileReplacement&) = delete;
  FileReplacement& operator=(const FileReplacement&) = delete;
  ~FileReplacement();  // without `Commit` the old file stays, and the temporary one is removed

  bool IsOpen() const { return !failed_; }
  bool Write(const void* bytes, size_t size);
  bool Seek(ULONGLONG position);
  ULONGLONG GetPosition() const;
  void MakePrivate();  // call it before writing: lets only the owner read the file, if it is new
  // Adds the execute bits `users` (0111 or some of them), but only for those who may read the file.
  void MakeExecutable(unsigned users) { executable_ = users & 0111; }

  // False if the old file stays: something has failed, or `isWanted`, called when all is written, has returned false.
  // `flushed = false` does not wait for the disk: for files that can be made again.
  bool Commit(bool flushed = true, const std::function<bool()>& isWanted = {});

 private:
  bool Lock();

  std::string target_, beside_;
  int file_ = -1;
  unsigned executable_ = 0;
  bool failed_ = false;
};

bool ReplaceWholeFile(const wchar_t* path, std::string_view bytes, bool flushed = true);
