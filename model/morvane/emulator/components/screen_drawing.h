// The data that the components share while a screen of the phone is drawn.
#pragma once

#include <optional>

#include "model/morvane/emulator/components/theme_style.h"
#include "model/morvane/themedata/drawing_state.h"

namespace morvane {

// Selects the state in which the phone shows its buttons.
struct PreviewSwitches {
  int TabPreviewCount = 2;  // 1 means seven tabs
  int HotseatFocusSwitch = 0;
  int HotseatLandFocusSwitch = 0;
  int ListItemSelectSwitch = 0;
  int ToHomePressedSwitch = 0;
  int SearchAddState = 0, DialActionState = 0, HangupState = 0, NolockCallState = 0;  // 0: invisible

  // Not visible on the phone's screens: they only say which screen, state or title an item page edits.
  int IdleLandscape = 0, MainMenuLandscape = 0, ScrollListLandscape = 0, MessageDetailLandscape = 0;
  int PopupFullDialogFlag = 0, CascadeHighlightState = 1;
  int TabTitle = 0;
};
PreviewSwitches GetPreviewSwitches();
void SetPreviewSwitches(const PreviewSwitches& switches);

// A finger on the screen, for the emulator.
struct PressState {
  CRect rect;           // the place of the touched control; empty: none
  CString texts[2];     // the keys of its texts that look pressed
  int thumbOffset = 0;  // how far the seek thumb was dragged
};

struct ScreenDrawing {
  HDC dc = nullptr;
  CString id;
  int style = 0;
  int selectedIndex = 0;  // the current text, row or picture of a control
  Selection selection;
  std::shared_ptr<const PhoneSetup> phone;
  std::shared_ptr<const ThemeStyle> theme;
  const CScreenThemeInfo* items = nullptr;  // this screen's items in `theme`
  PreviewSwitches switches;
  PressState press;

  // Set by one component for those that are drawn after it, also on the next screens.
  std::optional<CRect> shortcut;  // at the right end of the last title
  CRect infoBar;
  CString popupBackground;  // the picture of the last popup that has one in the theme
  int firstIcon = 0;        // the icon in the upper left corner of the matrix menu

  // Begins a drawing with the current phone, theme and switches.
  void Start(HDC target, const CString& screenId, int index, const Selection& selected);
};

// Returns null beyond the end.
template <class Record>
const Record* At(const std::vector<Record>& records, int position) {
  return position >= 0 && static_cast<size_t>(position) < records.size() ? &records[position] : nullptr;
}

// The path of the picture that the theme has on this screen in place of the control's own; empty if there is none.
// `control.strings[position].id` is its key.
CString FindFillerPicture(const ScreenDrawing& screen, const CControl& control, int position);

}  // namespace morvane
