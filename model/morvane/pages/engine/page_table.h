// What the build makes of the tables in `pages/tables/`: one record for a page, a row and a radio button.
#pragma once

#include <array>
#include <climits>
#include <memory>
#include <span>

#include "model/morvane/emulator/components/screen_drawing.h"
#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {

class CItemPage;
class ItemRow;

// The categories of the theme's items; a table can name no other.
namespace ItemCategory {
// clang-format off
#define X(name) inline constexpr wchar_t name[] = L"" #name;
X(ListMenu) X(IdleScreen) X(CascadeMenu) X(PopupScreen) X(MatrixMenu) X(SubMenu) X(MainMenu) X(TitleBar) X(ButtonBar)
X(TabBar) X(ScrollBar) X(StatusBar) X(InlineList) X(InlineEdit) X(PinInputScreen) X(PinInputBox) X(Editor) X(Idle)
X(Dialing) X(Calendar) X(Clock) X(IME) X(InputBoxBar) X(PopupDescription) X(DialerInputBox) X(DatetimeBar)
#undef X
// clang-format on
}  // namespace ItemCategory

// A preview switch and the value that it must have. Without a switch the state is always on.
struct SwitchState {
  int PreviewSwitches::*which = nullptr;
  int value = 0;
  bool isOther = false;  // the switch must have any other value

  bool IsOn() const { return !which || (GetPreviewSwitches().*which == value) != isOther; }
  void TurnOn() const {
    PreviewSwitches switches = GetPreviewSwitches();
    switches.*which = isOther ? value + 1 : value;
    SetPreviewSwitches(switches);
  }
};

// What the user can choose after a click.
enum class Offer { nothing, picture, color, both, font };

struct PageRow {
  enum Kind {
    // From `filler` to `integer` the kind is the last word of the key: `title_filler`.
    filler,
    image,
    color,
    font,
    integer,        // a number in an edit control, which the page's own class reads
    launcherIcons,  // a list of icons, and the picture of the selected one
    screen,         // a picture of the phone's own screen, no item of the theme
    text,           // a text in an edit control, which the page's own class reads
  };

  Kind kind;
  std::unique_ptr<ItemRow> (*make)(CItemPage& page, const PageRow& about) = nullptr;  // null: the page's class does it
  const wchar_t *keys = L"", *category = L"";  // "a,b": all get the new value, the first is shown
  int caption = 0, value = 0, button = 0, reset = 0, size = 0, list = 0;  // ids of its controls; 0: none
  int group = 0;                   // the group box around a list: both are hidden if there are no icons
  const wchar_t* imageId = L"";    // of the picture in the phone's description
  int width = 0, height = 0;       // of the picture, for tests; the pages use the phone's description
  int controlType = 0;             // of the control on the phone's screen
  int firstIcon = 0;               // the position of the list's first icon among those of the launcher
  const wchar_t* alsoReset = L"";  // a hidden item that is reset with this one
  int tick = 0;                    // the check box of a border that can be off
  std::array<int, 5> cut = {};  // one picture for all items: its width, and the height of each part from the top down
  Offer onValue = Offer::nothing, onButton = Offer::nothing;  // what a click offers
  ValuePart part = ValuePart::kFillColor;                     // the part of an item that a colour changes
  int previewed = INT_MAX;  // so many of the items show a colour while it is being chosen
  bool alpha = false;       // a new colour is as transparent as the old one
  bool ownScreen = false;   // a picture of the phone's own screen changes on this one only
  bool navigation = false;  // its hint speaks of phones with navigation keys
  SwitchState state;        // the row is seen in this state only
};

struct PageRadio {
  int id;
  SwitchState state;
  bool start;             // the page opens in this state
  const wchar_t* screen;  // the screen of this state; empty: the page has only one
};

struct PageTable {
  const wchar_t* name;  // of the class
  UINT dialog;
  const wchar_t* screen;
  const wchar_t* colorFormat;  // "%u,%u,%u"
  std::span<const PageRow> rows;
  std::span<const PageRadio> radios;
  std::span<const int> groups;  // group boxes
  bool isOld;                   // has a blue background, and buttons without the skin

  std::vector<CString> GetScreens() const;  // the page's own, or one for each state that has one
};

std::span<const PageTable> GetPageTables();
const PageTable& GetPageTable(const CString& className);  // there must be one

}  // namespace morvane
