/*
 * Draws small control sets on a canvas and compares the pixels with text, one letter for each
 * pixel. The fixture writes a one-pixel PNG for each picture, whose letter is both its colour and
 * its id, so the expected text tells which picture is seen where, and a selection is named by the
 * same letter.
 */
#include "model/morvane/emulator/control_set_drawing.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

class ControlSet : public testing::Test {
 protected:
  // A picture in the colour of this letter, which is also its id.
  VqCompImage Image(char letter, int style, CRect place) const {
    VqCompImage image;
    image.imageid = CString(static_cast<wchar_t>(letter), 1);
    // The ending makes the picture a stretched one, so its single pixel fills the whole place.
    image.path =
        m_folder.Write((image.imageid + L".png").GetString(), PngOf(MakePicture(1, 1, WordOfCharacter(letter), false)));
    image.style = style;
    image.nX = place.left, image.nY = place.top;
    image.width.Format(L"%d", place.Width()), image.height.Format(L"%d", place.Height());
    return image;
  }

  const TestFolder m_folder;
};

std::string Draw(const CControlSet& set, const Canvas& canvas, bool statusBar = true, const Selection& selection = {}) {
  DrawControlSet(canvas, set, statusBar, selection);
  return canvas.Text();
}

CString_List Text(const CRect& rect, const wchar_t* color, const wchar_t* colorName = L"") {
  return {L"", L"", L"constant_empty", color, colorName, rect};
}

// The green picture leaves the third column and row of the blue region free, and the text covers
// one green pixel. The picture of style 0 would lie at (2, 0), which stays blue.
TEST_F(ControlSet, RegionsLieBelowPicturesAndPicturesBelowTexts) {
  CControlSet set;
  set.strings = {Text({0, 0, 1, 1}, L"255,0,0,0")};
  set.images = {Image('g', 1, {0, 0, 2, 2}), Image('o', 0, {2, 0, 3, 1}), Image('o', 1, {-1, 0, 1, 1})};
  set.colorRegions = {{{0, 0, 3, 3}, L"", L"255,0,0,255"}};
  EXPECT_EQ(Draw(set, Canvas(4, 3)), "#gb.\nggb.\nbbb.\n");
}

TEST_F(ControlSet, OnlyTheStatusBarCanBeLeftOut) {
  CControlSet set;
  set.images = {Image('g', 1, {0, 0, 1, 1}), Image('b', 1, {1, 0, 2, 1})};
  // Written in another case than in the drawing code, since the id is compared without regard to
  // case.
  set.images[0].imageid = L"Status_Bar_Id";
  set.strings = {Text({2, 0, 3, 1}, L"255,0,0,0", L"statuc_bar_text_color"), Text({3, 0, 4, 1}, L"255,0,0,0")};
  EXPECT_EQ(Draw(set, Canvas(4, 1), true), "gb##\n");
  EXPECT_EQ(Draw(set, Canvas(4, 1), false), ".b.#\n");
}

// Four pictures, each in the middle of a place of its own, so that frames do not cover them.
TEST_F(ControlSet, StatesAreSeenWhileTheyAreSelected) {
  const struct {
    const wchar_t *control, *selected;
    // The styles of the pictures g, b, o and #, in this order; `shown` has one letter for each of
    // their places, with a dot where nothing was drawn.
    std::vector<int> styles;
    std::string shown;
  } cases[] = {
      {L"BG_HEIGHT", L"", {1, 2, 3, 0}, "g..."},       {L"BG_HEIGHT", L"b", {1, 2, 3, 0}, "gb.."},
      {L"BG_HEIGHT", L"o", {1, 2, 3, 0}, "g.b."},  // the second picture lies over it
      {L"BG_HEIGHT", L"O", {1, 2, 3, 0}, "g..."},      {L"PRESSED_HEIGHT", L"", {2, 3, 1, 0}, "g.o."},
      {L"PRESSED_HEIGHT", L"b", {2, 3, 1, 0}, ".bo."}, {L"PRESSED_HEIGHT", L"o", {2, 3, 3, 0}, "g.o."},
      {L"PRESSED_HEIGHT", L"o", {2, 4, 4, 0}, "..o."},  // the third picture is a pressed state, too
      {L"ANY_OTHER", L"", {0, 1, 2, 3}, "gbo#"},
  };
  for (const auto& c : cases) {
    CControl control;
    control.name = c.control;
    // The places begin at 10, 40, 70 and 100 and are 9 pixels wide, so 14 is the middle of the
    // first. Frames reach from 4 pixels outside to 1 pixel inside and touch neither a middle nor a
    // neighbour.
    for (int i = 0; i < 4; ++i)
      control.images.push_back(Image("gbo#"[i], c.styles[i], CRect(CPoint(10 + i * 30, 10), CSize(9, 9))));
    const Canvas canvas(130, 30);
    CControlSet set;
    set.controlList = {control};
    Draw(set, canvas, true, {c.selected});
    std::string shown;
    for (int i = 0; i < 4; ++i) shown += CharacterOfWord(canvas.At(14 + i * 30, 14));
    EXPECT_EQ(shown, c.shown) << ToUtf8(c.control) << " " << ToUtf8(c.selected);
  }
}

TEST_F(ControlSet, SelectionHasFourFrames) {
  CControlSet set;
  set.images = {Image('g', 1, {10, 10, 20, 20})};
  const auto middleRow = [&](const wchar_t* selected) {
    // A line has 30 letters and a line break, so row 15 begins at 15 * 31. It crosses only the
    // upright sides of the frames.
    return Draw(set, Canvas(30, 30), true, {selected}).substr(15 * 31, 30);
  };
  EXPECT_EQ(middleRow(L"g"), "......r..rrrggggggrrr..r......");
  // Ids are selected with regard to case, unlike the comparison with the status bar's id.
  EXPECT_EQ(middleRow(L"G"), "..........gggggggggg..........");

  // An empty selection must not match a picture whose id is empty, too.
  set.images[0].imageid = L"";
  EXPECT_EQ(middleRow(L""), "..........gggggggggg..........") << "nothing is pointed at";
}

}  // namespace
}  // namespace morvane
