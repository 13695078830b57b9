// What the writer and the reader of the older resource format share. An entry is named after its item's key:
//
//   <zolt_hangup_bg_image res_module="com.android.phone" screen_type="Vertical" file_name="hangup.png"/>
//   <zolt_title_text_color file_name="colors.xml" value="0xffff0010" res_module="com.android.settings"/>
#pragma once

#include "model/morvane/themedata/control_details.h"
#include "model/morvane/themedata/phone_records.h"

namespace morvane {

enum EntryResult : int { kDone = 0, kFailed = 1 };

// Two of the keys exist for a filler and for an image, so a key is only unique together with its kind.
struct ThemeKey {
  CControlDetails::Type kind;
  const wchar_t* key;
};

// The folder of a screen's pictures at this size.
inline const CString& GetDrawableFolder(const _screenResolution& size, const CString& screenType) {
  return screenType == L"Vertical" ? size.drawable_directory : size.drawable_land_directory;
}

}  // namespace morvane
