#include "updater/install/finish.h"

#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <vector>

#include "platform/files/flush.h"

namespace fs = std::filesystem;

namespace pellor {
namespace {

// All files and folders below `top`, as relative paths; a folder comes before its files.
std::vector<fs::path> ListBelow(const fs::path& top) {
  std::vector<fs::path> paths;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(top))
    paths.push_back(entry.path().lexically_relative(top));
  // Paths compare part by part, so "more" comes before "more/of/it/new.txt". The list is complete
  // before the callers move files out of the tree.
  std::sort(paths.begin(), paths.end());
  return paths;
}

bool IsFolder(const fs::path& path) {
  return fs::is_directory(fs::symlink_status(path));
}

// Links the file to a second name, or copies it where the system allows no link.
void LinkOrCopy(const fs::path& file, const fs::path& second) {
  fs::create_directories(second.parent_path());
  std::error_code error;
  // A rename over the first name later leaves this second one with the old content.
  fs::create_hard_link(file, second, error);
  if (error) fs::copy(file, second, fs::copy_options::copy_symlinks);
}

// Replaces the launcher last: until then a start runs the stand-in, which continues here.
void InstallNewFiles(const fs::path& folder, const std::string& program) {
  const fs::path fresh = folder / "update/new";
  if (!fs::exists(fresh / program)) return;  // all files are installed
  // After an interruption this lists only what has not been moved yet, so the work simply goes on.
  for (const fs::path& path : ListBelow(fresh)) {
    if (IsFolder(fresh / path)) {
      if (fs::create_directory(folder / path)) GiveToOwner((folder / path).parent_path());
    } else if (path != program) {
      fs::rename(fresh / path, folder / path);
    }
  }
  // The other files must be on disk before the program is replaced, since its absence from
  // update/new means that they are installed.
  FlushDisk(folder);
  fs::rename(fresh / program, folder / program);
  FlushDisk(folder);
}

void RestoreOldFiles(const fs::path& folder, const std::string& program) {
  const fs::path old = folder / "update/old";
  if (!fs::exists(old / program)) return;  // all files are restored
  for (const fs::path& path : ListBelow(old)) {
    if (!IsFolder(old / path) && path != program) fs::rename(old / path, folder / path);
  }
  std::vector<fs::path> added;
  std::ifstream list(folder / "update/added", std::ios::binary);
  // Zero bytes separate the names, because a file name may contain a line break but no zero byte.
  for (std::string path; std::getline(list, path, '\0');) added.push_back(path);
  std::error_code missing;  // ignored: a file may not have been installed yet
  // Goes backwards, since folders were listed before their content: more/of/it/new.txt goes first
  // and more last. A folder that holds other files is not empty and stays.
  for (auto path = added.rbegin(); path != added.rend(); ++path) fs::remove(folder / *path, missing);
  FlushDisk(folder);
  fs::rename(old / program, folder / program);
  FlushDisk(folder);
}

std::vector<fs::path> ListNames(const fs::path& folder) {
  std::vector<fs::path> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    names.push_back(entry->path().filename());
  return names;
}

// Replaces the backups of the former update. The new suite is complete even if this fails.
void FillBackups(const fs::path& folder) {
  const fs::path old = folder / "update/old", models = old / "model";
  std::string version;
  std::getline(std::ifstream(folder / "update/version"), version);
  std::error_code error;
  const auto move = [&](const fs::path& from, const fs::path& to) {
    // A rename cannot replace a folder that has content, so the former backup must go first.
    fs::remove_all(to, error);
    if (fs::create_directories(to.parent_path(), error)) GiveToOwner(folder);
    fs::rename(from, to, error);
  };
  for (const fs::path& model : ListNames(models)) move(models / model, folder / "model/update_backup" / model);
  fs::remove(models, error);
  const fs::path backups = folder / "update_backup", newest = "v" + version;
  move(old, backups / newest);
  // If the new backup was not moved into place, the older ones are kept.
  if (error) return;
  for (const fs::path& name : ListNames(backups))
    if (name != newest && name.native().starts_with('v')) fs::remove_all(backups / name, error);
}

}  // namespace

std::string GetNameInSuite(const fs::path& folder, const fs::path& file) {
  const std::string name = file.lexically_relative(folder);
  for (const std::string place : {"update/new/", "update/old/"})
    if (name.starts_with(place)) return name.substr(place.size());
  return name;
}

bool PrepareUpdate(const fs::path& folder, const std::string& program, std::string& fault) {
  // An update that was interrupted is brought to an end first. Going back to the old files is good
  // enough; only kStuck prevents a new update.
  if (HasBegun(folder, program) && FinishUpdate(folder, program, fault) == UpdateEnd::kStuck) return false;
  RemoveUpdate(folder);
  try {
    const fs::path standIn = folder / "update/stand_in";
    if (!fs::create_directory(folder / "update")) return fault = "update", false;  // the old one is still there
    // Copied first: without it the update would count as begun.
    fs::copy_file(folder / "PellorStandIn", standIn);
    fs::permissions(standIn, fs::status(folder / program).permissions());
    fs::create_directory(folder / "update/new");
    GiveToOwner(folder);  // what is downloaded and unpacked there gets the same owner
    return true;
  } catch (const fs::filesystem_error& error) {
    fault = GetNameInSuite(folder, error.path1());
    return false;
  }
}

bool KeepOldFiles(const fs::path& folder, const std::string& program, std::string& fault) {
  const fs::path update = folder / "update", fresh = update / "new";
  try {
    fault = program;
    // A package may lack the program. The present one is then linked into update/new, because
    // HasBegun and InstallNewFiles go by its presence there.
    if (!fs::exists(fresh / program)) LinkOrCopy(folder / program, fresh / program);

    std::ofstream added(update / "added", std::ios::binary);
    for (const fs::path& path : ListBelow(fresh)) {
      // Set before the work on each path, so that every early return names the right one; success
      // clears it.
      fault = path;
      const bool isFolder = IsFolder(fresh / path);
      // Looks at the link itself, so a link that leads nowhere counts as present and is not listed
      // as added.
      if (!fs::exists(fs::symlink_status(folder / path)))
        added << path.string() << '\0';
      else if (isFolder != fs::is_directory(folder / path))
        return false;
      else if (!isFolder)
        LinkOrCopy(folder / path, update / "old" / path);
    }
    fault = "update/added";
    added.close();
    // Checked after closing, since a full disk may show only when the buffer is written.
    if (!added) return false;
  } catch (const fs::filesystem_error&) {
    return false;
  }
  fault.clear();
  GiveToOwner(update);
  FlushDisk(folder);
  return true;
}

bool BeginUpdate(const fs::path& folder, const std::string& program, std::string& fault) {
  std::error_code error;
  fs::rename(folder / "update/stand_in", folder / program, error);
  if (error) return fault = program, false;
  FlushDisk(folder);
  return true;
}

bool HasBegun(const fs::path& folder, const std::string& program) {
  const fs::path update = folder / "update";
  std::error_code error;
  const bool goesBack = fs::exists(update / "back", error);
  return !fs::exists(update / "stand_in", error) && fs::exists(update / (goesBack ? "old" : "new") / program, error);
}

UpdateEnd FinishUpdate(const fs::path& folder, const std::string& program, std::string& fault) {
  const fs::path back = folder / "update/back";
  try {
    if (!fs::exists(back)) {
      try {
        InstallNewFiles(folder, program);
        FillBackups(folder);
        return UpdateEnd::kNew;
      } catch (const fs::filesystem_error& error) {
        fault = GetNameInSuite(folder, error.path1());
        // Marked and flushed before any file goes back, so that a later run continues in this
        // direction. If the marker cannot be made, the outer handler returns kStuck.
        fs::create_directory(back);
        FlushDisk(folder);
      }
    }
    RestoreOldFiles(folder, program);
    return UpdateEnd::kOld;
  } catch (const fs::filesystem_error& error) {
    fault = GetNameInSuite(folder, error.path1());
    return UpdateEnd::kStuck;
  }
}

void GiveToOwner(const fs::path& folder) {
  struct stat owner, status;
  // Acts only for root in a folder of another user, so that files created by root do not stay
  // root's. Failures are ignored.
  if (geteuid() != 0 || stat(folder.c_str(), &owner) != 0 || owner.st_uid == 0) return;
  std::error_code error;
  for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    const char* const path = entry->path().c_str();
    if (lstat(path, &status) != 0 || status.st_uid != 0) continue;
    [[maybe_unused]] const int given = lchown(path, owner.st_uid, owner.st_gid);
  }
}

// Reports no failure; PrepareUpdate notices what is left when it cannot create the folder anew.
void RemoveUpdate(const fs::path& folder) {
  const fs::path update = folder / "update";
  std::error_code error;
  // Renamed first: half deleted, update/new could count as an update that has begun.
  fs::remove_all(update / "gone", error);
  fs::rename(update / "new", update / "gone", error);
  fs::remove_all(update, error);
}

}  // namespace pellor
