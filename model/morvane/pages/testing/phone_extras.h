// What the test phone and its theme have for pages without a table: a tone, texts about the theme, and items that
// belong to no screen.
#pragma once

#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/module_paths.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/sound/testing/tones.h"

namespace morvane {

// Relative to the work tree. The tone page's control names the same path.
constexpr wchar_t kTone[] = L"theme\\phone\\calm.wav";

inline void WriteTone() {
  const CString path = GetModulePaths().workTree + kTone;
  // The folder has to exist before the file can be written.
  CreateDirectoryPath(FolderOf(path));
  ReplaceWholeFile(path, WaveOf(2000), false);
}

// Returns controls for two pages by name and an empty string for others. `PhoneScreen` puts the
// result at the end of the screen.
inline std::string GetExtraControls(const CString& page) {
  if (page == L"CTabToneDlg")
    return "<CONTROLSET NAME='BASIC_CONTROL_SET'><CONTROL NAME='AUDIO_CONTROL'><TONE ToneId='7' "
           "ToneString='来电铃声' TonePath='" +
           ToUtf8(kTone) + "'/></CONTROL></CONTROLSET>";
  // The first set holds the two texts, the second says where and how they are shown. They are
  // linked by name: the ids are in capitals, the sources in small letters.
  if (page == L"CTabThemeMiniatureIconlDlg")
    return R"(
      <CONTROLSET NAME='BASIC_CONTROL_SET'>
        <CONTROL NAME='STRING'><STRING id='THEME_AUTHOR_NAME' source='constant' value='小雨'/></CONTROL>
        <CONTROL NAME='STRING'><STRING id='THEME_AUTHOR_DESCRIPTION' source='constant' value='湖边黄昏'/></CONTROL>
      </CONTROLSET>
      <CONTROLSET NAME='COMMON_CONTROL_SET'>
        <STRING source='theme_author_name' color='255,40,50,110' rect='50,110,350,40' size='32'/>
        <STRING source='theme_author_description' color='255,40,50,110' rect='110,110,130,40' size='24'/>
      </CONTROLSET>)";
  return {};
}

// These match the filler and the image below, `dock` joined with the rest of the name. No row asks
// for them, so `GetPictures()` adds them from here.
constexpr const wchar_t* kPicturesWithoutScreen[] = {L"dock_left_bg_filler", L"dock_left_bg_image"};

// One of each kind.
inline void AddItemsWithoutScreen(CTMTheme& theme) {
  // Number and text share a type; only the kind of the entry tells them apart.
  CString_List number, text;
  number.value = L"12", text.value = L"calm";
  // Component and rest of the name stand apart, as `MakeEntry()` splits them. The category is left
  // empty and filled in by the loop.
  const CTMCompDetails items[] = {
      {L"", L"dock", L"left_bg_filler", CControlDetails::kFiller, L"",
       CUIFilledArea{L"UI_FILLED_AREA_TYPE_COLOR", L"70,130,200,255"}},
      {L"", L"dock", L"text_color", CControlDetails::kColor, L"", CColor{L"200,80,60,120"}},
      {L"", L"dock", L"font", CControlDetails::kFont, L"", CTextFont{}},
      {L"", L"dock", L"rows_integer", CControlDetails::kInteger, L"", number},
      {L"", L"dock", L"left_bg_image", CControlDetails::kImage, L"", VqCompImage{}},
      {L"", L"dock", L"greeting_text", CControlDetails::kLiteral, L"", text},
  };
  // Taken by value, since the array is const and the category has to change.
  for (CTMCompDetails item : items) {
    item.category = L"UNKNOWN";
    theme.entries.push_back(item);
  }
}

}  // namespace morvane
