// Makes the renaming of files fail, for tests. Begin with `renamings = {…}`, end with `renamings = {}`.
#pragma once

#include <string_view>

struct Renamings {
  int fails = 0, kills = 0;  // the n-th renaming from now on fails, or ends the process; 0: none
  std::string_view watched;  // the end of a path

  int done = 0;
  int seen = 0;     // number of the last renaming whose old path ended with `watched`
  int flushed = 0;  // number of files that were flushed to the disk
};
extern Renamings renamings;
