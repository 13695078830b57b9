#include "model/morvane/ninepatch/nine_patch_compiler.h"

#include <gtest/gtest.h>

#include "model/morvane/ninepatch/nine_patch_chunk.h"
#include "platform/picture/codec.h"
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
    EXPECT_TRUE(CNinePatchChunk::IsIn(file));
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
