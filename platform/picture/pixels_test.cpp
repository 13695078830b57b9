/*
 * Tests the picture cache through the functions that use it, with real files, libraries and
 * threads, and also the multiplication by alpha and failed writing. Equal pointers show that a
 * picture came from the cache, and use counts or weak pointers show that the cache let go of it.
 * Files are cached on reading only once they have rested a while, so tests that expect this wait
 * first.
 */
#include "platform/picture/pixels.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <thread>

#include "platform/base/bytes.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

constexpr uint32_t kRed = 0xFFFF0000, kBlue = 0xFF0000FF;

// Waits until the file's last change is old enough for it to be cached.
void Rest() {
  // IsSettled asks for more than 20 ms.
  std::this_thread::sleep_for(std::chrono::milliseconds(25));
}

// Gives 0 if there is no picture, which differs from both opaque colours above.
uint32_t FirstPixel(const wchar_t* path) {
  const SharedPixels picture = GetFilePicture(path);
  return picture ? picture->words[0] : 0;
}

TEST(PictureCache, DecodesAFileOnce) {
  const TestFolder folder;
  const CString path = folder.Write(L"a.png", PngOf(MakePicture(2, 2, kRed)));
  Rest();
  const SharedPixels first = GetFilePicture(path);
  ASSERT_TRUE(first);
  EXPECT_EQ(GetFilePicture(path), first);
  EXPECT_EQ(GetPremultiplied(first), GetPremultiplied(first));
  EXPECT_FALSE(GetFilePicture(folder / L"missing.png"));
  EXPECT_FALSE(GetFilePicture(folder.GetPath()));
}

TEST(PictureCache, NoticesAFileOfEqualLengthAndWriteTime) {
  const TestFolder folder;
  const std::string red = PngOf(MakePicture(2, 2, kRed)), blue = PngOf(MakePicture(2, 2, kBlue));
  ASSERT_EQ(red.size(), blue.size());
  // After a rest, red is cached and must be recognised as outdated. Without one, it must not be
  // cached at all, as both writes may fall into one step of the clock.
  for (const bool rested : {true, false}) {
    const CString path = folder.Write(L"a.png", red);
    const std::string name = ToMachinePath(path);
    const timespec times[2] = {{1'000'000, 0}, {1'000'000, 0}};
    // Sets the write time back to the same moment for both files. The time of the last change
    // cannot be set this way, and so gives the second file away.
    utimensat(AT_FDCWD, name.c_str(), times, 0);
    if (rested) Rest();
    EXPECT_EQ(FirstPixel(path), kRed);
    folder.Write(L"a.png", blue);
    utimensat(AT_FDCWD, name.c_str(), times, 0);
    EXPECT_EQ(FirstPixel(path), kBlue) << rested;
  }
}

TEST(PictureCache, ReturnsWhatWasJustWritten) {
  const TestFolder folder;
  const CString path = folder / L"a.png";
  const SharedPixels picture = MakePicture(3, 2, 0x80FF0000);
  ASSERT_TRUE(WritePicture(path, picture, PictureKind::kPng, Effort::kDraft));
  // The very same object, though the file has not rested: WritePicture has put it into the cache.
  EXPECT_EQ(GetFilePicture(path), picture);
  folder.Write(L"a.png", PngOf(MakePicture(3, 2, kBlue)));
  EXPECT_EQ(FirstPixel(path), kBlue);
}

TEST(PictureCache, RemovesTheOldestWhenItIsFull) {
  const TestFolder folder;
  const std::string large = PngOf(MakePicture(4000, 4000, kRed));  // 64 MB each when decoded
  SharedPixels first;
  // All are written before the one rest, which then serves for all five.
  for (const wchar_t* name : {L"a", L"b", L"c", L"d", L"e"}) folder.Write(name, large);
  Rest();
  // Holding both keeps their addresses in use, so a picture decoded again cannot pass for the old
  // one.
  const SharedPixels a = GetFilePicture(folder / L"a"), b = GetFilePicture(folder / L"b");
  // The room is 268 million bytes and each picture takes 64 million, so four fit. Using `a` again
  // leaves `b` as the oldest, which must go when `e` comes.
  for (const wchar_t* name : {L"c", L"d", L"a", L"e"}) GetFilePicture(folder / name);
  EXPECT_EQ(GetFilePicture(folder / L"a"), a);
  EXPECT_NE(GetFilePicture(folder / L"b"), b);
}

TEST(PictureCache, ReleasesAFileThatIsUncached) {
  const TestFolder folder;
  const CString path = folder / L"a.png";
  std::weak_ptr<const Pixels> plain, multiplied;
  {
    const SharedPixels picture = MakePicture(2, 2, 0x80FF0000);
    WritePicture(path, picture, PictureKind::kPng);
    plain = picture;
    // Must follow the writing: a multiplied copy is cached only if someone besides the caller
    // holds the picture, here the cache.
    multiplied = GetPremultiplied(picture);
  }
  // Past the block, the cache alone keeps both alive.
  EXPECT_FALSE(plain.expired() || multiplied.expired());
  UncacheFilePicture(path);
  EXPECT_TRUE(plain.expired() && multiplied.expired());
}

// The bytes of a bare resource file with one picture, PNG 7176.
std::string ResourceFileWith(const std::string& png) {
  std::string file;
  const auto add = [&](std::initializer_list<uint16_t> numbers) {
    for (const uint16_t number : numbers) file += ToLittle(number);
  };
  // The empty entry at the start of such a file: no data, and a header of 32 bytes.
  add({0, 0, 32, 0, 0xFFFF, 0, 0xFFFF, 0, 0, 0, 0, 0, 0, 0, 0, 0});
  // Size of the data, size of this header (36), the type as text with its closing zero, then
  // 0xFFFF to say that the name is a number. The size is cut to 16 bits, so the PNG must stay
  // below 64 KB.
  add({static_cast<uint16_t>(png.size()), 0, 36, 0, 'P', 'N', 'G', 0, 0xFFFF, 7176, 0, 0, 0, 0, 0, 0, 0, 0});
  // Fills up to a multiple of four: 70 bytes get two more, 72 get none.
  return file + png + std::string((4 - png.size() % 4) % 4, '\0');
}

TEST(PictureCache, RemovesPicturesOfAFreedLibrary) {
  const TestFolder folder;
  // The second library may be loaded where the first was, and must not get its picture.
  for (const uint32_t colour : {0x80FF0000, 0x800000FF}) {
    const CString path = folder.Write(L"skin.res", ResourceFileWith(PngOf(MakePicture(1, 1, colour))));
    const HMODULE skin = LoadLibrary(path);
    ASSERT_TRUE(skin);
    const SharedPixels picture = GetResourcePicture(skin, 7176, L"png");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->words[0], MultiplyByAlpha(colour));
    EXPECT_EQ(GetPremultiplied(picture), picture);
    // Loaded twice, so the first FreeLibrary below leaves the library and its pictures in place.
    EXPECT_EQ(LoadLibrary(path), skin);
    FreeLibrary(skin);
    // Text types are cached in capitals, so "png" and "PNG" find the same entry.
    EXPECT_EQ(GetResourcePicture(skin, 7176, L"PNG"), picture);
    EXPECT_FALSE(GetResourcePicture(skin, 7177, L"PNG"));
    FreeLibrary(skin);
    // Only the test still holds the picture.
    EXPECT_EQ(picture.use_count(), 1);
  }
}

TEST(PictureCache, ServesSeveralThreads) {
  const TestFolder folder;
  const CString red = folder.Write(L"red", PngOf(MakePicture(9, 9, kRed)));
  const CString blue = folder.Write(L"blue", PngOf(MakePicture(9, 9, kBlue)));
  std::atomic<int> wrong = 0;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i) {
    threads.emplace_back([&] {
      for (int round = 0; round < 300; ++round) {
        wrong += FirstPixel(red) != kRed;
        wrong += GetPremultiplied(GetFilePicture(blue))->words[0] != kBlue;
      }
    });
  }
  // Every thread must have ended before the count is final and the folder goes away.
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(wrong, 0);
}

TEST(PictureCache, MultipliesEachColourByAlpha) {
  const SharedPixels picture = GetPremultiplied(MakePicture(3, 1, {0x803264C8, 0xFF3264C8, 0x003264C8}));
  // With alpha 128, 50 becomes 50 * 128 / 255 = 25 (0x19), 100 becomes 50 and 200 becomes 100.
  // Alpha 0 clears the colour.
  EXPECT_EQ(picture->words, (std::vector<uint32_t>{0x80193264, 0xFF3264C8, 0}));
  EXPECT_EQ(GetPremultiplied(picture), picture);
}

TEST(WritePicture, LeavesTheOldFileWhenItFails) {
  const TestFolder folder;
  const CString path = folder.Write(L"a.png", "old");
  FailFromWrite(1);
  EXPECT_FALSE(WritePicture(path, MakePicture(2, 2, kRed), PictureKind::kPng));
  FailFromWrite(0);
  EXPECT_FALSE(WritePicture(path, MakePicture(2, 2, kRed), PictureKind::kTiff));
  EXPECT_FALSE(WritePicture(path, nullptr, PictureKind::kPng));
  EXPECT_EQ(folder.Read(L"a.png"), "old");
  // No half-written second file is left behind either.
  EXPECT_EQ(folder.GetNames().size(), 1u);
}

}  // namespace
