// The pages of theme items, with the phone and the small pictures of its screens.
#include <gtest/gtest.h>

#include "controls/imageedit/testing/pictures.h"
#include "platform/picture/codec.h"
#include "tour/tour.h"

namespace {

// From the window's corner.
const CRect kPhone(45, 91, 288, 521), kThumb(34, 626, 75, 703), kPage(340, 90, 960, 590);
const CRect kPaper(1000, 300, 1020, 320);
const CPoint kApply(909, 671);  // of the picture editor
constexpr const char* kEditor = "图片编辑";
const CPoint kRest(700, 590), kNextThumb(113, 665), kTalkingTab(465, 70), kDialingTab(391, 70);
const CPoint kCalls(635, 27);                                                              // the category
const CPoint kPressed(473, 187), kDial(706, 275), kResetDial(765, 275);                    // of the dialing page
const CPoint kGround(706, 230), kTitle(706, 278), kSecondIcon(400, 412), kIcon(706, 448);  // of the third menu
const CRect kDialPicture(532, 258, 581, 290);
const CRect kIcons[] = {{81, 106, 95, 115}, {139, 106, 153, 115}, {197, 106, 211, 115}};  // on the phone
const CPoint kRed = CPoint((1031 - 600) / 2, (760 - 508) / 2) + CPoint(30, 150);  // of the picker, in the middle

class PagesWalk : public Tour {
 public:
  PagesWalk() : Tour("item_pages") { StartWindowManager(); }

  void Open(const std::string& page = {}) {
    std::vector<std::string> command = {ITEM_PAGES};
    if (!page.empty()) command.push_back(page);
    program_ = Start(command);
    corner_ = WaitForWindow("Item pages").TopLeft();
    WaitFor("the phone's screen", [this] { return CountColours(kPhone + corner_) > 3; });
    paper_ = See(kPaper);
  }
  void Close() const {
    PressKey("alt+F4");
    WaitForGoodEnd(program_);
  }
  void Click(CPoint place) const {
    Tour::Click(corner_ + place);
    usleep(500'000);
  }
  std::vector<uint32_t> See(const CRect& area) const { return Tour::See(area + corner_); }
  std::vector<uint32_t> SeeAtRest(const CRect& area) const {
    MoveMouse(corner_ + kRest);
    usleep(500'000);
    return See(area);
  }
  void Choose(CPoint button, const std::string& file) const {
    Click(button);
    Type(file);
    usleep(500'000);
    PressKey("Return");
    usleep(500'000);
  }
  std::string WriteSea(const std::string& name, int width, int height) const {
    const std::string file = GetFolder() + "/" + name;
    WritePicture(FromUtf8(file.c_str()), controls::SeaPhoto(width, height), PictureKind::kPng);
    return file;
  }
  // A message asks whether to cut it by hand.
  void EditLarge(CPoint button, const std::string& file) const {
    Choose(button, file);
    PressKey("Return");
    WaitForWindow(kEditor);
    usleep(1'000'000);
  }
  // Below one the window is darker.
  void ExpectNoDialog() const {
    WaitFor("the end of the dialogs", [this] { return See(kPaper) == paper_; });
  }
  // While the picker is open. What it does to the window by itself does not count.
  void TryRed(CPoint button) const {
    Click(button);
    const auto before = See(kPhone);
    Click(kRed);
    ExpectChange(kPhone, before, "the colour while it is chosen");
  }
  void ExpectChange(const CRect& area, const std::vector<uint32_t>& before, const std::string& what) const {
    WaitFor(what, [&] { return See(area) != before; });
  }
  void ExpectBack(const CRect& area, const std::vector<uint32_t>& before, const std::string& what) const {
    MoveMouse(corner_ + kRest);
    WaitFor(what, [&] { return See(area) == before; });
  }

 private:
  pid_t program_ = 0;
  CPoint corner_;
  std::vector<uint32_t> paper_;
};

}  // namespace

TEST(Tour, ItemPages) {
  PagesWalk walk;
  const std::string button = walk.WriteSea("button.png", 60, 40), large = walk.WriteSea("large.png", 300, 200);
  std::vector<uint32_t> phone, thumb, page, row;

  walk.Step("pages", [&] {
    walk.Open();
    walk.Click(kCalls);
    Tour::WaitFor("the small picture", [&] {
      return walk.See(kThumb) != std::vector<uint32_t>(kThumb.Width() * kThumb.Height(), walk.See(kThumb)[0]);
    });
  });
  walk.Step("state", [&] {
    phone = walk.SeeAtRest(kPhone);
    walk.Click(kPressed);
    walk.ExpectChange(kPhone, phone, "the pressed buttons");
    phone = walk.SeeAtRest(kPhone), page = walk.See(kPage);
    walk.Click(kPressed);
    walk.ExpectBack(kPhone, phone, "the same phone");
    walk.ExpectBack(kPage, page, "the same page");
  });
  walk.Step("import", [&] {
    thumb = walk.See(kThumb), row = walk.See(kDialPicture);
    walk.Choose(kDial, button);
    walk.ExpectNoDialog();
    walk.ExpectChange(kDialPicture, row, "the picture in its row");
    walk.ExpectChange(kPhone, phone, "the picture on the phone");
    walk.ExpectChange(kThumb, thumb, "the picture in the strip");
  });
  walk.Step("wrong size", [&] {
    const auto small = walk.SeeAtRest(kDialPicture);
    walk.EditLarge(kDial, large);
    walk.Tour::Click(walk.WaitForWindow(kEditor).TopLeft() + kApply);
    walk.ExpectNoDialog();
    walk.ExpectChange(kDialPicture, small, "the cut picture in its row");
  });
  walk.Step("cancel", [&] {
    const auto cutRow = walk.SeeAtRest(kDialPicture), cutPhone = walk.See(kPhone), cutThumb = walk.See(kThumb);
    walk.EditLarge(kDial, large);
    walk.PressKey("Escape");
    walk.ExpectNoDialog();
    walk.ExpectBack(kDialPicture, cutRow, "the former picture in its row");
    walk.ExpectBack(kPhone, cutPhone, "the former picture on the phone");
    walk.ExpectBack(kThumb, cutThumb, "the former picture in the strip");
  });
  walk.Step("reset", [&] {
    walk.Click(kResetDial);
    walk.ExpectBack(kDialPicture, row, "the phone's own picture in its row");
    walk.ExpectBack(kPhone, phone, "the phone's own picture on the phone");
    walk.ExpectBack(kThumb, thumb, "the phone's own picture in the strip");
  });
  walk.Step("thumbnails", [&] {
    walk.Click(kNextThumb);
    const auto talking = walk.SeeAtRest(kPhone), talkingPage = walk.See(kPage);
    Tour::Expect(talking != phone && talkingPage != page, "another screen and its page");
    walk.Click(kDialingTab);
    walk.ExpectChange(kPhone, talking, "the dialing screen");
    walk.Click(kTalkingTab);
    walk.ExpectBack(kPhone, talking, "the same screen by its tab");
    walk.ExpectBack(kPage, talkingPage, "the same page by its tab");
  });
  walk.Close();

  walk.Step("live colour", [&] {
    walk.Open("CMainMenuThirdDlg");
    phone = walk.SeeAtRest(kPhone);
    walk.TryRed(kTitle);
    walk.PressKey("Escape");
    walk.ExpectBack(kPhone, phone, "the old colour");
    walk.TryRed(kTitle);
    walk.PressKey("Return");
    walk.ExpectNoDialog();
    Tour::Expect(walk.SeeAtRest(kPhone) != phone, "the new colour stays");
  });
  walk.Step("picture kept", [&] {
    phone = walk.SeeAtRest(kPhone);
    walk.TryRed(kGround);
    walk.PressKey("Escape");
    walk.ExpectBack(kPhone, phone, "the picture again");
  });
  walk.Step("icons", [&] {
    walk.Click(kSecondIcon);
    walk.SeeAtRest(kPhone);
    const std::vector<uint32_t> before[] = {walk.See(kIcons[0]), walk.See(kIcons[1]), walk.See(kIcons[2])};
    walk.Choose(kIcon, button);
    walk.ExpectNoDialog();
    walk.ExpectChange(kIcons[1], before[1], "the new icon");
    walk.SeeAtRest(kPhone);
    Tour::Expect(walk.See(kIcons[0]) == before[0] && walk.See(kIcons[2]) == before[2], "the others are as before");
  });
  walk.Close();
}
