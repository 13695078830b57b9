/*
 * Writes small phone descriptions to a temporary module folder and checks what CScreenManager
 * reads from them, replaces in them and reports when they fail. Most tests build a TestPhone
 * first, which makes the files, loads them and selects the first size; its destructor releases the
 * documents, the control map and the colour tables. The manager's state is shared by the whole
 * process, and so is the message box hook, so a test that sets the hook puts the services back
 * before its local variables go away. Sizes are passed width first, but the text keys have the
 * height first.
 */
#include "model/morvane/themedata/screen_manager.h"

#include <gtest/gtest.h>

#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/testing/process.h"

using namespace morvane;

namespace {

// The repeated ids matter: icon is in the set and again in its LIST control with another path, and
// wall is the background of HOME but an ordinary picture on Second. Attributes such as valy and
// height are left out to reach the defaults.
const char kScreen[] = R"(
  <SCREEN SCRID="HOME">
    <BACKGROUNDIMG backgroundid="wall" imagepath="wall.png" style="8192"/>
    <CONTROLSET NAME="COMMON_CONTROL_SET">
      <IMAGE imageid="icon" path="theme\icon.png" width="144" height="72" maxsize="1000" nX="5"/>
      <IMAGE imageid="far" path="D:\far.png"/>
      <STRING value=" 10:28 " color=" clock " rect="10,20,30,40" size="46"/>
      <COLOR_RGN color="clock" rect="1,2,3,4"/>
      <CONTROL NAME="LIST" style="2x">
        <COORDINATE valx="7" width="8"/>
        <IMAGE imageid="icon" path="other.png" width="1"/>
        <IMAGE imageid="row" path="row.png"/>
        <TONE ToneId="ring" TonePath="ring.mp3"/>
        <COLOR_RGN color="clock"/>
      </CONTROL>
    </CONTROLSET>
  </SCREEN>
  <SCREEN SCRID="Second"><CONTROLSET NAME="none"><IMAGE imageid="wall" path="b.png"/></CONTROLSET></SCREEN>)";

// Sets what a theme picture is matched by and its new path; the other fields keep the defaults of
// the record. The resolution has the height first, as in 960x540, or is a word for all sizes.
VqCompImage Picture(const wchar_t* id, const wchar_t* resolution, const wchar_t* path) {
  VqCompImage picture;
  picture.imageid = id, picture.resolution = resolution, picture.path = path;
  return picture;
}

}  // namespace

TEST(ThemeScreens, ReadWhatThePhoneSays) {
  const TestPhone phone(kScreen);
  // The string and the regions name their colour by the key clock. Its value splits into the pairs
  // FF, 10, 20 and 30, which gives 255,16,32,48 with alpha first.
  phone.WriteData(L"colors.xml", R"(<resources><color name="clock">0xFF102030</color></resources>)");
  ASSERT_TRUE(LoadColorTables());

  // The screen is called HOME in the document, so this lookup has to ignore case.
  const CScreen screen = CScreenManager::LoadScreenDetails(L"home");
  EXPECT_EQ(screen.backgroundid, L"wall");
  EXPECT_EQ(screen.imagepath, GetModulePaths().workTree + L"wall.png");
  EXPECT_EQ(screen.maxsize, L"-1") << "an attribute that is missing leaves the default";
  ASSERT_EQ(screen.controlSets.size(), 1u);

  const CControlSet& set = screen.controlSets[0];
  EXPECT_EQ(set.kind, ControlSetKind::COMMON_CONTROL_SET);
  ASSERT_EQ(set.images.size(), 2u);
  EXPECT_EQ(set.images[0].nX, 5);
  EXPECT_EQ(set.images[0].nY, -1);
  // An absolute path is kept, while relative ones get the work tree in front.
  EXPECT_EQ(set.images[1].path, L"D:\\far.png");
  ASSERT_EQ(set.strings.size(), 1u);
  EXPECT_EQ(set.strings[0].value, L"10:28");
  EXPECT_EQ(set.strings[0].colorName, L"clock");
  EXPECT_EQ(set.strings[0].color, L"255,16,32,48");
  // The text holds top, left, width and height: 10,20,30,40 has its left edge at 20 and its top at
  // 10, so right is 20 + 30 and bottom is 10 + 40.
  EXPECT_EQ(set.strings[0].rect, CRect(20, 10, 50, 50));

  ASSERT_EQ(set.controlList.size(), 1u);
  const CControl& control = set.controlList[0];
  EXPECT_EQ(control.type, ControlType::LIST);
  EXPECT_EQ(control.style, 2);
  // CRect serves here to compare four numbers at once, not as a rectangle with edges. The
  // coordinate has no valy and no height, so both are 0.
  EXPECT_EQ(CRect(control.x, control.y, control.width, control.height), CRect(7, 0, 8, 0));
  ASSERT_EQ(control.tones.size(), 1u);
  EXPECT_EQ(control.tones[0].TonePath, GetModulePaths().workTree + L"ring.mp3");
}

TEST(ThemeScreens, SomeReadersAreCaseSensitive) {
  const TestPhone phone(kScreen);
  EXPECT_EQ(CScreenManager::LoadScreenList(), (std::vector<CString>{L"HOME", L"Second"}));
  // The column details tells whether LoadScreenDetails finds the screen, sets whether
  // LoadControlSets does. The row with home separates them: the first ignores the case of the
  // name, the second does not. The X in the key may have either case, but swapping height and
  // width finds nothing.
  const struct {
    const wchar_t *screen, *key;
    bool details, sets;
  } cases[] = {
      {L"HOME", L"1920x1080", true, true},      {L"home", L"1920x1080", true, false},
      {L"HOME", L"1920X1080", true, true},      {L"HOME", L"1080x1920", true, false},
      {L"nowhere", L"1920x1080", false, false},
  };
  for (const auto& c : cases) {
    // An unknown screen comes back as a record without control sets, not as an error.
    EXPECT_EQ(!CScreenManager::LoadScreenDetails(c.screen).controlSets.empty(), c.details) << ToUtf8(c.screen);
    EXPECT_EQ(CScreenManager::LoadControlSets(c.screen, c.key).has_value(), c.sets)
        << ToUtf8(c.screen) << ToUtf8(c.key);
  }
  EXPECT_TRUE(CScreenManager::LoadControl(L"HOME", L"LIST"));
  EXPECT_FALSE(CScreenManager::LoadControl(L"home", L"LIST"));
  EXPECT_FALSE(CScreenManager::LoadControl(L"HOME", L"list"));
}

TEST(ThemeScreens, ColourRegionsOfSetsAreInTheDetailsOnly) {
  const TestPhone phone(kScreen);
  // HOME has one region directly in its set and one in the LIST control. LoadControlSets leaves
  // out the first and keeps the second, and it does not fill the background either.
  EXPECT_EQ(CScreenManager::LoadScreenDetails(L"HOME").controlSets[0].colorRegions.size(), 1u);
  const auto screen = CScreenManager::LoadControlSets(L"HOME", L"960x540");
  ASSERT_TRUE(screen);
  EXPECT_EQ(screen->controlSets[0].colorRegions.size(), 0u);
  EXPECT_EQ(screen->controlSets[0].controlList[0].colorRegions.size(), 1u);
  EXPECT_EQ(screen->backgroundid, L"");
}

TEST(ThemeScreens, PicturesAreFoundAndReplacedByTheirId) {
  const TestPhone phone(kScreen);
  // Two pictures have the id icon; the one in the set comes first in the document and is returned,
  // not other.png from the control.
  EXPECT_EQ(CScreenManager::GetImagePath(L"icon"), GetModulePaths().workTree + L"theme\\icon.png");
  // This picture exists in the LIST control alone, so the search must go into controls too.
  EXPECT_EQ(CScreenManager::GetImagePath(L"row"), GetModulePaths().workTree + L"row.png");
  EXPECT_EQ(CScreenManager::GetImageSize(L"icon"), CSize(144, 72));
  EXPECT_EQ(CScreenManager::GetImageMaxSize(L"icon"), 1000);
  EXPECT_EQ(CScreenManager::GetImagePath(L"ICON"), L"");
  EXPECT_EQ(CScreenManager::GetImageSize(L"unknown"), CSize());
  EXPECT_EQ(CScreenManager::GetImageMaxSize(L"unknown"), -1);

  CScreenManager::SetImagePath(L"wall", L"C:\\new.png");
  EXPECT_EQ(CScreenManager::LoadScreenDetails(L"HOME").imagepath, L"C:\\new.png");
  EXPECT_EQ(CScreenManager::GetImagePath(L"wall"), L"C:\\new.png") << "on the second screen it is a picture";
  // The edit above belongs to the document of the large size. After the switch, the small one
  // still has its own b.png.
  CScreenManager::SelectModelXml(L"960x540");
  CScreenManager::SetCurrentScreen(L"540", L"960", L"morvane");
  EXPECT_EQ(CScreenManager::GetImagePath(L"wall"), GetModulePaths().workTree + L"b.png") << "another document";
}

TEST(ThemeScreens, AnOpenedThemeReplacesPicturesAtItsSizes) {
  const TestPhone phone(kScreen);
  // Each entry tests one rule: icon is limited to the small size, row applies to all sizes, wall
  // matches a background and a picture, and the tone has no size at all.
  CScreenManager::ApplyThemePaths(
      {Picture(L"icon", L"960x540", L"C:\\small.png"), Picture(L"row", L"all", L"C:\\all.png"),
       Picture(L"wall", L"1920x1080", L"C:\\wall.png"), CXMLToneInfo{L"ring", L"", L"C:\\r"}});
  // A negative control number picks the first picture of the set; otherwise it is the index of a
  // picture within the first control.
  const auto path = [](const wchar_t* key, const wchar_t* screen, int control) {
    const CControlSet set = CScreenManager::LoadControlSets(screen, key)->controlSets[0];
    return control < 0 ? set.images[0].path : set.controlList[0].images[static_cast<size_t>(control)].path;
  };
  EXPECT_EQ(path(L"1920x1080", L"HOME", -1), GetModulePaths().workTree + L"theme\\icon.png");
  EXPECT_EQ(path(L"960x540", L"HOME", -1), L"C:\\small.png");
  // Both pictures with the id icon are replaced, although a lookup by id returns just one.
  EXPECT_EQ(path(L"960x540", L"HOME", 0), L"C:\\small.png");
  EXPECT_EQ(path(L"1920x1080", L"HOME", 1), L"C:\\all.png");
  EXPECT_EQ(path(L"960x540", L"HOME", 1), L"C:\\all.png");
  EXPECT_EQ(path(L"1920x1080", L"Second", -1), L"C:\\wall.png");
  const CScreen home = CScreenManager::LoadScreenDetails(L"HOME");
  // SetImagePath does change a background with the same id, so the two ways of replacing differ
  // here.
  EXPECT_EQ(home.imagepath, GetModulePaths().workTree + L"wall.png") << "backgrounds stay";
  EXPECT_EQ(home.controlSets[0].controlList[0].tones[0].TonePath, L"C:\\r");
}

TEST(ThemeScreens, APhoneThatCannotBeReadLeavesTheOneBefore) {
  const TestPhone phone(kScreen);
  CString message;
  GetEditorServices().messageBox = [&](const CString& text, const CString&, UINT) { message = text; };
  phone.WriteData(L"small.xml", "<LCDSIZE>\n<PHONEMODEL>\n</LCDSIZE>");
  EXPECT_FALSE(CScreenManager::SetCurrentModel(L"540", L"960", L"morvane"));
  // The hook holds a reference to the local message, so it must be gone before the test ends.
  GetEditorServices() = {};
  // The first 36 characters end right after the line number; the parser's own wording behind it is
  // not compared.
  EXPECT_EQ(message.Left(36), L"Syntax Error in XML Document\nLine: 3");
  EXPECT_EQ(CScreenManager::GetCurrentLCDSize().width, L"1080");
  EXPECT_EQ(CScreenManager::LoadScreenList().size(), 2u);
}

TEST(ThemeScreens, WithoutAPhoneTheProgramEndsWithAMessage) {
  const TestPhone phone("");
  // The phone has no such size, so no document belongs to the current screen.
  CScreenManager::SetCurrentScreen(L"1", L"1", L"morvane");
  std::vector<CString> messages;
  GetEditorServices().messageBox = [&](const CString& text, const CString& caption, UINT) {
    messages.push_back(caption + L": " + text);
  };
  // Both readers show a message and then end the process with code 1. CatchExit turns that into a
  // value, so the test can go on.
  EXPECT_EQ(CatchExit([] { CScreenManager::LoadScreenList(); }), 1u);
  EXPECT_EQ(CatchExit([] { CScreenManager::LoadConfigInfo(); }), 1u);
  GetEditorServices() = {};
  EXPECT_EQ(messages,
            (std::vector<CString>{L"ririv: LCD Size is not available!\n", L"ERROR: Error : parent node not found."}));
}

TEST(ThemeScreens, LayoutSettings) {
  const TestPhone phone(R"(
    <CONFIGINFO>
      <MENUCONFIG><MENUTYPE MENUIMGWIDTH="1"/><MENUTYPE MENUNAME="b"/></MENUCONFIG>
      <IMAGEDELTACONFIG DELTAWIDTH="4"/>
      <SCROLLBARCONFIG WIDTH="16" BUTTON_HEIGHT_SMALL="8"/>
      <SCREENLOCKCONFIG><SCREENLOCK NAME="not counted"/></SCREENLOCKCONFIG>
    </CONFIGINFO>
    <FONTINFO><FONT NAME="0" TYPE="Arial" SIZE="46"/></FONTINFO>)",
                        "<CONFIGINFO/>");
  CXMLConfigInfo config = CScreenManager::LoadConfigInfo();
  ASSERT_EQ(config.menuConfigs.size(), 2u);
  EXPECT_EQ(config.menuConfigs[1].MENUNAME, L"b");
  EXPECT_EQ(config.imageDeltaConfig.heightDelta, L"4");
  EXPECT_EQ(config.scrollBarConfig.BUTTON_HEIGHT, L"0");
  // The lock entry has a name in the document, yet the list stays empty.
  EXPECT_TRUE(config.screenLockConfig.names.empty());
  ASSERT_EQ(CScreenManager::LoadFontInfo().size(), 1u);
  EXPECT_EQ(CScreenManager::LoadFontInfo()[0].type, L"Arial");

  CScreenManager::SelectModelXml(L"960X540");
  CScreenManager::SetCurrentScreen(L"540", L"960", L"morvane");
  // The whole record is assigned anew, so the 8 checked below is remembered by the manager and not
  // by this variable. It depends on the earlier call for the large size.
  config = CScreenManager::LoadConfigInfo();
  EXPECT_EQ(config.scrollBarConfig.WIDTH, L"0");
  EXPECT_EQ(config.scrollBarConfig.BUTTON_HEIGHT_SMALL, L"8") << "stays from the phone before";
  EXPECT_EQ(config.imageCustBufferConfig.LOAD_ALWAYS, L"-1");
}

TEST(ThemeSizes, OnlyThoseInUseAreSaved) {
  const TestPhone phone("");
  CScreenResolutionList& list = CScreenManager::GetResolutionList();
  EXPECT_EQ(list.GetCurrent().GetKey(), L"1920x1080");
  EXPECT_EQ(list.GetCurrent().GetKey(L"*"), L"1920*1080");
  // Both numbers occur in the list, but not as one size, so the selection stays at 1080 x 1920.
  list.SelectCurrent(L"540", L"1920");
  EXPECT_EQ(list.GetCurrent().width, L"1080");

  // Each size gets a different mark: a count other than 0, even a negative one, or the edited
  // flag. Either one makes its folders count as in use, the landscape folder included.
  list.GetResolutions()[0].modifiedCount = -1;
  list.GetResolutions()[1].edited = true;
  EXPECT_TRUE(list.IsFolderInUse(L"large-land"));
  EXPECT_FALSE(list.IsFolderInUse(L"Large"));
  // Clears the counts alone, so large is free again while small is still held by its flag until
  // ResetStates.
  list.ResetModifiedCounts();
  EXPECT_FALSE(list.IsFolderInUse(L"large"));
  EXPECT_TRUE(list.IsFolderInUse(L"small"));
  list.ResetStates();
  EXPECT_FALSE(list.IsFolderInUse(L"small"));
}

TEST(ThemeSizes, AConfigurationWithoutSizesIsNone) {
  const TestFolder folder;
  SetModuleFolder(folder.GetPath());
  // The folder is still empty, so this is the case of a missing file; the second call has a file
  // that lists no sizes.
  EXPECT_FALSE(CScreenManager::LoadPhoneConfig());
  folder.Write(L"Resource\\VQT\\DataFiles\\ScreenXML.txt",
               "<PHONE><SCREENRESOLUTION/><LCDSIZE><MENUSTYLE/></LCDSIZE></PHONE>");
  EXPECT_FALSE(CScreenManager::LoadPhoneConfig());
}
