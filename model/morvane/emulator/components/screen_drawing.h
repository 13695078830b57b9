// A drawing of the phone's screen, as its components see it.
#pragma once

#include <optional>

#include "model/morvane/emulator/components/theme_style.h"
#include "model/morvane/themedata/drawing_state.h"

namespace morvane {

// Which state of its buttons the phone shows.
struct PreviewSwitches {
  int TabPreviewCount = 2;  // 1 means seven tabs
  int HotseatFocusSwitch = 0;
  int HotseatLandFocusSwitch = 0;
  int ListItemSelectSwitch = 0;
  int ToHomePressedSwitch = 0;
  int SearchAddState = 0, DialActionState = 0, HangupState = 0, NolockCallState = 0;  // 0: not seen

  // These change nothing on a screen. They are what the designer works on: one of two screens, one state of a button,
  // or one of many titles.
  int IdleLandscape = 0, MainMenuLandscape = 0, ScrollListLandscape = 0, MessageDetailLandscape = 0;
  int PopupFullDialogFlag = 0, CascadeHighlightState = 1;
  int TabTitle = 0;
};
PreviewSwitches GetPreviewSwitches();
void SetPreviewSwitches(const PreviewSwitches& switches);

// A finger on the screen: only an emulator has one.
struct PressState {
  CRect rect;           // of the control below it; empty: none
  CString texts[2];     // the keys of the texts in it that look pressed
  int thumbOffset = 0;  // how far the seek thumb was dragged
};

struct ScreenDrawing {
  HDC dc = nullptr;
  CString id;
  int style = 0;
  int selectedIndex = 0;  // which text, row or picture of a control is the current one
  Selection selection;
  std::shared_ptr<const PhoneSetup> phone;
  std::shared_ptr<const ThemeStyle> theme;
  const CScreenThemeInfo* items = nullptr;  // of this screen, in `theme`
  PreviewSwitches switches;
  PressState press;

  // What one component leaves for later ones, on the next screens, too.
  std::optional<CRect> shortcut;  // at the right end of the last title
  CRect infoBar;
  CString popupBackground;  // the picture of the last popup that has one in the theme
  int firstIcon = 0;        // in the upper left corner of the matrix menu

  // Takes phone, theme and switches as they are now.
  void Start(HDC target, const CString& screenId, int index, const Selection& selected);
};

// Null beyond the end.
template <class Record>
const Record* At(const std::vector<Record>& records, int position) {
  return position >= 0 && static_cast<size_t>(position) < records.size() ? &records[position] : nullptr;
}

// The path of the picture that the theme has on this screen instead of the control's own one. The text at the same
// place has the key. Empty when there is none.
CString FindFillerPicture(const ScreenDrawing& screen, const CControl& control, int position);

}  // namespace morvane
