// What the open theme says of the phone's own components: each value under the key of its theme item. Serves all
// threads.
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
  // An empty one when the theme has none.
  Value operator[](const CString& key) const {
    const auto found = m_values.find(key);
    return found == m_values.end() ? Value() : found->second;
  }

 private:
  std::map<CString, Value> m_values;
};

// Never changes: loading puts a new one in its place. Hold the pointer for as long as you read.
struct ThemeStyle {
  StyleSlots<CUIFilledArea> fillers;
  StyleSlots<CString> colors;  // "255,16,32,48"
  StyleSlots<CTextFont> fonts;
  StyleSlots<CString> pictures;  // their paths
  std::vector<VqCompImage> launcherIcons;
  std::vector<CScreenThemeInfo> screens;

  const CScreenThemeInfo* FindScreen(const CString& id) const;  // in any letter case; null when it has no items
};
std::shared_ptr<const ThemeStyle> GetThemeStyle();
void ReleaseThemeStyle();

// Each component knows its own keys and leaves the other items of a section alone.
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
};

struct StyleSection {
  std::optional<StyleOwner> owner;  // none: every screen gets its own items, see item_vocabulary.h
  const ThemeItems& items;
};
void ReplaceThemeStyle(const std::vector<StyleSection>& sections);  // in one step; nothing stays of the former one

}  // namespace morvane
