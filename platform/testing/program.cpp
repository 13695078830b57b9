/*
 * Swaps the stored path of the running program and later restores it: "/opt/a/suite" moved to
 * "/tmp/x" becomes "/tmp/x/suite".
 */
#include "platform/testing/program.h"

#include "platform/files/path.h"
#include "platform/resource/module_table.h"

namespace {
std::string& ProgramPath() {
  return std::const_pointer_cast<LoadedModule>(FindModule(nullptr))->path;
}
}  // namespace

ProgramFolder::ProgramFolder(const CString& folder) : former_(ProgramPath()) {
  ProgramPath() = ToMachinePath(folder) + former_.substr(former_.rfind('/'));
}

ProgramFolder::~ProgramFolder() {
  ProgramPath() = former_;
}
