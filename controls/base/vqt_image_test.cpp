/*
 * Loads sample pictures from real files and checks what VqtImage tells about them, then saves one
 * in several formats and loads each result again. Format numbers are written as plain digits, so a
 * change in the order of the enum shows up here.
 */
#include "controls/base/vqt_image.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {
CString Write(const TestFolder& folder, const wchar_t* name, const char* sample) {
  const std::vector<BYTE> bytes = GetPictureSample(sample).Bytes();
  return folder.Write(name, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
}  // namespace

TEST(VqtImage, KnowsTheFramesOfAnAnimation) {
  const TestFolder folder;
  VqtImage image;
  ASSERT_TRUE(image.Load(Write(folder, L"a.gif", "gif")));  // the frames last 10, 20 and 30 hundredths of a second
  EXPECT_EQ(image.GetImageFormat(), 3u);
  EXPECT_EQ(image.GetFrameCount(), 3u);
  EXPECT_TRUE(image.IsAnimation());
  // The fourth value belongs to index 3, the number of frames, which stands for the first frame
  // again.
  const unsigned long durations[] = {100, 200, 300, 100};
  for (UINT i = 0; i < 4; ++i) EXPECT_EQ(image.GetFrameDuration(i), durations[i]) << i;
  EXPECT_TRUE(image.SelectActiveFrame(2));
  EXPECT_FALSE(image.SelectActiveFrame(3));

  ASSERT_TRUE(image.Load(Write(folder, L"a.png", "png rgba")));
  EXPECT_FALSE(image.IsAnimation());
  EXPECT_TRUE(image.IsTransparent());
  // The object still holds a.png at this point, so this also shows that a failed load empties it.
  EXPECT_FALSE(image.Load(folder / L"missing.png"));
  EXPECT_TRUE(image.IsNull());
  EXPECT_EQ(image.GetImageFormat(), 5u);
}

TEST(VqtImage, SavesInTheFormatOfTheNameAndLeavesTheOldFileWhenItCannot) {
  const TestFolder folder;
  VqtImage image;
  // The sides differ, so a mix-up of width and height would be noticed.
  const SIZE size{7, 5};
  EXPECT_FALSE(image.SaveDefault(folder / L"empty.png", &size));
  ASSERT_TRUE(image.Load(Write(folder, L"a.png", "png rgb")));
  EXPECT_GT(image.GetFileSize(), 0u);

  const struct {
    const wchar_t* name;
    UINT format;
  } cases[] = {{L"b.JPG", 1}, {L"b.jpeg", 1}, {L"b.png", 2}, {L"b.bmp", 0}, {L"b.gif", 3}};
  for (const auto& c : cases) {
    ASSERT_TRUE(image.SaveDefault(folder / c.name, &size)) << ToUtf8(c.name);
    VqtImage saved;
    ASSERT_TRUE(saved.Load(folder / c.name));
    EXPECT_EQ(saved.GetImageFormat(), c.format);
    SIZE found;
    saved.GetImageSize(&found);
    EXPECT_EQ(found, size);
  }

  // TIFF can be recognised when loading but is not among the formats for saving.
  const CString old = folder.Write(L"old.tif", "old");
  EXPECT_FALSE(image.SaveDefault(old, &size));
  // b.png was written by the loop above and must survive this attempt with no width.
  const SIZE none{0, 5};
  EXPECT_FALSE(image.SaveDefault(folder / L"b.png", &none));
  EXPECT_EQ(folder.Read(L"old.tif"), "old");
  EXPECT_FALSE(folder.Read(L"b.png").empty());
}
