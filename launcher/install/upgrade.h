// New files for an installed model.
#pragma once

#include "launcher/catalogue/manifest.h"
#include "launcher/install/outcome.h"
#include "model/model_list.h"
#include "platform/net/download.h"

namespace tavrix {

// What the server has for it now. Blocks: for workers.
Outcome FindUpgrade(const CString& model, CModelManifest& manifest, const TransferControl& control = {});

using UpgradeProgress = std::function<void(size_t file, ULONGLONG received, ULONGLONG length)>;  // `file` from 0

// Downloads all files, and only then puts them into their places: all or none. Blocks: for workers.
Outcome ReplaceModelFiles(const std::vector<UpdateFileEntry>& files, const UpgradeProgress& progress = {},
                          const TransferControl& control = {});

// The launcher was killed while new files went into their places: the old ones come back. Before a model is loaded.
void UndoKilledUpgrade();

// In the list of installed models, for the thread with the windows.
Outcome RecordUpgrade(const CModelInfor& model);

}  // namespace tavrix
