#include "platform/testing/renamings.h"

#include <fcntl.h>
#include <signal.h>
#include <stdio.h>
#include <unistd.h>

#include <cerrno>

Renamings renamings;

// Replaces the system's function for the whole program.
extern "C" int rename(const char* from, const char* to) noexcept {
  ++renamings.done;
  if (!renamings.watched.empty() && std::string_view(from).ends_with(renamings.watched))
    renamings.seen = renamings.done;
  if (renamings.done == renamings.kills) kill(getpid(), SIGKILL);
  if (renamings.done == renamings.fails) return errno = EIO, -1;
  return renameat(AT_FDCWD, from, AT_FDCWD, to);
}
// Does nothing, to save time: no test cuts the power.
extern "C" int syncfs(int) noexcept {
  return 0;
}
extern "C" int fsync(int) {
  ++renamings.flushed;
  return 0;
}
