/*
 * Keeps each colour in three layers: the phone's value, the opened theme's and the designer's
 * edit, where the last one set wins. Loading the tables creates the entries; themes and edits only
 * fill existing ones, so an unknown key never adds a colour. The public functions hold
 * `ScreenReadLock` while they use the shared list.
 */
#include "model/morvane/themedata/color_tables.h"

#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_read_lock.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {
namespace {

struct ThemeColor {
  CString key;
  CString phone;  // the phone's own value
  std::optional<CString> opened, edited;

  CString Original() const { return opened.value_or(phone); }
  CString Current() const { return edited.value_or(Original()); }
};

std::optional<std::vector<ThemeColor>> colors;  // nothing until they are loaded

// Call it with the lock held. The pointer is valid only until the list is loaded again or
// released.
ThemeColor* Find(const CString& key) {
  if (!colors) return nullptr;
  for (ThemeColor& color : *colors) {
    if (color.key.CompareNoCase(key) == 0) return &color;
  }
  return nullptr;
}

}  // namespace

bool LoadColorTables() {
  const ScreenReadLock lock;
  CXMLManager file;
  if (!file.Load(GetModulePaths().colors)) return false;
  // Only now are the old colours dropped, so a failed load keeps them with their edits.
  colors.emplace();
  for (const XmlNode& color : file.SelectNodes(L"color[@name]")) {
    colors->push_back({color.GetAttribute(L"name"), color.GetText()});
  }
  return true;
}

void ReleaseColorTables() {
  const ScreenReadLock lock;
  colors.reset();
}

void LoadThemeColors(const ThemeItems& items) {
  const ScreenReadLock lock;
  if (!colors) return;
  // Both layers are cleared first, so colours that the new theme lacks fall back to the phone's.
  for (ThemeColor& color : *colors) color.opened = color.edited = {};
  for (const CControlDetails& item : items) {
    const CColor* value = item.GetValue<CColor>();
    // Items that hold no colour are skipped, as are unknown names. If a name occurs twice, the
    // last one wins.
    ThemeColor* color = value ? Find(item.name) : nullptr;
    if (color) color->opened = value->m_strValue;
  }
}

CString GetColorByName(const CString& key) {
  const ScreenReadLock lock;
  const ThemeColor* color = Find(key);
  return color ? color->Current() : key;
}

CString GetThemeColor(const CString& key) {
  const ScreenReadLock lock;
  const ThemeColor* color = Find(key);
  return color ? color->Original() : key;
}

bool SetThemeColorValue(const CString& key, const CString& value) {
  const ScreenReadLock lock;
  ThemeColor* color = Find(key);
  if (color) color->edited = value;
  return color;
}

bool ResolveThemeColorName(const CString& key, CString& value) {
  const ScreenReadLock lock;
  ThemeColor* color = Find(key);
  value = color ? color->Original() : key;
  if (color) color->edited.reset();
  return color;
}

std::optional<ThemeItems> GetColorItemList() {
  const ScreenReadLock lock;
  if (!colors) return {};
  ThemeItems items;
  for (const ThemeColor& color : *colors) {
    // Colours still at the phone's value are left out, but an edit counts even if it equals that
    // value.
    if (color.opened || color.edited) items.push_back(MakeColorItem(color.key, color.Current()));
  }
  return items;
}

}  // namespace morvane
