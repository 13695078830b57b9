// The open theme's values for the phone's components, by the keys of the theme items. May be used on any thread.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "model/morvane/themedata/control_details.h"

namespace morvane {

template <class Value>
class StyleSlots {
 public:
  void Set(const CString& key, const Value& value) { m_values[key] = value; }
  // Returns an empty value if the theme has none.
  Value operator[](const CString& key) const {
    const auto found = m_values.find(key);
    return found == m_values.end() ? Value() : found->second;
  }

 private:
  std::map<CString, Value> m_values;
};

// Never changes: loading replaces it by a new object. Keep the pointer as long as you read.
struct ThemeStyle {
  StyleSlots<CUIFilledArea> fillers;
  StyleSlots<CString> colors;  // "255,16,32,48"
  StyleSlots<CTextFont> fonts;
  StyleSlots<CString> pictures;  // their paths
  StyleSlots<CString> numbers;
  std::vector<VqCompImage> launcherIcons;
  std::vector<CScreenThemeInfo> screens;

  const CScreenThemeInfo* FindScreen(const CString& id) const;  // ignores case; null if the screen has no items
};
std::shared_ptr<const ThemeStyle> GetThemeStyle();
void ReleaseThemeStyle();

// The component that uses a section of items. Each uses only the keys that it knows.
enum class StyleOwner {
  kStatusBar,
  kTitleBar,
  kMainMenu,
  kListMenu,
  kListSubMenu,
  kMatrixMenu,
  kPageMenu,
  kThirdMenu,
  kLandMainMenu,
  kCascadeMenu,
  kButtonBar,
  kGeneralScreen,
  kDialScreen,
  kLockScreen,
  kBackground,
};

struct StyleSection {
  std::optional<StyleOwner> owner;  // nothing: each item belongs to its screens, see item_vocabulary.h
  const ThemeItems& items;
};
void ReplaceThemeStyle(const std::vector<StyleSection>& sections);  // replaces the whole style in one step

}  // namespace morvane
