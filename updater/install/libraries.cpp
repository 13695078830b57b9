/*
 * Looks for new files that are cut short or would not load, while the update still lies in
 * update/new. All new files are first tested for damage; then `ldd` runs on each program and
 * library among them, and on the installed libraries of updated models that get no new one. It
 * runs in the program folder and searches update/new before the folder itself, as if the update
 * were installed. A fault is dropped if the installed file has one today.
 */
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

// A file that is cut short, or is no program or library any more.
bool IsDamaged(const CString& fresh, const CString& installed) {
  // An empty file or a web page has no ELF mark of its own, so the installed file can also show
  // that a program belongs here.
  return (IsProgramOrLibrary(fresh) || IsProgramOrLibrary(installed)) && !IsWholeLibrary(ToMachinePath(fresh));
}

// The first fault that `ldd` finds, or nothing. `libraries` are folders, relative to the program folder.
CString FindFault(const CString& folder, const CString& file, const char* libraries) {
  // LC_ALL=C keeps the messages in English, since fixed words are searched in them.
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
  if (output.empty()) return {};  // `ldd` is not installed
  // Other output, such as an error message, makes the file itself the fault.
  const bool isUnderstood = output.find("=>") != output.npos || output.find("statically linked") != output.npos;
  return isUnderstood ? CString() : name;
}

// Only a fault that the update would bring.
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
  // These libraries stay, but must fit the new ones.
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
