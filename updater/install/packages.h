// Packages go into the program folder: all of them, or none.
#pragma once

#include <functional>
#include <vector>

#include "platform/base/text.h"

namespace pellor {

struct PackageEntry {
  CString strZipPath;  // the downloaded archive
  CString model;       // whose folder it fills; empty: the program folder itself
  CString version;     // to be recorded for the model; empty: it keeps the one it has
};

struct SuiteUpdate {
  CString folder, program;  // the program folder, and what is started there
  CString version, newVersion;
  std::vector<PackageEntry> packages;
};

// Bytes that are unpacked, of all.
using InstallProgress = std::function<void(ULONGLONG done, ULONGLONG total)>;

// Under the lock of the program folder, after `PrepareUpdate`. When it fails, everything is as before, and `fault`
// names the file or library at which it failed. Settings and the list of models stay the user's own, but for versions.
// The replaced files are then in update_backup\v<version> and model\update_backup\<model>, in the place of those of an
// earlier update.
bool InstallPackages(const SuiteUpdate& update, const InstallProgress& progress, CString& fault);

}  // namespace pellor
