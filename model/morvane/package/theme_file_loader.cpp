/*
 * Reads a package back into the editor. It checks the two documents, collects colours and pictures
 * from media.xml, unpacks the pictures into a scratch folder and swaps that with the working
 * folders. Only after the swap does it change the package state and the list of sizes, so a load
 * that fails earlier leaves both as they were. The caller applies the collected items to the
 * screens.
 */
#include "model/morvane/package/theme_file_loader.h"

#include <algorithm>
#include <map>
#include <set>

#include "model/morvane/package/limits.h"
#include "model/morvane/package/package_content.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/archive/archive.h"
#include "platform/files/files.h"
#include "platform/files/names.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/picture/codec.h"
#include "platform/xml/document.h"

namespace morvane {
namespace {

const wchar_t kIcon[] = L"icon_launch.png";  // the only picture at the top of a package

bool IsForThisEditor(const XmlNode& device) {
  const bool complete = device.HasAttribute(L"EditorVersion") && device.HasAttribute(L"VersionCode") &&
                        device.HasAttribute(L"PackageName");
  return complete && device.GetAttribute(L"model_ID") == L"zolt_quenlo" &&
         device.GetAttribute(L"EditorType") == L"full" &&
         device.GetAttribute(L"EditorVersion").Compare(L"5.0.0.0") <= 0;
}

std::vector<_screenResolution>& GetSizes() {
  return CScreenManager::GetResolutionList().GetResolutions();
}

// The sizes that the package names and the phone has, in the package's order.
std::vector<_screenResolution*> FindSizes(const XmlNode& resolutionInfo) {
  // The pointers lead into the global list of sizes, which must not grow or shrink while they are
  // in use; Load still writes through them at its end.
  std::vector<_screenResolution*> found;
  for (const XmlNode& resolution : resolutionInfo.SelectNodes(L"*[@name]")) {
    for (_screenResolution& size : GetSizes()) {
      if (size.GetKey().CompareNoCase(resolution.GetAttribute(L"name")) == 0) found.push_back(&size);
    }
  }
  return found;
}

// The size of the pictures in a folder; empty if the phone has no such folder.
CString GetKeyOfFolder(const CString& folder) {
  for (const _screenResolution& size : GetSizes()) {
    // The upright and the landscape folder both lead to the same size.
    for (const CString& own : {size.drawable_directory, size.drawable_land_directory}) {
      if (own.CompareNoCase(folder) == 0) return size.GetKey();
    }
  }
  return {};
}

// Unpacks the pictures of a package into the working folders.
class PackagePictures {
 public:
  explicit PackagePictures(ArchiveReader& package) : m_package(package) {
    // Removes what an earlier run may have left if it ended before its destructor.
    DeleteDirectoryTree(m_paths.extracted, false);
  }
  // After a successful swap this folder holds the former working folders, so they are deleted here
  // as well.
  ~PackagePictures() { DeleteDirectoryTree(m_paths.extracted, false); }

  void Add(const XmlNode& entry);  // skips a picture if its name is not allowed, or if the package lacks it
  bool Unpack();            // false if there are too many, or too little disk space; skips damaged and enormous ones
  bool PutInPlace() const;  // puts them into both working folders, or into none

  int GetRequiredDiskSpace() const { return m_requiredDiskSpace; }  // in megabytes, if it was too little; else 0
  const std::vector<CScreenXmlDiff>& GetItems() const { return m_items; }
  const std::map<CString, ControlMapEntry>& GetOpenedPictures() const { return m_openedPictures; }  // for PackageState

 private:
  struct Picture {
    CString id, resolution;
    CString folder;  // its module's folder, "com.android.mms\", or empty if the package holds it directly
    CString file;    // "res\drawable-xxhdpi\bubble.png"
    ArchiveReader* archive;
    CString entry;  // its name in `archive`
  };
  ArchiveReader* OpenModule(const CString& module);  // null if the package lacks it

  const ModulePaths& m_paths = GetModulePaths();
  // Initialised from m_paths, which must therefore be declared before them.
  const CString m_openTemp = m_paths.extracted + L"OpenTemp\\", m_packageTemp = m_paths.extracted + L"PackgeTemp\\";

  ArchiveReader& m_package;
  // A map keeps its elements in place as it grows, so the pointers in Picture stay valid.
  std::map<CString, ArchiveReader> m_modules;
  std::vector<Picture> m_pictures;
  // Ignores case as Windows file names do: "Bubble.png" and "bubble.png" would be one file on the
  // disk.
  std::set<CString, WithoutCase> m_places;
  ULONGLONG m_size = 0;  // of all pictures
  int m_requiredDiskSpace = 0;
  std::vector<CScreenXmlDiff> m_items;
  std::map<CString, ControlMapEntry> m_openedPictures;
};

ArchiveReader* PackagePictures::OpenModule(const CString& module) {
  const ArchiveEntry* packed = m_package.FindInAnyCase(module);
  // The key is the name as packed, so entries that spell a module differently share one reader,
  // opened at the first use.
  return packed ? &m_modules.try_emplace(packed->name, m_package, packed->name).first->second : nullptr;
}

void PackagePictures::Add(const XmlNode& entry) {
  const CString module = entry.GetAttribute(L"res_module"), folder = entry.GetAttribute(L"directory_name");
  const CString file = entry.GetAttribute(L"file_name");
  // These names become parts of paths, so only plain ones are accepted. A module with the icon's
  // name would need a folder where the icon's file goes.
  if (!(module.IsEmpty() || IsPlainName(module)) || !IsPlainName(file) || module.CompareNoCase(kIcon) == 0) return;

  Picture picture = {entry.GetName(), L"ALL", L"", file, &m_package, L""};
  // The icon at the top skips this block and keeps "ALL" as its size. Any other picture needs a
  // module and a folder that the phone knows. Module "com.android.mms" with folder
  // "drawable-xxhdpi" and file "bubble.png" gives "res\drawable-xxhdpi\bubble.png" inside that
  // module's archive.
  if (!module.IsEmpty() || file.CompareNoCase(kIcon) != 0) {
    picture.resolution = GetKeyOfFolder(folder);
    if (module.IsEmpty() || picture.resolution.IsEmpty()) return;
    picture.file = L"res\\" + folder + L"\\" + file;
    if (module.CompareNoCase(L"picture") == 0) {
      picture.file = L"picture\\" + picture.file;
    } else {
      picture.folder = module + L"\\";
      picture.archive = OpenModule(module);
    }
  }
  const ArchiveEntry* packed = picture.archive ? picture.archive->FindInAnyCase(picture.file) : nullptr;
  const CString place = picture.folder + picture.file, screenType = entry.GetAttribute(L"screen_type");
  // The insertion comes last, so a picture refused for another reason does not occupy its place.
  // Of two entries for one place the first wins.
  if (!packed || packed->size > kMaxPictureSize || !m_places.insert(place).second) return;
  // An id that is too long only keeps the picture out of this table; it is unpacked all the same.
  if (std::max(picture.id.GetLength(), screenType.GetLength()) <= kMaxPictureId)
    m_openedPictures[CString(place).MakeLower()] = {picture.id, module, file, screenType};
  picture.entry = packed->name;
  m_size += packed->size;
  m_pictures.push_back(picture);
}

bool PackagePictures::Unpack() {
  if (m_pictures.size() > kMaxPictures || m_size > kMaxPicturesSize) return false;
  const ULONGLONG needed = 2 * m_size;  // twice, since a disk without hard links needs a copy in both folders
  ULONGLONG free = 0;
  if (!GetDiskFreeSpaceEx(m_paths.data, &free) || needed >= free) {
    // Rounds up, so that the result is never 0, which stands for other failures: 2,500,000 bytes
    // give 3.
    m_requiredDiskSpace = static_cast<int>(needed / 1'000'000 + 1);
    return false;
  }
  int64_t pixelsLeft = kMaxPixelsOfAll;
  for (const Picture& picture : m_pictures) {
    std::string bytes;
    if (!picture.archive->Read(picture.entry, bytes, kMaxPictureSize)) continue;
    const int64_t pixels = CountPixels({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
    // A picture over the limit takes nothing from the common budget, so smaller ones after it can
    // still fit.
    if (pixels > std::min(kMaxPixels, pixelsLeft)) continue;
    pixelsLeft -= pixels;
    const CString place = picture.folder + picture.file;
    const CString target = m_packageTemp + place;
    for (const CString& path : {m_openTemp + place, target}) {
      if (!CreateDirectoryPath(FolderOf(path))) return false;
    }
    if (!ReplaceWholeFile(m_openTemp + place, bytes, false)) return false;
    // Both folders can share one file, since the editor replaces files and never writes into them.
    if (!CreateHardLink(target, m_openTemp + place) && !CopyFile(m_openTemp + place, target, FALSE)) return false;
    VqCompImage item;
    item.imageid = picture.id;
    // Names the final place, though the file is still in the scratch folder. The item is right
    // only once PutInPlace has succeeded.
    item.path = m_paths.packageTemp + place;
    item.resolution = picture.resolution;
    m_items.push_back(item);
  }
  return true;
}

bool PackagePictures::PutInPlace() const {
  const CString moves[][2] = {{m_paths.openTemp, m_paths.extracted + L"OldOpenTemp"},
                              {m_paths.packageTemp, m_paths.extracted + L"OldPackgeTemp"},
                              {m_openTemp, m_paths.openTemp},
                              {m_packageTemp, m_paths.packageTemp}};
  // A theme without pictures has unpacked no folders, and the working folders may be absent too; a
  // move needs its source to exist.
  for (const auto& [from, to] : moves) {
    if (!CreateDirectoryPath(from)) return false;
  }
  size_t done = 0;
  while (done < std::size(moves) && MoveFile(moves[done][0], moves[done][1])) ++done;
  // On a failure the finished moves are undone in reverse: if the third one fails, done is 2, and
  // moves 1 and 0 are taken back. The old folders can return only after the new ones have left
  // their places.
  if (done == std::size(moves)) return true;
  while (done-- > 0) MoveFile(moves[done][1], moves[done][0]);
  return false;
}

}  // namespace

void ThemeFileLoader::Clear() {
  *this = {};
}

bool ThemeFileLoader::Load(const CString& path) {
  Clear();
  ArchiveReader package(path);
  std::string bytes;
  XmlDocument media;
  if (!package.Read(L"themeInfo.xml", bytes, kMaxDocument)) return false;  // without it the package was cut short
  if (!package.Read(L"media.xml", bytes, kMaxDocument) || !media.LoadBytes(bytes)) return false;

  const XmlNode root = media.GetRoot(), device = root.SelectSingleNode(L"/media/deviceinfo");
  const XmlNode resolutionInfo = root.SelectSingleNode(L"/media/resolutionInfo");
  const std::vector<_screenResolution*> sizes = FindSizes(resolutionInfo);
  // A package without resolutionInfo is accepted, but one that has it must name at least one size
  // of this phone.
  if (!IsForThisEditor(device) || (resolutionInfo && sizes.empty())) return false;

  PackagePictures pictures(package);
  ThemeItems colors;
  for (const XmlNode& entry : root.GetChildren()) {
    const CString type = entry.GetAttribute(L"res_type");
    const TrimmedText value = entry.GetAttribute(L"value");
    if (type == L"image") pictures.Add(entry);
    if (type == L"color" && !value.IsEmpty() && value.GetLength() <= kMaxValue)
      colors.push_back(MakeColorItem(entry.GetName(), value));
  }
  // The working folders are touched only after everything has been unpacked. The required space is
  // kept for the caller, who can tell a full disk from other failures by it.
  if (!pictures.Unpack() || !pictures.PutInPlace()) {
    m_requiredDiskSpace = pictures.GetRequiredDiskSpace();
    return false;
  }

  m_imageItems = pictures.GetItems();
  m_colorItems = std::move(colors);
  PackageState& theme = GetPackageState();
  theme.versionCode = device.GetAttribute(L"VersionCode");
  theme.packageName = device.GetAttribute(L"PackageName").Left(kMaxValue);
  theme.openedPictures = pictures.GetOpenedPictures();
  const XmlNode about = root.SelectSingleNode(L"/media/devicetheme");
  // Takes author and summary only as a pair; otherwise the theme keeps the texts it had.
  if (about.HasAttribute(L"author") && about.HasAttribute(L"summary")) {
    theme.author = about.GetAttribute(L"author").Left(kMaxThemeText);
    theme.summary = about.GetAttribute(L"summary").Left(kMaxThemeText);
    theme.themeInfoFromPackage = true;
  }

  CScreenResolutionList& list = CScreenManager::GetResolutionList();
  // Clears the marks of the former theme before setting those of this one, or a later save would
  // name sizes of both.
  list.ResetStates();
  for (_screenResolution* size : sizes) size->edited = true;
  // Prefers the current size if the package names it, else takes the package's first. Without any
  // named size the resolution stays empty.
  if (!sizes.empty()) m_resolution = (list.GetCurrent().edited ? list.GetCurrent() : *sizes.front()).GetKey();
  return true;
}

// The path changes only after a successful load, so a failed one leaves the former save path in
// place.
bool OpenThemeFile(const CString& path, ThemeFileLoader& loader) {
  if (!loader.Load(path)) return false;
  GetPackageState().savedThemePath = path;
  return true;
}

}  // namespace morvane
