/*
 * Flushes the whole file system that holds the folder; failures go unreported.
 */
#include "platform/files/flush.h"

#include <fcntl.h>
#include <unistd.h>

void FlushDisk(const std::string& folder) {
  const int disk = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (disk < 0) return;
  syncfs(disk);
  close(disk);
}
