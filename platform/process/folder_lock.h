// Keeps the program folder for one program: the suite while it works there, or whoever changes its files.
// The system keeps the lock and ends it with its holder, however that ends; programs that the holder starts do not get
// it. This needs only the system, so that a program without the suite's libraries can build it in.
#pragma once

#include <string>

enum class FolderUse { kWork, kUpdate };
enum class FolderState { kOurs, kAtWork, kBeingUpdated, kNotWritable };

class FolderLock {
 public:
  FolderLock() = default;
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock() { Release(); }

  FolderState Take(const std::string& folder, FolderUse use);  // never waits; says what another one does there
  void Release();                                              // the next one can take it at once

 private:
  int file_ = -1;
};
