/*
 * Turns the entries of the current theme into items and back, and passes the items on to the
 * phone's components. MakeItem and StoreItem are the two directions, and both bring fonts and
 * integers into the form their side expects. A change runs through UpdateItems, which stores the
 * items, builds the phone's look anew from the entries and marks the theme as unsaved. The choice
 * of theme hangs on themeName, which is compared with case.
 */
#include "model/morvane/pages/theme/theme_manager.h"

#include <algorithm>
#include <map>

#include "model/morvane/emulator/components/theme_style.h"
#include "model/morvane/pages/theme/component_colors.h"
#include "model/morvane/themedata/editor_services.h"

namespace morvane {
namespace {

// The first entry with a name or an index counts.
const struct {
  // The order matters for "1", which three names share: GetFontName finds MMI_medium_font first.
  const wchar_t *name, *index;
} kFonts[] = {
    {L"MMI_small_font", L"0"},  {L"MMI_medium_font", L"1"},  {L"MMI_large_font", L"2"},
    {L"MMI_sublcd_font", L"3"}, {L"MMI_default_font", L"1"}, {L"MMI_virtual_keyboard_font", L"1"},
};

// The categories from which each component takes its look. No component: the items of single screens.
const struct {
  // Each row becomes one section in RefreshAllScreens, so a category may serve several components,
  // and a component may draw on several categories. A category without a row here doesn't reach
  // the phone.
  const wchar_t* category;
  std::optional<StyleOwner> component;
} kSections[] = {
    {L"StatusBar", StyleOwner::kStatusBar},
    {L"TitleBar", StyleOwner::kTitleBar},
    {L"IdleScreen", StyleOwner::kListMenu},
    {L"Editor", StyleOwner::kListMenu},
    {L"PopupScreen", StyleOwner::kListMenu},
    {L"ListMenu", StyleOwner::kListMenu},
    {L"TabBar", StyleOwner::kListMenu},
    {L"MainMenu", StyleOwner::kPageMenu},
    {L"MainMenu", StyleOwner::kMatrixMenu},
    {L"MainMenu", StyleOwner::kLandMainMenu},
    {L"MainMenu", StyleOwner::kMainMenu},
    {L"ListMenu", StyleOwner::kListSubMenu},
    {L"Idle", StyleOwner::kListSubMenu},
    {L"Editor", StyleOwner::kListSubMenu},
    {L"SubMenu", StyleOwner::kListSubMenu},
    {L"IdleScreen", StyleOwner::kGeneralScreen},
    {L"Dialing", StyleOwner::kDialScreen},
    {L"ListMenu", StyleOwner::kDialScreen},
    {L"CascadeMenu", StyleOwner::kCascadeMenu},
    {L"PopupScreen", StyleOwner::kButtonBar},
    {L"ButtonBar", StyleOwner::kButtonBar},
    {L"IdleScreen", StyleOwner::kThirdMenu},
    {L"MainMenu", StyleOwner::kThirdMenu},
    {L"LockScreen", StyleOwner::kLockScreen},
    {L"UNKNOWN", StyleOwner::kBackground},
    {L"PopupScreen", std::nullopt},
    {L"IdleScreen", std::nullopt},
    {L"TabBar", std::nullopt},
    {L"MainMenu", std::nullopt},
    {L"ListMenu", std::nullopt},
    {L"Editor", std::nullopt},
    {L"CascadeMenu", std::nullopt},
};

// _wtoi reads the leading number and ignores the rest: "12 px" becomes "12", and a text without a
// number becomes "0".
CString ToNumber(const CString& text) {
  return std::to_wstring(_wtoi(text));
}

CControlDetails MakeItem(const CTMCompDetails& entry) {
  CControlDetails item{entry.GetItemName(), entry.type, entry.detail};
  if (auto* font = item.GetValue<CTextFont>()) font->name = CVQThemeManager::GetFontIndex(font->name);
  // Literal texts use CString_List too, so the type must decide whether the value is a number.
  if (auto* text = item.GetValue<CString_List>(); text && item.type == CControlDetails::kInteger)
    text->value = ToNumber(text->value);
  return item;
}

// Replaces the value alone; the entry keeps its names, type and category. The font is converted
// after the copy, in the entry, so the caller's item keeps its index.
void StoreItem(const CControlDetails& item, CTMCompDetails& entry) {
  entry.detail = item.value;
  if (auto* font = std::get_if<CTextFont>(&entry.detail)) {
    font->name = CVQThemeManager::GetFontName(font->name);
    // Anything but "1" counts as off, so "yes" is stored as "0".
    for (CString* flag : {&font->bold, &font->italic, &font->underline}) *flag = *flag == L"1" ? L"1" : L"0";
  }
  if (auto* text = std::get_if<CString_List>(&entry.detail); text && item.type == CControlDetails::kInteger)
    text->value = ToNumber(text->value);
}

}  // namespace

// Runs for each item at every preview of a colour, so it allocates only once.
CString CTMCompDetails::GetItemName() const {
  CString name;
  name.reserve(section.size() + 1 + key.size());
  // The key must stand alone when it is lowered, since the section keeps its case. For "list" and
  // "A_Color" the text grows from "a_color" to "_a_color" to "list_a_color".
  name += key;
  name.MakeLower().insert(0, 1, L'_').insert(0, section);
  return name;
}

// Items come in the order of the themes and their entries. Names that occur twice are kept twice.
ThemeItems CVQThemeManager::GetControlDetails(const CString& category) const {
  ThemeItems items;
  for (const CTMTheme& theme : themes) {
    if (theme.name != themeName) continue;
    for (const CTMCompDetails& entry : theme.entries)
      if (entry.category == category) items.push_back(MakeItem(entry));
  }
  return items;
}

void CVQThemeManager::StoreControlDetails(const CString& category, const ThemeItems& items) {
  // Searching from the back finds the last theme of the name.
  const auto theme =
      std::find_if(themes.rbegin(), themes.rend(), [this](const CTMTheme& each) { return each.name == themeName; });
  if (theme == themes.rend()) return;
  for (const CControlDetails& item : items) {
    const auto entry = std::find_if(theme->entries.begin(), theme->entries.end(), [&](const CTMCompDetails& each) {
      // The type is part of the match, because entries of one name can differ in it. The name
      // comes last, as it has to be built for each comparison.
      return each.type == item.type && each.category == category && each.GetItemName() == item.name;
    });
    if (entry != theme->entries.end()) StoreItem(item, *entry);
  }
}

void CVQThemeManager::UpdateItems(const CString& category, const ThemeItems& items) {
  // Storing comes first, because the refresh reads the entries and not these items.
  StoreControlDetails(category, items);
  RefreshAllScreens();
  MarkThemeUnsaved();
}

// Runs at every preview of a colour, so it reads all items only once.
void CVQThemeManager::RefreshAllScreens() const {
  // The keys are views of the entries' categories and of the literals in kSections, so the themes
  // must not change while the map is in use.
  std::map<std::wstring_view, ThemeItems> categories;
  for (const CTMTheme& theme : themes) {
    if (theme.name != themeName) continue;
    for (const CTMCompDetails& entry : theme.entries) categories[entry.category].push_back(MakeItem(entry));
  }
  // Must happen exactly once per category. A second pass would take "255,1,2,3" for a colour with
  // alpha 3 and make it "3,255,1,2".
  for (auto& [category, items] : categories) items = ToComponentColors(std::move(items));
  std::vector<StyleSection> sections;
  // A category that the theme lacks gives an empty list. The lists must stay intact here, as later
  // rows use them again.
  for (const auto& [category, component] : kSections) sections.push_back({component, categories[category]});
  ReplaceThemeStyle(sections);
}

// A name without a theme is accepted too; the sections are then empty.
void CVQThemeManager::SetThemeName(const CString& name) {
  themeName = name;
  RefreshAllScreens();
}

// Compares the names of themes, with case.
bool CVQThemeManager::HasComponent(const CString& name) const {
  return std::any_of(themes.begin(), themes.end(), [&name](const CTMTheme& each) { return each.name == name; });
}

CString CVQThemeManager::GetFontIndex(const CString& name) {
  for (const auto& font : kFonts)
    if (name == font.name) return font.index;
  return L"1";
}

CString CVQThemeManager::GetFontName(const CString& index) {
  for (const auto& font : kFonts)
    if (index == font.index) return font.name;
  return L"MMI_default_font";
}

}  // namespace morvane
