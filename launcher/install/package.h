// An editor module comes as a package into the folder of its model, and is unpacked there. Step by step:
//
//   PrepareModuleDownload, EmptyModelFolder, DownloadPackage, UnzipPackage, RecordInstall
//
// After a failure nothing of the package is left, and other models are as they were.
#pragma once

#include <optional>

#include "launcher/install/outcome.h"
#include "model/model_list.h"
#include "platform/net/download.h"

namespace tavrix {

struct ModuleDownloadInfo {
  CString model, address;
  CString folder, package;  // whole paths
};

// None when the model cannot have a folder: that is `kFolderFailed`.
std::optional<ModuleDownloadInfo> PrepareModuleDownload(const CString& address, const CString& model);

// These three block: for workers. The first one empties the folder, but not without a connection.
Outcome EmptyModelFolder(const ModuleDownloadInfo& info, const TransferControl& control = {});
Outcome DownloadPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress = {},
                        const TransferControl& control = {});
Outcome UnzipPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress = {});

// What a launcher that was killed had fetched of one. Before anything is installed.
void RemoveHalfPackages();

// Into the list of installed models, for the thread with the windows.
Outcome RecordInstall(const CModelInfor& model);

}  // namespace tavrix
