// The theme's colours. Keys ignore case; values are "0xff102030" or "255,16,32,48", alpha first.
#pragma once

#include <optional>

#include "model/morvane/themedata/control_details.h"

namespace morvane {

bool LoadColorTables();  // loads the phone's own colours. False if they cannot be read; then nothing changes
void ReleaseColorTables();
void LoadThemeColors(const ThemeItems& items);  // undoes all edits, and replaces the opened theme's colours

CString GetColorByName(const CString& key);  // the key itself if there is no such colour
// The colour before all edits: the opened theme's, else the phone's, else the key itself.
CString GetThemeColor(const CString& key);

// Both return false if there is no such colour.
bool SetThemeColorValue(const CString& key, const CString& color);
// Undoes the edits of this colour; `color` gets what `GetThemeColor` returns.
bool ResolveThemeColorName(const CString& key, CString& color);

// The colours that a save writes: all that the opened theme or the designer has set. Nothing until the tables are
// loaded.
std::optional<ThemeItems> GetColorItemList();

}  // namespace morvane
