// Reserves the program folder for one program: the suite while it runs, or a program that changes its files. The system
// releases the lock when its holder ends, however that happens; programs that the holder starts do not inherit it. Uses
// only the system, so that it can be built into a program without the suite's libraries.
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

  FolderState Take(const std::string& folder, FolderUse use);  // never waits; other states than kOurs say why it failed
  void Release();                                              // other programs can take the lock at once

 private:
  int file_ = -1;
};
