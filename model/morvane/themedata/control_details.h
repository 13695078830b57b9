// A theme item: one setting of the phone's look, with its key.
#pragma once

#include <variant>

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

struct CControlDetails {
  enum Type { kFiller, kColor, kFont, kInteger, kImage = 6, kLiteral };

  CString name;
  int type = kFiller;
  // In the order of `Type`; numbers and literals are both a CString_List.
  std::variant<std::monostate, CUIFilledArea, CColor, CTextFont, CString_List, VqCompImage> value;

  // Null if the value has another type.
  template <class Value>
  const Value* GetValue() const {
    return std::get_if<Value>(&value);
  }
  template <class Value>
  Value* GetValue() {
    return std::get_if<Value>(&value);
  }
};

using ThemeItems = std::vector<CControlDetails>;

CControlDetails MakeColorItem(const CString& name, const CString& color);

// The first item with this name, case-sensitively; null if there is none.
const CControlDetails* FindItem(const ThemeItems& items, const CString& name);

// The items of one screen.
struct CScreenThemeInfo {
  CString name;
  ThemeItems items;
};

}  // namespace morvane
