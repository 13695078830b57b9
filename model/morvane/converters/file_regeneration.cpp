/*
 * Turns the entries of a theme description back into items for the editor. For each entry the
 * caller sets the attributes and then calls RegenerateItem, which makes a color from a value or
 * fetches a picture and appends the result to m_regeneratedItems. Pictures are unpacked below
 * openTemp, where the item points, and copied below packageTemp. ReadThemeInfo empties both
 * folders and the list when the theme fits the phone, so it has to come before the items.
 */
#include "model/morvane/converters/file_regeneration.h"

#include <algorithm>

#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"
#include "platform/files/names.h"
#include "platform/files/tree.h"

namespace morvane {
namespace {

const ThemeKey kKeys[] = {
#include "model/morvane/converters/regenerated_keys.inc"
};

// The format uses lower-case digits only.
int DigitValue(wchar_t digit) {
  if (digit >= L'a' && digit <= L'f') return digit - L'a' + 10;
  return digit >= L'0' && digit <= L'9' ? digit - L'0' : 0;
}

// Copies "res\a.png" below one folder to the same place below another.
bool CopyBelow(const CString& from, const CString& to, const CString& folder, const CString& file) {
  return CreateDirectoryPath(to + folder) && CopyFile(from + folder + L"\\" + file, to + folder + L"\\" + file, FALSE);
}

// True if the phone has a document for this style; otherwise it could no longer be loaded.
bool HasMenuStyle(const std::vector<CLCDSize>& sizes, const CString& style) {
  // The style must exist for every size, not just for one. With no sizes the result would be true,
  // but ReadThemeInfo has ruled that out before it calls this.
  return std::all_of(sizes.begin(), sizes.end(), [&](const CLCDSize& size) {
    return std::any_of(size.phoneModels.begin(), size.phoneModels.end(),
                       [&](const CXMLPhoneModel& model) { return model.main_menu_style == style; });
  });
}

}  // namespace

CFileRegeneration::CFileRegeneration(const wchar_t* package)
    : m_sourceArchive(package ? package : L""), m_bFromArchive(package) {}

CString CFileRegeneration::GetAttribute(const wchar_t* name) const {
  // The first of several equal names counts here, whereas RegenerateColorItem searches from the
  // end and takes the last "value".
  for (const auto& [attribute, value] : m_attributes) {
    if (attribute.CompareNoCase(name) == 0) return value;
  }
  return {};
}

EntryResult CFileRegeneration::RegenerateItem(CControlDetails::Type kind, const CString& key) {
  const bool isKnown = std::any_of(std::begin(kKeys), std::end(kKeys),
                                   [&](const ThemeKey& k) { return k.kind == kind && key == k.key; });
  if (!isKnown) return kFailed;
  if (kind == CControlDetails::kFiller) return RegenerateFillerItem(key);
  if (kind == CControlDetails::kColor) return RegenerateColorItem(key);
  return RegenerateImageItem(key);
}

// --- Colors

CString CFileRegeneration::HexToColorText(CString hex) {
  if (hex.GetLength() < 2) return {};
  if (hex.Left(2).CompareNoCase(L"0x") == 0) {
    // Keeps the "x", so that the digits start at 1, as they do after a single leading sign.
    // "0xf010203" becomes "xf010203" with 8 characters, then "x0f010203"; the pairs 0f, 01, 02 and
    // 03 give "1,2,3,15".
    hex = hex.Mid(1);
    if (hex.GetLength() == 8) hex.Insert(1, L"0");  // an alpha below 16 is written with one digit
  }
  CString alpha, text;
  for (int i = 1; i < 8 && i < hex.GetLength(); i += 2) {
    const int low = i + 1 < hex.GetLength() ? DigitValue(hex[i + 1]) : 0;
    CString number;
    number.Format(L"%d", DigitValue(hex[i]) * 16 + low);
    if (i == 1) {
      alpha = number;
    } else {
      text += number + L",";
    }
  }
  return text + alpha;
}

EntryResult CFileRegeneration::RegenerateColorItem(const CString& key) {
  const auto value = std::find_if(m_attributes.rbegin(), m_attributes.rend(),
                                  [](const auto& attribute) { return attribute.first.CompareNoCase(L"value") == 0; });
  if (value == m_attributes.rend()) return kFailed;
  m_regeneratedItems.push_back(MakeColorItem(key, HexToColorText(value->second)));
  return kDone;
}

// --- Pictures. Each size of the phone gets its file; the item is added only if the first size has one.

bool CFileRegeneration::GetPicture(Picture& picture) const {
  picture = {GetAttribute(L"res_module"), GetAttribute(L"file_name"), GetAttribute(L"screen_type")};
  // The names come from the theme and become parts of paths. One such as ".." or "a/b" would lead
  // to another folder, so the entry is refused.
  return IsPlainName(picture.module) && IsPlainName(picture.file) && !picture.screenType.IsEmpty();
}

EntryResult CFileRegeneration::RegenerateFillerItem(const CString& key) {
  Picture picture;
  if (!GetPicture(picture)) return kFailed;
  const ModulePaths& paths = GetModulePaths();
  EntryResult result = kFailed;
  const std::vector<_screenResolution>& sizes = CScreenManager::GetResolutionList().GetResolutions();
  for (const _screenResolution& size : sizes) {
    const CString folder = picture.module + L"\\" + GetDrawableFolder(size, picture.screenType);
    const CString relative = folder + L"\\" + picture.file;
    if (!ExtractFromTheme(relative, paths.openTemp, true)) continue;
    // The copy comes first in the condition, so it is made for each size that was extracted. The
    // address then tells whether this is the first size, the one that makes the item.
    if (!CopyBelow(paths.openTemp, paths.packageTemp, folder, picture.file) || &size != &sizes.front()) continue;
    CUIFilledArea filler;
    filler.type = L"UI_FILLED_AREA_TYPE_BITMAP_STR";
    filler.bitmapPath = paths.openTemp + relative;
    m_regeneratedItems.push_back({key, CControlDetails::kFiller, filler});
    result = kDone;
  }
  return result;
}

EntryResult CFileRegeneration::RegenerateImageItem(const CString& key) {
  Picture picture;
  if (!GetPicture(picture) || !UnpackModule(picture.module)) return kFailed;
  const ModulePaths& paths = GetModulePaths();
  ArchiveReader module(paths.extracted + picture.module);
  const CString moduleFolder = picture.module + L"\\";
  EntryResult result = kFailed;
  const std::vector<_screenResolution>& sizes = CScreenManager::GetResolutionList().GetResolutions();
  for (const _screenResolution& size : sizes) {
    const CString folder = GetDrawableFolder(size, picture.screenType), entry = folder + L"\\" + picture.file;
    if (!module.Find(entry) || !CreateDirectoryPath(paths.openTemp + moduleFolder)) continue;
    // The module folder is part of the target here, since names inside the module's archive start
    // with the drawable folder; in the package itself they start with the module.
    if (!module.Extract(entry, paths.openTemp + moduleFolder, true)) continue;
    if (!CopyBelow(paths.openTemp, paths.packageTemp, moduleFolder + folder, picture.file)) continue;
    if (&size != &sizes.front()) continue;
    VqCompImage image;
    image.path = paths.openTemp + moduleFolder + entry;
    m_regeneratedItems.push_back({key, CControlDetails::kImage, image});
    result = kDone;
  }
  return result;
}

bool CFileRegeneration::ExtractFromTheme(const CString& name, const CString& folder, bool withStoredPath) {
  // The entry is looked up before the folder is created, so a missing one leaves no empty folder
  // behind.
  return m_sourceArchive.IsOpen() && m_sourceArchive.Find(name) && CreateDirectoryPath(folder) &&
         m_sourceArchive.Extract(name, folder, withStoredPath);
}

// Unpacks the archive of pictures that has the module's name in the package.
bool CFileRegeneration::UnpackModule(const CString& module) {
  // Without a package nothing is unpacked, and the module's archive must already be in the
  // extracted folder. With one, a module is unpacked once for all its images; a failure is not
  // remembered, so the next image tries again.
  if (!m_bFromArchive || m_unpackedModules.contains(module)) return true;
  if (!ExtractFromTheme(module, GetModulePaths().extracted, false)) return false;
  m_unpackedModules.insert(module);
  return true;
}

// --- What the theme is made for

void CFileRegeneration::ReadThemeInfo() {
  const std::vector<CLCDSize> sizes = CScreenManager::LoadLCDSizes();
  const CString named = GetAttribute(L"theme_style"), style = named.IsEmpty() ? GetMainMenuStyle() : named;
  // An empty version compares as lower, so a theme that names none is not taken for a newer one.
  const bool isNewer = GetAttribute(L"EditorVersion").CompareNoCase(L"5.0.0.0") > 0;
  // The checks for empty lists must come first, as element 0 is used after them.
  const bool isForThisPhone = !sizes.empty() && !sizes[0].phoneModels.empty() &&
                              GetAttribute(L"model_ID").CompareNoCase(sizes[0].phoneModels[0].model) == 0;
  m_bThemeMismatch = isNewer || !isForThisPhone || !HasMenuStyle(sizes, style);
  // Returns before anything is deleted or set: style, folders and items stay as they were.
  if (m_bThemeMismatch) {
    m_lcdSize = CScreenManager::GetCurrentLCDSize();
    return;
  }
  SetMainMenuStyle(style);
  DeleteDirectoryTree(GetModulePaths().packageTemp, false);
  DeleteDirectoryTree(GetModulePaths().openTemp, false);
  // The items go together with the folders, since the pictures they point to were in openTemp.
  m_regeneratedItems.clear();
}

}  // namespace morvane
