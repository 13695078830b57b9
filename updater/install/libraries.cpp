#include "updater/install/libraries.h"

#include <sstream>

#include "companions/quorle/log.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"
#include "platform/process/process.h"

namespace pellor {
namespace {

const CString kNew = L"update\\new\\";
constexpr char kNewFirst[] = "update/new:.", kToday[] = ".";

bool IsProgramOrLibrary(const CString& path) {
  return ReadFileHead(path, 4) == "\177ELF";
}

// The first thing that the system does not find for it. `libraries` are folders, seen from the program folder.
CString FindMissing(const CString& folder, CString file, const char* libraries) {
  file.Replace(L'\\', L'/');
  std::istringstream told(
      RunTool("ldd", {"-r", "./" + ToUtf8(file)}, folder, {std::string("LD_LIBRARY_PATH=") + libraries, "LC_ALL=C"}));
  for (std::string line; std::getline(told, line);) {
    if (line.find("not found") == line.npos && line.find("undefined symbol") == line.npos) continue;
    LOG_Error(L"%s: %s", file, line);
    return FromUtf8(line).Trim() + L" (" + file + L")";
  }
  return {};
}

}  // namespace

CString FindMissingLibrary(const CString& folder) {
  for (const CString& file : ListDirectoryTree(folder + L"\\" + kNew.Left(kNew.GetLength() - 1))) {
    if (!IsProgramOrLibrary(folder + L"\\" + kNew + file)) continue;
    const CString missing = FindMissing(folder, kNew + file, kNewFirst);
    if (!missing.IsEmpty()) return missing;
  }
  for (const FileInfo& model : ListFolder(folder + L"\\model")) {
    const CString library = L"model\\" + model.name + L"\\" + model.name + L".dll";
    if (PathFileExists(folder + L"\\" + kNew + library) || !IsProgramOrLibrary(folder + L"\\" + library)) continue;
    const CString missing = FindMissing(folder, library, kNewFirst);
    if (!missing.IsEmpty() && FindMissing(folder, library, kToday).IsEmpty()) return missing;
  }
  return {};
}

}  // namespace pellor
