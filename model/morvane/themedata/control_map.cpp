/*
 * Reads the control map into two lists, pictures and colours, and answers lookups from them. The
 * map has to be loaded first; until then the lists are empty and nothing is found. Lookups return
 * copies made under the lock, so a result outlives a reload. The path functions join a found entry
 * with the directories of the phone's current resolution and a root folder.
 */
#include "model/morvane/themedata/control_map.h"

#include <algorithm>
#include <vector>

#include "model/morvane/themedata/attributes.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_read_lock.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {
namespace {

using Entries = std::vector<ControlMapEntry>;

CString mapPath;  // while empty, `ModulePaths::controlMap` is read
Entries pictures, colors;

const AttributeOf<ControlMapEntry> kEntry[] = {
    {L"controlName", Text<&ControlMapEntry::controlName>},
    {L"moduleName", Text<&ControlMapEntry::moduleName>},
    {L"name", Text<&ControlMapEntry::name>},
};

// Whether an entry must have the attribute `screenType`: pictures must, colours need not.
enum class ScreenType { kNeeded, kOptional };

Entries ReadEntries(const CXMLManager& file, const wchar_t* xpath, ScreenType type) {
  Entries entries;
  for (const XmlNode& element : file.SelectNodes(xpath)) {
    ControlMapEntry entry;
    const XmlNode path = element.SelectSingleNode(L"Path");
    entry.path = path.GetText();
    // Not part of the check for completeness below, since the id may be missing.
    entry.imageID = element.GetAttribute(L"imageID");
    // The attribute is read first, so that an optional type is stored too when it is there. An
    // empty value counts as present and marks a file at the top.
    const bool hasType = element.GetAttribute(L"screenType", entry.screenType) || type == ScreenType::kOptional;
    if (ReadAttributes(element, kEntry, entry) && path && hasType) entries.push_back(entry);
  }
  return entries;
}

template <class Matches>
std::optional<ControlMapEntry> Find(const Entries& entries, const Matches& matches) {
  const ScreenReadLock lock;
  const auto found = std::find_if(entries.begin(), entries.end(), matches);
  return found == entries.end() ? std::nullopt : std::optional(*found);
}

// The path in its module's folder: "res\drawable-xxhdpi\x.png", or "x.png" at the top. Nothing for an unknown type of
// screen.
std::optional<CString> GetRelativePath(const ControlMapEntry& entry) {
  if (entry.screenType.IsEmpty()) return entry.name;
  const _screenResolution& resolution = CScreenManager::GetResolutionList().GetCurrent();
  const bool vertical = entry.screenType.CompareNoCase(L"Vertical") == 0;
  // Nothing, rather than an empty text, lets callers tell an unknown type from a real path.
  if (!vertical && entry.screenType.CompareNoCase(L"Land") != 0) return {};
  return L"res\\" + (vertical ? resolution.drawable_directory : resolution.drawable_land_directory) + L"\\" +
         entry.name;
}

CString GetItemPathInPackage(const CString& controlName, const CString& folder) {
  const std::optional<ControlMapEntry> entry = FindPictureInControlMap(controlName);
  if (!entry) return {};
  const std::optional<CString> path = GetRelativePath(*entry);
  // For an unknown type of screen, the result is the entry's own path, without `folder` in front.
  if (!path) return entry->path;
  // A file at the top lies directly in `folder`, others below their module: with "mms" and the
  // directory "large", `folder` is followed by "mms\res\large\a.png".
  return entry->screenType.IsEmpty() ? folder + *path : folder + entry->moduleName + L"\\" + *path;
}

}  // namespace

// Takes effect at the next `ReloadControlMap`; the loaded lists stay as they are.
void SetControlMapPath(const CString& path) {
  const ScreenReadLock lock;
  mapPath = path;
}

bool ReloadControlMap() {
  const ScreenReadLock lock;
  CXMLManager file;
  // Returns before the lists are touched, so a failed load keeps the former map.
  if (!file.Load(mapPath.IsEmpty() ? GetModulePaths().controlMap : mapPath)) return false;
  pictures = ReadEntries(file, L"/Root/image/control", ScreenType::kNeeded);
  colors = ReadEntries(file, L"/Root/color/control", ScreenType::kOptional);
  return true;
}

// The path set by `SetControlMapPath` is kept for a later reload.
void ReleaseControlMap() {
  const ScreenReadLock lock;
  pictures.clear();
  colors.clear();
}

// The name must match in case too; the first entry in the file wins.
std::optional<ControlMapEntry> FindPictureInControlMap(const CString& controlName) {
  return Find(pictures, [&](const ControlMapEntry& entry) { return entry.controlName == controlName; });
}

std::optional<ControlMapEntry> FindPictureByImageId(const CString& imageId) {
  // Entries without an id store an empty one, so an empty search would find the first of them.
  if (imageId.IsEmpty()) return {};
  return Find(pictures, [&](const ControlMapEntry& entry) { return entry.imageID == imageId; });
}

// Portrait and landscape pictures may share module and file name; the type of screen is not
// compared, so the first entry is returned.
std::optional<ControlMapEntry> FindFileInControlMap(const CString& moduleName, const CString& file) {
  return Find(pictures,
              [&](const ControlMapEntry& entry) { return entry.moduleName == moduleName && entry.name == file; });
}

std::optional<ControlMapEntry> FindColorInControlMap(const CString& controlName) {
  return Find(colors, [&](const ControlMapEntry& entry) { return entry.controlName == controlName; });
}

CString GetItemPathInOpenTemp(const CString& controlName) {
  return GetItemPathInPackage(controlName, GetModulePaths().openTemp);
}

CString GetItemPathInPackageTemp(const CString& controlName) {
  return GetItemPathInPackage(controlName, GetModulePaths().packageTemp);
}

CString GetItemPathInWorkTree(const CString& controlName) {
  const std::optional<ControlMapEntry> entry = FindPictureInControlMap(controlName);
  // `entry->path` already leads to the module's folder, so the module's name is not added as it is
  // in a package. For an unknown type of screen, the path ends at that folder.
  return entry ? GetModulePaths().workTree + entry->path + GetRelativePath(*entry).value_or(L"") : CString();
}

}  // namespace morvane
