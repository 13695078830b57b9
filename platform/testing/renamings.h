// Disturbs the renaming of files, for tests. Begin with `renamings = {…}`, end with `renamings = {}`.
#pragma once

#include <string_view>

struct Renamings {
  int fails = 0, kills = 0;  // the n-th from now on fails, or ends the process; 0: none
  std::string_view watched;  // how a path ends

  int done = 0;
  int seen = 0;     // the last one of a file that was watched
  int flushed = 0;  // files that somebody has waited for until they were on the disk
};
extern Renamings renamings;
