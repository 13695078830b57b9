#include "updater/install/libraries.h"

#include <sstream>

#include "companions/quorle/log.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"
#include "platform/process/process.h"
#include "platform/resource/library_file.h"

namespace pellor {
namespace {

const CString kNew = L"update/new/";
constexpr char kNewFirst[] = "update/new:.", kToday[] = ".";

bool IsProgramOrLibrary(const CString& path) {
  return ReadFileHead(path, 4) == "\177ELF";
}

// Cut short, or something else in its place.
bool IsDamaged(const CString& fresh, const CString& installed) {
  return (IsProgramOrLibrary(fresh) || IsProgramOrLibrary(installed)) && !IsWholeLibrary(ToMachinePath(fresh));
}

// What the system says against it. `libraries` are folders, seen from the program folder.
CString FindFault(const CString& folder, const CString& file, const char* libraries) {
  const std::string output =
      RunTool("ldd", {"-r", "./" + ToUtf8(file)}, folder, {std::string("LD_LIBRARY_PATH=") + libraries, "LC_ALL=C"});
  CString name = file;
  name.Replace(kNew, L"");
  std::istringstream lines(output);
  for (std::string line; std::getline(lines, line);) {
    if (line.find("not found") == line.npos && line.find("undefined symbol") == line.npos) continue;
    LOG_Error(L"%s: %s", file, line);
    CString missing = FromUtf8(line).Trim();
    missing.Replace(L"./" + kNew, L"");
    return missing + L" (" + name + L")";
  }
  if (output.empty()) return {};  // there is no such tool
  const bool isUnderstood = output.find("=>") != output.npos || output.find("statically linked") != output.npos;
  return isUnderstood ? CString() : name;
}

// With what is new. What does not load today cannot get worse.
CString FindNewFault(const CString& folder, const CString& file) {
  const bool isNew = PathFileExists(folder + L"/" + kNew + file);
  const CString fault = FindFault(folder, isNew ? kNew + file : file, kNewFirst);
  if (fault.IsEmpty() || !PathFileExists(folder + L"/" + file)) return fault;
  return FindFault(folder, file, kToday).IsEmpty() ? fault : CString();
}

}  // namespace

CString FindFaultyLibrary(const SuiteUpdate& update) {
  const CString top = update.folder + L"/", fresh = top + kNew;
  std::vector<CString> files = ListDirectoryTree(fresh);
  for (CString& file : files) {
    file.Replace(L'\\', L'/');
    if (IsDamaged(fresh + file, top + file)) return file;
  }
  for (const PackageEntry& package : update.packages) {
    const CString library = L"model/" + package.model + L"/" + package.model + L".dll";
    if (!PathFileExists(fresh + library) && IsProgramOrLibrary(top + library)) files.push_back(library);
  }
  for (const CString& file : files) {
    if (!IsProgramOrLibrary(fresh + file) && !IsProgramOrLibrary(top + file)) continue;
    const CString fault = FindNewFault(update.folder, file);
    if (!fault.IsEmpty()) return fault;
  }
  return {};
}

}  // namespace pellor
