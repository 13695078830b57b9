/*
 * Tests the frame and the chunk of nine-patch pictures. Small pictures are drawn from characters;
 * `Compile` turns one into the 32-bit numbers of its chunk, and `Read` sorts these into paddings,
 * divisions and colours without using `ReadNinePatchChunk`. The frame tests instead go the whole
 * way: add a frame, read its marks, write a PNG without the frame and read the chunk back.
 */
#include "platform/picture/nine_patch.h"

#include <gtest/gtest.h>

#include "platform/base/bytes.h"
#include "platform/picture/testing/pictures.h"

namespace {

// `kGlass` is black too, but translucent, so it must not count as a mark.
constexpr uint32_t kBlack = 0xFF000000, kTransparent = 0x00FFFFFF, kRed = 0xFFFF0000, kGlass = 0x80000000;

// A picture from characters: '#' black, ' ' transparent white, 'r' red, 'g' translucent black.
Pixels Draw(const std::vector<std::string>& rows) {
  Pixels picture;
  picture.width = static_cast<int>(rows[0].size());
  picture.height = static_cast<int>(rows.size());
  for (const std::string& row : rows)
    for (char c : row) picture.words.push_back(c == '#' ? kBlack : c == 'r' ? kRed : c == 'g' ? kGlass : kTransparent);
  return picture;
}

// The numbers of the chunk, from its length to its checksum.
std::vector<uint32_t> Compile(const Pixels& picture) {
  const auto chunk = MakeNinePatchChunk(picture);
  if (!chunk) return {};
  // As many characters as a PNG has before the chunk. With nothing behind them, the inserted chunk
  // reaches to the end of the string.
  std::string png(33, '.');
  InsertNinePatchChunk(png, *chunk);
  std::vector<uint32_t> numbers;
  // Every part of the chunk is a multiple of four bytes long, so it can be read as numbers
  // throughout.
  for (size_t i = 33; i < png.size(); i += 4) numbers.push_back(ReadBig<uint32_t>(png, i));
  return numbers;
}

struct Chunk {
  std::vector<uint32_t> padding;  // left, right, top, bottom
  std::vector<uint32_t> columns, rows, colors;
  bool operator==(const Chunk&) const = default;
};

Chunk Read(const Pixels& picture) {
  const std::vector<uint32_t> numbers = Compile(picture);
  if (numbers.empty()) return {};
  // Four single bytes read as one number: a zero, then the counts of columns, rows and regions, as
  // in 0x00020201.
  const uint32_t counts = numbers[2];
  // Skips the length, the type, the counts and two zeros. Another zero follows the paddings and is
  // skipped by `take(1)`.
  auto next = numbers.begin() + 5;
  const auto take = [&](uint32_t count) {
    next += count;
    return std::vector<uint32_t>(next - count, next);
  };
  Chunk chunk;
  chunk.padding = take(4);
  take(1);
  chunk.columns = take(counts >> 16 & 0xFF);
  chunk.rows = take(counts >> 8 & 0xFF);
  chunk.colors = take(counts & 0xFF);
  return chunk;
}

}  // namespace

TEST(NinePatchChunk, SmallestPictureByteForByte) {
  // The length is 32 fixed bytes and five numbers, two divisions each way and one colour: 32 + 5 *
  // 4 = 52.
  const std::vector<uint32_t> expected = {
      52,         0x6E705463,                      // length, "npTc"
      0x00020201, 0,          0,                   // two marks each way, one region
      0,          0,          0, 0, 0,             // padding
      0,          1,          0, 1, kTransparent,  // for a region of one pixel: its value, not multiplied by alpha
      0xF777835C};
  EXPECT_EQ(Compile(Draw({" # ", "#  ", "   "})), expected);
}

TEST(NinePatchChunk, ReadsMarksAndRegions) {
  const struct {
    const char* what;
    std::vector<std::string> picture;
    Chunk chunk;
  } cases[] = {
      {"one run in the middle; padding where it grows",
       {"  #   ", "#rr  r", " rr  r", "      "},
       {{1, 2, 0, 1}, {1, 2}, {0, 1}, {kRed, kRed, 0, kRed, kRed, 0}}},
      {"runs at both ends leave no empty regions",
       {" # # ", "#rrr ", "     "},
       {{0, 2, 0, 0}, {0, 1, 2, 3}, {0, 1}, {kRed, kRed, kRed}}},
      {"padding from marks; only the outermost count",
       {" ##   ", "#rrrr#", " rrrr ", " rrrr#", "  # # "},
       {{1, 0, 0, 0}, {0, 2}, {0, 1}, {kRed, kRed, kRed, kRed}}},
      {"translucent black marks nothing, mixed regions have no colour",
       {" ##g  ", "#r #g ", "      "},
       {{0, 2, 0, 0}, {0, 2}, {0, 1}, {1, 1}}},
      {"corners never count",
       {"# # #", "#   #", "# # #"},
       {{1, 1, 0, 0}, {1, 2}, {0, 1}, {kTransparent, kTransparent, kTransparent}}},
  };
  // In the first case the mark above covers column 1 of 4, so the cuts are 0, 1, 2, 4 and the
  // paddings 1 and 4 - 2 = 2. Three columns and two rows give six colours; the third is 0 because
  // its two pixels are both transparent white.
  for (const auto& c : cases) EXPECT_TRUE(Read(Draw(c.picture)) == c.chunk) << c.what;
}

TEST(NinePatchChunk, RefusesWhatIsNoNinePatch) {
  // Two columns are all frame and leave no picture. The next ones lack marks above, lack marks at
  // the left, or have only a translucent one above.
  EXPECT_FALSE(MakeNinePatchChunk(Draw({"##", "##", "##"})));
  EXPECT_FALSE(MakeNinePatchChunk(Draw({"   ", "#  ", "   "})));
  EXPECT_FALSE(MakeNinePatchChunk(Draw({" # ", "   ", "   "})));
  EXPECT_FALSE(MakeNinePatchChunk(Draw({" g ", "#  ", "   "})));
}

// Ten marks each way cut a picture into 21 x 21 regions, whose number would not fit.
TEST(NinePatchChunk, RefusesMoreRegionsThanTheChunkCanHold) {
  Pixels picture;
  picture.width = picture.height = 43;
  picture.words.assign(43 * 43, kTransparent);
  for (int i = 2; i < 22; i += 2) picture.Row(0)[i] = picture.Row(i)[0] = kBlack;
  EXPECT_FALSE(MakeNinePatchChunk(picture));
  // Takes away five of the ten marks above. The remaining five cut the width into 11 parts, and 11
  // x 21 = 231 regions fit into a byte.
  for (int i = 12; i < 22; i += 2) picture.Row(0)[i] = kTransparent;
  EXPECT_TRUE(MakeNinePatchChunk(picture));
}

// A frame is added to a picture, and read as a designer's program and as a phone would read it.
TEST(NinePatchFrame, GoesRoundAPictureAndOffAgain) {
  // The black pixel lies at the right edge of the picture, next to the frame, and must not be
  // taken for a mark.
  const Pixels picture = Draw({"rrr   ", "rrr   ", "ggg  #", "ggg   "});
  const CRect none, whole(0, 0, 6, 4);
  const struct {
    const char* what;
    CRect grows, text, phoneText;
  } cases[] = {
      {"in the middle", {2, 1, 4, 3}, {1, 1, 5, 3}, {1, 1, 5, 3}},
      {"all of it", whole, whole, whole},
      {"the first pixel", {0, 0, 1, 1}, {0, 0, 1, 1}, {0, 0, 1, 1}},
      {"the last pixel", {5, 3, 6, 4}, {5, 3, 6, 4}, {5, 3, 6, 4}},
      {"no text", {2, 1, 4, 3}, none, {2, 1, 4, 3}},
      {"text in one direction", {2, 1, 4, 3}, {1, 0, 3, 0}, {1, 1, 3, 3}},
  };
  for (const auto& c : cases) {
    const SharedPixels framed = AddNinePatchFrame(picture, c.grows, c.text);
    // The framed picture is 8 x 6, so these are its four corners, which must stay transparent
    // whatever is marked.
    EXPECT_EQ(framed->Row(0)[0] | framed->Row(0)[7] | framed->Row(5)[0] | framed->Row(5)[7], 0u) << c.what;
    EXPECT_EQ(RemoveNinePatchFrame(*framed)->words, picture.words) << c.what;
    const auto marks = ReadNinePatchMarks(*framed);
    // An area that reaches an edge repeats the cut there: the whole width gives {0, 0, 6, 6}.
    EXPECT_EQ(marks->columns, (BandCuts{0, c.grows.left, c.grows.right, 6})) << c.what;
    EXPECT_EQ(marks->rows, (BandCuts{0, c.grows.top, c.grows.bottom, 4})) << c.what;
    // The frame reports what was marked, even if that is empty in a direction. Only the chunk
    // replaces a missing direction by the first part that grows, so `phoneText` can differ from
    // `text`.
    EXPECT_EQ(marks->text, c.text) << c.what;

    const auto chunk = MakeNinePatchChunk(*framed);
    std::string png = PngOf(RemoveNinePatchFrame(*framed));
    InsertNinePatchChunk(png, *chunk);
    // Passes only the head of the file, to show that `kNinePatchHead` bytes are enough.
    const auto read = ReadNinePatchChunk(std::string_view(png).substr(0, kNinePatchHead));
    ASSERT_TRUE(read) << c.what;
    EXPECT_EQ(read->marks.columns, marks->columns) << c.what;
    EXPECT_EQ(read->marks.rows, marks->rows) << c.what;
    EXPECT_EQ(read->marks.text, c.phoneText) << c.what;
    EXPECT_EQ(read->regions, chunk->regions) << c.what;
  }
  const auto cut = ReadNinePatchMarks(*AddNinePatchFrame(picture, {-5, 2, 99, 99}, {7, 1, 99, 2}));
  EXPECT_EQ(cut->columns, (BandCuts{0, 0, 6, 6}));
  // From left to right the text lies wholly outside, so nothing is marked below and both sides
  // stay 0. From top to bottom row 1 is marked as usual.
  EXPECT_EQ(cut->text, CRect(0, 1, 0, 2)) << "what lies outside has no marks";
  EXPECT_FALSE(RemoveNinePatchFrame(Draw({"##", "##", "##"})));
}

// A chunk may have any padding; such a picture is drawn all the same.
TEST(NinePatchChunk, PaddingThatLeavesNoRoomIsNoText) {
  const SharedPixels framed = AddNinePatchFrame(Draw({"rrrr", "rrrr"}), {1, 0, 2, 1}, {1, 0, 3, 2});
  std::string png = PngOf(RemoveNinePatchFrame(*framed));
  InsertNinePatchChunk(png, *MakeNinePatchChunk(*framed));
  // Byte 53 is 33 + 8 + 12, the highest byte of the left padding, which becomes far larger than
  // the width of 4. Left and right then stay 0, while top and bottom are still read.
  png[53] = '\xFF';  // the left one
  EXPECT_EQ(ReadNinePatchChunk(png)->marks.text, CRect(0, 0, 0, 2));
}
