/*
 * Writes small JPEG files made in memory to a test folder and checks how they are turned upright.
 * One test compares the pixels of the turned picture; the others mostly ask for the turn alone,
 * after moving, replacing or damaging the notes. Their byte positions rely on PhotoOf placing a
 * block of 36 bytes with the notes right after the first two bytes.
 */
#include "platform/picture/orientation.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/photo.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace {

// Red, green and blue in three corners, so that each turn gives a different picture.
SharedPixels Corners() {
  auto picture = std::make_shared<Pixels>(Pixels{32, 48, 24});
  for (int y = 0; y < 48; ++y)
    for (int x = 0; x < 32; ++x)
      picture->words.push_back(y < 24 ? x < 16 ? 0xFFFF0000 : 0xFF00FF00 : x < 16 ? 0xFF0000FF : 0xFFFFFFFF);
  return picture;
}

}  // namespace

TEST(Orientation, PhotosStandUprightHoweverTheCameraWasHeld) {
  const TestFolder folder;
  for (int held = 1; held <= 8; ++held) {
    const SharedPixels photo = GetUprightPicture(folder.Write(L"photo.jpg", PhotoOf(Corners(), held)));
    ASSERT_TRUE(photo);
    // A missing quarter turn would give 48 x 32 here.
    EXPECT_EQ(CSize(photo->width, photo->height), CSize(32, 48)) << held;
    const auto isNear = [&](int x, int y, uint32_t word) {
      for (int shift = 0; shift < 24; shift += 8) {
        // JPEG is lossy, so each part may be off by up to 11. Alpha is not compared.
        const int off = static_cast<int>(photo->Row(y)[x] >> shift & 0xFF) - static_cast<int>(word >> shift & 0xFF);
        EXPECT_LT(std::abs(off), 12) << held << ": " << x << ", " << y;
      }
    };
    // These points keep away from the borders at x = 16 and y = 24, where compression mixes the
    // colours.
    isNear(6, 6, 0xFF0000), isNear(26, 6, 0x00FF00), isNear(6, 40, 0x0000FF), isNear(26, 40, 0xFFFFFF);
  }
}

TEST(Orientation, LongNotesMayFollowBeforeThePixels) {
  constexpr size_t kNotes = 5, kExif = 36;  // five blocks of 64 KB, as large as colour profiles and previews
  const std::string block = "\xFF\xE2\xFF\xFF" + std::string(0xFFFF - 2, 'x');
  std::string photo = PhotoOf(Corners(), 6);
  // Position 38 is just behind the notes. Each block has 65537 bytes, since its length 0xFFFF
  // counts itself but not the two marker bytes.
  for (size_t i = 0; i < kNotes; ++i) photo.insert(2 + kExif, block);
  const TestFolder folder;
  EXPECT_EQ(GetUprightTurn(folder.Write(L"photo.jpg", photo)), Gdiplus::Rotate90FlipNone);
}

TEST(Orientation, IsThatOfThePhotoAlone) {
  // The notes of a thumbnail that lies on its side; the photo has none.
  const std::string thumbnail(
      "\xFF\xE1\x00\x28"
      "Exif\0\0MM\0\x2A\0\0\0\x08\0\0\0\0\0\x0E\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0",
      42);
  // Both have length 8, so FindNotes steps over 2 + 8 = 10 bytes to reach the notes. The literal
  // is split because "a" would otherwise continue the hex escape.
  const std::string otherNotes("\xFF\xE1\x00\x08<x/>\0\0", 10), comment(
                                                                    "\xFF\xFE\x00\x08"
                                                                    "a note",
                                                                    10);
  const struct {
    std::string photo;
    Gdiplus::RotateFlipType turn;
  } cases[] = {
      {PhotoOf(Corners(), 6).replace(2, 36, thumbnail), Gdiplus::RotateNoneFlipNone},
      {PhotoOf(Corners(), 6).insert(2, otherNotes), Gdiplus::Rotate90FlipNone},
      {PhotoOf(Corners(), 6).insert(2, comment), Gdiplus::Rotate90FlipNone},
  };
  const TestFolder folder;
  for (const auto& c : cases) EXPECT_EQ(GetUprightTurn(folder.Write(L"photo.jpg", c.photo)), c.turn);
}

TEST(Orientation, DamagedNotesOfACameraAreNone) {
  const TestFolder folder;
  const std::string photo = PhotoOf(Corners(), 6);
  // Cuts the file at each place up to just behind the notes. The results do not matter, only that
  // nothing is read past the end.
  for (size_t length = 0; length < 40; ++length) GetUprightTurn(folder.Write(L"cut.jpg", photo.substr(0, length)));
  std::string far = photo, strange = photo;
  far[19] = '\x7F';  // the place of its entries
  // The orientation itself: ReadOrientation takes 99 for none, as it is above 8.
  strange[31] = 99;
  EXPECT_EQ(GetUprightTurn(folder.Write(L"far.jpg", far)), Gdiplus::RotateNoneFlipNone);
  EXPECT_EQ(GetUprightTurn(folder.Write(L"strange.jpg", strange)), Gdiplus::RotateNoneFlipNone);
  EXPECT_EQ(GetUprightTurn(folder.Write(L"a.png", PngOf(Corners()))), Gdiplus::RotateNoneFlipNone);
  EXPECT_EQ(GetUprightPicture(folder / L"missing.jpg"), nullptr);
}
