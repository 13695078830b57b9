// Uses the editor's windows like a designer, and saves pictures of them in build/<preset>/editor/.
#include <map>

#include "controls/imageedit/testing/pictures.h"
#include "controls/util/necessary_item_numbers.h"
#include "model/morvane/package/limits.h"
#include "model/morvane/shell/testing/designer.h"
#include "model/morvane/shell/testing/editor.h"
#include "platform/controls/clipboard.h"
#include "platform/files/tree.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/process.h"
#include "platform/testing/writes.h"

namespace morvane {
namespace {

using controls::operator==;

// The tests drive real windows through designer. Choose, Answer, Cancel, LookAt and
// InPictureEditor come before the action that opens the dialog, because the action does not return
// until its dialogs are done. Several such calls line up in the order in which the dialogs appear.
class EditorTest : public WithEditor {
 protected:
  EditorTest() { std::filesystem::create_directories(EDITOR_PICTURES); }

  void Save(const std::string& name) {
    // Waiting paint messages must be handled first, or the picture would show an older state.
    PumpMessages();
    SavePicture(main, EDITOR_PICTURES "/" + name + ".png");
  }

  // Clicks on a tab of a sheet or category, by its number.
  static void ClickOnTab(HWND container, int index) {
    const HWND bar = GetDlgItem(container, 62000);
    // The cast relies on FromHandle returning the object that created the window, not a temporary
    // CWnd.
    const auto* tabs = static_cast<CTabBarWnd*>(CWnd::FromHandle(bar));
    // Probes the bar every 10 pixels until HitTest reports the tab, then clicks 10 pixels further
    // right, away from the tab's edge: a first hit at x = 80 gives a click at 90.
    CPoint at(0, 10);
    while (at.x < 1000 && tabs->HitTest(at) != index) at.x += 10;
    Click(bar, at + CPoint(10, 0));
    PumpMessages();
  }
  void ShowCategory(int sheet, int category) {
    // Both numbers start at 0. The sheet must be shown first, since designer.Sheet() is asked for
    // the category's tabs only afterwards.
    ClickOnTab(GetDlgItem(editor, 9003), sheet);
    ClickOnTab(designer.Sheet(), category);
  }

  // Gives an item a name of two lines, since none of the shipped phone has one.
  static void GiveItemALongName(const std::string& name, const std::string& longer) {
    const CString& path = GetModulePaths().editorLayout;
    std::string layout;
    ASSERT_TRUE(ReadWholeFile(path, layout));
    // The quotes make the search match a whole name and not a part of a longer one. Only the first
    // match is changed, and at + 1 skips the opening quote, so both quotes stay. The call belongs
    // before ButtonNew, so that the editor is built from the changed layout.
    const size_t at = layout.find("\"" + name + "\"");
    ASSERT_NE(at, layout.npos);
    ASSERT_TRUE(ReplaceWholeFile(path, layout.replace(at + 1, name.size(), longer), false));
  }

  // The extension of the name decides the format of the file. EXPECT_TRUE is used because
  // ASSERT_TRUE works only in functions that return void.
  CString Write(const SharedPixels& picture, const wchar_t* name) const {
    const CString path = theme / name;
    EXPECT_TRUE(WritePicture(path, picture, KindOfPictureName(path)));
    return path;
  }

  Designer designer{main, editor};
};

TEST_F(EditorTest, EveryCategoryOfEverySheet) {
  Save("start");
  ButtonNew();
  ASSERT_TRUE(IsWindow(editor));
  const std::vector<CTabSheetWndInfo> sheets = GetTabSheets();
  for (int sheet = 0; sheet < static_cast<int>(sheets.size()); ++sheet) {
    const int categories = static_cast<int>(GetCategories(sheets[static_cast<size_t>(sheet)].name).size());
    for (int category = 0; category < categories; ++category) {
      ShowCategory(sheet, category);
      // The names count from 1, so sheet 0 with category 0 becomes "sheet 1.1". The pictures are
      // for looking at; no check compares them.
      Save("sheet " + std::to_string(sheet + 1) + "." + std::to_string(category + 1));
    }
  }
}

TEST_F(EditorTest, ThePhoneShowsWhatTheMouseIsOver) {
  ButtonNew();
  MoveMouse(designer.Cell(0, 0), {50, 50});
  // The selection follows the mouse only after messages have run, so the test pumps them until it
  // does.
  EXPECT_TRUE(PumpUntil([] { return GetSelection().itemName == L"icon_phone_id"; }));
  Save("hover");

  MoveMouse(designer.Cell(0, 1), {50, 50});
  EXPECT_TRUE(PumpUntil([] { return GetSelection().itemName == L"icon_contacts_id"; }));
  designer.Leave();
  EXPECT_TRUE(GetSelection().itemName.IsEmpty());

  // A changed cell shows its buttons, and one of them takes the mouse at once.
  designer.Choose(Write(controls::TransparentIcon(144), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 0));
  MoveMouse(designer.Cell(0, 0), {30, 40});
  EXPECT_TRUE(PumpUntil([] { return GetSelection().itemName == L"icon_phone_id"; }));
  // The window goes while the mouse is still over a cell, and the selection must not outlive it.
  CStartWnd::GetEditorWindow()->DestroyWindow();
  EXPECT_TRUE(GetSelection().itemName.IsEmpty());
}

TEST_F(EditorTest, DialogsOverTheEditor) {
  ButtonNew();
  const auto look = [&](const char* name) {
    // The lambda copies name, because it runs later, when look has already returned.
    designer.LookAt([=](HWND dialog) { SavePicture(dialog, std::string(EDITOR_PICTURES "/") + name + ".png"); });
  };
  look("picker");
  designer.Choose(Write(controls::SeaPhoto(300, 200), L"photo.png"));
  designer.InPictureEditor(designer.Apply);
  designer.ClickOn(designer.Cell(0, 0));
  MoveMouse(designer.Cell(0, 0), {50, 70});
  EXPECT_TRUE(PumpUntil([&] { return IsWindowVisible(GetDlgItem(designer.Cell(0, 0), designer.kDelete)); }));
  Save("changed, under the mouse");
  designer.Leave();
  Save("changed");

  // The steps up to the close button are lined up first; OnExplorePic then opens the preview,
  // which goes through them.
  look("preview");
  designer.InPreview(L"magnify_button");
  look("preview, larger");
  designer.InPreview(L"magnify_button");
  look("preview, largest");
  designer.InPreview(L"reduce_button");
  designer.InPreview(L"reduce_button");
  look("preview, small again");
  designer.InPreview(L"theme_preview_dialog_close_button");
  OnExplorePic();

  // Leaving with a changed theme leads through four windows: the question, the file dialog, the
  // wait while packing and the message of success. Only then may the program end.
  look("question");
  designer.Answer(L"你要保存修改过的主题文件吗 ?");
  designer.Choose(theme / L"x");
  designer.LookAt([](HWND wait) {
    MoveMouse(wait, {5, 5});
    SavePicture(wait, EDITOR_PICTURES "/packing.png");
  });
  designer.Answer(L"主题文件保存成功!");
  EXPECT_TRUE(CheckSaveStateWhenExit());

  // The skin lasts until the end of the test. SetThemeInfo tells the open editor about it before
  // the picture is saved.
  const controls::TestSkin morning(controls::TestSkin::kMorning);
  SetThemeInfo({});
  Save("morning");
}

TEST_F(EditorTest, AWallpaperStaysSharpHoweverOftenItIsEdited) {
  ButtonNew();
  ShowCategory(0, 1);
  const SharedPixels photo = controls::SeaPhoto(1080, 1920);
  designer.Choose(Write(photo, L"photo.png"));
  designer.ClickOn(designer.Cell(0, 0));
  // Each round opens the stored picture again and applies it. The pixels are compared exactly
  // afterwards, so a loss in a single round, by scaling or compression, would show.
  for (int round = 0; round < 10; ++round) {
    designer.InPictureEditor(designer.Apply);
    designer.Press(designer.Cell(0, 0), designer.kEdit);
  }
  const SharedPixels now = GetFilePicture(CScreenManager::GetImagePath(L"zolt_default_wallpaper_id"));
  ASSERT_TRUE(now);
  EXPECT_EQ(now->words, photo->words);
}

TEST_F(EditorTest, ShowsTheSizeThatAThemeIsFor) {
  theme.SelectSize(L"540", L"960");
  theme.ChangePicture(L"icon_phone_id", GetPictureSample("png rgb").Text());
  SaveThemeFile(theme / L"small.theme");
  // The theme is saved for 540 by 960 and the size then set back to 1080 by 1920, so the size
  // found after opening can only come from the file.
  theme.StartNew();
  theme.SelectSize(L"1080", L"1920");

  designer.Choose(theme / L"small.theme");
  ButtonOpen();  // from the start page
  EXPECT_EQ(GetPhoneSetup()->lcdSize, CSize(540, 960));
  EXPECT_EQ(GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), 11);
  std::map<CString, int> missing;
  // The keys have the height first: the size selected as 540, 960 is found under 960*540. The
  // theme's one icon counts for that size alone, hence the difference of 1 below.
  for (const auto& size : *GetNecessaryItemNumberArrayExport())
    missing[size.GetResolution()] = size.GetNecessaryItemNumber();
  EXPECT_EQ(missing[L"960*540"] + 1, missing[L"1920*1080"]) << "the theme brought nothing for the other size";

  designer.Choose(Write(controls::TransparentIcon(72), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 1));
  EXPECT_EQ(GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), 10);
  for (const _screenResolution& size : CScreenManager::GetResolutionList().GetResolutions())
    EXPECT_EQ(size.IsInUse(), size.width == L"540");
}

TEST_F(EditorTest, TitlesCountThePicturesOfAnOpenedThemeToo) {
  constexpr int kTitle = 14567;
  const auto lookAtTitle = [&] {
    PumpMessages();
    // The way up from a cell leads to the container and then to the module, which is the parent of
    // the title.
    return Look(GetDlgItem(GetParent(GetParent(designer.Cell(0, 0))), kTitle));
  };
  theme.ChangePicture(L"icon_phone_id", GetPictureSample("png rgb").Text());
  SaveThemeFile(theme / L"x.theme");
  theme.StartNew();
  designer.Choose(theme / L"x.theme");
  ButtonOpen();
  // The title of an opened theme with one picture is the model. A new theme must look different,
  // and the same again once one picture is changed by hand, so both ways of counting have to
  // agree.
  const Surface oneReplaced = lookAtTitle();
  ButtonNew();
  EXPECT_FALSE(lookAtTitle() == oneReplaced);
  designer.Choose(Write(controls::TransparentIcon(144), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 0));
  EXPECT_TRUE(lookAtTitle() == oneReplaced);
}

TEST_F(EditorTest, NamesTheTheme) {
  ButtonNew();
  // Only the ending .theme is cut, in small or capital letters: x.THEME gives x, but x.zip stays
  // x.zip. Other dots, in a folder or earlier in the name, do not matter.
  const struct {
    const wchar_t *file, *name;
  } cases[] = {{L"", L"新建主题"},         {L"C:\\a.b\\x.theme", L"x"}, {L"C:\\x.THEME", L"x"},
               {L"C:\\a.b.theme", L"a.b"}, {L"C:\\x.zip", L"x.zip"},    {L"C:\\plain", L"plain"}};
  for (const auto& c : cases) {
    GetPackageState().savedThemePath = c.file;
    GetEditorServices().updateThemeName();
    const wchar_t* name = nullptr;
    GetFileName(&name);
    EXPECT_EQ(CString(name), c.name);
  }
  GetPackageState().savedThemePath = L"C:\\湖边的黄昏和远处房子里的一盏灯.theme";
  GetEditorServices().updateThemeName();
  Save("a long name");
}

TEST_F(EditorTest, ThePhoneStepsThroughItsScreens) {
  ButtonNew();
  const auto look = [&](int x) {
    Click(designer.Phone(), {x, 250});
    PumpMessages();
    return Look(designer.Phone());
  };
  constexpr int kBack = 10, kOn = 300;
  // Back does nothing until the phone has gone on once. After that the screens form a ring: back
  // from the first one reaches the last, and on from there returns to the first.
  const Surface first = Look(designer.Phone());
  EXPECT_TRUE(look(kBack) == first) << "there is no way back yet";
  EXPECT_FALSE(look(kOn) == first);
  EXPECT_TRUE(look(kBack) == first);
  EXPECT_FALSE(look(kBack) == first) << "the last one";
  EXPECT_TRUE(look(kOn) == first);
}

TEST_F(EditorTest, AThemeWhoseFileIsGoneIsSavedAgain) {
  ButtonNew();
  const CString folder = theme / L"gone", file = folder + L"\\x(Quenlo).theme";
  ASSERT_TRUE(CreateDirectory(folder));
  designer.Choose(Write(controls::TransparentIcon(144), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 0));
  designer.Choose(folder + L"\\x");
  designer.Answer(L"主题文件保存成功!");
  ButtonSaveAs();
  EXPECT_TRUE(IsThemeSaved());

  // With the folder gone, the save must fail and the theme counts as unsaved. Once the folder is
  // there again, Save writes to the remembered path without asking for a name.
  DeleteDirectoryTree(folder, true);
  EXPECT_FALSE(IsThemeSaved());
  designer.Answer(L"Unable to save theme to the file");
  ButtonSave();
  ASSERT_TRUE(CreateDirectory(folder));
  designer.Answer(L"主题文件保存成功!");
  ButtonSave();
  EXPECT_TRUE(IsThemeSaved());
}

TEST_F(EditorTest, TwoRowsOfCellsAreSeenAtOnce) {
  GiveItemALongName("输入框", "搜索框与输入框");
  ButtonNew();
  const auto place = [](HWND window) {
    CRect rect;
    GetWindowRect(window, rect);
    return rect;
  };
  const auto height = [&](int module) { return place(designer.Cell(module, 0)).Height(); };
  ShowCategory(2, 1);
  const int wrapped = place(designer.Cell(1, 4)).Height();
  EXPECT_GT(wrapped, height(1)) << "its name needs two lines";
  EXPECT_EQ(place(GetParent(designer.Cell(0, 0))).Height(), 143);
  // A single row is as high as its highest cell, so the wrapped name sets the height of this
  // container, while the ordinary row above has 143.
  EXPECT_EQ(place(GetParent(designer.Cell(1, 0))).Height(), wrapped);

  ShowCategory(2, 0);
  const HWND first = designer.Cell(0, 0), last = designer.Cell(0, 15), module = GetParent(first);
  // Sixteen cells need more than two rows here. The container shows 2 * 143 = 286, and the last
  // cell starts at its lower edge or below.
  EXPECT_EQ(place(module).Height(), 286);
  EXPECT_GE(place(last).top, place(module).bottom);
  const CRect before = place(module);
  MoveMouse(first, {50, 50});
  // Scrolls to the end: the bottom of the last cell then meets that of the container, which must
  // not move itself.
  TurnWheel(-20);
  PumpMessages();
  EXPECT_EQ(place(last).bottom, before.bottom);
  EXPECT_EQ(place(module), before) << "the wheel is for the cells";

  // The new width causes another layout, which has to start from the scroll offset and not jump
  // back to the top.
  CStartWnd::GetEditorWindow()->MoveWindow(2, 120, 1040, 629);
  EXPECT_EQ(place(last).bottom, before.bottom) << "a wider window leaves the cells where they are";

  ShowCategory(0, 0);
  const HWND icons = GetParent(designer.Cell(0, 0)), below = GetParent(designer.Cell(1, 0));
  EXPECT_EQ(place(icons).Height(), 286);
  const int distance = place(below).top - place(icons).bottom;
  // The icons now fit in one row, so their container shrinks from 286 to 143, and the module below
  // must move up by as much to keep the gap.
  CStartWnd::GetEditorWindow()->MoveWindow(2, 120, 1400, 700);
  EXPECT_EQ(place(icons).Height(), 143) << "there is room for all in one row";
  EXPECT_EQ(place(below).top - place(icons).bottom, distance);
}

TEST_F(EditorTest, ACancelledSaveAndRefusedFilesChangeNothing) {
  ButtonNew();
  designer.Choose(Write(controls::TransparentIcon(144), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 0));
  const CString file = theme / L"x(Quenlo).theme", picture = CScreenManager::GetImagePath(L"icon_phone_id");
  designer.Choose(theme / L"x");
  // Closing the wait cancels the save: no file may be left behind, and the theme stays unsaved.
  designer.CloseThePackingWait();
  ButtonSaveAs();
  EXPECT_FALSE(PathFileExists(file));
  EXPECT_FALSE(CStartWnd::GetEditorWindow()->IsThemeSaved());

  designer.Choose(theme / L"x");
  designer.Answer(L"主题文件保存成功!");
  ButtonSaveAs();
  EXPECT_TRUE(IsThemeSaved());

  designer.Choose(file);
  designer.Answer(L"主题文件已经打开!");
  ButtonOpen();
  // Windows ignores case in file names, so this replaces the contents of the saved theme itself.
  // Opening it must be refused as unfit, while the open theme keeps its path and its picture.
  theme.GetFolder().Write(L"X(QUENLO).theme", "not the same");
  designer.Choose(theme / L"X(QUENLO).theme");
  designer.Answer(L"文件不匹配.");
  ButtonOpen();
  theme.GetFolder().Write(L"text.theme", "no package");
  designer.Choose(theme / L"text.theme");
  designer.Answer(L"文件不匹配.");
  ButtonOpen();
  EXPECT_TRUE(IsThemeSaved());
  EXPECT_EQ(GetSavedMedFilePath(), file);
  EXPECT_EQ(CScreenManager::GetImagePath(L"icon_phone_id"), picture);
  EXPECT_TRUE(PathFileExists(picture));
}

TEST_F(EditorTest, AThemeForWhichThereIsNoRoomIsNotCalledUnfit) {
  ButtonNew();
  designer.Choose(Write(controls::TransparentIcon(144), L"icon.png"));
  designer.ClickOn(designer.Cell(0, 0));
  designer.Choose(theme / L"x");
  designer.Answer(L"主题文件保存成功!");
  ButtonSaveAs();
  ButtonNew();

  // The full disk comes first. In the second round the same file opens, which shows that nothing
  // was wrong with it. After the failure no path may be remembered.
  for (const bool isFull : {true, false}) {
    FailFromWrite(isFull);
    designer.Choose(theme / L"x(Quenlo).theme");
    if (isFull) designer.Answer(L"安装目录磁盘剩余空间应该预留至少50M给ririv!");
    ButtonOpen();
    EXPECT_EQ(GetSavedMedFilePath(), isFull ? L"" : theme / L"x(Quenlo).theme");
  }
}

// The program may be on a USB stick or a network disk.
TEST_F(EditorTest, AFileOfThePhoneThatIsAwayForAMomentCostsNoTheme) {
  ButtonNew();
  GetEditorServices().savePreviewImages = nullptr;  // slow to draw
  const CString icon = Write(controls::TransparentIcon(144), L"icon.png");
  // Hides the file while the button's command runs and then puts it back. A failed ASSERT_TRUE in
  // here leaves only the lambda, not the test.
  const auto without = [&](const CString& file, void (*button)()) {
    ASSERT_TRUE(MoveFile(file, file + L".away"));
    designer.Answer(L"Theme initialization failed!");
    button();
    ASSERT_TRUE(MoveFile(file + L".away", file));
  };
  const std::pair<CString, const wchar_t*> cases[] = {{GetModulePaths().controlMap, L"one"},
                                                      {GetModulePaths().colors, L"two"}};
  for (const auto& [lost, name] : cases) {
    designer.Choose(icon);
    designer.ClickOn(designer.Cell(0, 0));
    designer.Answer(L"你要保存修改过的主题文件吗 ?", L"box_btn_two");
    // The second button gives up the changes, but New then fails. The old theme must still be
    // complete, since it is saved next and its icon is looked for at the end of the round.
    without(lost, ButtonNew);
    designer.Choose(theme / name);
    designer.Answer(L"主题文件保存成功!");
    ButtonSaveAs();
    const CString file = GetSavedMedFilePath();

    ButtonNew();
    designer.Choose(file);
    without(lost, ButtonOpen);
    EXPECT_EQ(GetSavedMedFilePath(), L"") << "a save would replace a theme that nobody has seen";
    // This New succeeds and must start from nothing, so the failed attempt to open may leave no
    // files in the package folder.
    ButtonNew();
    EXPECT_TRUE(ListDirectoryTree(GetModulePaths().packageTemp).empty());

    designer.Choose(file);
    ButtonOpen();
    EXPECT_TRUE(PathFileExists(GetItemPathInPackageTemp(L"icon_phone_id"))) << "it was saved with all that it has";
  }
}

TEST_F(EditorTest, AThemeThatOpensHalfwayLeavesNothingToTheNext) {
  GetPackageState().author = L"安娜";
  theme.ChangePicture(L"icon_phone_id", PngOf(controls::TransparentIcon(144)));
  SaveThemeFile(theme / L"half.theme");
  const CString packageName = GetPackageName();
  theme.StartNew();
  ButtonNew();
  GetEditorServices().savePreviewImages = nullptr;  // slow to draw
  const CString icon = Write(controls::TransparentIcon(144), L"icon.png");

  const std::pair<CString, const wchar_t*> cases[] = {{GetModulePaths().data + L"Phone1080x1920.xml", L"one"},
                                                      {GetModulePaths().colors, L"two"}};
  for (const auto& [lost, name] : cases) {
    // The theme before has a picture and a colour of its own.
    ShowCategory(0, 0);
    designer.Choose(icon);
    designer.ClickOn(designer.Cell(0, 0));
    designer.PickColour();
    designer.ClickOn(designer.Cell(1, 0));
    ASSERT_EQ(GetColorItemList()->size(), 1u);

    // The page with the author's name is shown while the theme fails to load, so its box has to be
    // brought in step with the package state again.
    ShowCategory(0, 3);
    ASSERT_TRUE(MoveFile(lost, lost + L".away"));
    designer.Choose(theme / L"half.theme");
    designer.Answer(L"你要保存修改过的主题文件吗 ?", L"box_btn_two");
    designer.Answer(L"Theme initialization failed!");
    ButtonOpen();
    ASSERT_TRUE(MoveFile(lost + L".away", lost));
    ShowCategory(0, 3);
    CString author;
    CWnd::FromHandle(GetDlgItem(GetDlgItem(designer.Page(), 3337), 3336))->GetWindowText(author);
    EXPECT_EQ(author, GetPackageState().author) << "the page shows what a save writes";

    ShowCategory(0, 0);
    designer.Choose(icon);
    designer.ClickOn(designer.Cell(0, 1));
    designer.Choose(theme / name);
    designer.Answer(L"主题文件保存成功!");
    ButtonSave();
    // The saved file may hold only what was changed after the failure: the contacts icon, but
    // neither the phone icon nor the colour from before, and not the package name of half.theme.
    EXPECT_NE(GetPackageName(), packageName);
    ThemeFileLoader next;
    ASSERT_TRUE(next.Load(GetSavedMedFilePath()));
    ASSERT_EQ(next.GetScreenXmlDiffList().size(), 1u);
    EXPECT_EQ(std::get<VqCompImage>(next.GetScreenXmlDiffList()[0]).imageid, L"icon_contacts_id");
    EXPECT_TRUE(next.GetControlDetailsList().empty());
  }
}

TEST_F(EditorTest, WithoutItsPhoneTheEditorEndsTheProgram) {
  // A copy is needed, because SetModuleFolder changes the paths; the folder is set back at the end
  // for the tests that follow.
  const CString folder = GetModulePaths().module;
  SetModuleFolder(theme / L"nothing here");
  designer.Answer(L"Theme initialization failed!");
  EXPECT_EQ(CatchExit([] { ButtonNew(); }), 0u);
  SetModuleFolder(folder);
}

TEST_F(EditorTest, TheAuthorsNameHasNoLettersThatFilesCannotHold) {
  ButtonNew();
  ShowCategory(0, 3);
  // This refers to the live state, so each comparison sees the current author, while hint keeps
  // the text from the start.
  const CString& author = GetPackageState().author;
  const CString hint = author;
  Click(GetDlgItem(designer.Page(), 3337), {20, 10});
  EXPECT_EQ(author, hint);
  // Text that is still being composed may hold a space, although a typed one is refused. No
  // message is expected here, and only the committed text becomes the author.
  ComposeText(L"an na");
  CommitText(L"安娜");
  EXPECT_EQ(author, L"安娜");
  for (const wchar_t* refused : {L" ", L"&", L"<", L">", L"\"", L"'"}) {
    designer.Answer(L"不能输入&、<、>、\"、'、空格符号");
    TypeText(refused);
    PumpMessages();
  }
  PressKey(VK_RETURN);
  PressKey(VK_ESCAPE);
  EXPECT_EQ(author, L"安娜");
  PressKey(VK_TAB);
  TypeText(L"calm");
  EXPECT_EQ(author, L"安娜");
  EXPECT_EQ(GetPackageState().summary, L"calm");
  CommitText(
      L"湖边的黄昏，远处的房子里亮着一盏灯。云慢慢地走，小船也慢慢地走。看着这样的手机，一天的忙碌就过去了，"
      L"晚上也睡得更香。图标是按窗户的颜色画的，换到哪一页都认得出来。");
  Save("a long summary");
  // Tab leads back to the author's box. When that is emptied, the state must hold the hint again
  // and not an empty name.
  PressKey(VK_TAB);
  PressKey('A', kControl);
  PressKey(VK_DELETE);
  EXPECT_EQ(author, hint) << "also while the box is empty";
}

TEST_F(EditorTest, AnOpenedThemeKeepsItsTexts) {
  GetPackageState().author = L"安娜";
  GetPackageState().summary = L"湖边的黄昏";
  theme.ChangePicture(L"icon_launch_id", PngOf(controls::TransparentIcon(200)));
  SaveThemeFile(theme / L"x.theme");
  theme.StartNew();
  designer.Choose(theme / L"x.theme");
  ButtonOpen();
  ShowCategory(0, 3);
  Save("opened");
  // Clicking into the boxes must not count as a change, or the editor would ask to save a theme
  // that is just as it was opened.
  for (const int field : {3337, 3338}) Click(GetDlgItem(designer.Page(), field), {20, 10});
  EXPECT_EQ(GetPackageState().author, L"安娜");
  EXPECT_TRUE(CStartWnd::GetEditorWindow()->IsThemeSaved()) << "nobody has typed anything";

  PressKey(VK_END, kControl);
  // The pasted text is twice as long as allowed. Five characters are already there, so
  // kMaxThemeText - 5 of the new ones fit and the rest is cut off.
  SetClipboardText(CString(L'。', 2 * kMaxThemeText));
  PressKey('V', kControl);
  EXPECT_EQ(GetPackageState().summary, L"湖边的黄昏" + CString(L'。', kMaxThemeText - 5));
}

// Each letter is a step of the designer. Small letters undo a change, or cancel one.
TEST_F(EditorTest, NothingIsLostWithoutAQuestion) {
  ButtonNew();
  GetEditorServices().savePreviewImages = nullptr;  // slow to draw
  const CString icon = Write(controls::TransparentIcon(144), L"icon.png"),
                large = Write(controls::TransparentIcon(200), L"large.png");
  const CString thumbnail = Write(controls::SeaPhoto(276, 456), L"thumbnail.png");
  const auto change = [&](HWND cell, const CString& picture) {
    designer.Choose(picture);
    designer.ClickOn(cell);
  };
  const auto type = [&](int field, const wchar_t* text) {
    ShowCategory(0, 3);
    Click(GetDlgItem(designer.Page(), field), {20, 10});
    TypeText(text);
    Click(designer.Page(), {5, 300});
    PumpMessages();
  };
  const auto cell = [&](int index) {
    ShowCategory(0, 0);
    return designer.Cell(0, index);
  };
  const auto themeIcon = [&] {
    ShowCategory(0, 3);
    return designer.FindShown(designer.Page(), 3339);
  };
  const std::map<char, std::function<void()>> acts = {
      {'A', [&] { change(cell(0), icon); }},
      {'a', [&] { designer.Press(cell(0), designer.kDelete); }},
      {'B', [&] { change(cell(1), icon); }},
      {'b', [&] { designer.Press(cell(1), designer.kDelete); }},
      {'C',
       [&] {
         ShowCategory(0, 0);
         designer.PickColour();
         designer.ClickOn(designer.Cell(1, 0));
       }},
      {'c',
       [&] {
         ShowCategory(0, 0);
         designer.Press(designer.Cell(1, 0), designer.kDelete);
       }},
      {'I', [&] { change(themeIcon(), large); }},
      {'i', [&] { designer.Press(themeIcon(), designer.kDelete); }},
      {'T',
       [&] {
         ShowCategory(0, 3);
         designer.Choose(thumbnail);
         designer.ClickOn(GetDlgItem(designer.Phone(), 1003), {20, 10});
       }},
      {'N', [&] { type(3337, L"ann"); }},
      {'O', [&] { type(3338, L"calm"); }},
      {'n', [&] { type(3337, L""); }},
      {'E',
       [&] {
         designer.InPictureEditor(designer.Apply);
         designer.Press(cell(0), designer.kEdit);
       }},
      {'e',
       [&] {
         designer.InPictureEditor([](HWND) { PressKey(VK_ESCAPE); });
         designer.Press(cell(0), designer.kEdit);
       }},
      {'x',
       [&] {
         designer.Cancel();
         designer.ClickOn(cell(2));
       }},
      {'S',
       [&] {
         // Only the first save asks for a file name; later ones use the remembered path, so no
         // choice may be prepared for them.
         if (GetPackageState().savedThemePath.IsEmpty()) designer.Choose(theme / L"x");
         designer.Answer(L"主题文件保存成功!");
         ButtonSave();
       }},
  };
  // The flag tells whether the theme may be left without a question. Undoing is measured against
  // the last save: Aa is back at the new theme and counts as saved, but ASa removes a picture that
  // the file holds. ASBab ends without any change and is still unsaved, because the file contains
  // A.
  const struct {
    const char* acts;
    bool saved;
  } cases[] = {
      {"", true},    {"Aa", true},   {"A", false},  {"I", false},     {"T", false},   {"N", false},
      {"O", false},  {"n", true},    {"x", true},   {"AIi", false},   {"ASa", false}, {"AS", true},
      {"ASx", true}, {"ASE", false}, {"ASe", true}, {"ASBab", false}, {"Cc", true},   {"CSc", false},
  };
  for (const auto& c : cases) {
    for (const char* act = c.acts; *act; ++act) acts.at (*act)();
    EXPECT_EQ(CStartWnd::GetEditorWindow()->IsThemeSaved(), c.saved) << c.acts;
    if (!c.saved) {
      // The plus turns the lambda into a function pointer, the type that ButtonNew has in this
      // list too. A null answer closes the question without a choice, and the changes must survive
      // that.
      for (const auto leave : {ButtonNew, +[] { EXPECT_FALSE(CheckSaveStateWhenExit()); }}) {
        designer.Answer(L"你要保存修改过的主题文件吗 ?", nullptr);
        leave();
        EXPECT_FALSE(CStartWnd::GetEditorWindow()->IsThemeSaved()) << c.acts;
      }
      designer.Answer(L"你要保存修改过的主题文件吗 ?", L"box_btn_two");
    }
    // The next case needs an empty start: New drops the theme and its files, and the saved file is
    // deleted below so that S can write it afresh.
    ButtonNew();
    EXPECT_TRUE(CStartWnd::GetEditorWindow()->IsThemeSaved()) << c.acts;
    EXPECT_EQ(GetPackageState().packageName, L"") << c.acts;
    EXPECT_TRUE(ListDirectoryTree(GetModulePaths().packageTemp).empty()) << c.acts;
    DeleteFile(theme / L"x(Quenlo).theme");
  }

  acts.at('A')();
  theme.GetFolder().Write(L"other.theme", "");
  designer.Choose(theme / L"other.theme");
  designer.Answer(L"你要保存修改过的主题文件吗 ?", nullptr);
  ButtonOpen();
  EXPECT_FALSE(CStartWnd::GetEditorWindow()->IsThemeSaved());

  // After the answer "yes" the editor stays, since the file dialog may be cancelled.
  designer.Answer(L"你要保存修改过的主题文件吗 ?");
  designer.Cancel();
  EXPECT_FALSE(CheckSaveStateWhenExit());
  EXPECT_FALSE(CStartWnd::GetEditorWindow()->IsThemeSaved());
}

}  // namespace
}  // namespace morvane
