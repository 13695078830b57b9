/*
 * Translates between inner paths, with backslashes and the drive C:, and paths of the system.
 * ToMachinePath maps C: to the root and finds names on the disk without regard to case;
 * ToInnerPath leads back and gives an empty text for what would not survive the way. FolderOf,
 * NameOf and _wsplitpath only cut text and never look at the disk.
 */
#include "platform/files/path.h"

#include <dirent.h>
#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <memory>

namespace fs = std::filesystem;

namespace {

// True for "C:" alone or before a slash: "a:b.png" is a name.
bool HasDrive(const std::wstring& path) {
  const bool isWhole = path.size() == 2 || (path.size() > 2 && (path[2] == L'/' || path[2] == L'\\'));
  // Setting the bit 0x20 turns "C" into "c", so one range covers both cases.
  return isWhole && path[1] == L':' && (path[0] | 0x20) >= L'a' && (path[0] | 0x20) <= L'z';
}

bool Exists(const std::string& path) {
  struct stat status;
  // lstat does not follow links, so a link without a target exists as well.
  return lstat(path.c_str(), &status) == 0;
}

// The name in a folder that equals `name`, or else differs only in case; the first in order if there are several.
std::string FindName(const std::string& folder, const std::string& name) {
  const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir(folder.c_str()), closedir);
  const CString wanted = FromUtf8(name);
  std::string found;
  while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
    if (name == entry->d_name) return name;
    // Keeps the smallest match: if "a.png" is wanted and the folder has "a.PNG" and "A.png", the
    // latter wins in whatever order they are read.
    if (!found.empty() && found < entry->d_name) continue;
    if (wanted.CompareNoCase(FromUtf8(entry->d_name)) == 0) found = entry->d_name;
  }
  return found.empty() ? name : found;
}

// Corrects the path from the top down: for /Pics/A.png the recursion stops at /, finds /pics
// there, and then a.png in it. A name without a match stays as wanted, so that it can be created.
std::string FindWithoutCase(const std::string& path) {
  if (path.empty() || Exists(path)) return path;
  const fs::path wanted = path, folder = FindWithoutCase(wanted.parent_path());
  return folder / FindName(folder.empty() ? "." : folder, wanted.filename());
}

}  // namespace

std::string ToMachinePath(const wchar_t* path) {
  std::wstring text = path ? path : L"";
  std::replace(text.begin(), text.end(), L'\\', L'/');
  if (HasDrive(text)) {
    // An empty path makes the system calls fail.
    if ((text[0] | 0x20) != L'c') return {};  // there is one drive only
    // "C:/a" becomes "//a"; the next step merges the slashes.
    text.replace(0, 2, L"/");
  }
  const auto end = std::unique(text.begin(), text.end(), [](wchar_t a, wchar_t b) { return a == L'/' && b == L'/'; });
  text.erase(end, text.end());
  // The root keeps its only slash.
  if (text.size() > 1 && text.back() == L'/') text.pop_back();
  return FindWithoutCase(ToUtf8(text));
}

CString ToInnerPath(std::string_view path) {
  CString text = FromUtf8(path);
  // A backslash inside a name would become a separator, and bytes that are not valid UTF-8 do not
  // come back unchanged.
  if (text.Find(L'\\') >= 0 || ToUtf8(text) != path) return {};
  text.Replace(L'/', L'\\');
  return path.starts_with('/') ? L"C:" + text : text;
}

CString ToShownPath(const wchar_t* path) {
  return FromUtf8(ToMachinePath(path));
}

CString FolderOf(const CString& path) {
  const size_t slash = path.find_last_of(L"\\/");
  if (slash == std::wstring::npos) return {};
  // The slash of the root belongs to the folder: C:\a gives C:\, but C:\a\b gives C:\a.
  const bool isRoot = slash == (HasDrive(path) ? 2 : 0);
  return path.substr(0, isRoot ? slash + 1 : slash);
}

CString NameOf(const CString& path) {
  return path.substr(path.find_last_of(L"\\/") + 1);  // the whole path without a slash
}

void _wsplitpath(const wchar_t* path, CString* drive, CString* folder, CString* name, CString* extension) {
  const std::wstring text = path;
  const size_t driveEnd = HasDrive(text) ? 2 : 0;
  // Without a slash, npos + 1 is 0, and the name starts after the drive, if there is one.
  const size_t nameStart = std::max(text.find_last_of(L"\\/") + 1, driveEnd);
  const size_t dot = text.rfind(L'.');
  // A dot in a folder's name does not count: "a.b\c" has no extension. ".hidden" is all extension,
  // with an empty name.
  const size_t nameEnd = dot != std::wstring::npos && dot >= nameStart ? dot : text.size();
  if (drive) *drive = text.substr(0, driveEnd);
  if (folder) *folder = text.substr(driveEnd, nameStart - driveEnd);
  if (name) *name = text.substr(nameStart, nameEnd - nameStart);
  if (extension) *extension = text.substr(nameEnd);
}
