/*
 * Draws single controls on canvases of a few pixels and compares the result as text, one letter
 * for a pixel and a line break after each row; a dot is a pixel that stayed empty. A test fills
 * the phone and the theme of the fixture first and then calls On, which copies both into a
 * ScreenDrawing. Since the items have plain colours, the letters tell which of them was used.
 */
#include "model/morvane/emulator/components/component_drawing.h"

#include <gtest/gtest.h>

#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

constexpr const wchar_t *kRed = L"255,255,0,0", *kGreen = L"255,0,255,0", *kBlue = L"255,0,0,255";

CUIFilledArea MakeFiller(const wchar_t* color) {
  return {L"UI_FILLED_AREA_TYPE_COLOR", color};
}

CControl MakeControl(int type, const CRect& rect, int style = 0) {
  CControl control;
  control.type = type;
  control.style = style;
  control.x = rect.left;
  control.y = rect.top;
  control.width = rect.Width();
  control.height = rect.Height();
  return control;
}

struct ComponentsTest : testing::Test {
  // Later changes to the fixture's phone or theme do not reach a drawing that is already made. The
  // items are looked up in the copy that the drawing itself holds, so the theme has to be set
  // before them.
  ScreenDrawing On(HDC canvas, const wchar_t* id = L"SCREEN") const {
    ScreenDrawing screen;
    screen.Start(canvas, id, 0, {});
    screen.phone = std::make_shared<PhoneSetup>(phone);
    screen.theme = std::make_shared<ThemeStyle>(theme);
    screen.items = screen.theme->FindScreen(id);
    return screen;
  }
  VqCompImage Write(const wchar_t* name, const char* pixels) const {
    VqCompImage image;
    image.imageid = name;
    image.path = folder.Write(CString(name) + L".png", PngOf(MakePicture(pixels)));
    image.width = image.height = L"1";
    return image;
  }

  const TestFolder folder;
  PhoneSetup phone;
  ThemeStyle theme;
};

TEST_F(ComponentsTest, StylesChooseWhatIsSeen) {
  theme.fillers.Set(L"zolt_toggle_on_filler", MakeFiller(kGreen));
  theme.fillers.Set(L"zolt_toggle_off_filler", MakeFiller(kRed));
  theme.fillers.Set(L"zolt_toggle_pint_filler", MakeFiller(kBlue));
  theme.fillers.Set(L"btn_default_normal_filler", MakeFiller(kBlue));
  theme.fillers.Set(L"list_radio_selected_filler", MakeFiller(kGreen));
  theme.fillers.Set(L"list_radio_unselected_filler", MakeFiller(kRed));
  theme.fillers.Set(L"list_view_top_filler", MakeFiller(kGreen));
  theme.fillers.Set(L"zolt_list_item_top_select_filler", MakeFiller(kRed));
  // Style 1 puts the blue part of the toggle at the right end, giving "gb", and style 0 at the
  // left, giving "br". In the last six rows the plain and the selected list item take turns: with
  // the switch at 1 the selected one is drawn, unless the style has 0x2000.
  const struct {
    int type, style, switchState;
    const char* ends;  // the colours of the first and the last pixel
  } cases[] = {
      {ControlType::ZOLT_TOGGLE, 1, 0, "gb"},
      {ControlType::ZOLT_TOGGLE, 0, 0, "br"},
      {ControlType::ZOLT_TOGGLE, 3, 0, ".."},
      {ControlType::BTN_DEFAULT_BIG, 0, 0, ".."},
      {ControlType::BTN_DEFAULT_BIG, 65760, 0, "bb"},
      {ControlType::LIST_RADIO, 0, 0, "rr"},
      {ControlType::LIST_RADIO, 2, 0, "gg"},
      {ControlType::LIST_VIEW_TOP, 0, 0, "gg"},
      {ControlType::LIST_VIEW_TOP, 0, 1, ".."},
      {ControlType::LIST_VIEW_TOP, 0x2000, 1, "gg"},
      {ControlType::ZOLT_LIST_ITEM_TOP_SELECT, 0, 0, ".."},
      {ControlType::ZOLT_LIST_ITEM_TOP_SELECT, 0, 1, "rr"},
      {ControlType::ZOLT_LIST_ITEM_TOP_SELECT, 0x2000, 1, ".."},
  };
  for (const auto& c : cases) {
    const Canvas canvas(100, 1);
    ScreenDrawing screen = On(canvas);
    screen.switches.ListItemSelectSwitch = c.switchState;
    DrawBaseControl(screen, MakeControl(c.type, {0, 0, 100, 1}, c.style));
    const std::string text = canvas.Text();
    EXPECT_EQ((std::string{text[0], text[99]}), c.ends) << c.type << " " << c.style;
  }
}

TEST_F(ComponentsTest, StatusBarIsTiledAndTheLastTileSqueezed) {
  theme.pictures.Set(L"status_bar_background_filler", Write(L"tile", "rgb\n").path);
  const Canvas canvas(11, 1);
  ScreenDrawing screen = On(canvas);
  DrawBaseControl(screen, MakeControl(ControlType::STATUS_BAR_BACKGROUND, {0, 0, 10, 1}));
  // Three whole tiles fill pixels 0 to 8. The fourth is squeezed into the one pixel left, where
  // its colours may blend, so the check is just that something is drawn. Pixel 10 lies beyond the
  // bar.
  EXPECT_EQ(canvas.Text().substr(0, 9), "rgbrgbrgb");
  EXPECT_NE(canvas.At(9, 0), 0u);
  EXPECT_EQ(canvas.At(10, 0), 0u);
}

TEST_F(ComponentsTest, StatusBarShowsThePicturesThatFit) {
  phone.config.statusBarConfig = {L"1", L"1", L"1", L"1"};
  CControl bar = MakeControl(ControlType::STATUS_BAR, {0, 0, 5, 1});
  for (const char* pixel : {"r\n", "g\n", "b\n"}) bar.images.push_back(Write(CString(pixel).Left(1), pixel));
  const Canvas canvas(9, 1);
  ScreenDrawing screen = On(canvas);
  DrawBaseControl(screen, bar);
  // With a space of 1 before each picture, the first two stand at 1 and 3. The third would stand
  // at 5, just past the bar's five pixels, and is left out although the canvas goes on.
  EXPECT_EQ(canvas.Text(), ".r.g.....\n");
}

TEST_F(ComponentsTest, PopupReplacesTheBackgroundOfLaterScreens) {
  VqCompImage own = Write(L"popup", "r\n"), themed = Write(L"themed", "g\n");
  theme.screens = {{L"SCREEN", {{L"POPUP", CControlDetails::kImage, themed}}}};
  CControl popup = MakeControl(ControlType::POPUP_BKG, {0, 0, 1, 1});
  popup.images = {own};
  const CControl background = MakeControl(ControlType::SCR_BG, {1, 0, 2, 1});

  const Canvas canvas(2, 1);
  ScreenDrawing screen = On(canvas);
  DrawBaseControl(screen, popup);
  DrawBaseControl(screen, background);
  EXPECT_EQ(canvas.Text(), "g.\n");
  // Without its file the popup no longer holds back the background. Pixel 0 keeps the green of the
  // first pass, as the canvas is not cleared, and the popup's own red picture does not step in.
  // The popup has to be drawn first, since it affects the background through the shared
  // ScreenDrawing.
  DeleteFile(themed.path);
  DrawBaseControl(screen, popup);
  DrawBaseControl(screen, background);
  EXPECT_EQ(canvas.Text(), "go\n");
}

// A text with an empty source is drawn as a box in its colour.
TEST_F(ComponentsTest, TextsHaveTheColourOfTheirState) {
  theme.colors.Set(L"zolt_btn_text_normal_color", kGreen);
  theme.colors.Set(L"zolt_btn_text_pressed_color", kRed);
  theme.colors.Set(L"zolt_list_large_text_color", kGreen);
  theme.colors.Set(L"large_text_selected_color", kRed);
  theme.screens = {{L"SCREEN",
                    {MakeColorItem(L"zolt_btn_text_color", L""), MakeColorItem(L"zolt_list_large_text_color", L""),
                     MakeColorItem(L"idle_scr_time_color", kBlue)}}};
  // An id is found whatever its case, and style and switch choose between the normal and the other
  // colour. Style 2 selects a list text when the switch is 1 but leaves a button's text normal. On
  // a screen unknown to the theme, default_text_color2 is still drawn.
  const struct {
    const wchar_t *screen, *id;
    int style, switchState;
    const char* drawn;
  } cases[] = {
      {L"SCREEN", L"ZOLT_btn_text_color", 0, 0, "g\n"},        {L"SCREEN", L"zolt_btn_text_color", 1, 0, "r\n"},
      {L"SCREEN", L"zolt_btn_text_color", 2, 1, "g\n"},        {L"SCREEN", L"zolt_list_large_text_color", 2, 0, "g\n"},
      {L"SCREEN", L"zolt_list_large_text_color", 2, 1, "r\n"}, {L"SCREEN", L"idle_scr_time_color", 0, 0, "b\n"},
      {L"SCREEN", L"zolt_btn_text_normal_color", 0, 0, ".\n"},  // not on this screen
      {L"SCREEN", L"default_text_color2", 0, 0, ".\n"},        {L"other", L"default_text_color2", 0, 0, "o\n"},
      {L"other", L"zolt_btn_text_color", 0, 0, ".\n"},
  };
  for (const auto& c : cases) {
    const Canvas canvas(1, 1);
    ScreenDrawing screen = On(canvas, c.screen);
    screen.switches.ListItemSelectSwitch = c.switchState;
    CControl control = MakeControl(ControlType::STRING, {0, 0, 1, 1}, c.style);
    control.strings.resize(1);
    control.strings[0].id = c.id;
    control.strings[0].source = L"constant_empty";
    DrawBasicControl(screen, control);
    EXPECT_EQ(canvas.Text(), c.drawn) << ToUtf8(c.id) << " " << c.style;
  }
}

TEST_F(ComponentsTest, MatrixMenuScrollsByItsRows) {
  // The colours repeat after five icons, not after a row of four, so a window that is off by one
  // to four icons shows another pattern.
  constexpr std::string_view kIcons = "rgb#orgb#orgb#or";
  for (const char icon : kIcons)
    theme.launcherIcons.push_back(Write(CString(std::wstring(1, icon)), std::string{icon, '\n'}.c_str()));
  phone.config.menuConfigs = {{L"MATRIX_MAIN_MENU", L"1", L"1", L"0", L"0"}};
  const Canvas canvas(4, 2);
  ScreenDrawing screen = On(canvas);
  const auto draw = [&](int index) {
    screen.selectedIndex = index;
    DrawMenuControl(screen, MakeControl(ControlType::MATRIX_MENU, {0, 0, 4, 2}));
    return canvas.Text();
  };
  const auto window = [&](int first) {
    return std::string(kIcons.substr(first, 4)) + "\n" + std::string(kIcons.substr(first + 4, 4)) + "\n";
  };
  // Eight icons fit on the canvas, so icon 9 is the last one seen when the window begins at 2.
  EXPECT_EQ(draw(9), window(2));
  EXPECT_EQ(draw(1), window(0));
  EXPECT_EQ(draw(-1), window(0));
}

TEST_F(ComponentsTest, MenusWithoutASizeEnd) {
  phone.lcdSize = {100, 100};
  // Nothing is compared. A loop that steps by a size of zero or less would not come to an end, and
  // the test would hang.
  for (const wchar_t* size : {L"0", L"-5", L""}) {
    phone.config.menuConfigs.clear();
    for (const wchar_t* menu : {L"List_main_menu", L"list_sub_menu", L"land_main_menu", L"matrix_main_menu"})
      phone.config.menuConfigs.push_back({menu, size, size, L"0", L"0"});
    for (int type = ControlType::LIST; type <= ControlType::SUB_MENU_NO_HINT_NO_ST; ++type) {
      const Canvas canvas(100, 100);
      ScreenDrawing screen = On(canvas);
      CControl control = MakeControl(type, {0, 0, 100, 100});
      control.strings.resize(3);
      control.images.resize(3);
      DrawMenuControl(screen, control);
    }
  }
}

}  // namespace
}  // namespace morvane
