// The save preview, from a phone's screen to a JPEG file.
#include <gtest/gtest.h>

#include "controls/imageedit/testing/pictures.h"
#include "platform/picture/codec.h"
#include "tour/tour.h"

namespace {

// Points are relative to the corner of the preview. The picker opens in its middle.
const CPoint kBackground(85, 72), kTitle(323, 72), kFlex(477, 72), kExport(548, 72);
const CRect kAboveScreen(20, 101, 60, 105), kName(150, 110, 460, 150), kView(15, 100, 595, 600);
constexpr int kPickerWidth = 600, kPickerHeight = 508;

// Gives null as long as the file is missing or unreadable, which lets the export step wait for it.
SharedPixels ReadPicture(const std::string& file) {
  return GetFilePicture(FromUtf8(file.c_str()));
}

}  // namespace

// Each step goes on from the preview as the last one left it, and before holds the pixels that the
// next change is measured against.
TEST(Tour, SavePreview) {
  Tour walk("save_preview");
  walk.StartWindowManager();
  const std::string folder = walk.GetFolder(), screen = folder + "/screen.png", background = folder + "/background.png",
                    result = folder + "/result.jpg";
  const auto write = [](const std::string& file, const SharedPixels& picture) {
    WritePicture(FromUtf8(file.c_str()), picture, PictureKind::kPng);
  };
  write(screen, controls::SeaPhoto(540, 960));
  write(background, controls::SeaPhoto(400, 500));
  CPoint corner;
  // Takes corner by reference, so it works once the first step has found the window. The pause
  // lets a dialog open or the view settle.
  const auto click = [&](CPoint place) {
    walk.Click(corner + place);
    usleep(500'000);
  };
  const auto getPixels = [&](const CRect& area) { return walk.GetPixels(area + corner); };
  std::vector<uint32_t> before;

  walk.Step("half size", [&] {
    walk.Start({PICTURE_EDITOR, "-save-preview", screen});
    corner = walk.WaitForWindow("保存预览").TopLeft();
    usleep(500'000);
    before = getPixels(kAboveScreen);
  });
  walk.Step("background, live", [&] {
    click(kBackground);
    // Centres the picker in the preview of 610 by 720: its corner is at (5, 106) from that of the
    // preview.
    const CPoint picker = corner + CPoint((610 - kPickerWidth) / 2, (720 - kPickerHeight) / 2);
    walk.Click(picker + CPoint(30, 150));  // red
    // The colour must show while the picker is still open. The next step then cancels it and
    // expects the old pixels back.
    Tour::WaitFor("the colour", [&] { return getPixels(kAboveScreen) != before; });
  });
  walk.Step("cancelled", [&] {
    walk.PressKey("Escape");
    Tour::WaitFor("the former background", [&] { return getPixels(kAboveScreen) == before; });
  });
  walk.Step("a picture as background", [&] {
    click(kBackground);
    const CPoint picker = corner + CPoint((610 - kPickerWidth) / 2, (720 - kPickerHeight) / 2);
    walk.Click(picker + CPoint(60, 23));
    usleep(500'000);
    walk.Type(background);
    usleep(500'000);
    walk.PressKey("Return");
    // The cancelled step has restored the first background, so before is still the right picture
    // to compare with.
    Tour::WaitFor("the picture", [&] { return getPixels(kAboveScreen) != before; });
  });
  walk.Step("title", [&] {
    before = getPixels(kName);
    click(kTitle);
    const CPoint picker = corner + CPoint((610 - kPickerWidth) / 2, (720 - kPickerHeight) / 2);
    walk.Click(picker + CPoint(212, 202));  // white
    usleep(300'000);
    walk.PressKey("Return");
    Tour::WaitFor("the white title", [&] { return getPixels(kName) != before; });
  });
  walk.Step("full size", [&] {
    click(kFlex);
    before = getPixels(kView);
    walk.MoveMouse(corner + CPoint(300, 400));
    // Button 5 is the wheel turned down. Forty turns are meant to reach the lower part, which is
    // visible only by scrolling at full size.
    for (int i = 0; i < 40; ++i) walk.PressMouse(5), walk.ReleaseMouse(5);
    Tour::WaitFor("the lower part", [&] { return getPixels(kView) != before; });
  });
  walk.Step("exported", [&] {
    click(kExport);
    walk.PressKey("ctrl+a");
    walk.Type(result);
    walk.PressKey("Return");
    // The file is written after the dialog closes, so it is tried until it can be read as a
    // picture.
    Tour::WaitFor("the file", [&] { return ReadPicture(result) != nullptr; });
    const SharedPixels saved = ReadPicture(result);
    // The screen of 540 by 960 gets 40 more in width and 80 in height from its surroundings: 580
    // by 1040.
    Tour::Expect(saved->width == 580 && saved->height == 1040, "it has the full composition");
  });
}
