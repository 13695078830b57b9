// An update goes into the program folder in one step: from the moment at which a stand-in takes the place of the
// program, the update counts. Whatever happens then, whoever starts the program starts the stand-in, and that puts the
// rest in. These functions need only the system, since the stand-in has no library of the suite. In the program folder:
//
//   update/stand_in  the stand-in, until it is at work. While it lies there, the launcher may remove all of this.
//   update/new       what is to lie in the program folder; the program itself goes in last
//   update/old       what that replaces
//   update/added     what there was not before
//   update/version   the old one, which names the backup
//   update/back      is there when something did not go in: all goes back
#pragma once

#include <filesystem>
#include <string>

namespace pellor {

enum class UpdateEnd {
  kNew,    // and what was replaced is in the backup folders
  kOld,    // something did not go in, and everything is as it was
  kStuck,  // nor did it go back. The stand-in tries again at the next start.
};

// All of them under the lock of the program folder. `program` is its name there. What fails names the file in `fault`.

// Makes an empty update/new.
bool PrepareUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
// Gives each old file a second name, and flushes everything. Nothing has changed yet when it fails.
bool KeepOldFiles(const std::filesystem::path& folder, const std::string& program, std::string& fault);
bool BeginUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
bool HasBegun(const std::filesystem::path& folder, const std::string& program);  // and is not over
UpdateEnd FinishUpdate(const std::filesystem::path& folder, const std::string& program, std::string& fault);
void RemoveUpdate(const std::filesystem::path& folder);

// As people know a file, also while it lies below update/: "model/norvane/norvane.dll".
std::string GetNameInSuite(const std::filesystem::path& folder, const std::filesystem::path& file);

}  // namespace pellor
