/*
 * Keeps one set of paths; a new module folder replaces all of them behind references already
 * handed out.
 */
#include "model/morvane/themedata/module_paths.h"

namespace morvane {
namespace {
ModulePaths paths{CString()};
}

ModulePaths::ModulePaths(const CString& moduleFolder) : module(moduleFolder) {}

const ModulePaths& GetModulePaths() {
  return paths;
}

void SetModuleFolder(const CString& folder) {
  paths = ModulePaths(folder);
}

}  // namespace morvane
