// Draws every kind of control that the phone knows, with a theme that has all its items, on one sheet:
// screens/components.png in the build folder.
#include <gtest/gtest.h>

#include <functional>
#include <set>
#include <span>

#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/tree.h"
#include "platform/gdi/objects.h"
#include "platform/picture/image.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/clock.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

// The colour also serves to tell that nothing is drawn: a control painted wholly in it would count
// as unseen.
constexpr COLORREF kBackground = RGB(206, 216, 228);
const CSize kLcd(320, 480);

// The list is made from the table of control types itself, so a new type is tried without a change
// here. If nothing draws it, the set of types never seen has to name it.
const std::pair<const char*, int> kTypes[] = {
#define X(name, code) {#name, code},
#include "model/morvane/themedata/control_types.inc"
#undef X
};

// The styles and preview switches with which each control is tried.
struct State {
  int style = 0;
  PreviewSwitches switches;
};
// The order matters: the sheet shows the first state that draws anything, so the plain one leads.
// The others reach controls that stay away at style 0, such as BTN_DEFAULT_BIG, which is drawn
// with 0x100E0 (65760).
const State kStates[] = {{}, {1}, {0x4000}, {0x100E0}, {0, {2, 1, 1, 1, 1, 1, 1, 1, 1}}};

struct SetKind {
  std::function<void(ScreenDrawing&, const CControl&)> draw;
  int height;  // height of a control
  // Left at 1, a set is tried with the plain state alone.
  size_t states = 1;
};
// Tests below pick entries by position, 0 for the base controls and 2 for the menus, so the order
// must stay.
const SetKind kKinds[] = {{DrawBaseControl, 80, std::size(kStates)},
                          {DrawBasicControl, 40},
                          {DrawMenuControl, 440},
                          {DrawInputControl, 90},
                          {DrawBarControl, 40}};

// Picks a colour for a key, so that neighbours on the sheet rarely look alike.
uint32_t PickColor(const CString& key) {
  static constexpr uint32_t kColors[] = {0xFF7FA8D8, 0xFF8CC4A4, 0xFFE3B778, 0xFFD9918B, 0xFFA99BD4, 0xFF78BFC4,
                                         0xFFC7C27B, 0xFFD79FC1, 0xFF9DB0BF, 0xFF6F8FBF, 0xFFB58E73};
  // The colour depends on the key alone, with no state kept between calls. Another implementation
  // of std::hash may give other colours, so no test should rely on a certain one.
  return kColors[std::hash<std::wstring>()(key) % std::size(kColors)];
}

// The upper byte is dropped, and the text is always opaque: 0xFF7FA8D8 becomes "255,127,168,216".
CString ToColorText(uint32_t color) {
  CString text;
  text.Format(L"255,%d,%d,%d", color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF);
  return text;
}

VqCompImage WritePicture(const TestFolder& folder, const CString& key) {
  constexpr int kSize = 28;
  std::vector<uint32_t> words(kSize * kSize, PickColor(key));
  for (int i = 0; i < kSize; ++i) {
    // Marks the i-th pixel of the top, left, right and bottom edge in one step; the corners are
    // simply set twice. With a size of 28, i = 1 gives the words 1, 28, 55 and 757.
    for (const int edge : {i, i * kSize, (i + 1) * kSize - 1, (kSize - 1) * kSize + i}) words[edge] = 0xFF405060;
  }
  VqCompImage image;
  image.imageid = key;
  image.width = image.height = std::to_wstring(kSize);
  image.path = folder.Write(key + L".png", PngOf(MakePicture(kSize, kSize, words)));
  return image;
}

// What is no filler, colour or font becomes a picture file in the folder, so the folder must still
// be there when the theme is drawn.
CControlDetails MakeItem(const TestFolder& folder, int type, const CString& key) {
  CControlDetails item{key, type, {}};
  const CString color = ToColorText(PickColor(key));
  if (type == CControlDetails::kFiller) {
    item.value = CUIFilledArea{L"UI_FILLED_AREA_TYPE_COLOR|UI_FILLED_AREA_SINGLE_BORDER", color, L"255,64,80,96"};
  } else if (type == CControlDetails::kColor) {
    // Halves each channel, so that texts are darker than a filler of the same key would be. The
    // mask takes away the bit that slides in from the channel above: 0x7FA8D8 becomes 0x3F546C,
    // written as "255,63,84,108".
    item.value = CColor{ToColorText(PickColor(key) >> 1 & 0x7F7F7F)};
  } else if (type == CControlDetails::kFont) {
    item.value = CTextFont{L"20"};
  } else {
    item.value = WritePicture(folder, key);
  }
  return item;
}

void LoadFullTheme(const TestFolder& folder) {
  // Several slot groups can have the same owner; the map gathers their items in one section for
  // each owner.
  std::map<StyleOwner, ThemeItems> sections;
  for (const StyleSlotGroup& group : kStyleSlots) {
    for (const CString& key : SplitKeys(group.keys)) sections[group.owner].push_back(MakeItem(folder, group.type, key));
  }
  for (const CString& name : SplitKeys(kLauncherIcons)) {
    const CString key = L"ic_launcher_" + name + L"_image";
    sections[StyleOwner::kMainMenu].push_back(MakeItem(folder, CControlDetails::kImage, key));
  }
  std::vector<StyleSection> all;
  for (const auto& [owner, section] : sections) all.push_back({owner, section});
  // Replaces the style that GetThemeStyle returns. The tests below copy it from there, release it
  // and hand the copy to Draw.
  ReplaceThemeStyle(all);
}

PhoneSetup MakePhone() {
  PhoneSetup phone{kLcd, {{L"0", L"Arial", L"14"}, {L"1", L"Arial", L"18"}}};
  phone.config.menuConfigs = {{L"List_main_menu", L"40", L"40", L"6", L"6"},
                              {L"list_sub_menu", L"40", L"48", L"0", L"6"},
                              {L"land_main_menu", L"48", L"48", L"40", L"10"},
                              {L"matrix_main_menu", L"56", L"56", L"44", L"14"},
                              {L"matrix_sub_menu", L"90", L"60", L"6", L"6"}};
  phone.config.buttonConfigs = {{L"90", L"90", L"90"}};
  phone.config.titleBarConfig = {L"28", L"30", L"6", L"6"};
  phone.config.statusBarConfig = {L"28", L"28", L"6", L"6"};
  phone.config.scrollBarConfig = {L"15", L"70", L"50"};
  return phone;
}

CControl MakeControl(int type, int height, const VqCompImage& picture) {
  CControl control;
  control.type = type;
  control.x = control.y = 10;
  control.width = kLcd.cx - 20;
  // The calendar needs more height than other base controls: at 80 its rows would be (80 - 299) /
  // 6 pixels high, less than nothing, while 440 gives them 23.
  control.height = type == ControlType::CALENDAR || type == ControlType::SCROLL_BAR ? 440 : height;
  control.images.assign(6, picture);
  // The numbers show on the sheet which of the texts a control has taken.
  for (int i = 1; i <= 24; ++i) {
    CString_List text;
    text.id = L"default_text_color";
    text.source = L"constant";
    text.value = CString(L"字" + std::to_wstring(i));
    control.strings.push_back(text);
  }
  return control;
}

bool IsUntouched(CImage& picture) {
  // A COLORREF keeps red in its lowest byte, while the words compared here have it above green and
  // blue, with a full alpha byte on top. RGB(206, 216, 228) is therefore sought as 0xFFCED8E4.
  constexpr uint32_t kWord =
      0xFF000000 | GetRValue(kBackground) << 16 | GetGValue(kBackground) << 8 | GetBValue(kBackground);
  const auto* const words = static_cast<const uint32_t*>(picture.GetBits());
  const size_t count = size_t{1} * picture.GetWidth() * picture.GetHeight();
  return std::find_if(words, words + count, [](uint32_t word) { return word != kWord; }) == words + count;
}

// Returns an empty picture if nothing is drawn.
CImage Draw(const SetKind& kind, const CControl& control, const State& state, const ThemeStyle& theme) {
  CImage picture;
  // Controls from MakeControl stand at 10, 10, so 20 more pixels leave a margin of 10 on each
  // side, in which drawing beyond the edges shows up.
  picture.Create(control.width + 20, control.height + 20, 24);
  ScreenDrawing drawing;
  const CRect area(0, 0, picture.GetWidth(), picture.GetHeight());
  const HDC dc = picture.GetDC();
  FillRect(dc, &area, CBrush(kBackground));
  drawing.Start(dc, L"MMI_SCRCATEGORY33_ID", 0, {});
  // Set after Start, so that the drawing ends up with the caller's theme and with no items of a
  // certain screen.
  drawing.theme = std::make_shared<ThemeStyle>(theme);
  drawing.items = nullptr;
  drawing.switches = state.switches;
  drawing.shortcut = CRect(270, 10, 310, 50);
  drawing.infoBar = {10, 10, 310, 30};
  CControl own = control;
  own.style = state.style;
  kind.draw(drawing, own);
  // Drawing must be over and the DC given back before the pixels are read.
  picture.ReleaseDC();
  return IsUntouched(picture) ? CImage() : picture;
}

struct Cell {
  std::string name;
  CImage picture;
};

void WriteName(HDC dc, CRect place, const std::string& name) {
  LOGFONT font;
  font.lfHeight = 10;
  CFont made;
  made.CreateFontIndirect(&font);
  // A font must not be deleted while a DC has it selected, so the former one goes back before made
  // is destroyed.
  const HGDIOBJ former = SelectObject(dc, HFONT(made));
  SetBkMode(dc, TRANSPARENT);
  DrawText(dc, CString(name.c_str()), static_cast<int>(name.size()), &place, DT_SINGLELINE);
  SelectObject(dc, former);
}

// Arranges the cells in rows of about the same height.
CImage MakeSheet(std::vector<Cell> cells) {
  constexpr int kGap = 16, kCaption = 14, kColumns = 12;
  const auto getHeight = [](const Cell& cell) { return cell.picture.GetHeight() / 2; };
  // A stable sort keeps cells of equal height in the order in which they were added.
  std::stable_sort(cells.begin(), cells.end(),
                   [&](const Cell& a, const Cell& b) { return getHeight(a) < getHeight(b); });
  const int step = kLcd.cx / 2 + 2 * kGap;
  std::vector<CPoint> corners;
  CPoint corner(kGap, kGap);
  int rowHeight = 0;
  for (const Cell& cell : cells) {
    // As the cells are sorted, the one before is the highest of its row so far. A new row begins
    // after twelve cells, or at a cell more than twice as high: 230 after 55 starts one, while 50
    // after 30 does not.
    const bool isHigher = rowHeight > 0 && getHeight(cell) > 2 * rowHeight;
    if (isHigher || corner.x >= kColumns * step) corner = {kGap, corner.y + rowHeight + kCaption + kGap};
    corners.push_back(corner);
    corner.x += step;
    rowHeight = getHeight(cell);
  }

  CImage sheet;
  // The height is known only once all corners are set, hence the second pass over the cells.
  sheet.Create(kColumns * step, corner.y + rowHeight + kCaption + kGap, 24);
  const HDC dc = sheet.GetDC();
  SetStretchBltMode(dc, HALFTONE);
  const CRect whole(0, 0, sheet.GetWidth(), sheet.GetHeight());
  FillRect(dc, &whole, CBrush(RGB(246, 247, 249)));
  for (size_t i = 0; i < cells.size(); ++i) {
    const CSize size(kLcd.cx / 2, getHeight(cells[i]));
    cells[i].picture.StretchBlt(dc, CRect(corners[i], size));
    WriteName(dc, {corners[i] + CPoint(0, size.cy + 1), CSize(step - 4, kCaption)}, cells[i].name);
  }
  sheet.ReleaseDC();
  return sheet;
}

// Types that no component draws.
const std::set<std::string> kNeverSeen = {"MATRIX_MENU_HIGHLIGHT",
                                          "BIDEGREE_MENU",
                                          "BOTTOM_MENU_BAR",
                                          "SINGLELINE_INPUTBOX",
                                          "CASCADE_POP_BACK_DOWN",
                                          "TAB_SETTING_GENERAL",
                                          "TAB_SETTING_SOUND",
                                          "TAB_SETTING_DISPLAY",
                                          "TAB_SETTING_CALL",
                                          "TAB_SETTING_SECURITY",
                                          "TAB_ORGANIZER_PIM",
                                          "TAB_ORGANIZER_TIME",
                                          "TAB_ORGANIZER_STUDY",
                                          "TAB_CALLLOG_MIXED",
                                          "TAB_CALLLOG_MISSED",
                                          "TAB_CALLLOG_RECEIVED",
                                          "TAB_CALLLOG_DIALED",
                                          "TAB_PHONEBOOK_NAME",
                                          "TAB_PHONEBOOK_GROUP",
                                          "TAB_PHONEBOOK_EDIT",
                                          "TAB_PHONEBOOK_SETTING",
                                          "TAB_FILE_TFLASH",
                                          "TAB_FILE_PHONE",
                                          "TAB_FILE_SETTING",
                                          "TAB_MSG_NORMAL",
                                          "TAB_MSG_NAME",
                                          "TAB_MSG_DATE",
                                          "TAB_ICON_HILIT",
                                          "TAB_ICON_BG",
                                          "TAB_COMM_HILIT",
                                          "TAB7_HILIT",
                                          "TAB_BG_FOR_TAB2",
                                          "TAB_BG_FOR_TAB3",
                                          "TAB_BG_FOR_TAB4",
                                          "TAB_BG_FOR_TAB5",
                                          "TAB_BG_FOR_TAB7",
                                          "CALENDAR_POPUP",
                                          "NOTICE_BAR",
                                          "LSK",
                                          "RSK",
                                          "ALIGNED_AREA_START",
                                          "ALIGNED_AREA_END",
                                          "LINE",
                                          "POPUP_BACKGROUND",
                                          "WALL_PAPER",
                                          "IDEALSCREEN_DATE_TIME_BAR",
                                          "DATE_TIME_BAR",
                                          "DATE_TIMEDURATION_BAR",
                                          "LIST_SUB_MENU_HIGHTLIGTTITEM",
                                          "AUDIO_CONTROL",
                                          "AOC_BAR_CONTROL",
                                          "ANALOG_CLOCK",
                                          "WEEKDAY_TOKEN",
                                          "WEEKDAY_NUMBER",
                                          "PAGE_MENU_ICON",
                                          "PAGE_INCON_NOMAL_LIST",
                                          "PAGE_INCON_HILIGHT_LIST",
                                          "PAGE_MENU_HIHTLIGHT",
                                          "MENU_BKG",
                                          "BTN_DEFAULT",
                                          "ZOLT_TOGGLE_OFF_DISABLE",
                                          "ZOLT_TOGGLE_ON_DISABLE",
                                          "POPUP_ALERT_DIALOG_BUTTON_DISABLE",
                                          "POPUP_ALERT_DIALOG_BUTTON_DISABLE_FOCUSED",
                                          "POPUP_ALERT_DIALOG_BUTTON_SELECTED",
                                          "SCROLLBAR_HANDLE_HORIIZONTAL",
                                          "ZOLT_FOCUSED",
                                          "ZOLT_DISABLE",
                                          "MENU_HIGHLIGHT"};

TEST(Components, EachIsDrawnFromItsTheme) {
  const TestFolder folder;
  // A fixed date keeps the calendar on the sheet the same from run to run. March 2015 begins on a
  // Sunday, so no days of the month before are shown.
  SetTestClock(CTime(2015, 3, 18, 9, 5, 0));
  SetPhoneSetup(MakePhone());
  LoadFullTheme(folder);
  // The copy has to be taken before the style is released.
  const ThemeStyle theme = *GetThemeStyle();
  ReleaseThemeStyle();

  const VqCompImage picture = WritePicture(folder, L"own picture");
  std::vector<Cell> cells;
  std::set<std::string> neverSeen;
  for (const auto& [name, type] : kTypes) {
    const size_t before = cells.size();
    // Each type is tried with all five sets. Every set that draws it adds a cell of the same name,
    // with the first state in which something is seen.
    for (const SetKind& kind : kKinds) {
      const CControl control = MakeControl(type, kind.height, picture);
      for (const State& state : std::span(kStates, kind.states)) {
        const CImage drawn = Draw(kind, control, state, theme);
        if (drawn.IsNull()) continue;
        cells.push_back({name, drawn});
        break;
      }
    }
    if (cells.size() == before) neverSeen.insert(name);
  }
  // The sets must be equal, so the test fails when a type is no longer drawn, and also when one
  // from the list begins to be.
  EXPECT_EQ(neverSeen, kNeverSeen);
  CreateDirectoryPath(ToInnerPath(SCREENS_FOLDER));
  EXPECT_TRUE(MakeSheet(cells).Save(ToInnerPath(SCREENS_FOLDER "/components.png")));
  SetTestClock(CTime());
}

// Both pictures must have the same size, since the second is read at the indices of the first.
size_t CountDifferences(const CImage& one, const CImage& other) {
  const SharedPixels a = one.GetPixels(), b = other.GetPixels();
  size_t count = 0;
  for (size_t i = 0; i < a->words.size(); ++i) count += a->words[i] != b->words[i];
  return count;
}

// No shipped screen has these menus, so nothing else would show that the sizes in the phone's documents are wrong.
TEST(Components, MenusOfTheShippedPhoneHaveRoomForTheirTexts) {
  ASSERT_TRUE(UseDefaultPhone());
  const TestFolder folder;
  LoadFullTheme(folder);
  const ThemeStyle theme = *GetThemeStyle();
  ReleaseThemeStyle();
  const VqCompImage picture = WritePicture(folder, L"own picture");
  CreateDirectoryPath(ToInnerPath(SCREENS_FOLDER));
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    // Has to come first, as the size of the screen is then read from the phone's setup.
    CCategoryScreenCreator::ReloadLcdSize(phone.width, phone.height, L"morvane");
    const CSize lcd = GetPhoneSetup()->lcdSize;
    for (const int type :
         {ControlType::LIST, ControlType::LIST_SUB_MENU, ControlType::MATRIX_MENU, ControlType::MATRIX_SUB_MENU}) {
      CControl menu = MakeControl(type, lcd.cy - 20, picture);
      // MakeControl takes the width from the test phone, so it is replaced by that of the shipped
      // one, with 10 pixels left on each side.
      menu.width = lcd.cx - 20;
      const CImage drawn = Draw(kKinds[2], menu, {13}, theme);
      // The texts stay in the list and are only emptied, so both menus have the same number of
      // entries and what differs is due to the texts.
      for (CString_List& text : menu.strings) text.value.Empty();
      const CImage withoutTexts = Draw(kKinds[2], menu, {13}, theme);
      CString file;
      file.Format(L"%s\\menu %d, %s.png", ToInnerPath(SCREENS_FOLDER), type, phone.GetKey());
      ASSERT_TRUE(drawn.Save(file));
      // More pixels must differ than one line across the screen has, over 320 for a width of 320,
      // so a few stray dots of a text that is cut off are not enough. The picture is saved before
      // this check and can be looked at when it fails.
      EXPECT_GT(CountDifferences(drawn, withoutTexts), size_t(lcd.cx)) << ToUtf8(file);
    }
  }
}

// Controls with a fixed or default colour are drawn even without a theme.
TEST(Components, WithoutAThemeAlmostNothingIsDrawn) {
  SetPhoneSetup(MakePhone());
  std::set<std::string> seen;
  for (const auto& [name, type] : kTypes) {
    // The control has neither texts nor pictures, so what is seen comes from the drawing code and
    // not from the control.
    CControl control;
    control.type = type;
    control.width = 300;
    control.height = 400;
    for (const State& state : kStates) {
      if (!Draw(kKinds[0], control, state, {}).IsNull()) seen.insert(name);
    }
  }
  EXPECT_EQ(seen, (std::set<std::string>{"SCR_BG", "CALENDAR", "CALENDAR_TITLE", "LUNAR_CALENDAR_TITLE", "SCROLL_BAR",
                                         "TITLE_ST", "TAB_TITLE_ST", "ZOLT_TAB_WIDGET", "ZOLT_TAB_WIDGET_LAND"}));
}

}  // namespace
}  // namespace morvane
