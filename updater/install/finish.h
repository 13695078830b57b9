// Whatever is killed, the suite that starts is either old or new, never a mixture. Everything is prepared in update/;
// then a small program, the stand-in, replaces the launcher. If the updater is killed after that, the next start runs
// the stand-in, which finishes the update, or undoes it. This code needs only the system: the stand-in cannot use the
// suite's libraries, which are being replaced. In the program folder:
//
//   update/stand_in  the stand-in, before it replaces the launcher. While this file exists, update/ may be deleted
//   update/new       the new files; the launcher itself is installed last
//   update/old       the files that they replace
//   update/added     names of new files that replace none
//   update/version   the old version, which names the backup folder
//   update/back      exists when a file could not be installed: the old files are being restored
#pragma once

#include <filesystem>
#include <string>

namespace pellor {

enum class UpdateEnd {
  kNew,    // installed; the old files are in the backup folders
  kOld,    // failed, everything is as before
  kStuck,  // failed, and could not be undone: the stand-in tries again at the next start
};

// Call these with the lock of the program folder. `program` is the launcher's file name; `fault` names the file that
// fails.

// Finishes or removes an earlier update, and prepares update/ for a new one.
bool PrepareUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
// Links the files that will be replaced into update/old, and flushes the disk. Changes nothing outside update/.
bool KeepOldFiles(const std::filesystem::path& folder, const std::string& program, std::string& fault);
// Replaces the launcher with the stand-in: from now on the update takes effect.
bool BeginUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
bool HasBegun(const std::filesystem::path& folder, const std::string& program);  // and is not finished
UpdateEnd FinishUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
void RemoveUpdate(const std::filesystem::path& folder);
// If root updates another user's suite, that user gets all that belongs to root in the folder. Call it when the update
// has ended. The functions above call it, too, so that the user can go on after an update that was killed.
void GiveToOwner(const std::filesystem::path& folder);

// The path of a file as users know it, also of one in update/new or update/old: "model/norvane/norvane.dll".
std::string GetNameInSuite(const std::filesystem::path& folder, const std::filesystem::path& file);

}  // namespace pellor
