/*
 * Describes tiny phones in XML, draws their screens on canvases of a few pixels and compares the
 * letters: "o" is white, "." untouched, "#" black and "?" a colour without a letter. A test
 * creates its TestPhone first, loads it with ShowPhone and only then gives picture ids their files
 * with SetImagePath. The phone's setup, the theme's style and the selected item are shared by all
 * tests, so those that set a style or a selection reset it at the end.
 */
#include "model/morvane/emulator/screen_creator.h"

#include <gtest/gtest.h>
#include <utime.h>

#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

constexpr const wchar_t* kScreen = L"SCREEN";

std::string Draw(const Canvas& canvas, const CString& screen = kScreen, int selectedIndex = 0, bool overlay = false) {
  // A new creator for each drawing, so that no press or selection from an earlier one can leak in.
  CCategoryScreenCreator().DrawScreen(canvas, screen, selectedIndex, overlay);
  return canvas.Text();
}

// The description of one screen.
std::string Screen(const std::string& controlSets) {
  return R"(<SCREEN SCRID="SCREEN">)" + controlSets + "</SCREEN>";
}

// The picture is one pixel at x = 1, so a canvas of three pixels shows white on both sides of it.
const std::string kOnePicture = Screen(R"(
  <CONTROLSET NAME="COMMON_CONTROL_SET">
    <IMAGE imageid="icon" style="1" nX="1" nY="0" width="1" height="1" path="theme\a.png"/>
  </CONTROLSET>)");

void ShowPhone(const wchar_t* width = L"1080", const wchar_t* height = L"1920") {
  // The screen keeps its full size; the small canvases show only its upper left corner.
  CCategoryScreenCreator::ReloadLcdSize(width, height, L"morvane");
}

TEST(ScreenCreator, ANewPictureIsSeenAtOnce) {
  const TestPhone phone(kOnePicture);
  const TestFolder folder;
  ShowPhone();
  const CString red = folder.Write(L"red.png", PngOf(MakePicture("r\n")));
  CScreenManager::SetImagePath(L"icon", red);
  EXPECT_EQ(Draw(Canvas(3, 1)), "oro\n");
  CScreenManager::SetImagePath(L"icon", folder.Write(L"green.png", PngOf(MakePicture("g\n"))));
  EXPECT_EQ(Draw(Canvas(3, 1)), "ogo\n");

  // Another file under the same path, as long as the first one and written at the same moment.
  CScreenManager::SetImagePath(L"icon", red);
  // Size, path and time of change are the same for all three files, so none of them can tell a
  // cached picture from the new one.
  const utimbuf moment{1'000'000, 1'000'000};
  const std::string file = ToMachinePath(red);
  for (const char* color : {"r\n", "b\n", "g\n"}) {
    const CString other = folder.Write(L"other.png", PngOf(MakePicture(color)));
    utime(ToMachinePath(other).c_str(), &moment);
    // The time has to be set before this step: renaming puts the new file in place of the old one
    // at once and keeps its time of change.
    ASSERT_EQ(rename(ToMachinePath(other).c_str(), file.c_str()), 0);
    EXPECT_EQ(Draw(Canvas(3, 1)), std::string("o") + color[0] + "o\n");
  }
}

TEST(ScreenCreator, WithoutAScreenTheBackgroundIsWhite) {
  // An empty setup has no size, so the white fill covers nothing and the canvas stays untouched.
  SetPhoneSetup({});
  EXPECT_EQ(Draw(Canvas(2, 1)), "..\n") << "before the first phone";
  const TestPhone phone(kOnePicture);
  ShowPhone();
  EXPECT_EQ(Draw(Canvas(2, 1), L"no such screen"), "oo\n");
  // Drops the descriptions but not the size, hence white instead of untouched pixels.
  CCategoryScreenCreator::ReleaseModelConfig();
  EXPECT_EQ(Draw(Canvas(2, 1)), "oo\n") << "the editor is closing";
  const Canvas preview(2, 1);
  CCategoryScreenCreator().DrawPreviewScreen(preview, kScreen, L"1920x1080");
  EXPECT_EQ(preview.Text(), "oo\n");
}

TEST(ScreenCreator, BackgroundIsForTheLivePictureOnly) {
  const TestPhone phone(
      R"(<SCREEN SCRID="screen"><BACKGROUNDIMG backgroundid="back" imagepath="theme\a.png"/></SCREEN>)");
  const TestFolder folder;
  ShowPhone(L"540", L"960");
  // The picture is as large as the screen and replaces the path from the XML. The size key below
  // names the same phone, height first.
  CScreenManager::SetImagePath(L"back", folder.Write(L"a.png", PngOf(MakePicture(540, 960, 0xFF00FF00, false))));
  EXPECT_EQ(Draw(Canvas(2, 1)), "gg\n");
  const Canvas preview(2, 1);
  CCategoryScreenCreator().DrawPreviewScreen(preview, L"screen", L"960x540");
  EXPECT_EQ(preview.Text(), "oo\n");
}

TEST(ScreenCreator, TheThemeSaysHowWhiteABackgroundIs) {
  const struct {
    const char *style, *level, *shown;
  } cases[] = {
      {"8192", "Medium", "o"},
      {"8192", "LOW", "g"},
      {"8192", "other", "g"},
      {"4096", "MEDIUM", "g"},
  };
  const TestFolder folder;
  const CString green = folder.Write(L"a.png", PngOf(MakePicture(540, 960, 0xFF00FF00, false)));
  const auto number = [](const wchar_t* key, const wchar_t* value) {
    return CControlDetails{key, CControlDetails::kInteger, CString_List{L"", value}};
  };
  // Medium is fully white and low fully clear, so one pixel tells which number was used. "other"
  // has no number and counts as 0; 4096 lacks the bit for fading, so its medium level is ignored.
  ReplaceThemeStyle({{StyleOwner::kBackground,
                      {number(L"bg_opacity_medium_integer", L"255"), number(L"bg_opacity_low_integer", L"0")}}});
  for (const auto& c : cases) {
    const TestPhone phone(
        std::string(R"(<SCREEN SCRID="screen"><BACKGROUNDIMG backgroundid="back" imagepath="none" )") + "style=\"" +
        c.style + "\" blending_val=\"" + c.level + "\"/></SCREEN>");
    ShowPhone(L"540", L"960");
    CScreenManager::SetImagePath(L"back", green);
    EXPECT_EQ(Draw(Canvas(1, 1)), std::string(c.shown) + "\n") << c.style << " " << c.level;
  }
  // Otherwise the tests that follow would draw with these numbers.
  ReleaseThemeStyle();
}

TEST(ScreenCreator, OverlayKeepsTheBackground) {
  const TestPhone phone(kOnePicture);
  ShowPhone();
  // The icon gets no file here, so its pixel stays black as well.
  EXPECT_EQ(Draw(Canvas("###\n"), kScreen, 0, true), "###\n");
}

// Both are white, since the theme has no items for them.
TEST(ScreenCreator, OverlayHasBarsButNoMenus) {
  const TestPhone phone(Screen(R"(
    <CONTROLSET NAME="MENU_CONTROL_SET"><CONTROL NAME="LIST_SUB_MENU_NO_HINT"/></CONTROLSET>
    <CONTROLSET NAME="BAR_CONTROL_SET">
      <CONTROL NAME="INFO_BAR"><COORDINATE valx="1" valy="0" width="1" height="1"/></CONTROL>
    </CONTROLSET>)"));
  ShowPhone();
  // Only the bar at x = 1 paints its pixel. The menu's set is skipped for overlays.
  EXPECT_EQ(Draw(Canvas("###\n"), kScreen, 0, true), "#o#\n");
}

TEST(ScreenCreator, OneRowOfTabsIsShown) {
  const TestPhone phone(Screen(R"(
    <CONTROLSET NAME="BASE_CONTROL_SET">
      <CONTROL NAME="NORMAL_TAB2"><COORDINATE valx="0" valy="0" width="1" height="1"/>
        <IMAGE imageid="tab" path="none"/></CONTROL>
      <CONTROL NAME="NORMAL_TAB3"><COORDINATE valx="1" valy="0" width="1" height="1"/>
        <IMAGE imageid="tab" path="none"/></CONTROL>
    </CONTROLSET>)"));
  const TestFolder folder;
  ShowPhone();
  CScreenManager::SetImagePath(L"tab", folder.Write(L"tab.png", PngOf(MakePicture("r\n"))));
  // Both tabs use the same picture, so only the place tells them apart: the row of 2 is at x = 0,
  // the row of 3 at x = 1.
  EXPECT_EQ(Draw(Canvas(3, 1)), "roo\n");
  const Canvas preview(3, 1);
  CCategoryScreenCreator().DrawPreviewScreen(preview, kScreen, L"1920x1080");
  EXPECT_EQ(preview.Text(), "rro\n") << "pictures of a package have all";
}

TEST(ScreenCreator, APhoneThatCannotBeReadKeepsTheSize) {
  const TestPhone phone(kOnePicture);
  ShowPhone();
  // The tag is never closed, so the document cannot be parsed.
  phone.WriteData(L"small.xml", "<LCDSIZE>");
  EXPECT_FALSE(CCategoryScreenCreator::ReloadLcdSize(L"540", L"960", L"morvane"));
  EXPECT_EQ(GetPhoneSetup()->lcdSize, CSize(1080, 1920));
}

// Texts and pictures of a control are its states, one of which is shown.
TEST(ScreenCreator, BasicControlsShowTheSelectedState) {
  const TestPhone phone(Screen(R"(
    <CONTROLSET NAME="BASIC_CONTROL_SET">
      <CONTROL NAME="STRING"><COORDINATE valx="0" valy="0" width="9" height="9"/>
        <STRING id="default_text_color2" source="constant"/>
        <STRING id="default_text_color" source="constant_empty"/>
      </CONTROL>
      <CONTROL NAME="IMAGE"><COORDINATE valx="20" valy="0" width="1" height="1"/>
        <IMAGE imageid="one" path="none"/><IMAGE imageid="two" path="none"/>
      </CONTROL>
    </CONTROLSET>)"));
  const TestFolder folder;
  ShowPhone();
  CScreenManager::SetImagePath(L"one", folder.Write(L"1.png", PngOf(MakePicture("r\n"))));
  CScreenManager::SetImagePath(L"two", folder.Write(L"2.png", PngOf(MakePicture("g\n"))));
  EXPECT_EQ(Draw(Canvas(21, 1), kScreen, 0), "oooooooooooooooooooor\n");
  EXPECT_EQ(Draw(Canvas(21, 1), kScreen, 1), "?????????ooooooooooog\n");
  // Index 2 is past the end of both lists: neither text nor picture is drawn, and no earlier state
  // takes their place.
  EXPECT_EQ(Draw(Canvas(21, 1), kScreen, 2), "ooooooooooooooooooooo\n");

  SetSelectedItemName(L"DEFAULT_text_color2");  // ignores case, unlike in common control sets
  // The text is nine pixels wide and the frame's top line reaches one further, so ten are red. The
  // cut at 12 leaves out the picture at x = 20.
  EXPECT_EQ(Draw(Canvas(21, 1), kScreen, 0).substr(0, 12), "rrrrrrrrrroo");
  // The selection is global and would put frames into later tests.
  SetSelectedItemName(L"");
}

}  // namespace
}  // namespace morvane
