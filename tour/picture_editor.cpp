// The picture editor without the rest of the suite, from a photo to a wallpaper.
#include <gtest/gtest.h>
#include "controls/imageedit/testing/pictures.h"
#include "tour/editor_walk.h"

namespace {

// Points in the editor. Those of thumbs are their first positions.
const CPoint kMiddle = kCanvas + CPoint(321, 271);
const CPoint kRotateLeft(71, 634), kUndo(109, 634), kOldSize(184, 634), kOldImage(258, 634), kOpen(345, 634);
const CPoint kMinimise(919, 20), kSave(735, 671), kQuit(817, 671);
const CPoint kBasicTab(741, 510), kChannelTab(827, 510), kCanvasTab(913, 510);
// Brightness and red share a point: each is the first slider of its tab, so the open tab decides
// which one is dragged.
const CPoint kBrightness(855, 544), kSaturation(855, 606), kRed(855, 544), kZoom(524, 638);
const CPoint kBox(707, 552), kSwatch(802, 552), kOpacity(918, 592);
const CPoint kMenuTurnsLeft(30, 54), kMenuZoomsIn(30, 117);  // in the canvas's menu, from its corner
const CRect kSliderArea(698, 530, 957, 654), kZoomArea(444, 612, 684, 652);

}  // namespace

// Works through one long session and compares later states with those kept from the first step.
// The steps depend on each other's edits, so a new edit before "undo" may change the counts
// expected there.
TEST(Tour, PictureEditor) {
  EditorWalk walk("picture_editor");
  std::vector<uint32_t> sliders, zoom;
  SharedPixels first, brighter;

  walk.Step("open", [&] {
    // A landscape photo for an upright screen, so the editor has to crop it to reach the required
    // size.
    walk.Open(controls::SeaPhoto(4000, 3000), "evening.jpg", "1080 1920");
    walk.RestMouse();
    first = walk.Result();
    Tour::Expect(first->width == 1080 && first->height == 1920, "the result has the required size");
    Tour::Expect(walk.Brightness() < 160, "the main window is dark");
    // Kept for "undo", together with the zoom: the controls must return to exactly these pixels.
    sliders = walk.GetPixels(kSliderArea);
    zoom = walk.GetPixels(kZoomArea);
  });

  walk.Step("adjust", [&] {
    walk.ExpectChange([&] { walk.Drag(kBrightness, {30, 0}); });
    // Kept for "reset", where the same drag from the original picture must give the same result.
    brighter = walk.Result();
    walk.ExpectChange([&] { walk.Drag(kSaturation, {30, 0}); });
    walk.Click(kChannelTab);
    walk.ExpectChange([&] { walk.Drag(kRed, {30, 0}); });
  });

  walk.Step("crop", [&] {
    walk.ExpectChange([&] { walk.Drag(kMiddle, {150, 0}); });
    walk.ExpectChange([&] { walk.Drag(kCanvas + CPoint(624, 541), {-100, -150}); });
  });
  // Escape comes while the button is still down, so the drag is dropped. The later release must
  // not apply it after all: no redraw may follow, and the canvas must match its first picture.
  walk.Step("crop, put back with Esc", [&] {
    walk.RestMouse();
    const auto canvas = walk.GetPixels(kCanvasArea);
    walk.MoveMouse(walk.At(kMiddle));
    walk.PressMouse();
    walk.MoveMouse(walk.At(kMiddle + CPoint(-60, 40)));
    usleep(200'000);
    Tour::Expect(walk.GetPixels(kCanvasArea) != canvas, "a frame follows the mouse");
    walk.PressKey("Escape");
    walk.ReleaseMouse();
    walk.ExpectRedraws(0);
    walk.RestMouse();
    Tour::Expect(walk.GetPixels(kCanvasArea) == canvas, "the frame is back");
  });

  walk.Step("rotate", [&] { walk.ExpectChange([&] { walk.Click(kRotateLeft); }); });
  walk.Step("rotate by menu", [&] { walk.ExpectChange([&] { walk.Choose(kMenuTurnsLeft); }); });

  // The button stays down through this step and the next, and is released only in "zoom,
  // released". The three steps form a single drag.
  walk.Step("zoom to 100 percent", [&] {
    walk.MoveMouse(walk.At(kZoom));
    walk.PressMouse();
    walk.MoveMouse(walk.At(kZoom + CPoint(-30, 0)));
    walk.MoveMouse(walk.At(kZoom));
    usleep(200'000);
  });
  walk.Step("zoom out", [&] {
    walk.MoveMouse(walk.At(kZoom + CPoint(-34, 0)));
    usleep(200'000);
  });
  walk.Step("zoom, released", [&] {
    walk.ReleaseMouse();
    // Zooming changes only the view of the canvas, so the phone's picture need not be made again.
    walk.ExpectRedraws(0);
  });
  walk.Step("menu", [&] {
    // Button 3 is the right one, which opens the canvas's menu at the mouse; its items are found
    // from that point.
    walk.Click(kBesideFrame, 3);
    usleep(200'000);
    walk.MoveMouse(walk.At(kBesideFrame + kMenuZoomsIn));
    usleep(200'000);
  });
  walk.Step("zoom by menu", [&] { walk.ExpectChange([&] { walk.Click(kBesideFrame + kMenuZoomsIn); }, false); });

  walk.Step("pan", [&] {
    walk.ExpectChange([&] { walk.Drag(kBesideFrame, {-40, -60}); }, false);
    walk.ExpectChange([&] { walk.Drag(kCanvas + CPoint(100, 552), {60, 0}); }, false);
  });

  walk.Step("undo", [&] {
    // Enough clicks to get back to the start, which the comparisons of sliders and zoom below
    // confirm.
    for (int i = 0; i < 9; ++i) walk.Click(kUndo);
    walk.ExpectRedraws(5);
    // The channel tab is still open, but the stored pixels show the basic one.
    walk.Click(kBasicTab);
    walk.RestMouse();
    Tour::Expect(walk.GetPixels(kSliderArea) == sliders, "all sliders stand as at the start");
    Tour::Expect(walk.GetPixels(kZoomArea) == zoom, "the zoom is that of the start");
  });

  walk.Step("reset", [&] {
    walk.Click(kOldImage);
    walk.ExpectRedraws(1);
    Tour::Expect(walk.Result()->words == first->words, "the picture is that of the start");
    // The drag starts at the slider's first position, so it also shows that the reset moved the
    // slider back.
    walk.ExpectChange([&] { walk.Drag(kBrightness, {30, 0}); });
    Tour::Expect(walk.Result()->words == brighter->words, "the same setting counts again");
  });

  walk.Step("minimise", [&] {
    walk.Click(kMinimise);
    Tour::WaitFor("the empty desktop", [&] { return walk.FindWindow("图片编辑").IsRectEmpty(); });
  });
  walk.Step("back from the task bar", [&] {
    walk.ActivateWindow("Pictures");
    walk.WaitForEditor();
    // An undo that changes the picture shows that the history has survived minimising.
    walk.ExpectChange([&] { walk.Click(kUndo); });
  });

  walk.Step("open another", [&] {
    const std::string file = walk.Write(controls::SeaPhoto(900, 1600), "other.png");
    walk.Click(kOpen);
    // The file dialog gets time to open, or the typed name would be lost.
    usleep(800'000);
    walk.TypeFile(file);
    walk.ExpectRedraws(1);
  });

  walk.Step("file dialog", [&] {
    walk.Click(kSave);
    usleep(800'000);
  });
  walk.Step("saved", [&] {
    walk.TypeFile(walk.GetFolder() + "/saved.jpg");
    usleep(800'000);
  });
  walk.Step("save as", [&] {
    walk.PressKey("Return");
    // Only the ending of the name differs, so it selects the format. Each round closes the message
    // of the save with Return before the next one begins.
    for (const std::string name : {"saved.png", "saved.bmp", "saved.gif"}) {
      usleep(300'000);
      walk.Click(kSave);
      usleep(800'000);
      walk.TypeFile(walk.GetFolder() + "/" + name);
      usleep(800'000);
      walk.PressKey("Return");
    }
    for (const std::string name : {"saved.jpg", "saved.png", "saved.bmp", "saved.gif"}) {
      const SharedPixels saved = GetFilePicture(FromUtf8((walk.GetFolder() + "/" + name).c_str()));
      // An unreadable file gives a null pointer, which is tested first. The size is that required
      // at the start, not the 900 by 1600 of the photo opened since.
      Tour::Expect(saved && saved->width == 1080 && saved->height == 1920, name + " has the required size");
    }
  });

  walk.Step("quit", [&] {
    walk.Click(kQuit);
    // The main window was below 160 while the editor was open, so a value above 200 shows that it
    // is no longer dimmed.
    Tour::WaitFor("the bright main window", [&] { return walk.Brightness() > 200; });
    Tour::Expect(walk.GetPrinted("cancelled").size() == 1, "nothing was applied");
  });
  walk.Step("again", [&] {
    walk.Click({400, 300});
    walk.WaitForEditor();
    walk.ExpectRedraws(1);
  });
  walk.Step("apply", [&] {
    const SharedPixels shown = walk.Result();  // loaded now: the editor deletes the file when it closes
    walk.Click(kApply);
    Tour::WaitFor("the result", [&] { return !walk.GetPrinted("applied").empty(); });
    const SharedPixels applied = GetFilePicture(FromUtf8(walk.GetPrinted("applied").at(0).c_str()));
    Tour::Expect(applied->words == shown->words, "what was applied is what the phone shows");
    walk.PressKey("alt+F4");
    Tour::WaitForSuccess(walk.program_);
  });

  // A new run with a transparent picture, as only there can the background be seen.
  walk.Step("an icon", [&] { walk.Open(controls::TransparentIcon(150), "icon.png", "144 144"); });
  walk.Step("background", [&] {
    walk.Click(kCanvasTab);
    walk.ExpectChange([&] { walk.Click(kBox); });
  });
  walk.Step("colour dialog", [&] {
    walk.Click(kSwatch);
    usleep(800'000);
  });
  walk.Step("background colour", [&] {
    walk.Click({402, 269});  // a green swatch
    walk.PressKey("Return");
    walk.ExpectRedraws(1);
    // The first pixel is in the top left corner, where the icon is transparent and the background
    // shows. White would mean that the chosen colour was not used.
    Tour::Expect(walk.Result()->words[0] != 0xFFFFFFFF, "the background has another colour");
  });
  walk.Step("opacity", [&] {
    walk.ExpectChange([&] {
      walk.Click(kOpacity);
      // Selects the old value, so that the typed one replaces it.
      walk.PressKey("ctrl+a");
      walk.Type("50");
      walk.PressKey("Return");
    });
    // The top byte is the opacity: 50 percent of 255 is 127.5, cut to 127.
    Tour::Expect(walk.Result()->words[0] >> 24 == 127, "the background is half transparent");
  });

  walk.Step("the other skin", [&] {
    // Escape leaves the editor first, then the main window can be closed. The skin is given at the
    // start, so it needs a new run.
    walk.PressKey("Escape");
    walk.PressKey("alt+F4");
    Tour::WaitForSuccess(walk.program_);
    walk.Open(controls::SeaPhoto(1500, 1300), "other.png", "720 1280", "-morning");
  });
}
