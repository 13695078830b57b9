#include "model/morvane/pictures/nine_patch_drawer.h"

#include <gtest/gtest.h>

#include "model/morvane/ninepatch/nine_patch_compiler.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

// A picture of one row, with marks ("#") over the columns that grow.
std::string CompileRow(const TestFolder& folder, const std::string& marks, const std::string& row) {
  const std::string nothing(row.size(), '.');
  const std::string framed = "." + marks + ".\n#" + row + ".\n." + nothing + ".\n";
  return CNinePatchCompiler::CompileToBuffer(folder.Write(L"marked.9.png", PngOf(MakePicture(framed))));
}

TEST(NinePatchDrawer, FixedPartsKeepTheirWidth) {
  const struct {
    std::string marks, row;
    int width;
    std::string drawn;
  } cases[] = {
      {"..######..", "rrggggggbb", 20, "rrggggggggggggggggbb"},
      {"###..###..", "gggrrbbbrr", 15, "gggggrrbbbbbrr."},  // each part is rounded down
      {"####......", "ggggrrrrrr", 12, "ggggggrrrrrr"},
      {"####......", "gggggrrrrr", 2, "gr"},  // too narrow: scaled as a whole
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    const CString file = folder.Write(L"patch.9.PNG", CompileRow(folder, c.marks, c.row));
    const Canvas canvas(c.width, 1);
    EXPECT_TRUE(CNinePatchDrawer::DrawFile(canvas, file, {0, 0, c.width, 1}));
    EXPECT_EQ(canvas.Text(), c.drawn + "\n");
  }
}

// The files of a theme cannot be trusted.
TEST(NinePatchDrawer, DamagedMarksDrawNothing) {
  const TestFolder folder;
  const std::string good = CompileRow(folder, "..######..", "rrggggggbb");
  const auto changed = [&](size_t at, char byte) { return std::string(good).replace(at, 1, 1, byte); };
  const struct {
    const char* fault;
    std::string file;
  } cases[] = {
      {"an odd count of columns", changed(42, 1)},
      {"more columns than there are", changed(42, 120)},
      {"a column outside the picture", changed(80, 77)},
      {"columns that fall", changed(76, 9)},
      {"cut within the marks", good.substr(0, 75)},
      {"never compiled", PngOf(MakePicture("rgb\n"))},
      {"no picture", "text"},
  };
  for (const auto& c : cases) {
    const Canvas canvas(20, 1);
    EXPECT_FALSE(CNinePatchDrawer::DrawFile(canvas, folder.Write(L"patch.9.png", c.file), {0, 0, 20, 1})) << c.fault;
    EXPECT_TRUE(canvas.Ink().IsRectEmpty()) << c.fault;
  }
  EXPECT_FALSE(CNinePatchDrawer::DrawFile(Canvas(1, 1), L"", {0, 0, 1, 1}));
}

TEST(NinePatchDrawer, OtherPicturesAreStretchedWithTheirAlpha) {
  const TestFolder folder;
  const Canvas canvas("oooo\noooo\n");
  EXPECT_TRUE(CNinePatchDrawer::DrawFile(canvas, folder.Write(L"a.png", PngOf(MakePicture("r.\n"))), {0, 0, 2, 2}));
  EXPECT_EQ(canvas.Text(), "rooo\nrooo\n");
}

}  // namespace
}  // namespace morvane
