// The pages of theme items, with the phone and the strip of small screens.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "controls/imageedit/testing/pictures.h"
#include "platform/picture/codec.h"
#include "platform/picture/nine_patch.h"
#include "platform/sound/testing/tones.h"
#include "tour/tour.h"

using controls::SeaPhoto;

namespace {

// All points are relative to the window's corner.
const CRect kPhone(45, 91, 288, 521), kThumb(34, 626, 75, 703), kPage(340, 90, 960, 590);
// Lies beside kPage. Its pixels tell whether a dialog darkens the window.
const CRect kPaper(1000, 300, 1020, 320);
const CPoint kApply(909, 671);  // in the picture editor
constexpr const char *kEditor = "图片编辑", *kSaveAs = "另存为", *kMessage = "ririv";
const CPoint kSaveAll(60, 45);  // in a thumbnail's menu, from its corner
const CPoint kRest(700, 590), kNextThumb(113, 665), kTalkingTab(465, 70), kDialingTab(391, 70);
const CPoint kPressed(473, 187), kDial(706, 275), kResetDial(765, 275);  // on the dialing page
// on the page of the third menu
const CPoint kBackground(706, 230), kTitle(706, 278), kSecondIcon(400, 412), kIcon(706, 448);
const CPoint kPressedList(473, 186), kTopOfList(706, 228), kPopup(706, 125);
// Both are one pixel wide and cover the same 74 rows, so equal indexes in their pixels mean equal
// heights.
const CRect kPopupDown(60, 246, 61, 320), kBesidePopup(280, 246, 281, 320);  // across both parts of the pop-up
const CPoint kFiles(275, 150);                                               // in the picker
const CRect kDialPicture(532, 258, 581, 290);
const CPoint kBorder(692, 134);  // on the page of the idle screen's time
const CRect kBorderColour(529, 124, 547, 142);
const CPoint kApplications(443, 87), kMessages(560, 207), kSecondTab(440, 148);  // titles of tabs
const CPoint kTabTitle(708, 182), kResetTabTitle(765, 182);
const CRect kTabPicture(531, 165, 660, 199), kLastApplication(520, 198, 668, 220);
const CRect kToneName(645, 118, 900, 140);
const CPoint kStopTone(719, 169), kBrowseTone(776, 169), kResetTone(832, 169);
const CRect kIcons[] = {{75, 115, 89, 124}, {131, 115, 145, 124}, {188, 115, 202, 124}};  // on the phone's screen
// a red swatch in the picker, which opens in the middle
const CPoint kRed = CPoint((1031 - 600) / 2, (760 - 508) / 2) + CPoint(30, 150);

// Horizontal middles: of the tab, and of the tabs inside it.
struct Category {
  int tab;
  // Empty if the tab has none inside; the first is the page that opens with the tab.
  std::vector<int> pages;
};
const Category kThumbnail{80, {}}, kOuterDisplay{179, {}}, kIdle{265, {419, 554, 694}}, kMainMenu{345, {425, 568, 720}},
    kLists{402, {404, 504, 604}}, kInlineList{492, {}}, kTexts{583, {389, 486, 621}},
    kComponents{633, {391, 465, 532, 619, 713, 780, 848, 915}}, kCalls{697, {389, 459, 529}}, kInlineEdit{783, {}},
    kTone{855, {}}, kStatusBar{940, {}};

// Drives the program by mouse and keyboard and judges it by pixels: a test saves an area, acts,
// and passes what it saved to ExpectChange or ExpectBack. Open has to come first, because it finds
// the corner that the other methods add and the paper by which they notice dialogs.
class PagesWalk : public Tour {
 public:
  PagesWalk() : Tour("item_pages") { StartWindowManager(); }

  void Open(const std::string& page = {}) {
    std::vector<std::string> command = {ITEM_PAGES};
    if (!page.empty()) command.push_back(page);
    program_ = Start(command);
    corner_ = WaitForWindow("Item pages").TopLeft();
    WaitFor("the phone's screen", [this] { return CountColours(kPhone + corner_) > 3; });
    // Must show the finished window without a dialog, since the later checks for dialogs compare
    // with it.
    paper_ = GetPixels(kPaper);
  }
  void Close() const {
    PressKey("alt+F4");
    WaitForSuccess(program_);
  }
  void Click(CPoint place) const {
    Tour::Click(corner_ + place);
    usleep(500'000);
  }
  std::vector<uint32_t> GetPixels(const CRect& area) const { return Tour::GetPixels(area + corner_); }
  std::vector<uint32_t> GetPixelsAtRest(const CRect& area) const {
    // Otherwise a highlight under the mouse could be part of the picture, and a later comparison
    // would differ.
    MoveMouse(corner_ + kRest);
    usleep(500'000);
    return GetPixels(area);
  }
  void Choose(CPoint button, const std::string& file) const {
    Click(button);
    // The picker's shade on the paper shows that it is open; keys typed earlier would miss it. If
    // a picker is open already, the wait ends at once.
    WaitFor("the picker", [this] { return GetPixels(kPaper) != paper_; });
    Type(file);
    usleep(500'000);
    PressKey("Return");
    usleep(500'000);
  }
  void OpenCategory(const Category& category) const { OpenTab({category.tab, 27}); }
  void OpenPage(int tab) const { OpenTab({tab, 70}); }
  void ChooseInMenu(CPoint place, CPoint entry) const {
    Tour::Click(corner_ + place, 3);
    usleep(500'000);
    // The entry counts from the place of the right click: kNextThumb (113, 665) and kSaveAll (60,
    // 45) make (173, 710).
    Tour::Click(corner_ + place + entry);
  }
  void OpenTab(CPoint tab) const {
    // The page has to change, so a click on the tab that is open already would wait in vain.
    // Callers must go to another one.
    const auto page = GetPixels(kPage);
    Tour::Click(corner_ + tab);
    ExpectChange(kPage, page, "another page");
    WaitFor("its screen on the phone and in the strip", [this] { return IsPhoneInStrip(); });
  }
  // Whether the selected small screen, which has a green frame, looks like the phone.
  bool IsPhoneInStrip() const {
    constexpr uint32_t kGreen = 0xFF0B984B;
    const Pixels screen = Look();
    const CRect phone = kPhone + corner_;
    const auto isFrame = [&](int x) { return screen.Row(corner_.y + 665)[x] == kGreen; };
    int left = corner_.x;
    while (left < corner_.x + 1020 && !isFrame(left)) ++left;
    const CRect small(CPoint(left + 2, corner_.y + 623), CSize(47, 83));
    int alike = 0, all = 0;
    for (int x = 1; x < 6; ++x) {
      for (int y = 1; y < 20; ++y, ++all) {
        // Both pictures are sampled at the same fractions: x = 3, y = 10 is (121, 215) on the
        // phone's 243 x 430 and (23, 41) on the small 47 x 83. Only the green channel is compared,
        // and the casts keep a negative difference from wrapping.
        const uint32_t large = screen.Row(phone.top + phone.Height() * y / 20)[phone.left + phone.Width() * x / 6];
        const uint32_t little = screen.Row(small.top + small.Height() * y / 20)[small.left + small.Width() * x / 6];
        alike += std::abs(static_cast<int>(large >> 8 & 0xFF) - static_cast<int>(little >> 8 & 0xFF)) < 24;
      }
    }
    // There are 5 x 19 = 95 points and 285 / 4 gives 71, so at least 72 must agree. Scaling blurs
    // edges, so a full match cannot be expected.
    return alike > all * 3 / 4;
  }
  std::string Write(const std::string& name, const SharedPixels& picture) const {
    const std::string file = GetFolder() + "/" + name;
    WritePicture(FromUtf8(file.c_str()), picture, PictureKind::kPng);
    return file;
  }
  // Chooses a large picture. A message asks whether to crop it in the picture editor.
  void EditLarge(CPoint button, const std::string& file) const {
    Choose(button, file);
    // Return accepts the message. The editor is left open, and the caller has to apply or cancel.
    PressKey("Return");
    WaitForWindow(kEditor);
    usleep(1'000'000);
  }
  void ChangeSecondIcon(CPoint inList, CPoint edit, const std::string& file) const {
    Click(inList);
    // Called only to take the mouse away and let the page settle; its result is not needed.
    GetPixelsAtRest(kPhone);
    const std::vector<uint32_t> before[] = {GetPixels(kIcons[0]), GetPixels(kIcons[1]), GetPixels(kIcons[2])};
    Choose(edit, file);
    ExpectNoDialog();
    ExpectChange(kIcons[1], before[1], "the new icon");
    GetPixelsAtRest(kPhone);
    Expect(GetPixels(kIcons[0]) == before[0] && GetPixels(kIcons[2]) == before[2], "the others are as before");
  }
  // The window is darker while a dialog is open.
  void ExpectNoDialog() const {
    WaitFor("the end of the dialogs", [this] { return GetPixels(kPaper) == paper_; });
  }
  // Opens the colour picker, clicks red, and waits until the phone changes while the picker is still open.
  void TryRed(CPoint button) const {
    Click(button);
    // Taken with the picker open, because its shade alone would change the phone. The picker is
    // left open, and the caller ends it with Escape to drop the colour or Return to keep it.
    const auto before = GetPixels(kPhone);
    Click(kRed);
    ExpectChange(kPhone, before, "the colour while it is chosen");
  }
  void ExpectChange(const CRect& area, const std::vector<uint32_t>& before, const std::string& what) const {
    // One differing pixel is enough. A dialog must therefore be closed first, unless `before` was
    // taken under it, or its shade would pass for the change.
    WaitFor(what, [&] { return GetPixels(area) != before; });
  }
  void ExpectBack(const CRect& area, const std::vector<uint32_t>& before, const std::string& what) const {
    MoveMouse(corner_ + kRest);
    // Every pixel must be equal, so `before` should be taken without a highlight, too. The wait
    // allows for a late redraw.
    WaitFor(what, [&] { return GetPixels(area) == before; });
  }

 private:
  pid_t program_ = 0;
  CPoint corner_;
  std::vector<uint32_t> paper_;
};

// Records the sound of the programs that the test starts from then on.
class SoundFile {
 public:
  explicit SoundFile(const std::string& path) : path_(path) {
    // SDL's disk driver writes the samples to a file instead of playing them. Programs inherit
    // these variables when they start, so one that runs already is not recorded.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", path.c_str(), 1);
  }
  ~SoundFile() { std::filesystem::remove(path_); }

  // Listens for 0.3 seconds.
  bool IsSilent() const {
    std::ifstream file(path_, std::ios::binary);
    // Begins at the present end, so earlier sounds do not count. If nothing is added, or there is
    // no file yet, the range is empty and all_of gives true: silent.
    file.seekg(0, std::ios::end);
    usleep(300'000);
    return std::all_of(std::istreambuf_iterator<char>(file), {}, [](char byte) { return byte == 0; });
  }

 private:
  const std::string path_;
};

}  // namespace

// The steps build on one another: `phone`, `thumb`, `page` and `row` carry pictures from one step
// to the next, so a step cannot be moved or left out by itself. Where a new part begins, the
// program is closed and opened again, mostly on a given page.
TEST(Tour, ItemPages) {
  PagesWalk walk;
  const std::string button = walk.Write("button.png", SeaPhoto(156, 102)),
                    icon = walk.Write("icon.png", SeaPhoto(81, 84)),
                    large = walk.Write("large.png", SeaPhoto(300, 200));
  const std::string popup = walk.Write("popup.png", SeaPhoto(435, 143));
  const CRect middle(20, 10, 40, 30);
  const std::string stretching = walk.Write("stretching.9.png", AddNinePatchFrame(*SeaPhoto(454, 76), middle, middle));
  const auto upsideDown = std::make_shared<Pixels>(*SeaPhoto(240, 36));
  // Turned by half a circle, the picture keeps its size but looks different, so the second title
  // can be told from the first.
  std::reverse(upsideDown->words.begin(), upsideDown->words.end());
  const std::string titles[] = {walk.Write("title.png", SeaPhoto(240, 36)), walk.Write("other.png", upsideDown)};
  std::vector<uint32_t> phone, thumb, page, row;

  walk.Step("pages", [&] {
    walk.Open();
    walk.OpenCategory(kCalls);
    Tour::WaitFor("the small picture", [&] {
      // Compares the area with 41 x 77 = 3157 copies of its first pixel: as long as it has a
      // single colour, the picture is not there.
      return walk.GetPixels(kThumb) !=
             std::vector<uint32_t>(kThumb.Width() * kThumb.Height(), walk.GetPixels(kThumb)[0]);
    });
  });
  walk.Step("state", [&] {
    phone = walk.GetPixelsAtRest(kPhone);
    walk.Click(kPressed);
    walk.ExpectChange(kPhone, phone, "the pressed buttons");
    // The buttons are pressed now, and clicking the same choice again must change neither picture.
    // Later steps compare with these two as well.
    phone = walk.GetPixelsAtRest(kPhone), page = walk.GetPixels(kPage);
    walk.Click(kPressed);
    walk.ExpectBack(kPhone, phone, "the same phone");
    walk.ExpectBack(kPage, page, "the same page");
  });
  walk.Step("import", [&] {
    thumb = walk.GetPixels(kThumb), row = walk.GetPixels(kDialPicture);
    walk.Choose(kDial, button);
    walk.ExpectNoDialog();
    walk.ExpectChange(kDialPicture, row, "the picture in its row");
    walk.ExpectChange(kPhone, phone, "the picture on the phone");
    walk.ExpectChange(kThumb, thumb, "the picture in the strip");
  });
  walk.Step("wrong size", [&] {
    const auto small = walk.GetPixelsAtRest(kDialPicture);
    walk.EditLarge(kDial, large);
    // kApply counts from the editor's corner, so Tour's own Click is used; that of PagesWalk would
    // add the main window's.
    walk.Tour::Click(walk.WaitForWindow(kEditor).TopLeft() + kApply);
    walk.ExpectNoDialog();
    walk.ExpectChange(kDialPicture, small, "the cut picture in its row");
  });
  walk.Step("cancel", [&] {
    const auto cutRow = walk.GetPixelsAtRest(kDialPicture), cutPhone = walk.GetPixels(kPhone),
               cutThumb = walk.GetPixels(kThumb);
    walk.EditLarge(kDial, large);
    walk.PressKey("Escape");
    walk.ExpectNoDialog();
    walk.ExpectBack(kDialPicture, cutRow, "the former picture in its row");
    walk.ExpectBack(kPhone, cutPhone, "the former picture on the phone");
    walk.ExpectBack(kThumb, cutThumb, "the former picture in the strip");
  });
  walk.Step("reset", [&] {
    walk.Click(kResetDial);
    // The three pictures are from before the first import, so the reset has to go back past both
    // imports, not just the last one.
    walk.ExpectBack(kDialPicture, row, "the phone's own picture in its row");
    walk.ExpectBack(kPhone, phone, "the phone's own picture on the phone");
    walk.ExpectBack(kThumb, thumb, "the phone's own picture in the strip");
  });
  walk.Step("thumbnails", [&] {
    walk.Click(kNextThumb);
    const auto talking = walk.GetPixelsAtRest(kPhone), talkingPage = walk.GetPixels(kPage);
    Tour::Expect(talking != phone && talkingPage != page, "another screen and its page");
    // Goes to another tab first, since the thumbnail has already opened the talking screen and a
    // click on its tab would prove nothing.
    walk.Click(kDialingTab);
    walk.ExpectChange(kPhone, talking, "the dialing screen");
    walk.Click(kTalkingTab);
    walk.ExpectBack(kPhone, talking, "the same screen by its tab");
    walk.ExpectBack(kPage, talkingPage, "the same page by its tab");
  });
  walk.Step("save", [&] {
    walk.ChooseInMenu(kNextThumb, kSaveAll);
    walk.WaitForWindow(kSaveAs);
    const std::string folder = walk.GetFolder() + "/screens";
    // Files of an earlier run would otherwise be counted below.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
    walk.Type(folder + "/1.jpg");
    usleep(500'000);
    walk.PressKey("Return");
    walk.WaitForWindow(kMessage);
    size_t count = 0;
    // Counts 1.jpg, 2.jpg and so on up to the first number that is missing. Only the first name
    // was typed; the others come from the program.
    for (; std::filesystem::exists(folder + "/" + std::to_string(count + 1) + ".jpg"); ++count) {
    }
    Tour::Expect(count > 40, "a picture of each screen");
    const SharedPixels first = GetFilePicture(FromUtf8((folder + "/1.jpg").c_str()));
    // `first` is tested before its size is read, so a file that gives no picture fails the check
    // instead of crashing the test.
    Tour::Expect(first && first->width == 480 && first->height == 800, "a picture as large as the phone");
    walk.PressKey("Return");
    walk.ExpectNoDialog();
  });
  walk.Close();

  walk.Step("live colour", [&] {
    walk.Open("CMainMenuThirdDlg");
    phone = walk.GetPixelsAtRest(kPhone);
    walk.TryRed(kTitle);
    walk.PressKey("Escape");
    walk.ExpectBack(kPhone, phone, "the old colour");
    walk.TryRed(kTitle);
    walk.PressKey("Return");
    walk.ExpectNoDialog();
    Tour::Expect(walk.GetPixelsAtRest(kPhone) != phone, "the new colour stays");
  });
  walk.Step("picture kept", [&] {
    // Taken anew, because the title has kept its red from the step before.
    phone = walk.GetPixelsAtRest(kPhone);
    walk.TryRed(kBackground);
    walk.PressKey("Escape");
    walk.ExpectBack(kPhone, phone, "the picture again");
  });
  walk.Step("icons", [&] { walk.ChangeSecondIcon(kSecondIcon, kIcon, icon); });
  walk.Close();

  walk.Step("tabs", [&] {
    walk.Open();
    for (const Category* const category : {&kOuterDisplay, &kIdle, &kMainMenu, &kLists, &kInlineList, &kTexts,
                                           &kComponents, &kCalls, &kInlineEdit, &kTone, &kStatusBar, &kThumbnail}) {
      walk.OpenCategory(*category);
      // The index wraps: with three pages the order is 1, 2, 0. Page 0 is open with its category,
      // and OpenTab needs a change. Without inner tabs the loop does nothing.
      for (size_t i = 1; i <= category->pages.size(); ++i) walk.OpenPage(category->pages[i % category->pages.size()]);
    }
  });
  walk.Step("pressed", [&] {
    walk.OpenCategory(kLists);
    walk.OpenPage(kLists.pages[1]);
    walk.Click(kPressedList);
    phone = walk.GetPixelsAtRest(kPhone);
    walk.Click(kTopOfList);
    // The click on kTopOfList has already opened the picker, so kFiles is hit inside it, and the
    // wait in Choose passes at once.
    walk.Choose(kFiles, stretching);
    walk.ExpectNoDialog();
    walk.ExpectChange(kPhone, phone, "the pressed list with its new picture");
  });
  walk.Step("cut", [&] {
    walk.OpenCategory(kComponents);
    walk.OpenPage(kComponents.pages[3]);
    phone = walk.GetPixelsAtRest(kPhone);
    walk.Choose(kPopup, popup);
    walk.ExpectNoDialog();
    walk.ExpectChange(kPhone, phone, "the popup's new picture");
    const std::vector<uint32_t> popupDown = walk.GetPixels(kPopupDown), sky = walk.GetPixels(kBesidePopup);
    // A pixel equal to the one beside the pop-up at the same height would mean that the background
    // shows through between the parts.
    for (size_t i = 0; i < sky.size(); ++i) Tour::Expect(popupDown[i] != sky[i], "title and middle without a gap");
  });
  walk.Step("main menu", [&] {
    walk.OpenCategory(kMainMenu);
    walk.ChangeSecondIcon({400, 295}, {706, 326}, icon);
  });
  walk.Close();

  walk.Step("border", [&] {
    walk.Open("CTabIdleScreenDigitalDlg");
    const auto colour = walk.GetPixelsAtRest(kBorderColour);
    walk.Click(kBorder);
    walk.ExpectChange(kBorderColour, colour, "a grey field");
    walk.Click(kBorder);
    walk.ExpectBack(kBorderColour, colour, "the old colour");
  });
  walk.Close();

  walk.Step("tab titles", [&] {
    walk.Open("CTabBarDlg1");
    phone = walk.GetPixelsAtRest(kPhone);
    const auto closed = walk.GetPixels(kLastApplication);
    walk.Click(kApplications);
    walk.ExpectChange(kLastApplication, closed, "the open list");
    // kMessages (560, 207) lies within kLastApplication, so the open list has to be there before
    // this click.
    walk.Click(kMessages);
    walk.ExpectChange(kPhone, phone, "the first title of the messages");
    phone = walk.GetPixelsAtRest(kPhone);
    walk.Click(kSecondTab);
    walk.ExpectChange(kPhone, phone, "the second one");
    row = walk.GetPixelsAtRest(kTabPicture);
    for (const std::string& title : titles) {
      // Taken anew in each round, so the second title must differ from the first. `row` stays as
      // it was before both, for the reset.
      const auto former = walk.GetPixelsAtRest(kTabPicture);
      walk.Choose(kTabTitle, title);
      walk.ExpectNoDialog();
      walk.ExpectChange(kTabPicture, former, "another picture");
    }
    walk.Click(kResetTabTitle);
    walk.ExpectBack(kTabPicture, row, "the picture with which the page opened");
  });
  walk.Close();

  // Created here, so that of the programs in this test only the one opened below is recorded.
  const SoundFile sound(walk.GetFolder() + "/heard");
  walk.Step("tone", [&] {
    const std::string tone = walk.GetFolder() + "/tone.wav";
    // The temporary stream closes at the end of the statement, so the whole tone is in the file
    // before the program reads it.
    std::ofstream(tone, std::ios::binary) << WaveOf(50'000);
    walk.Open("CTabToneDlg");
    const auto name = walk.GetPixelsAtRest(kToneName);
    walk.Click(kBrowseTone);
    // This dialog is awaited by its window title, not by the darker paper as in Choose.
    walk.WaitForWindow("打开");
    walk.Type(tone);
    walk.PressKey("Return");
    walk.ExpectChange(kToneName, name, "the new tone's name");
    // Nothing is clicked in between: choosing the file has to start the tone by itself.
    Tour::WaitFor("the tone", [&] { return !sound.IsSilent(); });
    walk.Click(kStopTone);
    Tour::WaitFor("silence", [&] { return sound.IsSilent(); });
    walk.Click(kResetTone);
    walk.ExpectBack(kToneName, name, "the tone with which the page opened");
  });
  walk.Close();
}
