/*
 * Checks that text areas, stretching areas and pixels survive loading and saving, and that
 * unusable files are refused. The fixture writes source and compiled nine-patches into a test
 * folder, and the tests open them through PatchNinePicture as the editor would. A separate fixture
 * based on DialogTest answers the message boxes that appear when a side has several marks.
 */
#include "controls/ninepatch/patch_nine_picture.h"

#include <gtest/gtest.h>

#include "controls/testing/dialogs.h"
#include "platform/files/files.h"
#include "platform/picture/nine_patch.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

struct PatchNineTest : testing::Test {
  CString Write(const wchar_t* name, const SharedPixels& picture) const { return folder.Write(name, PngOf(picture)); }
  // Writes a compiled nine-patch: no frame, but the marks in a chunk.
  CString WriteCompiled(const wchar_t* name, const SharedPixels& framed) const {
    // Both steps start from the framed picture: its pixels lose the frame, and the chunk keeps the
    // marks that the frame held.
    std::string png = PngOf(RemoveNinePatchFrame(*framed));
    InsertNinePatchChunk(png, *MakeNinePatchChunk(*framed));
    return folder.Write(name, png);
  }
  CRect WordOf(const CString& path, const CString& reference) const {
    PatchNinePicture picture;
    EXPECT_TRUE(picture.OpenImage(path, reference));
    return picture.textArea;
  }

  const TestFolder folder;
  const SharedPixels plain = MakePicture(30, 20, 0xFFC81E1E);
};

}  // namespace

// The text area is looked for in the picture itself, then in the reference, and at last the whole
// picture is taken. Each case pairs a picture with a reference so that one of these steps decides.
TEST_F(PatchNineTest, TheTextAreaIsCarriedOver) {
  const CRect area(4, 3, 26, 17), grows(10, 6, 20, 13), whole(0, 0, 30, 20);
  const SharedPixels framed = AddNinePatchFrame(*plain, grows, area);
  const CString edit = Write(L"edit.png", plain), item = Write(L"item.9.png", framed);
  const CString compiled = WriteCompiled(L"compiled.9.png", framed), bare = Write(L"bare.png", plain);
  // Twice the size of the edited picture, so that areas of the reference can reach past 30 x 20 or
  // lie wholly outside.
  const auto larger = MakePicture(60, 40, 0xFFC81E1E);
  const CString reaching =
      WriteCompiled(L"larger.9.png", AddNinePatchFrame(*larger, CRect(10, 10, 20, 20), CRect(10, 5, 50, 35)));
  const CString outside =
      WriteCompiled(L"outside.9.png", AddNinePatchFrame(*larger, CRect(10, 10, 20, 20), CRect(40, 25, 50, 35)));
  // The outermost pixels of this compiled picture are black like marks. They must not be read as a
  // frame, as the area stands in the chunk.
  const CString black =
      WriteCompiled(L"black.9.png", AddNinePatchFrame(*MakePicture(30, 20, 0xFF000000), grows, CRect(1, 1, 29, 19)));
  const struct {
    CString path, reference;
    CRect textArea;
  } cases[] = {
      {edit, item, area},
      {edit, compiled, area},
      {item, reaching, area},      // its own marks are used first
      {compiled, reaching, area},  // also those of a compiled nine-patch
      {edit, reaching, {10, 5, 30, 20}},
      {edit, outside, whole},
      {edit, bare, whole},
      {edit, black, {1, 1, 29, 19}},
  };
  // The area reaching from 10,5 to 50,35 is cut at 30,20. The one from 40,25 has nothing in common
  // with the picture, so the whole picture is used.
  for (const auto& c : cases) EXPECT_EQ(WordOf(c.path, c.reference), c.textArea) << ToUtf8(c.path + L" " + c.reference);
}

// Also for areas of one pixel, at each edge, and on a picture of one pixel.
TEST_F(PatchNineTest, AreasComeBackAsTheyWereSaved) {
  const struct {
    CSize size;
    CRect grows, textArea;
  } cases[] = {
      {{30, 20}, {10, 6, 20, 13}, {4, 3, 26, 17}},    {{30, 20}, {0, 0, 1, 1}, {0, 0, 1, 1}},
      {{30, 20}, {29, 19, 30, 20}, {29, 19, 30, 20}}, {{1, 1}, {0, 0, 1, 1}, {0, 0, 1, 1}},
      {{2, 300}, {0, 0, 2, 300}, {1, 100, 2, 101}},
  };
  for (const auto& c : cases) {
    // The pixels are half transparent, so the comparison below also notices a change of the alpha
    // values.
    const PatchNinePicture saved{MakePicture(c.size.cx, c.size.cy, 0x80C81E1E), c.textArea};
    const CString path = folder / L"saved.9.png";
    ASSERT_TRUE(saved.Save(path, c.grows));
    PatchNinePicture read;
    // The file is its own reference, so no other marks can stand in for lost ones.
    ASSERT_TRUE(read.OpenImage(path, path));
    EXPECT_EQ(read.textArea, c.textArea);
    EXPECT_EQ(read.pixels->words, saved.pixels->words);
    const auto marks = ReadNinePatchMarks(*GetFilePicture(path));
    // The second and third cuts enclose the first marked run, also when the run starts at 0 or
    // reaches the end.
    EXPECT_EQ(CRect(marks->columns[1], marks->rows[1], marks->columns[2], marks->rows[2]), c.grows);
  }
}

TEST_F(PatchNineTest, EveryKindOfPictureCanBeMarked) {
  for (const char* name : {"png rgb", "png rgba16", "png palette", "png grey", "jpeg grey"}) {
    // The name stays edit.png even for the JPEG sample, so the format has to be recognised from
    // the content.
    const CString path = folder.Write(L"edit.png", GetPictureSample(name).Text()), result = folder / L"result.9.png";
    PatchNinePicture picture;
    ASSERT_TRUE(picture.OpenImage(path, path)) << name;
    ASSERT_TRUE(picture.Save(result, picture.GetWhole())) << name;
    std::string png;
    ReadWholeFile(result, png);
    const SharedPixels saved = DecodePicture({reinterpret_cast<const BYTE*>(png.data()), png.size()});
    // Whatever the depth of the source, the framed result has 32 bits for each pixel.
    EXPECT_EQ(saved->depth, 32) << name;
    EXPECT_EQ(RemoveNinePatchFrame(*saved)->words, picture.pixels->words) << name;
  }
}

TEST_F(PatchNineTest, DamagedPicturesAreNone) {
  const CString good = Write(L"good.png", plain), text = folder.Write(L"text.png", "no picture");
  // The first 60 bytes are too few for the whole PNG, so decoding has to fail.
  const CString cut = folder.Write(L"cut.png", PngOf(plain).substr(0, 60));
  PatchNinePicture picture;
  for (const CString& bad : {text, cut, folder / L"missing.png", CString()}) {
    // Either file being unreadable is enough for a failure, so each bad path is tried in both
    // places.
    EXPECT_FALSE(picture.OpenImage(bad, good)) << ToUtf8(bad);
    EXPECT_FALSE(picture.OpenImage(good, bad)) << ToUtf8(bad);
  }
  // A picture of 2 x 2 is all frame. Loading succeeds because the file is a picture, but there are
  // no pixels to mark. The capital letters also check that the name is compared without regard to
  // case.
  EXPECT_TRUE(picture.OpenImage(Write(L"frame.9.PNG", MakePicture(2, 2, 0xFF000000)), good));
  EXPECT_FALSE(picture.pixels) << "a frame with nothing inside";
}

struct PatchNineMessages : DialogTest {};

TEST_F(PatchNineMessages, WarnsOnceForEachDirection) {
  SharedPixels framed = AddNinePatchFrame(*MakePicture(30, 20, 0xFFC81E1E), CRect(1, 1, 2, 2), CRect(4, 3, 8, 7));
  auto several = std::make_shared<Pixels>(*framed);
  // With its frame the picture is 32 x 22, so row 21 is the bottom side and column 31 the right
  // side. Single pixels with gaps add three more runs to each.
  for (const int at : {12, 14, 16}) several->Row(21)[at] = several->Row(at)[31] = 0xFF000000;
  const TestFolder folder;
  const CString path = folder.Write(L"several.9.png", PngOf(several));
  int messages = 0;
  for (int i = 0; i < 2; ++i) {
    // One reaction is queued for each expected box. It waits until a window other than the main
    // one is active, then closes it with Return.
    user.When([&] { return GetActiveWindow() && GetActiveWindow() != main; }, [&] { ++messages, PressKey(VK_RETURN); });
  }
  EXPECT_EQ(GetWordRectFromPatchNine(path, *several), CRect(4, 3, 8, 7)) << "the first run counts";
  EXPECT_EQ(messages, 2);
}
