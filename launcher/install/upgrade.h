// New files for an installed model.
#pragma once

#include "launcher/catalogue/manifest.h"
#include "launcher/install/outcome.h"
#include "model/model_list.h"
#include "platform/net/download.h"

namespace tavrix {

// Finds the model's new files on the server. Blocks: call it on a worker thread.
Outcome FindUpgrade(const CString& model, CModelManifest& manifest, const TransferControl& control = {});

using UpgradeProgress = std::function<void(size_t file, ULONGLONG received, ULONGLONG length)>;  // `file` from 0

// Downloads all files before it replaces the first one. Replaces all or none. Blocks: call it on a worker thread.
Outcome ReplaceModelFiles(const std::vector<UpdateFileEntry>& files, const UpgradeProgress& progress = {},
                          const TransferControl& control = {});

// Puts the old files back if the launcher was killed while it replaced them. Call it before a model is loaded.
void UndoKilledUpgrade();

// Stores the new version in the list of installed models. On the UI thread.
Outcome RecordUpgrade(const CModelInfor& model);

}  // namespace tavrix
