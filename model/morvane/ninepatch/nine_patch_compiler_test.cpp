#include "model/morvane/ninepatch/nine_patch_compiler.h"

#include <gtest/gtest.h>

#include "platform/picture/codec.h"
#include "platform/picture/nine_patch.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace morvane;

namespace {

// 5 x 4 pixels in one colour, with a mark at the top and at the left.
std::string MarkedPicture(uint32_t colour) {
  Pixels picture;
  picture.width = 5;
  picture.height = 4;
  picture.alpha = colour >> 24 != 0xFF;
  picture.depth = picture.alpha ? 32 : 24;
  picture.words.assign(20, colour);
  picture.Row(0)[2] = picture.Row(1)[0] = 0xFF000000;
  return EncodePicture(picture, PictureKind::kPng);
}

}  // namespace

TEST(NinePatchCompiler, KeepsTheInnerPictureExactly) {
  const TestFolder folder;
  const CString target = folder / L"compiled.9.png";
  for (uint32_t colour : {0x80FF4321, 0xFFFF4321}) {
    ASSERT_TRUE(CNinePatchCompiler::Compile(folder.Write(L"marked.9.png", MarkedPicture(colour)), target));
    const std::string file = folder.Read(L"compiled.9.png");
    EXPECT_TRUE(HasNinePatchChunk(file));
    const SharedPixels inner = DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
    ASSERT_TRUE(inner);
    EXPECT_EQ(inner->width, 3);
    EXPECT_EQ(inner->depth, 32);
    EXPECT_EQ(inner->words, std::vector<uint32_t>(6, colour));
  }
  EXPECT_FALSE(CNinePatchCompiler::Compile(target, folder / L"again.9.png")) << "it is compiled already";
}

TEST(NinePatchCompiler, LeavesTheTargetAloneWhenItFails) {
  const TestFolder folder;
  const CString target = folder.Write(L"target.9.png", "before");
  const std::string good = MarkedPicture(0x80FF4321);
  EXPECT_FALSE(CNinePatchCompiler::Compile(folder / L"missing.9.png", target));
  EXPECT_FALSE(CNinePatchCompiler::Compile(folder.Write(L"text.9.png", "no picture"), target));
  EXPECT_FALSE(CNinePatchCompiler::Compile(folder.Write(L"cut.9.png", good.substr(0, 60)), target));

  const CString source = folder.Write(L"good.9.png", good);
  FailFromWrite(1);
  EXPECT_FALSE(CNinePatchCompiler::Compile(source, target)) << "the disk is full";
  FailFromWrite(0);
  EXPECT_EQ(folder.Read(L"target.9.png"), "before");
}

// A picture gets a frame, is saved and compiled. The result has everything that phones are known to need.
TEST(NinePatchCompiler, PhonesAcceptWhatIsMarkedHere) {
  constexpr uint32_t kRed = 0xFFC81E1E, kGreen = 0x801EC81E;
  constexpr int kWidth = 30, kHeight = 20;
  Pixels picture{kWidth, kHeight, 32, true};
  for (int i = 0; i < kWidth * kHeight; ++i)
    picture.words.push_back(i % kWidth < 10 ? kRed : i % kWidth < 20 ? 0 : kGreen);

  const CRect whole(0, 0, kWidth, kHeight), none, last(29, 19, 30, 20), middle(10, 6, 20, 13);
  const std::vector<uint32_t> threeRows{kRed, 0, kGreen, kRed, 0, kGreen, kRed, 0, kGreen};
  const struct {
    CRect grows, text;
    BandCuts columns, rows;
    CRect padding;  // left, top, right, bottom
    std::vector<uint32_t> regions;
  } cases[] = {
      {middle, {4, 3, 26, 17}, {0, 10, 20, 30}, {0, 6, 13, 20}, {4, 3, 4, 3}, threeRows},
      {whole, whole, {0, 0, 30, 30}, {0, 0, 20, 20}, {0, 0, 0, 0}, {1}},
      {{0, 0, 10, 5}, whole, {0, 0, 10, 30}, {0, 0, 5, 20}, {0, 0, 0, 0}, {kRed, 1, kRed, 1}},
      {last, last, {0, 29, 30, 30}, {0, 19, 20, 20}, {29, 19, 0, 0}, {1, kGreen, 1, kGreen}},
      {middle, none, {0, 10, 20, 30}, {0, 6, 13, 20}, {10, 6, 10, 7}, threeRows},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    const CString file = folder / L"marked.9.png";
    ASSERT_TRUE(WritePicture(file, AddNinePatchFrame(picture, c.grows, c.text), PictureKind::kPng));
    const auto chunk = ReadNinePatchChunk(CNinePatchCompiler::CompileToBuffer(file));
    ASSERT_TRUE(chunk);
    EXPECT_EQ(chunk->marks.columns, c.columns);
    EXPECT_EQ(chunk->marks.rows, c.rows);
    const CRect& text = chunk->marks.text;
    EXPECT_EQ(CRect(text.left, text.top, kWidth - text.right, kHeight - text.bottom), c.padding);
    EXPECT_EQ(chunk->regions, c.regions);
  }
}
