// Installs the editor module of a phone model from its package, step by step:
//
//   PrepareModuleDownload, EmptyModelFolder, DownloadPackage, UnzipPackage, RecordInstall
//
// After a failure nothing of the package is left, and other models are unchanged.
#pragma once

#include <optional>

#include "launcher/install/outcome.h"
#include "model/model_list.h"
#include "platform/net/download.h"

namespace tavrix {

struct ModuleDownloadInfo {
  CString model, address;
  CString folder, package;  // full paths
};

// Makes the model's folder. Empty when that fails: report `kFolderFailed`.
std::optional<ModuleDownloadInfo> PrepareModuleDownload(const CString& address, const CString& model);

// These three block: call them on a worker thread. EmptyModelFolder deletes nothing without a connection.
Outcome EmptyModelFolder(const ModuleDownloadInfo& info, const TransferControl& control = {});
Outcome DownloadPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress = {},
                        const TransferControl& control = {});
Outcome UnzipPackage(const ModuleDownloadInfo& info, const DownloadProgress& progress = {});

// Deletes half-loaded packages of a killed launcher. Call it before anything is installed.
void RemoveHalfPackages();

// Adds the model to the list of installed models. On the UI thread.
Outcome RecordInstall(const CModelInfor& model);

}  // namespace tavrix
