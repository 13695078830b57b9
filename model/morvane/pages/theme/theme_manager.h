// A theme as named lists of entries. The item pages take the items of a category out, change them and put them back;
// the phone's own components follow.
//
// Nobody in the suite fills one: that is for whoever gives the pages a window. He makes it from the theme that was
// opened, and writes its items when the theme is saved, see converters/.
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

struct CTMCompDetails {
  CString title;
  CString section, key;  // the item is called "section_key", the key in small letters
  int type = CControlDetails::kFiller;
  CString category;  // "StatusBar"; pages call this the section
  // As in an item, but fonts are known by their name, "MMI_large_font".
  decltype(CControlDetails::value) detail;

  CString GetItemName() const;
};

struct CTMTheme {
  CString name;
  std::vector<CTMCompDetails> entries;
};

class CVQThemeManager {
 public:
  CVQThemeManager() = default;
  explicit CVQThemeManager(std::vector<CTMTheme> themes) : themes(std::move(themes)) {}

  // Items are read from every theme of the current name, and written into the last one. An item that it lacks, or has
  // with another type, is left out.
  ThemeItems GetControlDetails(const CString& category) const;
  void StoreControlDetails(const CString& category, const ThemeItems& items);
  void UpdateItems(const CString& category, const ThemeItems& items);  // stores, and the theme is unsaved

  // Items have colours as "red,green,blue,alpha"; the phone's components get them with alpha first.
  void RefreshAllScreens() const;

  void SetThemeName(const CString& name);
  CString GetThemeName() const { return themeName; }
  CString GetFirstComponentName() const { return themes.empty() ? CString() : themes.front().name; }
  bool HasComponent(const CString& name) const;

  // Between a phone font and the number that items have for it. Unknown ones are the default font.
  static CString GetFontIndex(const CString& name);
  static CString GetFontName(const CString& index);

 private:
  CString themeName;
  std::vector<CTMTheme> themes;
};

}  // namespace morvane
