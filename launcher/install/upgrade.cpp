#include "launcher/install/upgrade.h"

#include <cctype>
#include <cstring>

#include "launcher/base/program.h"
#include "launcher/catalogue/catalogue.h"
#include "platform/files/files.h"
#include "platform/files/replace_with_backup.h"
#include "platform/files/tree.h"

namespace tavrix {
namespace {

// File names may hold any character, so they are encoded; the digest behind "#" stays.
CString PercentEncodeUrl(const CString& address) {
  const int end = address.Find(L"#sha256=");
  CString encoded;
  for (const char character : ToUtf8(end < 0 ? address : address.Left(end))) {
    const auto byte = static_cast<unsigned char>(character);
    if (byte < 0x80 && (isalnum(byte) || strchr("-./:_", byte))) {
      encoded += static_cast<wchar_t>(byte);
    } else {
      CString code;
      code.Format(L"%%%02X", isspace(byte) ? ' ' : byte);
      encoded += code;
    }
  }
  return end < 0 ? encoded : encoded + address.Mid(end);
}

// The list of the files that are being replaced; it exists only meanwhile.
CString GetListPath() {
  return GetProgramFolder() + L"\\model\\upgrade.list";
}

Outcome Replace(const std::vector<UpdateFileEntry>& files, const CString& folder, const UpgradeProgress& progress,
                const TransferControl& control) {
  std::vector<NewFile> arrived;
  for (const UpdateFileEntry& file : files) {
    const size_t number = arrived.size();
    arrived.push_back({folder + L"\\" + CString(std::to_wstring(number)), file.path});
    const auto notify = [&](ULONGLONG received, ULONGLONG length) {
      if (progress) progress(number, received, length);
    };
    const NetResult result = DownloadFile(PercentEncodeUrl(file.address), arrived.back().source, notify, control);
    if (result != NetResult::kComplete) return OutcomeOf(result);
  }
  if (control.IsStopped()) return kCancelled;
  return ReplaceWithBackup(arrived, Backups::kRemove, GetListPath()) ? kComplete : kDownloadFailed;
}

}  // namespace

Outcome FindUpgrade(const CString& model, CModelManifest& manifest, const TransferControl& control) {
  const auto catalogue = LoadCatalogue(control);
  if (control.IsStopped()) return kCancelled;
  if (!catalogue || catalogue->manifest.empty()) return kNoConnection;
  manifest = ParseModelManifest(catalogue->manifest, model);
  return manifest.HasUpgrade() ? kComplete : kUpToDate;
}

Outcome ReplaceModelFiles(const std::vector<UpdateFileEntry>& files, const UpgradeProgress& progress,
                          const TransferControl& control) {
  const CString folder = GetProgramFolder() + L"\\temp\\upgrade";
  DeleteDirectoryTree(folder, true);
  const Outcome outcome = CreateDirectoryPath(folder) ? Replace(files, folder, progress, control) : kFolderFailed;
  DeleteDirectoryTree(folder, true);
  return outcome;
}

void UndoKilledUpgrade() {
  UndoReplace(GetListPath());
}

Outcome RecordUpgrade(const CModelInfor& model) {
  CModelListTable table;
  const bool recorded = table.UpdateVersion(model.model, model.newestVersion) &&
                        table.UpdateProductVersion(model.model, model.newestProductVersion);
  return recorded ? kComplete : kDatabaseFailed;
}

}  // namespace tavrix
