#include "model/morvane/converters/xml_theme_generator.h"

#include <algorithm>

#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"

namespace morvane {
namespace {

const ThemeKey kKeys[] = {
#include "model/morvane/converters/written_keys.inc"
};

const wchar_t kBitmap[] = L"UI_FILLED_AREA_TYPE_BITMAP", kColor[] = L"UI_FILLED_AREA_TYPE_COLOR";

// Changes one colour in a file; the other colours stay.
bool SetColorInFile(const CString& file, const CString& key, const CString& value) {
  CXMLManager colors;
  return colors.Load(file) && colors.SelectSingleNode(L"/resources/color[@name='" + key + L"']").SetText(value) &&
         colors.Save(file);
}

// Finds a picture for this size. In the older format the size's folder lies directly in the module's folder, today in
// its "res\", where the designer's own picture comes first. Empty if there is none.
CString FindPictureFile(const ControlMapEntry& picture, const CString& sizeFolder) {
  const ModulePaths& paths = GetModulePaths();
  const CString file = sizeFolder + L"\\" + picture.name;
  for (const CString& path :
       {paths.workTree + picture.path + file, paths.packageTemp + picture.moduleName + L"\\res\\" + file,
        paths.workTree + picture.path + L"res\\" + file})
    if (PathFileExists(path)) return path;
  return {};
}

// The older format's map calls the file with the colors `moduleName`, and the module `name`.
struct ColorFile {
  CString module, name, path;
};
ColorFile FindColorFile(const ControlMapEntry& color) {
  const CString folder = GetModulePaths().workTree + color.path;
  if (color.name.Right(4).CompareNoCase(L".xml") == 0)
    return {color.moduleName, color.name, folder + L"assets\\" + color.name};
  return {color.name, color.moduleName, folder + color.moduleName};
}

}  // namespace

EntryResult CXMLThemeGenerator::WriteItem(CControlDetails::Type kind, const CString& key, CControlDetails& item) {
  const bool isKnown = std::any_of(std::begin(kKeys), std::end(kKeys),
                                   [&](const ThemeKey& k) { return k.kind == kind && key == k.key; });
  if (!isKnown) return kFailed;
  if (kind == CControlDetails::kFiller) return WriteFillerItem(item, key);
  if (kind == CControlDetails::kColor) return WriteColorEntry(item, key);
  return WriteImageEntry(key);
}

CString CXMLThemeGenerator::ColorToHex(const CString& color) {
  CString components[] = {L"00", L"00", L"00"}, rest = color;
  int alpha = 255;
  for (CString& component : components) {
    const int comma = rest.Find(L',');
    const CString part = comma < 0 ? rest : rest.Left(comma);
    const int value = _wtoi(part);
    if (value >= 0 && value <= 255) component.Format(L"%02x", value);
    rest = comma < 0 ? CString() : rest.Mid(comma + 1);
  }
  if (!rest.IsEmpty()) alpha = _wtoi(rest);
  CString hex;
  hex.Format(L"0x%x%s%s%s", alpha, components[0], components[1], components[2]);
  return hex;
}

EntryResult CXMLThemeGenerator::WriteFillerItem(CControlDetails& item, const CString& key) {
  CUIFilledArea* filler = item.GetValue<CUIFilledArea>();
  if (!filler) return kFailed;
  if (!PathFileExists(filler->bitmapPath)) filler->type.Replace(kBitmap, kColor);
  const bool isPicture = filler->type.Find(kColor) < 0 && filler->type.Find(kBitmap) >= 0;
  return isPicture ? WriteImageEntry(key) : kFailed;
}

EntryResult CXMLThemeGenerator::WriteImageEntry(const CString& key) {
  const std::optional<ControlMapEntry> picture = FindPictureInControlMap(key);
  if (!picture) return kFailed;
  if (!m_themeResourceDoc) return CopyPictures(*picture);
  return AppendEntry(
      key,
      {{L"res_module", picture->moduleName}, {L"screen_type", picture->screenType}, {L"file_name", picture->name}});
}

// Copies a file for each size of the phone. Existing files stay.
EntryResult CXMLThemeGenerator::CopyPictures(const ControlMapEntry& picture) const {
  const ModulePaths& paths = GetModulePaths();
  EntryResult result = kFailed;
  for (const _screenResolution& size : CScreenManager::GetResolutionList().GetResolutions()) {
    const CString folder = GetDrawableFolder(size, picture.screenType);
    const CString source = FindPictureFile(picture, folder);
    if (source.IsEmpty()) return kFailed;
    const CString targetFolder = paths.packageTemp + picture.moduleName + L"\\" + folder;
    if (CreateDirectoryPath(targetFolder) && CopyFile(source, targetFolder + L"\\" + picture.name, TRUE))
      result = kDone;
  }
  return result;
}

EntryResult CXMLThemeGenerator::WriteColorEntry(const CControlDetails& item, const CString& key) {
  const std::optional<ControlMapEntry> entry = FindColorInControlMap(key);
  if (!entry) return kDone;
  const ColorFile colors = FindColorFile(*entry);
  const CString folder = GetModulePaths().packageTemp + colors.module + L"\\asset", file = folder + L"\\" + colors.name;
  const bool isThere = CreateDirectoryPath(folder) && (PathFileExists(file) || CopyFile(colors.path, file, TRUE));
  if (!isThere) return kFailed;

  const CColor* color = item.GetValue<CColor>();
  if (!color || !m_themeResourceDoc) return kDone;
  const CString value = ColorToHex(color->m_strValue);
  SetColorInFile(file, key, value);  // the phone's file may lack this colour; only the entry is necessary
  return AppendEntry(key, {{L"file_name", colors.name}, {L"value", value}, {L"res_module", colors.module}});
}

EntryResult CXMLThemeGenerator::AppendEntry(const CString& key, std::initializer_list<Attribute> attributes) {
  XmlNode entry = m_themeResourceDoc->CreateElement(key);
  for (const Attribute& attribute : attributes) {
    if (!entry.SetAttribute(attribute.name, attribute.value)) return kFailed;
  }
  return m_themeResourceDoc->GetRoot().AppendChild(entry) ? kDone : kFailed;
}

}  // namespace morvane
