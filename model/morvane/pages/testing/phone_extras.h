// What the test phone and its theme have for pages without a table: a tone, texts about the theme, and items that
// belong to no screen.
#pragma once

#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/module_paths.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/sound/testing/tones.h"

namespace morvane {

constexpr wchar_t kTone[] = L"theme\\phone\\calm.wav";

inline void WriteTone() {
  const CString path = GetModulePaths().workTree + kTone;
  CreateDirectoryPath(path.Left(path.ReverseFind(L'\\')));
  ReplaceWholeFile(path, WaveOf(2000), false);
}

inline std::string GetExtraControls(const CString& page) {
  const auto makeText = [](int top, const char* id, const char* source, const char* value = "") {
    return "<CONTROL NAME='STRING'><COORDINATE valx='20' valy='" + std::to_string(top) +
           "' width='440' height='30'/><STRING id='" + id + "' source='" + source + "' value='" + value +
           "'/></CONTROL>";
  };
  std::string controls;
  if (page == L"CTabToneDlg")
    controls = "<CONTROL NAME='AUDIO_CONTROL'><TONE ToneId='7' ToneString='来电铃声' TonePath='" + ToUtf8(kTone) +
               "'/></CONTROL>";
  if (page == L"CTabThemeMiniatureIconlDlg")
    controls = makeText(0, "THEME_AUTHOR_NAME", "constant", "小雨") +
               makeText(0, "THEME_AUTHOR_DESCRIPTION", "constant", "湖边黄昏") +
               makeText(300, "default_text_color", "theme_author_name") +
               makeText(350, "default_text_color", "theme_author_description");
  return "<CONTROLSET NAME='BASIC_CONTROL_SET'>" + controls + "</CONTROLSET>";
}

constexpr const wchar_t* kPicturesWithoutScreen[] = {L"dock_left_bg_filler", L"dock_left_bg_image"};

// One of each kind.
inline void AddItemsWithoutScreen(CTMTheme& theme) {
  CString_List number, text;
  number.value = L"12", text.value = L"calm";
  const CTMCompDetails items[] = {
      {L"", L"dock", L"left_bg_filler", CControlDetails::kFiller, L"",
       CUIFilledArea{L"UI_FILLED_AREA_TYPE_COLOR", L"70,130,200,255"}},
      {L"", L"dock", L"text_color", CControlDetails::kColor, L"", CColor{L"200,80,60,120"}},
      {L"", L"dock", L"font", CControlDetails::kFont, L"", CTextFont{}},
      {L"", L"dock", L"rows_integer", CControlDetails::kInteger, L"", number},
      {L"", L"dock", L"left_bg_image", CControlDetails::kImage, L"", VqCompImage{}},
      {L"", L"dock", L"greeting_text", CControlDetails::kLiteral, L"", text},
  };
  for (CTMCompDetails item : items) {
    item.category = L"UNKNOWN";
    theme.entries.push_back(item);
  }
}

}  // namespace morvane
