#include "platform/files/replace_with_backup.h"

#include <algorithm>
#include <filesystem>
#include <optional>

#include "platform/files/files.h"
#include "platform/files/flush.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

namespace fs = std::filesystem;

namespace {

bool Remove(const CString& file) {
  if (!PathFileExists(file)) return true;
  SetFileAttributes(file, 0);  // DeleteFile refuses read-only files
  return DeleteFile(file);
}

// Also works between two disks.
bool Move(const CString& from, const CString& to) {
  return MoveFile(from, to) || (CopyFile(from, to, TRUE) && Remove(from));
}

// Where a new file goes.
struct Place {
  CString target;
  bool replaces;  // true if there is an old file

  CString GetBackup() const { return target + L".bak"; }
};

bool PutIn(const CString& source, const Place& place) {
  if (!place.replaces) return CreateDirectoryPath(FolderOf(place.target)) && Move(source, place.target);
  // Renamed, never copied: a backup that exists must be complete.
  return MoveFile(place.target, place.GetBackup()) && Move(source, place.target);
}

// Undoes `PutIn`, also one that was interrupted.
bool Undo(const Place& place) {
  if (!place.replaces) return Remove(place.target);
  return !PathFileExists(place.GetBackup()) || (Remove(place.target) && Move(place.GetBackup(), place.target));
}

// An entry of the list is "=" or "+", the path relative to the folder of the list (program folders get renamed) and a
// zero, which no name can contain.
constexpr char kReplaces = '=', kAdds = '+', kEnd = '\0';

bool WriteList(const CString& list, const std::vector<Place>& places) {
  const fs::path folder = ToMachinePath(FolderOf(list));
  std::string bytes;
  for (const Place& place : places) {
    const fs::path path = ToMachinePath(place.target);
    bytes += (place.replaces ? kReplaces : kAdds) + path.lexically_relative(folder).string() + kEnd;
  }
  return CreateDirectoryPath(FolderOf(list)) && ReplaceWholeFile(list, bytes);
}

// No value if the list exists but cannot be read; an empty one if there is no list.
std::optional<std::vector<Place>> ReadList(const CString& list) {
  std::vector<Place> places;
  std::string bytes;
  if (!ReadWholeFile(list, bytes) && PathFileExists(list)) return {};
  const fs::path folder = ToMachinePath(FolderOf(list));
  for (size_t start = 0, end; (end = bytes.find(kEnd, start)) != bytes.npos; start = end + 1) {
    const fs::path path = folder / bytes.substr(start + 1, end - start - 1);
    places.push_back({ToInnerPath(path.lexically_normal().string()), bytes[start] == kReplaces});
  }
  return places;
}

// Also removes older backups of the targets. If one target cannot be used, nothing else has changed.
bool FindPlaces(const std::vector<NewFile>& files, std::vector<Place>& places) {
  for (const NewFile& file : files) {
    const Place place{file.target, PathFileExists(file.target) != FALSE};
    const bool isFolder = place.replaces && GetFileAttributes(place.target) & FILE_ATTRIBUTE_DIRECTORY;
    const bool isTaken = std::any_of(places.begin(), places.end(),
                                     [&](const Place& other) { return other.target.CompareNoCase(place.target) == 0; });
    if (isFolder || isTaken || (place.replaces && !Remove(place.GetBackup()))) return false;
    places.push_back(place);
  }
  return true;
}

}  // namespace

bool ReplaceWithBackup(const std::vector<NewFile>& files, Backups backups, const CString& list) {
  std::vector<Place> places;
  if (!UndoReplace(list) || !FindPlaces(files, places) || !WriteList(list, places)) return false;
  bool areIn = true;
  for (size_t i = 0; areIn && i < files.size(); ++i) areIn = PutIn(files[i].source, places[i]);
  FlushDisk(ToMachinePath(FolderOf(list)));
  if (!areIn || !Remove(list)) return UndoReplace(list), false;
  for (const Place& place : places)
    if (place.replaces && backups == Backups::kRemove) Remove(place.GetBackup());
  return true;
}

bool UndoReplace(const CString& list) {
  const auto places = ReadList(list);
  if (!places) return false;
  bool areBack = true;
  for (const Place& place : *places) areBack &= Undo(place);
  return areBack && Remove(list);
}
