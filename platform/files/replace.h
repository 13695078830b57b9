// The one way to replace a user's file. What is written lies beside it until `Commit` gives it the file's name, so that
// at every moment the old file or the new one is there, whole.
#pragma once

#include <functional>

#include "platform/base/text.h"

// Permissions are kept, and a link stays a link. A read-only file is refused. Two writers of one file wait for each
// other.
class FileReplacement {
 public:
  explicit FileReplacement(const wchar_t* path);
  FileReplacement(const FileReplacement&) = delete;
  FileReplacement& operator=(const FileReplacement&) = delete;
  ~FileReplacement();  // without `Commit` the old file stays, and nothing is left beside it

  bool IsOpen() const { return !failed_; }
  bool Write(const void* bytes, size_t size);
  bool Seek(ULONGLONG position);
  ULONGLONG GetPosition() const;
  void MakePrivate();  // before the first byte: when the file is new, only its owner may read it
  // For those among `users` who may read it: 0111 or a part of that.
  void MakeExecutable(unsigned users) { executable_ = users & 0111; }

  // False when this or any write before it failed. Unless `flushed` is needed (a file that can be made again), waiting
  // for the disk can be spared. `isWanted` is asked when all is written: its false leaves the old file.
  bool Commit(bool flushed = true, const std::function<bool()>& isWanted = {});

 private:
  bool Lock();

  std::string target_, beside_;
  int file_ = -1;
  unsigned executable_ = 0;
  bool failed_ = false;
};

bool ReplaceWholeFile(const wchar_t* path, std::string_view bytes, bool flushed = true);
