/*
 * Tests the table-driven pages in real windows, with a described phone and a theme held in memory.
 * The fixture replaces the services for pickers and questions, so a test decides what the user
 * picks and answers, and it records the notices to the preview and whether the theme counts as
 * saved. Many tests open a page, press a control by its id, and compare the theme's items with
 * their description from the start. The PageTables tests loop over GetPageTables, so they reach a
 * new table without being changed. The phone has to be set up before a page is attached, since the
 * page asks it for screens.
 */
#include "model/morvane/pages/engine/item_page.h"

#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/pages/import/page_services.h"
#include "model/morvane/pages/pages.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "model/morvane/themedata/editor_services.h"
#include "platform/files/files.h"
#include "platform/picture/testing/photo.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/writes.h"

namespace morvane {
namespace {

const std::vector<CString> kNone;

// Turns an item into one line, so that two states of a theme can be compared as texts. Of a font
// only `italic` goes in, so a font choice in a test has to change that attribute to be noticed.
CString Describe(const CControlDetails& item) {
  CString text = item.name;
  if (const auto* filler = item.GetValue<CUIFilledArea>())
    text += L" " + filler->type + L" " + filler->fillColor + L" " + filler->borderColor + L" " + filler->bitmapPath;
  if (const auto* font = item.GetValue<CTextFont>()) text += L" " + font->italic;
  if (const auto* color = item.GetValue<CColor>()) text += L" " + color->m_strValue;
  if (const auto* image = item.GetValue<VqCompImage>()) text += L" " + image->path;
  return text;
}

// All items with their values.
std::vector<CString> DescribeAll(const CVQThemeManager& theme) {
  // The set drops the categories that several rows share; otherwise one changed item would be
  // listed twice. Its fixed order also keeps two results comparable index by index.
  static const std::set<CString> categories = [] {
    std::set<CString> all;
    for (const PageTable& table : GetPageTables())
      for (const PageRow& row : table.rows) all.insert(row.category);
    return all;
  }();
  std::vector<CString> texts;
  for (const CString& category : categories)
    for (const CControlDetails& item : theme.GetControlDetails(category)) texts.push_back(Describe(item));
  return texts;
}

std::string MakeGreenPicture(CSize size) {
  return PngOf(MakePicture(size.cx, size.cy, 0xFF00FF00));
}

// A nine-patch: the picture in a frame with marks.
std::string MakeNinePatch(CSize size) {
  // The outer ring of one pixel stays transparent, and the loop fills the rest. For 464x178 the
  // green part is 462x176, and the marks are at the indices 232 (top row, middle column) and 89 *
  // 464 = 41296 (left column, middle row). In a nine-patch, marks at the top and left name the
  // part that may be stretched.
  const int width = size.cx, height = size.cy;
  std::vector<uint32_t> words(static_cast<size_t>(width) * height, 0);
  for (int y = 1; y < height - 1; ++y) std::fill_n(words.data() + y * width + 1, width - 2, 0xFF00FF00);
  for (const int at : {width / 2, height / 2 * width}) words[static_cast<size_t>(at)] = 0xFF000000;
  return PngOf(MakePicture(width, height, std::move(words)));
}

// The fixture of the page tests. Its members are made in the order of their declaration and before
// the constructor's body, which matters for `services`, `theme` and `before`.
struct ItemPageTest : testing::Test {
  ItemPageTest() {
    GetEditorServices().setThemeSaved = [this](bool saved) { isSaved = saved; };
    // The comma first records the question and then returns `answer`, so a test can set the user's
    // reply beforehand and read the text afterwards.
    GetPageServices().ask = [this](const CString& text, UINT) { return questions.push_back(text), answer; };
  }
  ~ItemPageTest() override {
    // The replaced services hold lambdas that capture `this`, so they must go before the fixture
    // does. The preview switches are reset as well, or the next test would start in the state that
    // this one chose.
    GetPageServices() = services;
    GetEditorServices() = {};
    SetPreviewSwitches({});
    ReleaseThemeStyle();
  }

  // Opens a page as the program would: it is attached first, because OnInitDialog already needs
  // the screen id and the loading needs the theme. The notices of the opening are dropped at the
  // end, so that a test counts just those that it causes itself.
  template <class Page>
  std::unique_ptr<Page> Open() {
    auto page = std::make_unique<Page>();
    page->Attach(PagePhone::GetScreen(page->GetTable()), &theme, &host);
    EXPECT_TRUE(page->Create(page->GetTable().dialog, &host));
    page->MoveWindow(0, 0, 620, 500);
    page->ShowWindow(SW_SHOW);
    PumpMessages();
    host.notices.clear();
    return page;
  }
  // Clicks on the control itself instead of sending WM_COMMAND to the page, so the control has to
  // turn the mouse input into a command. The pumping lets posted messages arrive before the test
  // looks at the result.
  void Press(CWnd& page, int id) {
    Click(page.GetDlgItem(id)->m_hWnd, {5, 5});
    PumpMessages();
  }
  int CountNotices() const {
    // Counts the refreshes since the page was opened, not since the last press. Other notices,
    // such as a switch of the screen, are left out.
    return static_cast<int>(std::count_if(host.notices.begin(), host.notices.end(), [](const auto& notice) {
      return notice.message == WM_REFRESH_SCREEN_PREVIEW;
    }));
  }
  // The items that have changed since the test began.
  std::vector<CString> GetChanges() const {
    std::vector<CString> changes;
    // Items are matched by their index, so `theme` must keep the same items in the same order as
    // when `before` was made. Assigning another theme from MakeTheme() is fine for that reason.
    const std::vector<CString> now = DescribeAll(theme);
    for (size_t i = 0; i < now.size(); ++i)
      if (now[i] != before[i]) changes.push_back(now[i]);
    return changes;
  }
  CString GetPath(const wchar_t* key) const { return GetItemImagePath(theme.GetControlDetails(L"Dialing"), key); }

  // A copy of the services from before the constructor's body sets `ask`; the destructor puts it
  // back.
  const PageServices services = GetPageServices();
  controls::TestSkin skin;
  controls::TestHost host{{640, 520}};
  PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  // Has to follow `theme`, from which it is made. It stays fixed during the test, so changes that
  // are taken back no longer count as changes.
  const std::vector<CString> before = DescribeAll(theme);
  TestFolder folder;
  // Follows the calls of setThemeSaved. It starts as true, so a test sees false only after
  // something has reported a change.
  bool isSaved = true;
  std::vector<CString> questions;
  int answer = IDOK;
};

TEST_F(ItemPageTest, ShowsTheRowsOfOneState) {
  const auto page = Open<CScreenDialingDlg>();
  const auto isSeen = [&](int id) { return page->GetDlgItem(id)->IsWindowVisible() != 0; };
  EXPECT_EQ(GetPreviewSwitches().DialActionState, 1);
  EXPECT_TRUE(isSeen(2817) && isSeen(2819) && isSeen(2816));
  EXPECT_FALSE(isSeen(2820) || isSeen(2823) || isSeen(8096));

  // The second round presses a radio button whose state is on already, so Choose returns at once.
  // The count isn't reset between the rounds, and therefore has to stay at 1. The control 2816 is
  // seen in both states, which is the case of a caption or other control that rows share.
  for (int times = 0; times < 2; ++times) {
    Press(*page, 2814);
    EXPECT_EQ(GetPreviewSwitches().DialActionState, 2);
    EXPECT_TRUE(isSeen(2820) && isSeen(1397) && isSeen(2816));
    EXPECT_FALSE(isSeen(2817) || isSeen(2823));
    EXPECT_EQ(CountNotices(), 1) << "the second click is silent";
  }
}

TEST_F(ItemPageTest, PaintsOnce) {
  const auto page = Open<CScreenDialingDlg>();
  // Painting must not make the page invalid again. If a handler did so, the update region would
  // still be there after the pumping, and the page would go on painting.
  for (int times = 0; times < 2; ++times) {
    page->Invalidate();
    page->UpdateWindow();
  }
  PumpMessages();
  CRect rest;
  EXPECT_FALSE(page->GetUpdateRect(rest));
  // Loads the same values a second time. The fields and ShowStates compare before they act, so no
  // visible child may be left with a region to repaint, which would be seen as flicker.
  page->LoadSections();
  for (CWnd* child = page->GetTopWindow(); child; child = child->GetNextWindow())
    EXPECT_FALSE(child->IsWindowVisible() && child->GetUpdateRect(rest)) << child->GetDlgCtrlID();
}

TEST_F(ItemPageTest, PictureComesAndGoes) {
  const auto page = Open<CScreenDialingDlg>();
  const CSize size(156, 102);
  CString chosen;
  GetPageServices().pick = [&](const PickerRequest& request, CWnd*) -> std::optional<PickedValue> {
    EXPECT_TRUE(request.files && !request.colors);
    EXPECT_EQ(request.size, size);
    // An empty result stands for a cancelled picker. `chosen` is filled in later, so the same
    // lambda serves for the cancelled, the failing and the successful choice.
    if (chosen.IsEmpty()) return {};
    return PickedValue{chosen, {}};
  };
  Press(*page, 1396);
  EXPECT_EQ(GetChanges(), kNone) << "cancelled";
  EXPECT_EQ(CountNotices(), 0);

  // The name ends in .png but the content is no picture. The user has to be told once, and neither
  // the items nor the saved mark may change.
  chosen = folder.Write(L"x.png", "a text");
  Press(*page, 1396);
  EXPECT_EQ(GetChanges(), kNone) << "no picture";
  EXPECT_EQ(questions, std::vector<CString>{L"转换图像失败！"});
  EXPECT_TRUE(isSaved);

  const std::string picture = MakeGreenPicture(size);
  chosen = folder.Write(L"y.png", picture);
  Press(*page, 1396);
  const CString path = GetPath(L"btn_dial_action_left_normal_image");
  std::string bytes;
  EXPECT_EQ(path, GetItemPathInPackageTemp(L"btn_dial_action_left_normal_image"));
  // A picture that already has the wanted size of 156x102 is taken byte for byte, not encoded
  // again. The theme then refers to its own copy in the package folder, not to the file that the
  // user picked.
  EXPECT_TRUE(ReadWholeFile(path, bytes) && bytes == picture);
  EXPECT_EQ(CountNotices(), 1);
  EXPECT_FALSE(isSaved);

  EXPECT_EQ(GetChanges(), std::vector<CString>{L"btn_dial_action_left_normal_image " + path});
  // The reset takes the item back to the value of the start, so the change vanishes from the list
  // rather than adding another one.
  Press(*page, 2818);
  EXPECT_EQ(GetChanges(), kNone) << "back to the phone's own";
}

// A half-transparent colour with a border: choices that are cancelled or fail leave all of it. The reset restores the
// picture of the opened theme.
TEST_F(ItemPageTest, AFillerComesBackWhole) {
  constexpr int kEdit = 2988, kReset = 2995;
  const CString key = L"launcher_folder_bg_filler";
  // The filler has values that a careless way back would lose: the fourth numbers of the two
  // colours, 40 and 70, and the border itself. The comparisons below are therefore of the whole
  // struct.
  const CUIFilledArea former{L"UI_FILLED_AREA_SINGLE_BORDER|UI_FILLED_AREA_TYPE_COLOR", L"1,2,3,40", L"4,5,6,70"};
  theme.StoreControlDetails(ItemCategory::MainMenu, {{key, CControlDetails::kFiller, former}});
  const auto getFiller = [&] {
    for (const CControlDetails& item : theme.GetControlDetails(ItemCategory::MainMenu))
      if (item.name == key) return *item.GetValue<CUIFilledArea>();
    return CUIFilledArea();
  };
  const std::string picture = MakeNinePatch({464, 178}), opened = MakeGreenPicture({464, 178});
  // The reset reads from the folder of the opened theme. The picture is put there before the page
  // opens, and its folder must exist before the file can be written.
  const CString openedPath = GetItemPathInOpenTemp(key);
  CreateDirectoryPath(FolderOf(openedPath));
  ASSERT_TRUE(ReplaceWholeFile(openedPath, opened, false));

  const auto page = Open<CMainMenuThirdDlg>();
  const CString whole = folder.Write(L"whole.png", picture),
                broken = folder.Write(L"broken.png", picture.substr(0, 400));
  const struct {
    CString path;
    bool isDiskFull;
  } cases[] = {{L"", false}, {broken, false}, {whole, true}};
  // The cases are a cancelled choice, a file that can't be read, and a good file that can't be
  // stored. In each of them a colour is shown first, so the filler has really changed and has to
  // be brought back.
  for (const auto& c : cases) {
    GetPageServices().pick = [&](const PickerRequest&, CWnd* owner) -> std::optional<PickedValue> {
      owner->SendMessage(WM_PICKER_COLOR_CHANGE, 0, RGB(7, 8, 9));
      EXPECT_FALSE(getFiller() == former);
      if (c.path.IsEmpty()) return {};
      // Set as late as possible, inside the picker, so that it is the storing of the choice that
      // fails. It is switched off right after the press, since the later reset has to write again.
      if (c.isDiskFull) FailFromWrite(1);
      return PickedValue{c.path, {}};
    };
    questions.clear();
    Press(*page, kEdit);
    FailFromWrite(0);
    EXPECT_TRUE(getFiller() == former) << ToUtf8(c.path);
    // Cancelling is silent, while a failure is told once. `questions` is cleared before each
    // press, so the count belongs to one case.
    EXPECT_EQ(questions.size(), c.path.IsEmpty() ? 0u : 1u);
  }
  EXPECT_TRUE(isSaved);
  Press(*page, kReset);
  std::string bytes;
  // The opened picture is copied into the package folder, and the filler refers to that copy.
  EXPECT_EQ(getFiller().bitmapPath, GetItemPathInPackageTemp(key));
  EXPECT_TRUE(ReadWholeFile(getFiller().bitmapPath, bytes) && bytes == opened);
}

TEST_F(ItemPageTest, PictureOfAnotherSizeIsAskedAbout) {
  const auto page = Open<CScreenTalkingDlg>();
  const CString large = folder.Write(L"large.png", PngOf(MakePicture(90, 90, 0xFF0000FF)));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{large, {}}; };
  CString edited;
  GetPageServices().editPicture = [&](const CString& path, const PictureNeeds&, CWnd* editing) {
    // The draft is a local string whose address goes with the message. SendMessage returns after
    // the page has handled it, so the string lives long enough.
    CString draft = large;
    editing->SendMessage(WM_IMAGE_EDIT_REDRAW, reinterpret_cast<WPARAM>(&draft));
    EXPECT_EQ(GetPath(L"zolt_single_mode_title_image"), large) << "the phone shows the draft";
    // `edited` is never filled, so the editor ends without a result. IDYES therefore has to leave
    // the theme as it was, although the draft was shown on the phone meanwhile.
    return edited;
  };
  // IDCANCEL stops at the question, and IDYES opens the editor, which gives nothing back. Both
  // have to end without a change; IDNO below is the answer that scales the picture.
  for (const int button : {IDCANCEL, IDYES}) {
    answer = button;
    Press(*page, 2825);
    EXPECT_EQ(GetChanges(), kNone) << button;
  }
  EXPECT_EQ(questions.front(), L"图片尺寸为90x90,大小不匹配，适合大小为480x140\n\n是:手工编辑图片\n\n否:默认设置");
  answer = IDNO;
  Press(*page, 2825);
  const SharedPixels scaled = GetFilePicture(GetPath(L"zolt_single_mode_title_image"));
  ASSERT_TRUE(scaled);
  // The square of 90x90 is stretched to the wanted 480x140, without keeping its proportions.
  EXPECT_EQ(CSize(scaled->width, scaled->height), CSize(480, 140));
}

TEST_F(ItemPageTest, APhotoCountsAsItsPhotographerSawIt) {
  PictureNeeds needs;
  needs.size = {60, 40};
  const CString photo = folder.Write(L"x.jpg", PhotoOf(MakePicture(60, 40, 0xFF00FF00), 6));
  // A picture of another size than 60x40 would lead to a question. That none is asked shows that
  // the photo counts as 60x40.
  EXPECT_FALSE(MakeItemPicture({photo, {}}, needs, nullptr).empty());
  EXPECT_EQ(questions, kNone);
}

// Also where one picture is cut for several items.
TEST_F(ItemPageTest, ThePictureEditorShowsThePhone) {
  const auto page = Open<CScreenPopupBrightDlg>();
  const CString large = folder.Write(L"large.png", PngOf(MakePicture(90, 90, 0xFF0000FF)));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{large, {}}; };
  answer = IDYES;
  int shown = 0;
  GetPageServices().editPicture = [&](const CString& path, const PictureNeeds&, CWnd* editing) {
    // Cleared right before the message, so that `shown` counts what this one draft causes. The
    // host plays the editor's window here: its handle goes along as LPARAM, and it is the one to
    // get WM_IMAGE_EDIT_REDRAW_DONE.
    host.notices.clear();
    editing->SendMessage(WM_IMAGE_EDIT_REDRAW, reinterpret_cast<WPARAM>(&path), reinterpret_cast<LPARAM>(host.m_hWnd));
    shown = static_cast<int>(
        std::ranges::count(host.notices, UINT{WM_IMAGE_EDIT_REDRAW_DONE}, &controls::TestHost::Notice::message));
    return CString();
  };
  page->SendMessage(WM_COMMAND, 1788);
  EXPECT_EQ(shown, 1);
  // The editor returned an empty path, so the items that were cut from the draft have to be back
  // as they were.
  EXPECT_EQ(GetChanges(), kNone);
}

TEST_F(ItemPageTest, AnimationsAreSpokenOf) {
  const CString animation = folder.Write(L"x.gif", GetPictureSample("gif").Text());
  PictureNeeds needs;
  needs.size = {60, 40};
  answer = IDNO;
  EXPECT_FALSE(MakeItemPicture({animation, {}}, needs, nullptr).empty());
  // Two questions: one comes before the notice about the first frame, and the notice is the last.
  // IDNO lets the conversion go on, so a picture comes out.
  ASSERT_EQ(questions.size(), 2u);
  EXPECT_EQ(questions.back(), L"转换GIF动画时将只保存动画的第一帧。");

  needs.kind = PictureKind::kGif;
  // Where the item itself is a GIF, the animation isn't converted, and the result is empty. The
  // count goes from 2 to 3, as `questions` is not cleared in between.
  EXPECT_TRUE(MakeItemPicture({animation, {}}, needs, nullptr).empty());
  ASSERT_EQ(questions.size(), 3u);
  // Find gives -1 if the sentence is missing and 0 if the text starts with it, so this also
  // demands some words before it.
  EXPECT_GT(questions.back().Find(L"请打开相应GIF编辑工具编辑该图片。"), 0);
}

// The attributes `isactive` and `loadtype` of a picture in the phone's description decide this, not its `style`.
TEST_F(ItemPageTest, APhoneCanForbidChanges) {
  constexpr int kImport = 1136;  // of the list's background
  const struct {
    const char* picture;
    // The attributes work together: isactive='16' allows changes by itself and forbids them with
    // loadtype='OnDemand', while the same loadtype without isactive forbids nothing.
    bool isEnabled;
  } cases[] = {
      {"style='128'", true},
      {"style='131200' loadtype='OnDemand'", true},
      {"isactive='0'", true},
      {"isactive='128'", false},
      {"isactive='16'", true},
      {"isactive='16' loadtype='OnDemand'", false},
      {"isactive='130' loadtype='ONDEMAND'", true},
  };
  for (const auto& c : cases) {
    // The phone is set up before the page is attached and created, as the page takes its rules
    // from the phone's description. Both are made anew for each case.
    const TestPhone some(
        std::string("<SCREEN SCRID='MMI_SCRCATEGORY_ID'><CONTROLSET NAME='COMMON_CONTROL_SET'>"
                    "<CONTROL NAME='INLINE_LIST_MENU'><IMAGE imageid='INLINE_LIST_MENU_FILLEDAREA_ID' ") +
        c.picture + "/></CONTROL></CONTROLSET></SCREEN>");
    CSubMenuInlineListDlg page;
    page.Attach(page.GetTable().screen, &theme, nullptr);
    ASSERT_TRUE(page.Create(page.GetTable().dialog, &host));
    EXPECT_EQ(page.GetDlgItem(kImport)->IsWindowEnabled() != 0, c.isEnabled) << c.picture;
  }
}

TEST_F(ItemPageTest, ColourIsSeenWhileItIsChosen) {
  const auto page = Open<CScreenDialingDlg>();
  bool takes = false;
  GetPageServices().pick = [&](const PickerRequest& request, CWnd* owner) -> std::optional<PickedValue> {
    EXPECT_TRUE(request.colors && !request.files);
    // Holds for both presses. At the second one it shows that the cancelled colour is gone from
    // the item too, not just from the screen.
    EXPECT_EQ(request.color, RGB(10, 20, 30));
    owner->SendMessage(WM_PICKER_COLOR_CHANGE, 0, RGB(1, 2, 3));
    EXPECT_EQ(GetItemColor(theme.GetControlDetails(L"Dialing"), L"zolt_dial_text_color"), RGB(1, 2, 3));
    // A colour that is merely shown changes the items but not the saved mark. Otherwise a
    // cancelled choice would leave a theme that seems to need saving.
    EXPECT_TRUE(isSaved);
    if (!takes) return {};
    return PickedValue{{}, RGB(4, 5, 6)};
  };
  Press(*page, 1395);
  EXPECT_EQ(GetChanges(), kNone) << "cancelled";
  EXPECT_TRUE(isSaved);
  // The first refresh shows 1, 2, 3 on the phone, and the second takes it away when the picker is
  // cancelled.
  EXPECT_EQ(CountNotices(), 2) << "the colour, and back";

  takes = true;
  // This is another control than before, and it has to offer the same colour and change the same
  // item.
  Press(*page, 2811);
  const std::vector<CString> after = {L"zolt_dial_text_color 4, 5, 6"};
  EXPECT_EQ(GetChanges(), after);
  EXPECT_FALSE(isSaved);
  Press(*page, 1412);
  EXPECT_EQ(GetChanges(), after) << "a colour has no file to go back to";
}

TEST_F(ItemPageTest, TheFirstColourOfThePickerCanReplaceAPicture) {
  const auto page = Open<CSubmenuForThickDlg>();
  GetPageServices().pick = [](const PickerRequest& request, CWnd* owner) {
    // The second colour is the one that the picker opened with. After the first it is a real
    // choice: the result equals request.color, yet the picture has to give way. A picker that
    // returns request.color without having shown anything is no choice; EveryRowDoesWhatItSays
    // checks that with keepColor.
    for (const COLORREF color : {RGB(1, 2, 3), request.color}) owner->SendMessage(WM_PICKER_COLOR_CHANGE, 0, color);
    return PickedValue{{}, request.color};
  };
  Press(*page, 1293);
  const ThemeItems items = theme.GetControlDetails(ItemCategory::SubMenu);
  EXPECT_EQ(GetItemImagePath(items, L"menuitem_thick_highlight_filler"), L"");
  EXPECT_FALSE(isSaved);
}

TEST_F(ItemPageTest, TheFieldOfAPictureInPartsBelongsToItsLastPart) {
  const auto page = Open<CScreenPopupBrightDlg>();
  // Several items share one field here. GetControlByKey finds it by the last key, and the key of
  // another part gives null, not the shared field.
  EXPECT_EQ(page->GetControlByKey(L"popup_center_bright_image", ValuePart::kFillColor), page->GetDlgItem(1787));
  EXPECT_FALSE(page->GetControlByKey(L"popup_top_bright_image", ValuePart::kFillColor));
}

TEST_F(ItemPageTest, AnItemIsMarkedWhileTheMouseIsOverItsFieldOrButton) {
  const auto page = Open<CScreenDialingDlg>();
  for (const int id : {2817, 1396}) {
    MoveMouse(*page->GetDlgItem(id), {5, 5});
    // The mark isn't expected at once after the mouse has moved, so messages are pumped until it
    // is there. The same goes for its removal after the mouse has left for the host.
    EXPECT_TRUE(PumpUntil([] { return GetSelection().controlType == ControlType::BTN_DIAL_ACTION_LEFT; })) << id;
    MoveMouse(host, {2, 2});
    EXPECT_TRUE(PumpUntil([] { return GetSelection().controlType == 0; })) << id;
  }
}

// Adds a way to press a control and get back what it offered and changed. This Press hides the one
// of ItemPageTest, so tests of this fixture can't call the shorter form without naming the base.
struct PageTables : ItemPageTest {
  // What a click on a control offers, and the items that it changes: `live` during a preview of a colour, `items` in
  // the end.
  struct Answer {
    CString offer = L"-", picture = L"-", live = L"-", items = L"-";
  };
  Answer Press(CItemPage& page, const CString& category, int id) {
    const ThemeItems former = theme.GetControlDetails(category);
    // Compares with the items of this one category from before the press, not with `before`. The
    // result is a list of names with commas, or L"-" for no change.
    const auto listChanges = [&] {
      CString names;
      const ThemeItems items = theme.GetControlDetails(category);
      for (size_t i = 0; i < items.size(); ++i)
        if (Describe(items[i]) != Describe(former[i])) names += (names.IsEmpty() ? L"" : L",") + items[i].name;
      return names.IsEmpty() ? CString(L"-") : names;
    };
    Answer answer;
    GetPageServices().pick = [&](const PickerRequest& request, CWnd* owner) -> std::optional<PickedValue> {
      if (answer.offer != L"-") return {};  // some rows ask twice
      answer.offer = !request.colors ? L"picture" : request.files ? L"both" : L"colour";
      answer.picture = FindPicture(page.GetScreenId(), request.maxBytes);
      // The colour is sent before `live` is taken, so `live` names the items that follow the
      // preview. They may be fewer than those in `items`.
      if (request.colors) owner->SendMessage(WM_PICKER_COLOR_CHANGE, 0, RGB(1, 2, 3));
      answer.live = listChanges();
      return PickedValue{{}, RGB(4, 5, 6)};  // where a picture is wanted, it becomes one
    };
    GetPageServices().chooseFont = [&](CTextFont font, CWnd*) {
      answer.offer = L"font";
      font.italic = L"1";
      return std::optional(font);
    };
    // An id of 0 means that the row has no such control, and the answer then keeps its L"-"
    // values.
    if (id) page.SendMessage(WM_COMMAND, static_cast<WPARAM>(id));
    answer.items = listChanges();
    // Puts the category back, so that the next control is pressed on the same items. The answer
    // doesn't depend on the order of the presses.
    if (answer.items != L"-") theme.StoreControlDetails(category, former);
    return answer;
  }

  // Finds a picture by `maxsize`, which is different for each picture of a screen.
  static CString FindPicture(const CString& screenId, int maxBytes) {
    for (const CControlSet& set : CScreenManager::LoadScreenDetails(screenId).controlSets)
      for (const CControl& control : set.controlList)
        for (const VqCompImage& image : control.images)
          if (_wtoi(image.maxsize) == maxBytes) return GetControlTypeName(control.type) + L" " + image.imageid;
    return L"-";
  }
};

// For every kind of row: a choice changes only the row's items, cancelling changes nothing, and a picture can be reset.
TEST_F(PageTables, EveryRowDoesWhatItSays) {
  const CString popup = folder.Write(L"popup.png", PngOf(MakePicture(435, 143, 0xFF00FF00)));
  const CString largePopup = folder.Write(L"large.png", PngOf(MakePicture(435, 217, 0xFF00FF00)));
  const auto writePicture = [&](const PageRow& row) {
    const CSize size = GetPictureSize(row);
    return row.kind == PageRow::filler ? folder.Write(L"x.9.png", MakeNinePatch(size))
                                       : folder.Write(L"x.png", MakeGreenPicture(size));
  };
  // Takes the colour that the picker opened with, without ever showing another one. A picker for
  // pictures is cancelled instead.
  decltype(PageServices::pick) keepColor = [](const PickerRequest& request, CWnd*) -> std::optional<PickedValue> {
    if (request.files) return {};
    return PickedValue{{}, request.color};
  };
  theme.RefreshAllScreens();
  // Taken after the screens are refreshed. Below it is assigned to `theme` after each control, so
  // the pages go on pointing to the same object while its items start afresh.
  const CVQThemeManager fresh = theme;
  for (const PageTable& table : GetPageTables()) {
    const auto opened = MakeItemPage(table.name);
    CItemPage& page = *opened;
    page.Attach(PagePhone::GetScreen(table), &theme, nullptr);
    ASSERT_TRUE(page.Create(table.dialog, &host));
    page.LoadSections();
    for (const PageRow& row : table.rows) {
      const std::vector<CString> keys = CStringHelper::Split(row.keys, L",");
      if (keys.empty() || row.kind == PageRow::integer) continue;
      // The row's state has to be on: rows can share a control, and OnCommand asks those that are
      // on first.
      if (row.state.which) row.state.TurnOn();
      for (const int button : {row.value, row.button}) {
        const Offer offer = button == row.value ? row.onValue : row.onButton;
        // A field and a button with the same offer are tried once, by the field. A field with
        // another offer than its button gets a round of its own.
        const bool isSame = button == row.value && row.button && offer == row.onButton;
        if (button == 0 || offer == Offer::nothing || isSame) continue;
        SCOPED_TRACE(ToUtf8(table.name) + " " + ToUtf8(row.keys) + " " + std::to_string(button));
        bool takes = false;
        bool isAsked = false;
        GetPageServices().pick = [&](const PickerRequest& request, CWnd* owner) -> std::optional<PickedValue> {
          if (request.colors) owner->SendMessage(WM_PICKER_COLOR_CHANGE, 0, RGB(1, 2, 3));
          // `previewed` can be larger than the number of keys. With 2 keys and a value of 5 it is
          // 2 items that have to change during the preview, and without colours it is none.
          const size_t live = request.colors ? std::min<size_t>(row.previewed, keys.size()) : 0;
          // std::exchange returns the former value, so the check runs at the first request of a
          // press and is left out at the second, when the items may already have changed.
          if (!std::exchange(isAsked, true)) {  // some rows ask twice
            EXPECT_EQ(GetChanges().size(), live) << "while the user chooses";
          }
          if (!takes) return {};
          // A row that takes both a colour and a picture gets the colour; files are given to rows
          // that take nothing else.
          if (request.colors) return PickedValue{{}, RGB(4, 5, 6)};
          // For rows that cut one picture into parts: two keys get the one of 435x143, and other
          // numbers of keys the taller one of 435x217.
          if (row.cut[0]) return PickedValue{keys.size() == 2 ? popup : largePopup, {}};
          return PickedValue{writePicture(row), {}};
        };
        GetPageServices().chooseFont = [&](CTextFont font, CWnd*) -> std::optional<CTextFont> {
          font.italic = L"1";
          return takes ? std::optional(font) : std::nullopt;
        };
        const auto press = [&] {
          // Each press begins with its first request again, so that the live check runs for it.
          isAsked = false;
          page.SendMessage(WM_COMMAND, static_cast<WPARAM>(button));
        };
        press();
        EXPECT_EQ(GetChanges(), kNone) << "cancelled";
        // Exchanges the two pickers for a single press. The second swap brings back the one above,
        // which is needed for the choice that is taken.
        GetPageServices().pick.swap(keepColor);
        press();
        EXPECT_EQ(GetChanges(), kNone) << "the colour that is there, half transparent or below a picture";
        GetPageServices().pick.swap(keepColor);
        takes = true;
        press();
        // The number of changed items equals the number of keys, so the row has reached its own
        // items. More would mean that it touches others, and fewer that it forgets some.
        EXPECT_EQ(GetChanges().size(), keys.size());
        EXPECT_EQ(questions, kNone);
        if (row.reset) page.SendMessage(WM_COMMAND, static_cast<WPARAM>(row.reset));
        const bool isPicture = offer != Offer::color;
        // A choice that can only be a colour has no file to return to, so its reset isn't checked
        // here. Rows made by RemovablePictureRow are not held to this either.
        if (isPicture && row.reset && row.make != &MakeRow<RemovablePictureRow>) {
          EXPECT_EQ(GetChanges(), kNone) << "taken back";
        }
        theme = fresh;
      }
    }
  }
}

// Each state shows its own rows only, and notifies the phone once.
TEST_F(PageTables, EveryStateHasItsRows) {
  const auto test = [&](const PageTable& table, CWnd* preview) {
    // The switches are shared by the pages, so without this a table would start in the state that
    // the last one left.
    SetPreviewSwitches({});
    const auto opened = MakeItemPage(table.name);
    CItemPage& page = *opened;
    page.Attach(PagePhone::GetScreen(table), &theme, preview);
    ASSERT_TRUE(page.Create(table.dialog, &host));
    page.ShowWindow(SW_SHOW);
    for (const PageRadio& radio : table.radios) {
      SCOPED_TRACE(ToUtf8(table.name) + " " + std::to_string(radio.id));
      // Worked out before the click: without a preview, or if the state is on already, nothing is
      // to be sent. Otherwise the two clicks below give one notice, since the second finds the
      // state on.
      const size_t expected = !preview || radio.state.IsOn() ? 0 : 1;
      host.notices.clear();
      for (int times = 0; times < 2; ++times) page.SendMessage(WM_COMMAND, static_cast<WPARAM>(radio.id));
      EXPECT_EQ(host.notices.size(), expected);
      EXPECT_TRUE(page.IsDlgButtonChecked(radio.id));
      if (*radio.screen) {
        EXPECT_EQ(page.GetScreenId(), radio.screen);
      }
      for (const PageRow& row : table.rows) {
        if (!row.state.which) continue;
        // IsWindowVisible is also false for a child of a hidden page, which is why the page is
        // shown above.
        EXPECT_EQ(page.GetDlgItem(row.value)->IsWindowVisible() != 0, row.state.IsOn()) << row.value;
      }
    }
  };
  // The second call has no window to notify. The states, screens and rows have to change in the
  // same way.
  for (const PageTable& table : GetPageTables()) test(table, &host), test(table, nullptr);
}

// Writes a line about each row into build/check/item_pages/rows.txt.
TEST_F(PageTables, EveryRowIsListed) {
  constexpr wchar_t tab = L'\t';
  std::wostringstream list;
  list << L"page\tdialog\tcaption\titems\tcategory\tcontrols\tsize\tpicture\tvalue\tbutton\tlive\treset\tseen\n";
  for (const PageTable& table : GetPageTables()) {
    // The theme is made from the span of this one table, so the list for a page doesn't depend on
    // the other tables.
    theme = PagePhone::MakeTheme({&table, 1});
    theme.RefreshAllScreens();
    const auto opened = MakeItemPage(table.name);
    CItemPage& page = *opened;
    page.Attach(PagePhone::GetScreen(table), &theme, nullptr);
    ASSERT_TRUE(page.Create(table.dialog, &host));
    for (const PageRow& row : table.rows) {
      if (row.state.which) row.state.TurnOn();
      // Needed after TurnOn: changing the state by itself neither fills the row nor shows its
      // controls.
      page.LoadSections();
      const auto getText = [&page](int id) {
        CString text;
        if (id) page.GetDlgItem(id)->GetWindowText(text);
        return text;
      };
      CString controls;
      for (const int id : {row.caption, row.value, row.button, row.reset, row.size}) {
        ASSERT_TRUE(id == 0 || page.GetDlgItem(id)) << ToUtf8(table.name) << " " << id;
        controls += (controls.IsEmpty() ? L"" : L"/") + (id ? CString(std::to_wstring(id)) : CString(L"-"));
      }
      const Answer value = Press(page, row.category, row.value), button = Press(page, row.category, row.button);
      const ThemeItems items = theme.GetControlDetails(row.category);
      // Puts another value into the items before the reset is pressed, since a reset of fresh
      // items could change nothing and would be listed as L"-". The former items are stored again
      // right after.
      ThemeItems worn = items;
      for (CControlDetails& item : worn) WriteItemValue(item, L"7,8,9", ValuePart::kBitmapPath);
      theme.StoreControlDetails(row.category, worn);
      const Answer reset = Press(page, row.category, row.reset);
      theme.StoreControlDetails(row.category, items);
      // The page's window is not shown in this test, so the style of the control is read instead
      // of IsWindowVisible, which would be false for all rows.
      const bool isSeen = page.GetDlgItem(row.value ? row.value : row.button)->GetStyle() & WS_VISIBLE;
      // Takes the answer of the button, and that of the field if the button had none. The pointer
      // to a member lets one lambda serve for items, picture and live.
      const auto either = [&](CString Answer::*what) { return button.*what == L"-" ? value.*what : button.*what; };
      list << table.name << tab << table.dialog << tab << getText(row.caption) << tab << either(&Answer::items) << tab
           << row.category << tab << controls << tab << getText(row.size) << tab << either(&Answer::picture) << tab
           << value.offer << tab << button.offer << tab << either(&Answer::live) << tab << reset.items << tab
           << (isSeen ? L"seen" : L"hidden") << L"\n";
    }
  }
  CreateDirectoryPath(ToInnerPath(ITEM_PAGES_FOLDER));
  EXPECT_TRUE(ReplaceWholeFile(ToInnerPath(ITEM_PAGES_FOLDER "/rows.txt"), ToUtf8(list.str()), false));
}

// While the mouse is over a row, the phone shows a red frame around its item.
TEST_F(PageTables, EveryRowIsMarkedOnThePhone) {
  theme.RefreshAllScreens();
  const CLCDSize size = CScreenManager::GetCurrentLCDSize();
  // The size and model of the phone are set before the creator draws, as for the program's own
  // preview.
  CCategoryScreenCreator::SetLcdSize(size.width, size.height, size.model);
  CCategoryScreenCreator creator;
  CImage screen;
  const auto isMarked = [&](const CItemPage& page) {
    DrawPhonePicture(creator, page.GetScreenId(), 0, screen);
    const SharedPixels seen = screen.GetPixels();
    // The mask drops the alpha byte, so pure red counts with any opacity. A theme with such red in
    // its pictures would spoil the test, which the last check of a page would show.
    return std::ranges::any_of(seen->words, [](uint32_t word) { return (word & 0xFFFFFF) == 0xFF0000; });
  };
  for (const PageTable& table : GetPageTables()) {
    const auto opened = MakeItemPage(table.name);
    CItemPage& page = *opened;
    page.Attach(PagePhone::GetScreen(table), &theme, nullptr);
    ASSERT_TRUE(page.Create(table.dialog, &host));
    page.ShowWindow(SW_SHOW);
    for (const PageRow& row : table.rows) {
      if (row.state.which) row.state.TurnOn();
      page.LoadSections();
      const CWnd* const value = row.value && *row.keys ? page.GetDlgItem(row.value) : nullptr;
      // Rows without a field, without items, or with a field that isn't seen have no place to
      // point at.
      if (!value || !value->IsWindowVisible() || row.kind == PageRow::integer) continue;
      CRect place;
      value->GetWindowRect(place);
      // GetWindowRect gives screen coordinates, and those are what the page expects, so the centre
      // is passed on as it is.
      page.HighlightItemAtPoint(place.CenterPoint());
      EXPECT_TRUE(isMarked(page)) << ToUtf8(table.name) << " " << ToUtf8(row.keys);
    }
    // Pointing away from the rows has to remove the frame again. Without this check a red that is
    // always in the picture would let the rows pass.
    page.HighlightItemAtPoint({});
    EXPECT_FALSE(isMarked(page)) << ToUtf8(table.name);
  }
}

// Also if the former phone was used in the other orientation.
TEST_F(ItemPageTest, AScreenThatThePhoneLacksCannotBeChosen) {
  const struct {
    CString screen;
    // In both cases one radio button's screen exists and the other's doesn't. In the second, the
    // state left by the first case asks for a screen that this phone lacks; EnableScreenRadios
    // then disables that button and moves the page to the other screen.
    int radio, other;
  } cases[] = {{L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID", 1716, 1717},
               {L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID", 1717, 1716}};
  for (const auto& c : cases) {
    const TestPhone some("<SCREEN SCRID='" + ToUtf8(c.screen) + "'/>");
    CMessageDetailDlg page;
    page.Attach(&theme, &host);
    ASSERT_TRUE(page.Create(page.GetDialog(), &host));
    EXPECT_EQ(page.GetScreenId(), c.screen);
    EXPECT_TRUE(page.IsDlgButtonChecked(c.radio) && page.GetDlgItem(c.radio)->IsWindowEnabled());
    EXPECT_FALSE(page.GetDlgItem(c.other)->IsWindowEnabled());
  }
}

TEST_F(ItemPageTest, SomeRowsNeedAPhoneThatHasThem) {
  // The page is a temporary that lives until the call is over, so each check opens a new one on
  // the phone of that moment.
  const auto isSeen = [&](auto&& page, int id) {
    page.Attach(page.GetTable().screen, &theme, nullptr);
    EXPECT_TRUE(page.Create(page.GetTable().dialog, &host));
    page.ShowWindow(SW_SHOW);
    return page.GetDlgItem(id)->IsWindowVisible() != 0;
  };
  const auto makeScreen = [](const char* id, const std::string& control) {
    return std::string("<SCREEN SCRID='") + id + "'><CONTROLSET NAME='COMMON_CONTROL_SET'>" + control +
           "</CONTROLSET></SCREEN>";
  };
  const int date = 1107, time = 1108, bar = 1153, background = 1054;
  {
    // This phone has a bar with a time but no date, so the rows for the bar and the time are seen
    // and the one for the date is not. The inner block ends this phone before the next one is
    // made.
    const TestPhone some(
        makeScreen("MMI_SCRCATEGORY16_ID", "<CONTROL NAME='DATE_TIME_BAR'><STRING id='time'/></CONTROL>") +
        makeScreen("MMI_SCRCATEGORY_ID", "<CONTROL NAME='INLINE_LIST_MENU' style='1'/>"));
    EXPECT_TRUE(isSeen(CInputBoxDialerDlg(), time) && isSeen(CInputBoxDialerDlg(), bar));
    EXPECT_FALSE(isSeen(CInputBoxDialerDlg(), date));
    EXPECT_TRUE(isSeen(CSubMenuInlineListDlg(), background));
  }
  // The list is still there but with another style, and that alone hides the row of its
  // background.
  const TestPhone none(makeScreen("MMI_SCRCATEGORY_ID", "<CONTROL NAME='INLINE_LIST_MENU' style='3'/>"));
  EXPECT_FALSE(isSeen(CInputBoxDialerDlg(), time) || isSeen(CInputBoxDialerDlg(), bar));
  EXPECT_FALSE(isSeen(CSubMenuInlineListDlg(), background));
}

TEST_F(ItemPageTest, TheBorderOfTheTimeComesBackAsItWas) {
  const auto page = Open<CTabIdleScreenDigitalDlg>();
  // What the item holds when the border is switched off. It differs from the theme's own value, so
  // the row has to remember the former colour to bring it back.
  const std::vector<CString> none = {L"idle_scr_time_border_color 0,0,255"};
  const auto isUsable = [&] { return page->GetDlgItem(1027)->IsWindowEnabled() != 0; };
  EXPECT_TRUE(isUsable());
  Press(*page, 1503);
  EXPECT_EQ(GetChanges(), none);
  EXPECT_FALSE(isUsable());
  // The same control again: the remembered colour returns, and the field can be used again. The
  // two presses account for the two notices.
  Press(*page, 1503);
  EXPECT_EQ(GetChanges(), kNone);
  EXPECT_TRUE(isUsable());
  EXPECT_EQ(CountNotices(), 2);

  Press(*page, 1503);
  // The border is off when the window closes. The new page has never seen the former colour, so it
  // can't take it from there.
  page->DestroyWindow();
  const auto next = Open<CTabIdleScreenDigitalDlg>();
  EXPECT_FALSE(next->GetDlgItem(1027)->IsWindowEnabled()) << "a theme without the border";
  // Switching on without a remembered colour leaves the value as it is and just makes the field
  // usable, so that the user can choose one.
  Press(*next, 1503);
  EXPECT_EQ(GetChanges(), none) << "no colour is known yet";
  EXPECT_TRUE(next->GetDlgItem(1027)->IsWindowEnabled());

  // Switches the border off on this page, and then the theme changes beneath it. LoadSections has
  // to read the new border as on; with the old state kept, the last press would switch it on
  // instead of off.
  Press(*next, 1503);
  theme = PagePhone::MakeTheme();
  next->LoadSections();
  Press(*next, 1503);
  EXPECT_EQ(GetChanges(), none) << "another theme was opened, which has a border";
}

TEST_F(ItemPageTest, AnIconIsChosenFromTheList) {
  theme.RefreshAllScreens();
  const auto page = Open<CMainMenuThirdDlg>();
  const auto select = [&](int icon) { page->SendMessage(WM_PREVIEW_ITEM_SELECTED, static_cast<WPARAM>(icon)); };
  // None of these may send a notice, and -1 also has to get through the rows unharmed, since
  // WPARAM is unsigned and the page casts it back to int.
  for (const int icon : {-1, 0, 3}) select(icon);
  EXPECT_TRUE(host.notices.empty());
  select(2);
  EXPECT_EQ(host.notices.size(), 1u);
  EXPECT_EQ(host.notices.front().message, WM_SHOW_PREVIEW_ITEM);

  const CString picture = folder.Write(L"x.png", MakeGreenPicture({81, 84}));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{picture, {}}; };
  page->SendMessage(WM_COMMAND, 2981);
  // The name is read from the theme's style after the choice, so the test checks that the picture
  // went to the icon that was selected and to no other item.
  const CString key = GetThemeStyle()->launcherIcons[33].itemName;
  EXPECT_EQ(GetChanges(), std::vector<CString>{key + L" " + GetItemPathInPackageTemp(key)});
}

TEST_F(ItemPageTest, PicturesOfThePhonesScreensChangeToo) {
  const auto page = Open<CTabIconBar>();
  // This path is kept by CScreenManager and not by the theme's items, so GetChanges wouldn't
  // notice it. It is remembered here to compare with after the reset.
  const CString own = CScreenManager::GetImagePath(L"TAB_ICON_HILIT");
  CString picture;
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) -> std::optional<PickedValue> {
    return PickedValue{picture, {}};
  };
  // `picture` is still empty, so the picker returns a value without a path. That has to count like
  // a cancelled choice: same path, no notice, still saved.
  page->SendMessage(WM_COMMAND, 1396);
  EXPECT_EQ(CScreenManager::GetImagePath(L"TAB_ICON_HILIT"), own);
  EXPECT_TRUE(isSaved && CountNotices() == 0);
  picture = folder.Write(L"x.png", MakeGreenPicture({45, 31}));
  page->SendMessage(WM_COMMAND, 1396);
  EXPECT_EQ(CScreenManager::GetImagePath(L"TAB_ICON_HILIT"), GetItemPathInPackageTemp(L"TAB_ICON_HILIT"));
  EXPECT_TRUE(!isSaved && CountNotices() == 1);
  page->SendMessage(WM_COMMAND, 1397);
  EXPECT_EQ(CScreenManager::GetImagePath(L"TAB_ICON_HILIT"), own);
}

// Another theme is opened while the page is open, with pictures of the same names.
TEST_F(ItemPageTest, AnotherThemeKeepsItsOwnPictures) {
  const auto page = Open<CTabIconBar>();
  const CString key = L"TAB_ICON_HILIT", path = GetItemPathInPackageTemp(key), opened = GetItemPathInOpenTemp(key);
  const std::string theirs = PngOf(MakePicture(45, 31, 0xFFFF0000));
  // The picture goes to both places: the package folder, where the theme in use has it, and the
  // folder of the opened theme, from which a reset takes it.
  for (const CString& file : {path, opened}) {
    CreateDirectoryPath(FolderOf(file));
    ASSERT_TRUE(ReplaceWholeFile(file, theirs, false));
  }
  CScreenManager::SetImagePath(key, path);

  const CString draft = folder.Write(L"x.png", MakeGreenPicture({45, 31}));
  bool takes = false;
  GetPageServices().pick = [&](const PickerRequest&, CWnd* owner) -> std::optional<PickedValue> {
    owner->SendMessage(WM_IMAGE_EDIT_REDRAW, reinterpret_cast<WPARAM>(&draft));
    // During the choice the path points to the draft. The file in the package folder is to be
    // written only when the choice is taken.
    EXPECT_EQ(CScreenManager::GetImagePath(key), draft);
    if (!takes) return {};
    return PickedValue{draft, {}};
  };
  // Checks the path at each reading. It is the same before the choice, after it and after the
  // reset, so only the bytes can tell whose picture it is.
  const auto read = [&] {
    std::string bytes;
    EXPECT_EQ(CScreenManager::GetImagePath(key), path);
    EXPECT_TRUE(ReadWholeFile(path, bytes));
    return bytes;
  };
  page->SendMessage(WM_COMMAND, 1396);
  EXPECT_TRUE(read() == theirs) << "cancelled";
  takes = true;
  page->SendMessage(WM_COMMAND, 1396);
  EXPECT_FALSE(read() == theirs);
  page->SendMessage(WM_COMMAND, 1397);
  EXPECT_TRUE(read() == theirs) << "taken back";
}

// The same page object gets a new window after the first was destroyed.
TEST_F(ItemPageTest, APageCanBeCreatedAgain) {
  using controls::operator==;
  const auto check = [&](CDialog& page, UINT number) {
    // Both windows get the same size and are drawn completely before the picture is taken, so a
    // difference can come only from what the first window left in the page object.
    const auto open = [&] {
      EXPECT_TRUE(page.Create(number, &host));
      page.MoveWindow(0, 0, 620, 300);
      page.ShowWindow(SW_SHOW);
      PumpMessages();
      return Look(page.m_hWnd);
    };
    const Surface first = open();
    page.DestroyWindow();
    // Controls or rows left from the first window would be bound to a window that is gone.
    // OnInitDialog drops them, and the second window has to look the same.
    EXPECT_TRUE(open() == first) << page.GetRuntimeClass()->m_lpszClassName;
  };
  for (const wchar_t* const name : {L"CSubMenuListDlg", L"CMainMenuThirdDlg", L"CTabBarDlg1", L"CTabToneDlg",
                                    L"CTabExtraCompDlg", L"CTabThemeMiniatureIconlDlg"}) {
    const auto page = MakeItemPage(name);
    page->Attach(PagePhone::GetScreen(page->GetTable()), &theme, nullptr);
    check(*page, page->GetDialog());
  }
  for (const CRuntimeClass* const category : {RUNTIME_CLASS(CTabDialScreenDlg), RUNTIME_CLASS(CTabInputBoxDlg)}) {
    // CreateObject returns a plain object pointer that the caller owns, hence the cast and the
    // unique_ptr.
    const std::unique_ptr<CCategoryPage> page(static_cast<CCategoryPage*>(category->CreateObject()));
    page->Attach(&theme, nullptr);
    check(*page, page->GetDialog());
  }
}

TEST_F(ItemPageTest, PagesWithoutAWindowCanBeUpdated) {
  for (const PageTable& table : GetPageTables()) {
    SCOPED_TRACE(ToUtf8(table.name));
    const auto page = MakeItemPage(table.name);
    page->Attach(PagePhone::GetScreen(table), &theme, &host);
    // There is no window yet, so LoadSections has to return before it asks the rows or controls.
    // The call after DestroyWindow is the same case with rows that still exist.
    page->LoadSections();
    ASSERT_TRUE(page->Create(table.dialog, &host));
    page->DestroyWindow();
    page->LoadSections();
  }
}

TEST_F(ItemPageTest, APageCanCloseWhileItsPickerIsOpen) {
  const auto page = Open<CScreenDialingDlg>();
  const CString picture = folder.Write(L"x.png", MakeGreenPicture({156, 102}));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) {
    // The window goes while the row waits for the picker. The page object lives on, so the row can
    // finish its work.
    page->DestroyWindow();
    return std::optional(PickedValue{picture, {}});
  };
  page->SendMessage(WM_COMMAND, 1396);
  // The choice still reaches the theme although there is no field left to show it; LoadSections
  // finds no window and returns.
  EXPECT_EQ(GetChanges().size(), 1u);
}

TEST_F(ItemPageTest, APageCanBeDeletedWhileItsListHasTheKeyboard) {
  const auto page = Open<CMainMenuMatrixDlg>();
  // There is no check here: the test is the deletion at the end. A list that loses the keyboard as
  // it is destroyed still sends commands to its page, and the rows that get them must exist until
  // then.
  page->GetDlgItem(1112)->SetFocus();
}

TEST_F(ItemPageTest, PagesOpenUprightOrWithTheIconsOfTheirScreen) {
  // Both switches ask for landscape. CTabGeneralDlg doesn't follow its switch, whereas the menu
  // opens on the landscape screen and has to fill its list with icons from there.
  SetPreviewSwitches({.IdleLandscape = 1, .MainMenuLandscape = 1});
  EXPECT_EQ(Open<CTabGeneralDlg>()->GetScreenId(), L"MMI_SCRCATEGORY33_ID");
  const auto menu = Open<CMainMenuMatrixDlg>();
  EXPECT_EQ(menu->GetScreenId(), L"MMI_SCRCATEGORY_MAINMENU_LAND_ID");
  EXPECT_GT(menu->SendDlgItemMessage(1112, LB_GETCOUNT), 0);
}

TEST_F(ItemPageTest, APictureCanBeTakenAway) {
  const auto page = Open<CMatrixMainMenuDlg>();
  page->SendMessage(WM_COMMAND, 1520);
  // The space at the end is right: Describe puts one before the path, and the path is now empty.
  EXPECT_EQ(GetChanges(), std::vector<CString>{L"popup_full_height_bkg_image "});
  EXPECT_EQ(CountNotices(), 1);
}

TEST_F(ItemPageTest, CategoriesHaveTheTabsThatThePhoneHas) {
  CTabDialScreenDlg category;
  category.Attach(&theme, &host);
  ASSERT_TRUE(category.Create(category.GetDialog(), &host));
  category.MoveWindow(0, 0, 620, 500);
  category.ShowWindow(SW_SHOW);
  EXPECT_EQ(category.GetScreenId(), L"MMI_SCRCATEGORY3322_ID");
  // The spelling differs in case on purpose, as ids are compared without regard to it.
  EXPECT_TRUE(category.ContainsScreen(L"mmi_scrcategory_talking_id"));
  EXPECT_FALSE(category.ContainsScreen(L"MMI_SCRCATEGORY_STATUSBAR_ID"));
  host.notices.clear();
  category.ShowScreen(L"MMI_SCRCATEGORY_TALKING_ID");
  EXPECT_EQ(category.GetScreenId(), L"MMI_SCRCATEGORY_TALKING_ID");
  // Here a notice is expected, unlike with ShowScreen of a single page, which leaves the preview
  // alone.
  EXPECT_EQ(host.notices.front().message, WM_CATEGORY_SCREEN);

  const TestPhone bare("<SCREEN SCRID='OTHER'/>");
  CTabDialScreenDlg empty;
  // Created without Attach and on a phone that has none of the screens. Asking for one must then
  // leave the id empty.
  ASSERT_TRUE(empty.Create(empty.GetDialog(), &host));
  empty.MoveWindow(0, 0, 400, 300);
  empty.ShowScreen(L"MMI_SCRCATEGORY_TALKING_ID");
  EXPECT_EQ(empty.GetScreenId(), L"");
}

// Pages with two screens need the first; only the page of the scrolling list needs either.
TEST_F(ItemPageTest, CategoriesLookForTheScreensOfTheirPages) {
  const struct {
    const CRuntimeClass* category;
    std::vector<const char*> phone;
    // `asked` goes to ShowScreen, where an empty text names no screen and the category keeps its
    // own choice. `shown` is the id expected after that, spelled as the category gives it even if
    // it was asked for in small letters.
    const wchar_t *asked, *shown;
  } cases[] = {
      {RUNTIME_CLASS(CTabBarDlg), {"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"}, L"", L""},
      {RUNTIME_CLASS(CTabBarDlg),
       {"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID", "MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"},
       L"mmi_scrcategory_mdssage_detail_land_id",
       L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"},
      {RUNTIME_CLASS(CTabBarDlg), {"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID"}, L"", L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID"},
      {RUNTIME_CLASS(CTabSubMenuDlg),
       {"MMI_SCRCATEGORY_SCROLL_LAND_LIST_ID"},
       L"",
       L"MMI_SCRCATEGORY_SCROLL_LAND_LIST_ID"},
      {RUNTIME_CLASS(CTabSubMenuDlg),
       {"MMI_SCRCATEGORY_SCROLL_LIST_ID"},
       L"MMI_SCRCATEGORY_SCROLL_LIST_ID",
       L"MMI_SCRCATEGORY_SCROLL_LIST_ID"},
  };
  for (const auto& c : cases) {
    std::string screens;
    for (const char* const id : c.phone) screens += std::string("<SCREEN SCRID='") + id + "'/>";
    const TestPhone some(screens);
    const std::unique_ptr<CCategoryPage> category(static_cast<CCategoryPage*>(c.category->CreateObject()));
    category->Attach(&theme, &host);
    ASSERT_TRUE(category->Create(category->GetDialog(), &host));
    category->ShowScreen(c.asked);
    EXPECT_EQ(category->GetScreenId(), c.shown) << c.phone.front();
  }
}

TEST_F(ItemPageTest, ALandscapeScreenOutlivesAnotherTab) {
  CTabSubMenuDlg category;
  category.Attach(&theme, &host);
  ASSERT_TRUE(category.Create(category.GetDialog(), &host));
  // The page behind tab 1 can show either screen. Both are tried, so a page that always came back
  // to the same one would fail in one of the rounds.
  for (const wchar_t* const screen : {L"MMI_SCRCATEGORY_SCROLL_LAND_LIST_ID", L"MMI_SCRCATEGORY_SCROLL_LIST_ID"}) {
    category.ShowScreen(screen);
    category.ShowScreen(L"MMI_SCRCATEGORY_ALERT_LIST_ID");
    EXPECT_EQ(category.GetScreenId(), L"MMI_SCRCATEGORY_ALERT_LIST_ID");
    // Returns by the tab instead of by ShowScreen, so the screen isn't named again and has to come
    // from what was remembered.
    static_cast<controls::CZoltTab*>(category.GetDlgItem(CCategoryPage::kTabsId))->SetCurSel(1);
    EXPECT_EQ(category.GetScreenId(), screen);
  }
}

// On a phone without any of their controls, and without a theme, with an empty one, or with one that the phone does not
// show: pages open and close, and all their controls can be clicked.
TEST_F(ItemPageTest, PagesStandAlone) {
  const TestPhone bare("<SCREEN SCRID='OTHER'/>");
  // Has to follow the new phone, so that the map is loaded while that phone is the current one.
  ReloadControlMap();
  const CString tone = folder.Write(L"x.mid", "MThd");
  GetPageServices().pick = [](const PickerRequest& request, CWnd* page) {
    if (request.colors) page->SendMessage(WM_PICKER_COLOR_CHANGE, 0, RGB(1, 2, 3));
    return std::optional(PickedValue{{}, RGB(4, 5, 6)});
  };
  GetPageServices().chooseFont = [](const CTextFont& font, CWnd*) { return std::optional(font); };
  GetPageServices().chooseTone = [&tone](CWnd*) { return tone; };
  CVQThemeManager empty;
  // Without a theme, OnCommand passes clicks on to the base class. With the empty one the rows do
  // get them, but find no items.
  for (CVQThemeManager* const manager : {static_cast<CVQThemeManager*>(nullptr), &empty, &theme}) {
    for (const PageTable& table : GetPageTables()) {
      SCOPED_TRACE(ToUtf8(table.name));
      const auto page = MakeItemPage(table.name);
      page->Attach(table.screen, manager, &host);
      ASSERT_TRUE(page->Create(table.dialog, &host));
      page->MoveWindow(0, 0, 620, 500);
      page->ShowWindow(SW_SHOW);
      PumpMessages();
      if (manager == &empty) {
        using controls::operator==;
        // Hides the fields and compares the two looks. An empty field paints nothing, so the page
        // must look the same without it. Text rows are left out of this.
        const Surface seen = Look(page->m_hWnd);
        for (const PageRow& row : table.rows)
          if (row.value && row.kind != PageRow::text) page->GetDlgItem(row.value)->ShowWindow(SW_HIDE);
        PumpMessages();
        EXPECT_TRUE(seen == Look(page->m_hWnd)) << "there is nothing to show";
      }
      // Goes through the children whether they are seen or not. Buttons and lists both get both
      // codes, so the rows also have to cope with a code that doesn't fit their control.
      for (CWnd* control = page->GetTopWindow(); control; control = control->GetNextWindow())
        for (const int code : std::initializer_list<int>{BN_CLICKED, LBN_SELCHANGE})
          page->SendMessage(WM_COMMAND, MAKEWPARAM(control->GetDlgCtrlID(), code));
    }
  }
}

}  // namespace
}  // namespace morvane
