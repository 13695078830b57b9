// Stands in the place of the launcher while an update goes in. It finishes what the updater has not, and becomes the
// launcher. None of the suite's libraries are in it: they are just being replaced.
#include <unistd.h>

#include <cstdio>

#include "platform/process/folder_lock.h"
#include "updater/install/finish.h"

int main(int, char** argv) {
  std::string self = std::filesystem::read_symlink("/proc/self/exe");
  constexpr std::string_view gone = " (deleted)";  // when the launcher has just come
  if (self.ends_with(gone)) self.resize(self.size() - gone.size());
  const std::filesystem::path program = self, folder = program.parent_path();

  FolderLock lock;
  FolderState state;
  while ((state = lock.Take(folder, FolderUse::kUpdate)) == FolderState::kBeingUpdated) usleep(20'000);
  if (state == FolderState::kOurs && pellor::HasBegun(folder, program.filename()))
    pellor::FinishUpdate(folder, program.filename());
  lock.Release();

  if (!pellor::HasBegun(folder, program.filename())) execv(program.c_str(), argv);
  std::fprintf(stderr, "%s: the update cannot be finished. Is the disk full or write-protected?\n", program.c_str());
  return 1;
}
