// The theme's colours. A key is known in any letter case; values are "0xff102030" or "255,16,32,48", alpha first.
#pragma once

#include <optional>

#include "model/morvane/themedata/control_details.h"

namespace morvane {

bool LoadColorTables();  // the phone's own colours. False when they cannot be read; then all stays as it was
void ReleaseColorTables();
void LoadThemeColors(const ThemeItems& items);  // those of an opened theme

CString GetColorByName(const CString& key);  // the key itself when there is no such colour
// The colour before all edits: the opened theme's, else the phone's, else the key itself.
CString GetThemeColor(const CString& key);

// False when there is no such colour.
bool SetThemeColorValue(const CString& key, const CString& color);
bool ResolveThemeColorName(const CString& key, CString& color);  // takes all edits back and tells the colour

// What a save writes: the colours that the theme sets, whether opened or edited. None before the tables are loaded.
std::optional<ThemeItems> GetColorItemList();

}  // namespace morvane
