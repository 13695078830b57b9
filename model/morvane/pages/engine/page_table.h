// What the build makes of the tables in `pages/tables/`: one record for a page, a row and a radio button.
#pragma once

#include <span>

#include "model/morvane/emulator/components/screen_drawing.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {

// The categories of the theme's items; a table can name no other.
namespace Section {
#define X(name) inline constexpr wchar_t name[] = L"" #name;
X(ListMenu)
X(IdleScreen)
X(CascadeMenu)
X(PopupScreen)
X(MatrixMenu)
X(SubMenu) X(MainMenu) X(TitleBar) X(ButtonBar) X(TabBar) X(ScrollBar) X(StatusBar) X(InlineList) X(InlineEdit)
    X(PinInputScreen) X(PinInputBox) X(Editor) X(Idle) X(Dialing) X(Calendar) X(Clock) X(IME) X(InputBoxBar)
        X(PopupDescription)
#undef X
}  // namespace Section

// One button state of the phone, and its value. Without a switch: any.
struct SwitchState {
  int PreviewSwitches::*which = nullptr;
  int value = 0;

  bool IsOn() const { return !which || GetPreviewSwitches().*which == value; }
  void TurnOn() const {
    PreviewSwitches switches = GetPreviewSwitches();
    switches.*which = value;
    SetPreviewSwitches(switches);
  }
};

struct PageRow {
  enum Kind {
    filler,
    image,
    color,          // as the end of the key says
    launcherIcons,  // a list of icons, and the picture of the selected one
    screen,         // a picture of the phone's own screen, no item of the theme
  };

  Kind kind;
  const wchar_t *keys = L"", *section = L"";  // "a,b": all get the new value, the first is shown
  int caption = 0, value = 0, button = 0, reset = 0, size = 0, list = 0;  // its controls; 0: none
  int group = 0;                 // the box around a list, which goes with it when there are no icons
  const wchar_t* imageId = L"";  // of the picture that the phone's description has there
  int controlType = 0;           // of the control on the phone's screen
  int firstIcon = 0;             // of the list, among all icons of the launcher
  bool swatch = false;           // a click on the value picks a colour, the button a picture
  SwitchState state;             // the row is seen in this state only
};

struct PageRadio {
  int id;
  SwitchState state;
  bool start;  // with which the page opens
};

struct PageTable {
  const wchar_t* name;  // of the class
  UINT dialog;
  const wchar_t* screen;
  const wchar_t* colorFormat;  // "%u,%u,%u"
  std::span<const PageRow> rows;
  std::span<const PageRadio> radios;
  std::span<const int> groups;  // group boxes
};

std::span<const PageTable> GetPageTables();
const PageTable& GetPageTable(const CString& className);  // there must be one

}  // namespace morvane
