/*
 * Builds the whole update in update/new and lets it take effect only when nothing is left to
 * prepare. Unpacking, the user's settings and the list of models come first, then the check of the
 * libraries; until `BeginUpdate` a failure is handled by deleting update/. After that,
 * `FinishUpdate` installs the files or undoes the update. Steps set `fault` before they act, so
 * that a plain `return false` has already named the culprit; exceptions of the file system are
 * turned into the same form at the end.
 */
#include "updater/install/packages.h"

#include <algorithm>
#include <deque>
#include <filesystem>

#include "companions/quorle/log.h"
#include "model/model_list.h"
#include "platform/archive/archive.h"
#include "platform/classes/message_box.h"
#include "platform/database/database.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/settings.h"
#include "updater/install/finish.h"
#include "updater/install/libraries.h"

namespace fs = std::filesystem;

namespace pellor {
namespace {

const CString kNew = L"\\update\\new";

// Files that a package must not replace: they belong to the user, or to the updater.
constexpr const wchar_t* kForbiddenFiles[] = {L"Ostrele.ini", L"phoneList.db", L"account.key",
                                              L"suite.lock",  L"update",       L"update_backup"};

CString NameInSuite(const SuiteUpdate& update, const fs::path& file) {
  return FromUtf8(GetNameInSuite(ToMachinePath(update.folder), file));
}

bool Unpack(const SuiteUpdate& update, const InstallProgress& progress, CString& fault) {
  ULONGLONG total = 0, before = 0;
  // All archives are opened before the first is unpacked, because the progress needs the total. A
  // deque leaves the open readers in place when another is added.
  std::deque<ArchiveReader> archives;
  for (const PackageEntry& package : update.packages) {
    fault = NameOf(package.strZipPath);
    if (PathFileExists(package.strZipPath)) LOG_Info(L"obtain downloaded zip file size ok.");
    archives.emplace_back(package.strZipPath);
    if (!archives.back().IsOpen()) return false;
    LOG_Info(L"Open archive ok.");
    for (const ArchiveEntry& entry : archives.back().GetEntries()) total += entry.size;
  }
  for (size_t i = 0; i < archives.size(); ++i) {
    const CString& model = update.packages[i].model;
    const CString folder = update.folder + kNew + (model.IsEmpty() ? model : L"\\model\\" + model);
    const std::vector<ArchiveEntry>& entries = archives[i].GetEntries();
    // `done` counts within one archive, so the sizes of the earlier ones are added: after an
    // archive of 300 bytes, one of 100 reports 300 to 400 of 400.
    const bool unpacked = archives[i].ExtractAll(folder, [&](ULONGLONG done) {
      progress(before + done, total);
      return true;
    });
    if (!unpacked) {
      // The first entry that is not on the disk is taken for the one that failed. If all are
      // there, only the archive can be named.
      const auto missing = std::find_if(entries.begin(), entries.end(), [&](const ArchiveEntry& entry) {
        return !PathFileExists(folder + L"\\" + entry.name);
      });
      fault = missing == entries.end() ? NameOf(update.packages[i].strZipPath)
                                       : NameInSuite(update, ToMachinePath(folder + L"\\" + missing->name));
      return false;
    }
    for (const ArchiveEntry& entry : entries) before += entry.size;
  }
  fault.Empty();
  return true;
}

// Looks only at the top level and ignores case, so a packaged ostrele.ini goes too. It must run
// before `AddOwnFiles`, which creates Ostrele.ini and update_backup in the same place and fails if
// they exist.
void RemoveForbiddenFiles(const fs::path& fresh) {
  std::vector<fs::path> unwanted;
  for (const fs::directory_entry& entry : fs::directory_iterator(fresh)) {
    const CString name = FromUtf8(entry.path().filename().string());
    if (std::any_of(std::begin(kForbiddenFiles), std::end(kForbiddenFiles),
                    [&](const wchar_t* other) { return name.CompareNoCase(other) == 0; }))
      unwanted.push_back(entry.path());
  }
  for (const fs::path& path : unwanted) fs::remove_all(path);
}

// New files get the spelling and the execute permission of the files that they replace: packages may differ in both.
void MatchOldFiles(const fs::path& fresh, const fs::path& installed) {
  if (!fs::is_directory(installed)) return;
  std::vector<fs::path> names, old;
  for (const fs::directory_entry& entry : fs::directory_iterator(fresh)) names.push_back(entry.path().filename());
  for (const fs::directory_entry& entry : fs::directory_iterator(installed)) old.push_back(entry.path().filename());
  // An exact name wins, then one that differs only in case: SKIN/night/A.png becomes
  // skin/night/a.png. Otherwise both spellings would stand side by side. A folder is renamed
  // before the descent, so that its files are compared under the installed name.
  for (fs::path name : names) {
    if (std::find(old.begin(), old.end(), name) == old.end()) {
      const CString text = FromUtf8(name.string());
      const auto like = std::find_if(old.begin(), old.end(), [&](const fs::path& other) {
        return text.CompareNoCase(FromUtf8(other.string())) == 0;
      });
      if (like == old.end()) continue;
      fs::rename(fresh / name, fresh / *like);
      name = *like;
    }
    constexpr fs::perms execute = fs::perms::owner_exec | fs::perms::group_exec | fs::perms::others_exec;
    if (fs::is_directory(fresh / name)) {
      MatchOldFiles(fresh / name, installed / name);
    } else if ((fs::status(fresh / name).permissions() & execute) == fs::perms::none &&
               fs::is_regular_file(installed / name)) {
      // Only a file without any execute permission gets here: 0644 over an old 0755 becomes 0755,
      // but 0744 stays.
      fs::permissions(fresh / name, fs::status(installed / name).permissions() & execute, fs::perm_options::add);
    }
  }
}

// Adds the user's settings with the new version, and update_backup/updated: from this file a build in the same folder
// knows that its outputs were replaced.
bool AddOwnFiles(const SuiteUpdate& update, CString& fault) {
  // The copy keeps the spelling found on the disk, so that it replaces the user's file and does
  // not appear beside it.
  const CString settings = SearchPath(update.folder, L"Ostrele.ini"), fresh = update.folder + kNew;
  fault = L"Ostrele.ini";
  const CString copy = fresh + L"\\" + (settings.IsEmpty() ? fault : NameOf(settings));
  if (!settings.IsEmpty() && !CopyFile(settings, copy, TRUE)) return false;
  if (!WritePrivateProfileString(L"Config", L"CurrentVersion", update.newVersion, copy)) return false;
  fault = L"update/version";
  if (!ReplaceWholeFile(update.folder + L"\\update\\version", ToUtf8(update.version), false)) return false;
  fault = L"update_backup";
  // The mark is prepared like a packaged file, so it arrives only together with the others.
  const CString mark = fresh + L"\\update_backup";
  return CreateDirectory(mark) && ReplaceWholeFile(mark + L"\\updated", ToUtf8(update.newVersion) + "\n", false);
}

// Changes a copy of the user's list, so that the versions change together with the files.
bool RecordVersions(const SuiteUpdate& update, CString& fault) {
  const CString list = update.folder + L"\\phoneList.db", copy = update.folder + kNew + L"\\phoneList.db";
  const auto hasVersion = [](const PackageEntry& package) { return !package.version.IsEmpty(); };
  // Without a new version no copy is made, and the installed list stays as it is.
  if (std::none_of(update.packages.begin(), update.packages.end(), hasVersion)) return true;
  fault = L"phoneList.db";
  CModelListTable{list};  // opened once, which undoes a change that a killed launcher has not finished
  CDbSQLite::Close();
  if (PathFileExists(list) && !CopyFile(list, copy, TRUE)) return false;
  for (const PackageEntry& package : update.packages) {
    if (!hasVersion(package)) continue;
    CModelListTable models(copy);
    if (!models.UpdateVersion(package.model, package.version) ||
        !models.UpdateProductVersion(package.model, package.version))
      AfxMessageBox(L"db operate fail!");
  }
  CDbSQLite::Close();
  return true;
}

bool Install(const SuiteUpdate& update, const InstallProgress& progress, CString& fault) {
  const fs::path folder = ToMachinePath(update.folder), fresh = folder / "update/new";
  const std::string program = ToUtf8(update.program);
  if (!Unpack(update, progress, fault)) return false;
  RemoveForbiddenFiles(fresh);
  MatchOldFiles(fresh, folder);
  if (!AddOwnFiles(update, fault) || !RecordVersions(update, fault)) return false;
  LOG_Info(L"The packages are unpacked.");
  // Comes after `MatchOldFiles`, since new and installed files are compared by path.
  fault = FindFaultyLibrary(update);
  if (!fault.IsEmpty()) return false;

  std::string faultyFile;
  // The order matters: the old files must be kept before the launcher is replaced, because undoing
  // the update needs them.
  const bool isInstalled = KeepOldFiles(folder, program, faultyFile) && BeginUpdate(folder, program, faultyFile) &&
                           FinishUpdate(folder, program, faultyFile) == UpdateEnd::kNew;
  fault = FromUtf8(faultyFile);
  if (!isInstalled) return false;
  if (fs::exists(folder / "update/old")) LOG_Error(L"Not all old files went into the backup folders.");
  LOG_Info(L"update to version complete.");
  return true;
}

}  // namespace

bool InstallPackages(const SuiteUpdate& update, const InstallProgress& progress, CString& fault) {
  bool installed = false;
  try {
    installed = Install(update, progress, fault);
  } catch (const fs::filesystem_error& error) {
    fault = NameInSuite(update, error.path1());
  }
  if (!installed) LOG_Error(L"The update is not installed: %s", fault);
  const fs::path folder = ToMachinePath(update.folder);
  // An update that has begun but is not finished still needs update/ for the next start. Otherwise
  // the folder is only a leftover.
  if (!HasBegun(folder, ToUtf8(update.program))) RemoveUpdate(folder);
  GiveToOwner(folder);
  return installed;
}

}  // namespace pellor
