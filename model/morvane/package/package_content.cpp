#include "model/morvane/package/package_content.h"

#include <algorithm>
#include <set>

#include "controls/util/settings.h"
#include "model/morvane/package/limits.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/xml/document.h"

namespace morvane {
namespace {

const wchar_t kEditorVersion[] = L"5.0.0.0";

using Attributes = std::initializer_list<std::pair<const wchar_t*, CString>>;

// Returns an empty node if XML does not allow the name.
XmlNode AddElement(XmlDocument& document, XmlNode parent, const CString& name, const Attributes& attributes = {}) {
  XmlNode element = document.CreateElement(name);
  for (const auto& [attribute, value] : attributes) element.SetAttribute(attribute, value);
  return parent.AppendChild(element);
}

void AddResolutions(XmlDocument& document, const XmlNode& parent, const wchar_t* separator) {
  for (const _screenResolution& resolution : CScreenManager::GetResolutionList().GetResolutions()) {
    if (!resolution.IsInUse()) continue;
    AddElement(document, parent, L"resolution", {{L"name", resolution.GetKey(separator)}});
  }
}

bool IsXml(const CString& place) {
  return place.Right(4).CompareNoCase(L".xml") == 0;
}

// Nothing unless a theme can change the picture and its size is in use.
std::optional<ControlMapEntry> FindPicture(const CString& place) {
  const CString folder = FolderOf(place);
  if (!folder.IsEmpty() && !CScreenManager::GetResolutionList().IsFolderInUse(NameOf(folder))) return {};
  return FindFileInControlMap(folder.Left(folder.Find(L'\\')), NameOf(place));
}

// A picture as the opened package names it: the phone may not know it.
std::optional<ControlMapEntry> FindOpenedPicture(const CString& place) {
  const auto& pictures = GetPackageState().openedPictures;
  const auto found = pictures.find(CString(place).MakeLower());
  return found == pictures.end() ? std::nullopt : std::optional(found->second);
}

class ThemeFiles {
 public:
  explicit ThemeFiles(PackageContent& content) : m_content(content) { m_media.LoadXml(L"<media/>"); }

  bool Add() {
    for (const CString& place : ListDirectoryTree(m_paths.packageTemp)) m_own[place].path = m_paths.packageTemp + place;
    for (const CString& picture : CScreenManager::GetImagePathsBelow(m_paths.packageTemp))
      m_shown.insert(picture.Mid(m_paths.packageTemp.GetLength()));
    if (!HasAllOwnPictures()) return false;
    AddHeader();
    for (const CString& place : ListDirectoryTree(m_paths.theme)) {
      if (IsPackingCancelled()) return false;
      if (IsXml(place) || FindPicture(place)) m_content[place].path = m_paths.theme + place;
    }
    if (!HasAnyPicture()) return false;
    // Unknown pictures that the phone shows are counted first, so that the limit only leaves out others.
    const auto isUnknown = [](const CString& place) { return !FindPicture(place) && FindOpenedPicture(place); };
    m_unknownPictures = static_cast<int>(std::ranges::count_if(m_shown, isUnknown));
    // An item may have several files. When the theme is opened, the phone shows the one that is listed last.
    for (const bool isShown : {false, true}) {
      for (const auto& [place, file] : m_own) {
        if (m_shown.contains(place) == isShown) AddOwnFile(place, file);
      }
    }
    return AddColors() && AddMedia();
  }

 private:
  // Otherwise a deleted picture would silently be saved as the phone's own.
  bool HasAllOwnPictures() const {
    return std::ranges::all_of(m_shown, [this](const CString& place) { return m_own.contains(place); });
  }

  // False if neither the phone's theme nor its control map could be read: the package would be empty.
  bool HasAnyPicture() const {
    return !std::ranges::all_of(m_content, [](const auto& file) { return IsXml(file.first); });
  }

  void AddHeader() {
    const PackageState& theme = GetPackageState();
    const XmlNode media = m_media.GetRoot();
    AddElement(m_media, media, L"deviceinfo",
               {{L"model_ID", L"zolt_quenlo"},
                {L"AndroidVersion", L"4.1.2"},
                {L"EditorVersion", kEditorVersion},
                {L"VersionCode", IncrementVersionCode()},
                {L"PackageName", GetPackageName()},
                {L"DllVersion", controls::CModuleInfo().GetVersion()},
                {L"EditorType", L"full"},
                {L"theme_style", GetMainMenuStyle()}});
    AddResolutions(m_media, AddElement(m_media, media, L"resolutionInfo"), L"x");
    AddElement(m_media, media, L"devicetheme", {{L"author", theme.author}, {L"summary", theme.summary}});
  }

  // Adds a file of the open theme, which replaces the phone's own. The phone may lack it: the theme may come from a
  // phone with more pictures, or a network disk may be away for a moment.
  void AddOwnFile(const CString& ownPlace, const PackedFile& file) {
    const auto added = m_content.try_emplace(ownPlace).first;  // names in a theme may differ in case from the phone's
    added->second = file;
    const CString& place = added->first;
    std::optional<ControlMapEntry> picture = FindPicture(place);
    if (!picture) {
      picture = FindOpenedPicture(place);
      if (picture && !m_shown.contains(place) && ++m_unknownPictures > kMaxUnknownPictures) return;
    }
    if (!picture) return;
    AddElement(m_media, m_media.GetRoot(), picture->controlName,
               {{L"res_type", L"image"},
                {L"res_module", picture->moduleName},
                {L"screen_type", picture->screenType},
                {L"directory_name", NameOf(FolderOf(place))},
                {L"file_name", NameOf(place)}});
  }

  // Writes each colour into the file of its module, for the phone, and into media.xml, for the editor.
  bool AddColors() {
    const std::optional<ThemeItems> colors = GetColorItemList();
    if (!colors) return false;
    std::map<CString, XmlDocument> documents;
    for (const CControlDetails& item : *colors) {
      const std::optional<ControlMapEntry> entry = FindColorInControlMap(item.name);
      if (IsPackingCancelled() || !entry) return false;
      const CString place = entry->moduleName + L"\\assets\\" + entry->name,
                    value = item.GetValue<CColor>()->m_strValue;
      XmlDocument& document = documents[place];
      if (!document.GetRoot() && !document.Load(m_content[place].path)) return false;
      XmlNode color = document.GetRoot().SelectSingleNode(L"/resources/color[@name='" + item.name + L"']");
      const XmlNode listed = AddElement(m_media, m_media.GetRoot(), item.name,
                                        {{L"res_type", L"color"},
                                         {L"res_module", entry->moduleName},
                                         {L"directory_name", L"assets"},
                                         {L"file_name", entry->name},
                                         {L"value", value}});
      if (!color || !color.SetText(value) || !listed) return false;
    }
    for (const auto& [place, document] : documents) m_content[place] = {L"", document.GetBytes()};
    return true;
  }

  bool AddMedia() {
    const std::string bytes = m_media.GetBytes();
    m_content[L"media.xml"].path = m_paths.media;
    return bytes.size() <= kMaxDocument && ReplaceWholeFile(m_paths.media, bytes, false);
  }

  const ModulePaths& m_paths = GetModulePaths();
  PackageContent& m_content;
  PackageContent m_own;                    // the theme's own files
  std::set<CString, WithoutCase> m_shown;  // those that the phone shows, in all its sizes
  int m_unknownPictures = 0;
  XmlDocument m_media;
};

}  // namespace

bool AddThemeFiles(PackageContent& content) {
  return ThemeFiles(content).Add();
}

bool AddThemeInfo(PackageContent& content) {
  XmlDocument info;
  if (!info.Load(GetModulePaths().themeInfo)) return false;
  const auto find = [&info](const CString& name) {
    return info.GetRoot().SelectSingleNode(L"/ZoltSmartPhoneThemeInfo/" + name);
  };

  const CTime now = CTime::GetCurrentTime();
  CString time;
  time.Format(L"%d-%d-%d-%d-%d-%d", now.GetYear(), now.GetMonth(), now.GetDay(), now.GetHour(), now.GetMinute(),
              now.GetSecond());
  const PackageState& theme = GetPackageState();
  const std::pair<const wchar_t*, CString> texts[] = {
      {L"Author", theme.author},          {L"Summary", theme.summary}, {L"LastModifyTime", time},
      {L"EditorVersion", kEditorVersion}, {L"UUID", MakeTimeDigits()}, {L"VersionCode", theme.versionCode},
      {L"PackageName", GetPackageName()},
  };
  for (const auto& [name, text] : texts) {
    if (!find(name).SetText(text)) return false;
  }

  const XmlNode resolutions = find(L"resolutionInfo"), packages = find(L"packageInfo");
  if (!resolutions || !packages) return false;
  AddResolutions(info, resolutions, L"*");
  for (const FileInfo& module : ListFolder(GetModulePaths().theme)) {
    const bool shared = module.name.CompareNoCase(L"wallpaper") == 0 || module.name.CompareNoCase(L"picture") == 0;
    if (module.IsFolder() && !shared) AddElement(info, packages, L"package", {{L"name", module.name}});
  }
  const std::string bytes = info.GetBytes();
  content[L"themeInfo.xml"].bytes = bytes;
  return bytes.size() <= kMaxDocument;
}

}  // namespace morvane
