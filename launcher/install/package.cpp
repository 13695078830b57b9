/*
 * Carries out an install as separate steps that share one ModuleDownloadInfo and answer with an
 * Outcome; the caller goes on only after kComplete. The package is stored in the model's own
 * folder, so emptying that folder removes the package and half-unpacked files alike.
 */
#include "launcher/install/package.h"

#include <numeric>

#include "controls/online/internet_operate.h"
#include "launcher/base/program.h"
#include "launcher/catalogue/module_records.h"
#include "platform/archive/archive.h"
#include "platform/files/files.h"
#include "platform/files/names.h"
#include "platform/files/tree.h"

namespace tavrix {

std::optional<ModuleDownloadInfo> PrepareModuleDownload(const CString& address, const CString& model) {
  // The name becomes part of a path that is later emptied, so it must not lead elsewhere, as ".."
  // would. Model a gets the folder model\a and the package model\a\a.zip.
  if (!IsPlainName(model)) return {};
  const CString folder = GetProgramFolder() + L"\\model\\" + model;
  FileInfo info;
  if (!CreateDirectoryPath(folder) || !GetFileInfo(folder, info) || !info.IsFolder()) return {};
  return ModuleDownloadInfo{model, address, folder, folder + L"\\" + model + L".zip"};
}

Outcome EmptyModelFolder(const ModuleDownloadInfo& info, const TransferControl& control) {
  const bool isOnline = controls::CInternetOperate().CheckInternet(0, control) == controls::INTERNET_STATE_ONLINE;
  // Is tested before the result of the check, because a stopped check may not report a connection,
  // and a cancel must not appear as kNoConnection.
  if (control.IsStopped()) return kCancelled;
  if (!isOnline) return kNoConnection;
  DeleteDirectoryTree(info.folder, false);
  return kComplete;
}

Outcome DownloadPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress,
                        const TransferControl& control) {
  return OutcomeOf(DownloadFile(info.address, info.package, progress, control));
}

Outcome UnzipPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress) {
  Outcome outcome = kPackageDamaged;
  // The reader lives only inside this block. It is gone before the package is deleted below, since
  // Windows usually refuses to delete an open file.
  if (ArchiveReader archive(info.package); archive.IsOpen()) {
    const auto& entries = archive.GetEntries();
    // The start value sets the type of the sum: a plain 0 would add up in int and fail beyond 2
    // GB.
    const ULONGLONG length = std::accumulate(entries.begin(), entries.end(), ULONGLONG{0},
                                             [](ULONGLONG sum, const ArchiveEntry& entry) { return sum + entry.size; });
    const auto notify = [&](ULONGLONG done) {
      if (progress) progress(done, length);
      return true;
    };
    outcome = archive.ExtractAll(info.folder, notify) ? kComplete : kUnpackFailed;
  }
  if (outcome == kComplete)
    DeleteFile(info.package);
  else
    DeleteDirectoryTree(info.folder, false);
  return outcome;
}

void RemoveHalfPackages() {
  const CString models = GetProgramFolder() + L"\\model\\";
  for (const FileInfo& model : ListFolder(models)) {
    const CString folder = models + model.name;
    // For model b this is model\b\.b.zip.new. A folder without such a file is left alone, even if
    // it is empty.
    if (model.IsFolder() && DeleteFile(folder + L"\\." + model.name + L".zip.new"))
      RemoveDirectory(folder);  // only if it is empty
  }
}

// Stores the newest version of the catalogue as the installed one.
Outcome RecordInstall(const CModelInfor& model) {
  const CTime now = CTime::GetCurrentTime();
  CString time;
  // Numbers are not padded, so minute 7 is stored as 7 and these times do not sort as text.
  time.Format(L"%d-%d-%d %d:%d:%d", now.GetYear(), now.GetMonth(), now.GetDay(), now.GetHour(), now.GetMinute(),
              now.GetSecond());
  const bool recorded = CModelListTable().InsertModel({.model = model.model,
                                                       .version = model.newestVersion,
                                                       .productVersion = model.newestProductVersion,
                                                       .installTime = time,
                                                       .lcdSize = model.lcdSize,
                                                       .size = model.size,
                                                       .isCommon = model.isCommon,
                                                       .firmwareRequirements = GetRequirements(model),
                                                       .style = model.style});
  return recorded ? kComplete : kDatabaseFailed;
}

}  // namespace tavrix
