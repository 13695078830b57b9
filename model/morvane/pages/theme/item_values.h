// What a page shows of a theme's items, and how it changes them. Colours are "red,green,blue" or
// "red,green,blue,alpha".
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

enum class ValuePart { kFillColor, kBorderColor, kBothColors, kBitmapPath };  // only fillers have them all

// These know an item in any letter case. Without one the colour is black, and the texts are empty.
bool HasItem(const ThemeItems& items, const CString& key);
CString GetItemColorText(const ThemeItems& items, const CString& key, ValuePart part = ValuePart::kFillColor);
COLORREF GetItemColor(const ThemeItems& items, const CString& key, ValuePart part = ValuePart::kFillColor);
CString GetItemAlpha(const ThemeItems& items, const CString& key);      // "255" when the colour has none
CString GetItemImagePath(const ThemeItems& items, const CString& key);  // empty for a filler that is a colour

// A filler becomes a colour or a picture, as the value is.
void WriteItemValue(CControlDetails& item, const CString& value, ValuePart part);

}  // namespace morvane
