// Replaces the launcher while an update is being installed. Finishes the update if the updater could not, and starts
// the launcher. Uses none of the suite's libraries: they are being replaced.
#include <unistd.h>

#include <cstdio>

#include "platform/process/folder_lock.h"
#include "updater/install/finish.h"

int main(int, char** argv) {
  std::string self = std::filesystem::read_symlink("/proc/self/exe");
  // The system adds this when the launcher has already replaced this file.
  constexpr std::string_view gone = " (deleted)";
  if (self.ends_with(gone)) self.resize(self.size() - gone.size());
  const std::filesystem::path program = self, folder = program.parent_path();

  const auto hasBegun = [&] { return pellor::HasBegun(folder, program.filename()); };
  FolderLock lock;
  FolderState state;
  // An updater that has just taken the lock, or cannot note it on a full disk, looks like a working launcher.
  while ((state = lock.Take(folder, FolderUse::kUpdate)) == FolderState::kBeingUpdated ||
         (state == FolderState::kAtWork && hasBegun()))
    usleep(20'000);
  std::string fault = "suite.lock";  // named when the lock cannot be taken
  if (state == FolderState::kOurs && hasBegun() &&
      pellor::FinishUpdate(folder, program.filename(), fault) != pellor::UpdateEnd::kStuck)
    pellor::RemoveUpdate(folder);
  lock.Release();

  if (!hasBegun()) execv(program.c_str(), argv);
  std::fprintf(stderr, "%s: the update cannot be finished at %s. Is the disk full or write-protected?\n",
               program.c_str(), fault.c_str());
  return 1;
}
