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

  const auto hasBegun = [&] { return pellor::HasBegun(folder, program.filename()); };
  FolderLock lock;
  FolderState state;
  // Whoever has only just taken the folder for an update, or has no room to note it, seems to work there.
  while ((state = lock.Take(folder, FolderUse::kUpdate)) == FolderState::kBeingUpdated ||
         (state == FolderState::kAtWork && hasBegun()))
    usleep(20'000);
  std::string fault = "suite.lock";  // unless that can be taken
  if (state == FolderState::kOurs && hasBegun() &&
      pellor::FinishUpdate(folder, program.filename(), fault) != pellor::UpdateEnd::kStuck)
    pellor::RemoveUpdate(folder);
  lock.Release();

  if (!hasBegun()) execv(program.c_str(), argv);
  std::fprintf(stderr, "%s: the update cannot be finished at %s. Is the disk full or write-protected?\n",
               program.c_str(), fault.c_str());
  return 1;
}
