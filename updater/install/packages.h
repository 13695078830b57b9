// Installs packages into the program folder: all of them, or none.
#pragma once

#include <functional>
#include <vector>

#include "platform/base/text.h"

namespace pellor {

struct PackageEntry {
  CString strZipPath;  // the downloaded archive
  CString model;       // the model to which it belongs; empty: the suite itself
  CString version;     // the model's new version; empty: it does not change
};

struct SuiteUpdate {
  CString folder, program;  // the program folder, and the launcher's file name
  CString version, newVersion;
  std::vector<PackageEntry> packages;
};

// Bytes: unpacked so far, and in total.
using InstallProgress = std::function<void(ULONGLONG done, ULONGLONG total)>;

// Call it with the lock of the program folder, after `PrepareUpdate`. After a failure everything is as before, and
// `fault` names the file or library that has failed. In the user's settings and list of models only the versions
// change. The replaced files are kept in update_backup\v<version> and model\update_backup\<model> until the next
// update.
bool InstallPackages(const SuiteUpdate& update, const InstallProgress& progress, CString& fault);

}  // namespace pellor
