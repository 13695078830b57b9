// A theme as named lists of entries. The item pages read the items of a category, change them and store them; the
// phone's components then show them.
//
// The suite never fills one. An editor module that opens the pages makes it from the opened theme, and writes its items
// when the theme is saved, see converters/.
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

struct CTMCompDetails {
  CString title;
  CString section, key;  // the item is called "section_key", the key in lower case
  int type = CControlDetails::kFiller;
  CString category;  // such as "StatusBar"
  // The value of the item, but with the name of a font, "MMI_large_font", in place of its index.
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

  // Items are read from every theme of the current name, and written into the last one. Items that it lacks, or has
  // with another type, are skipped.
  ThemeItems GetControlDetails(const CString& category) const;
  void StoreControlDetails(const CString& category, const ThemeItems& items);
  void UpdateItems(const CString& category, const ThemeItems& items);  // stores them, and marks the theme as unsaved

  // Gives the items to the phone's components, which have colours with alpha first.
  void RefreshAllScreens() const;

  void SetThemeName(const CString& name);
  CString GetThemeName() const { return themeName; }
  CString GetFirstComponentName() const { return themes.empty() ? CString() : themes.front().name; }
  bool HasComponent(const CString& name) const;

  // Convert between the name of a phone font and its index in items. Unknown fonts become the default one.
  static CString GetFontIndex(const CString& name);
  static CString GetFontName(const CString& index);

 private:
  CString themeName;
  std::vector<CTMTheme> themes;
};

}  // namespace morvane
