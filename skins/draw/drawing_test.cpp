/*
 * Sends small pieces of SVG through the whole path, from files in a temporary folder to pixels,
 * and checks single pixels or the text of the fault. Colours come from a small palette and from
 * two values that Draw passes along.
 */
#include "skins/draw/drawing.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <fstream>

#include "skins/draw/fault.h"

namespace {

// Renders the content of <svg> as a picture of 10 x 10 pixels, or gets the text of the fault without the file's name.
class DrawingTest : public testing::Test {
 protected:
  // "ink" has two colours: {ink} is the first, {ink.2} the second.
  DrawingTest() { Write("palette.txt", "paper #f0f0f0\nink #102030 #405060\n"); }

  // The stream is a temporary, so the file is closed and complete when the statement ends.
  void Write(const char* name, const std::string& text) { std::ofstream(folder_.filePath(name).toStdString()) << text; }

  QImage Draw(const std::string& inside, int state = 0) {
    Write("a.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"10\" height=\"10\">" + inside + "</svg>");
    const draw::Palette palette(folder_.filePath("palette.txt"));
    // "tone" holds the name of a colour, to test that a value is looked up in the palette; "side"
    // is for calculations.
    return draw::Drawing(folder_.filePath("a.svg"), palette, {{"tone", "ink"}, {"side", "4"}}, state).Render();
  }

  std::string Complaint(const std::string& inside) {
    try {
      Draw(inside);
      // No expected complaint is contained in an empty text, so a missing fault fails the test.
      return "";
    } catch (const draw::Fault& fault) {
      const std::string text = fault.what();
      // Cuts the folder and the first file name. The name of an inner drawing stays, with its
      // folder, hence the search for a substring.
      return text.substr(text.find("a.svg: ") + 7);
    }
  }

  QTemporaryDir folder_;
};

TEST_F(DrawingTest, WordsBetweenBracesFollowTheState) {
  const struct {
    const char* fill;
    int state;
    QRgb colour;
  } cases[] = {
      {"{paper}", 0, 0xfff0f0f0},
      {"{paper ink #ff0000}", 1, 0xff102030},
      {"{paper ink #ff0000}", 2, 0xffff0000},
      {"{paper ink #ff0000}", 5, 0xffff0000},
      {"{ink.2}", 0, 0xff405060},
      {"{tone}", 0, 0xff102030},
      {"{none ink}", 0, 0},
  };
  for (const auto& c : cases) {
    const std::string box = std::string("<rect width=\"10\" height=\"10\" fill=\"") + c.fill + "\"/>";
    EXPECT_EQ(Draw(box, c.state).pixel(5, 5), c.colour) << c.fill << " " << c.state;
  }
}

TEST_F(DrawingTest, SumsPlaceShapes) {
  // With side = 4, x is 3 and the width 2, so columns 3 and 4 are filled.
  const QImage picture = Draw(R"(<rect x="{side-1}" width="{side*0.5}" height="10" fill="{ink}"/>)");
  std::string row;
  for (int x = 0; x < 10; ++x) row += qAlpha(picture.pixel(x, 5)) ? '#' : '.';
  EXPECT_EQ(row, "...##.....");
}

TEST_F(DrawingTest, ShadowLiesUnderItsShapeAndAroundIt) {
  // The shape covers rows 3 to 6 and its shadow, before softening, rows 4 to 7. Row 7 therefore
  // shows the shadow alone, and row 2 only its faint edge.
  const QImage picture = Draw(R"(<rect x="3" y="3" width="4" height="4" fill="{ink}" shadow="0 1 2 0.5 #ff0000"/>)");
  EXPECT_EQ(picture.pixel(5, 5), 0xff102030);
  EXPECT_GT(qAlpha(picture.pixel(5, 7)), 60);
  EXPECT_GT(qAlpha(picture.pixel(5, 7)), qAlpha(picture.pixel(5, 2)));
  EXPECT_EQ(qRed(picture.pixel(5, 7)), 255);
}

// Elements that the renderer would silently ignore must stop the build.
TEST_F(DrawingTest, FaultsStopTheBuild) {
  const struct {
    const char* inside;
    const char* complaint;
  } cases[] = {
      {"<rect fill=\"{no}\"/>", "has no colour no"},
      {"<rect fill=\"{}\"/>", "nothing stands between"},
      {"<icon name=\"no_such_icon\" size=\"10\"/>", "the icon font has no icon no_such_icon"},
      {"<mask id=\"m\"/>", "<mask> would not be seen"},
      {"<rect shadow=\"3\"/>", "shadow should be"},
      {"<drawing file=\"b.svg\"/>", "b.svg: cannot be read"},
      {"<rect>", "line 1: "},
  };
  // The unclosed <rect> meets </svg>, so that fault comes from the XML reader.
  for (const auto& c : cases) EXPECT_THAT(Complaint(c.inside), testing::HasSubstr(c.complaint)) << c.inside;
}

}  // namespace
