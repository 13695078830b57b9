/*
 * Checks the small lock screen picture by its pixels, and shows one in the gallery. The test
 * writes its own pictures to a folder, describes a phone that uses them, and compares the window's
 * look after each change of the screen.
 */
#include "model/morvane/pages/view/lock_preview.h"

#include <gtest/gtest.h>

#include "controls/testing/gallery.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

// Scaled down, a fine pattern becomes an even grey. The red picture of another control set, which would cover it, is
// not drawn.
TEST(LockPreview, ShowsCommonControlsScaledDown) {
  constexpr int kWidth = 1080, kHeight = 1920;
  const TestFolder pictures;
  std::vector<uint32_t> pattern(size_t{kWidth} * kHeight);
  // Adding the row number shifts every other row by one pixel, which makes a chessboard: pixel 0
  // is black, pixel 1080 below it is white. Each 10 x 10 block that shrinks to one pixel holds 50
  // of each, hence a grey of about 127.
  for (size_t i = 0; i < pattern.size(); ++i) pattern[i] = (i + i / kWidth) % 2 ? 0xFFFFFFFF : 0xFF000000;
  const auto makeSet = [](const char* name, const CString& picture) {
    return std::string("<CONTROLSET NAME='") + name + "'><IMAGE imageid='x' style='1' nX='0' nY='0' width='1080' " +
           "height='1920' path='" + ToUtf8(picture) + "'/></CONTROLSET>";
  };
  const CString fine = pictures.Write(L"fine.png", PngOf(MakePicture(kWidth, kHeight, pattern))),
                red = pictures.Write(L"red.png", PngOf(MakePicture(kWidth, kHeight, 0xFFFF0000)));
  const TestPhone phone("<SCREEN SCRID='lock'>" + makeSet("COMMON_CONTROL_SET", fine) +
                        makeSet("LOCKSCREEN_CONTROL_SET", red) + "</SCREEN>");

  controls::TestHost host;
  CScreenLockSelectPreviewWnd preview;
  preview.CreateEx(0, nullptr, L"", WS_CHILD | WS_VISIBLE, CRect(0, 0, 108, 192), &host, 1);
  // Looks at two opposite corners and the middle, in all three colour channels, so a picture that
  // is tinted or fills only part of the window fails.
  const auto expect = [&](int grey, const char* what) {
    PumpMessages();
    const Surface look = Look(preview);
    for (const CPoint at : {CPoint(0, 0), CPoint(54, 96), CPoint(107, 191)})
      for (const int shift : {0, 8, 16}) EXPECT_NEAR(look.Row(at.y)[at.x] >> shift & 0xFF, grey, 3) << what;
  };
  expect(0, "no screen");
  preview.SetScreen(L"lock");
  expect(127, "the pattern");
  // The pattern is on show before this, so black proves that an unknown id clears the former
  // screen.
  preview.SetScreen(L"gone");
  expect(0, "a screen that the phone lacks");
  preview.SetScreen(L"lock");
  preview.FreeScreen();
  expect(0, "no screen any more");
}

const controls::GalleryEntry lockPreview(L"CScreenLockSelectPreviewWnd", [](controls::Gallery& gallery) {
  if (!UseDefaultPhone()) return;
  CScreenLockSelectPreviewWnd preview;
  const CRect place(controls::Gallery::kCard, CSize(162, 288));
  preview.CreateEx(0, nullptr, L"", WS_CHILD | WS_VISIBLE, place, &gallery.host(), 7);
  preview.SetScreen(L"MMI_SCRCATEGORY_LOCK_ID");
  gallery.Show(L"lock screen", preview);
});

}  // namespace
}  // namespace morvane
