// Reads and writes the colours and pictures of theme items. Colours are "red,green,blue" or "red,green,blue,alpha".
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

enum class ValuePart { kFillColor, kBorderColor, kBothColors, kBitmapPath };  // only fillers have all parts

// Keys ignore case. If there is no such item, the colour is black, and texts are empty.
bool HasItem(const ThemeItems& items, const CString& key);
CString GetItemColorText(const ThemeItems& items, const CString& key, ValuePart part = ValuePart::kFillColor);
COLORREF GetItemColor(const ThemeItems& items, const CString& key, ValuePart part = ValuePart::kFillColor);
CString GetItemAlpha(const ThemeItems& items, const CString& key);      // "255" if the colour has no alpha
CString GetItemImagePath(const ThemeItems& items, const CString& key);  // empty if a filler shows a colour

// A filler shows its colour or its picture, whichever was written last.
void WriteItemValue(CControlDetails& item, const CString& value, ValuePart part);

}  // namespace morvane
