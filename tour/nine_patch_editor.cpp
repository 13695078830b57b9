// The nine-patch editor, from a photo to a button of a phone.
#include <gtest/gtest.h>

#include "controls/imageedit/testing/pictures.h"
#include "platform/picture/nine_patch.h"
#include "tour/editor_walk.h"

namespace {

// Points in the picture editor, and then in the nine-patch editor, each from the editor's corner.
const CPoint kNinePatch(640, 671);
const CPoint kPane(11, 80), kSet(67, 673), kColumnsBox(151, 671), kClose(802, 673), kCross(965, 17), kMinimise(936, 17);
const CPoint kZoom1(75, 597), kZoom4(180, 597), kZoom8(320, 597), kViews2(664, 597), kViews6(909, 597);
// `kPhoto` is the opened photo at its own size, 112 x 136, centred in `kArea`: both have their
// centre at 293, 300.
const CRect kArea(11, 80, 575, 520), kViews(606, 80, 961, 520), kPhoto(237, 232, 349, 368);

// Works with two windows at once. The methods declared here count from the corner of the
// nine-patch editor, while those called with `EditorWalk::` count from the picture editor below
// it. Mixing them up clicks in the wrong window.
class NinePatchWalk : public EditorWalk {
 public:
  NinePatchWalk() : EditorWalk("nine_patch_editor") {}

  // `skin` is joined directly to the next option, so it needs a space at its end, as in "-morning
  // ". `size` is the width and then the height of the result, without the frame of a nine-patch.
  void OpenPhoto(const std::string& skin = {}, const std::string& size = "112 136") {
    Open(controls::SeaPhoto(1200, 900), "sea.jpg", size, skin + "-ninepatch \"" + Item() + "\"");
  }
  void OpenPatch() {
    EditorWalk::Click(kNinePatch);
    FindPatch();
  }
  // Has to run again whenever the window may have been opened anew, because all other points are
  // added to this corner.
  void FindPatch() { patch_ = WaitForWindow(kTitle).TopLeft(); }
  bool IsPatchOpen() const { return !FindWindow(kTitle).IsRectEmpty(); }
  void ExpectPatchGone() const {
    WaitFor("the end of the nine-patch editor", [this] { return !IsPatchOpen(); });
  }

  void Click(CPoint place) const { Tour::Click(patch_ + place); }
  void Drag(CPoint from, CPoint to) const { Tour::Drag(patch_ + from, patch_ + to); }
  // Leaves the button pressed, so that a test can do something in the middle of a drag. The caller
  // has to release the mouse.
  void Hold(CPoint from, CPoint to) const {
    MoveMouse(patch_ + from);
    PressMouse();
    MoveMouse(patch_ + to);
    usleep(200'000);
  }
  // Parks the pointer above the picture and the views, which both begin at 80, so that it changes
  // nothing in them. The pause gives the editor time to draw.
  std::vector<uint32_t> GetPixels(const CRect& area) const {
    MoveMouse(patch_ + CPoint(500, 60));
    usleep(200'000);
    return Tour::GetPixels(area + patch_);
  }
  void ExpectViewsChange(const std::function<void()>& work) const {
    const auto before = GetPixels(kViews);
    work();
    Expect(GetPixels(kViews) != before, "the views follow");
  }

  // The marks of the last result.
  NinePatchMarks Marks() const {
    // Needs an earlier `Apply`, since it takes the last printed path and there is none before
    // that.
    return *ReadNinePatchMarks(*GetFilePicture(FromUtf8(GetPrinted("applied").back().c_str())));
  }
  void Apply() const {
    // Counting before the click keeps the path of an earlier result from being taken for the new
    // one.
    const size_t before = GetPrinted("applied").size();
    EditorWalk::Click(kApply);
    WaitFor("the result", [&] { return GetPrinted("applied").size() > before; });
  }

 private:
  static constexpr const char* kTitle = ".9.png图片编辑器";
  static std::string Item() {
    return PROGRAM_FOLDER "/model/morvane/Resource/VQT/UTFiles/theme/android/res/drawable-xxhdpi/button_light.9.png";
  }
  // The corner of the nine-patch editor on the screen, as `FindPatch` last saw it.
  CPoint patch_;
};

}  // namespace

TEST(Tour, NinePatchEditor) {
  NinePatchWalk walk;
  const auto expect = Tour::Expect;
  std::vector<uint32_t> area, views;

  walk.Step("open", [&] {
    walk.OpenPhoto();
    walk.OpenPatch();
    expect(walk.GetPixels(kPhoto).size() == 112 * 136, "the photo stands in the middle");
    views = walk.GetPixels(kViews);
  });
  walk.Step("mark", [&] { walk.ExpectViewsChange([&] { walk.Click(kSet); }); });
  walk.Step("zoom", [&] { walk.Drag(kZoom1, kZoom4); });

  // The photo begins at 69, 100, with 4 x 4 pixels of the screen for each of its own. In it the frame is from 149 to
  // 298 across, and from 181 to 362 down.
  const CPoint photo(69, 100), corner = photo + CPoint(149, 181), middle = photo + CPoint(223, 270);
  // At four times its size the photo is 448 wide in an area of 564, which leaves 58 on either
  // side, and 11 + 58 is 69. The drags take the right edge by 40 pixels of the screen, which are
  // 10 of the photo, then the upper left corner, then the whole frame.
  walk.Step("drag", [&] {
    walk.ExpectViewsChange([&] { walk.Drag(photo + CPoint(297, 270), photo + CPoint(337, 270)); });
    walk.ExpectViewsChange([&] { walk.Drag(corner, corner + CPoint(-20, -20)); });
    walk.ExpectViewsChange([&] { walk.Drag(middle, middle + CPoint(30, 0)); });
  });
  // The pointer ends far outside the photo. The views still have to change, so the earlier drags
  // must leave the frame some room on the right.
  walk.Step("drag past the edge", [&] { walk.ExpectViewsChange([&] { walk.Drag(middle, middle + CPoint(600, 0)); }); });
  walk.Step("Esc", [&] {
    area = walk.GetPixels(kArea), views = walk.GetPixels(kViews);
    // Escape comes while the button is still down, so it has to give up the drag. Without a drag
    // the same key closes the editor, as the step "leave" shows.
    walk.Hold(photo + CPoint(400, 270), photo + CPoint(200, 200));
    walk.PressKey("Escape");
    walk.ReleaseMouse();
    expect(walk.IsPatchOpen(), "the editor stays");
    expect(walk.GetPixels(kArea) == area && walk.GetPixels(kViews) == views, "all is as before");
  });
  walk.Step("keys", [&] {
    walk.Click(kSet), walk.Click(kSet);  // marks the middle third again
    walk.Click(kPane + CPoint(10, 10));
    for (int i = 0; i < 4; ++i) walk.PressKey("Right");
    for (int i = 0; i < 4; ++i) walk.PressKey("shift+Right");
  });
  walk.Step("scroll", [&] {
    walk.Drag(kZoom4, kZoom8);
    area = walk.GetPixels(kArea);
    // At eight times its size the photo is 896 x 1088 and exceeds the area both ways. These drags
    // are just below and just right of the area, on its scroll bars, and button 5 is the wheel
    // turned down.
    walk.Drag({200, 528}, {300, 528});
    walk.Drag({583, 200}, {583, 260});
    walk.MoveMouse(walk.FindWindow(".9.png图片编辑器").TopLeft() + CPoint(300, 300));
    for (int i = 0; i < 3; ++i) walk.PressMouse(5), walk.ReleaseMouse(5);
    expect(walk.GetPixels(kArea) != area, "the picture moves");
  });
  walk.Step("views", [&] {
    walk.ExpectViewsChange([&] { walk.Click(kColumnsBox); });
    walk.ExpectViewsChange([&] { walk.Drag(kViews2, kViews6); });
  });
  // Puts both zooms back and takes the marks away. The next step sets them afresh, so nothing from
  // the drags and keys above reaches the result that "apply" checks.
  walk.Step("off", [&] {
    walk.Drag(kViews6, kViews2);
    walk.Drag(kZoom8, kZoom1);
    walk.ExpectViewsChange([&] { walk.Click(kSet); });
  });
  walk.Step("on", [&] { walk.ExpectViewsChange([&] { walk.Click(kSet); }); });
  walk.Step("apply", [&] {
    walk.PressKey("Return");
    walk.ExpectPatchGone();
    walk.Apply();
    const SharedPixels result = GetFilePicture(FromUtf8(walk.GetPrinted("applied").back().c_str()));
    expect(walk.GetPrinted("applied").back().ends_with(".9.png"), "the result is a nine-patch");
    // The frame adds one pixel on each side: 112 + 2 is 114, and 136 + 2 is 138.
    expect(result->width == 114 && result->height == 138, "it has its frame");
    const NinePatchMarks marks = walk.Marks();
    // The cuts are the thirds, rounded down: 112 / 3 gives 37 and 74, and 136 / 3 gives 45 and 90.
    expect(marks.columns == BandCuts{0, 37, 74, 112} && marks.rows == BandCuts{0, 45, 90, 136},
           "the middle third grows");
    // The margins are 44 at the left and right and 24 at the top and bottom: 112 - 44 is 68, and
    // 136 - 24 is 112.
    expect(marks.text == CRect(44, 24, 68, 112), "the text area is that of the phone's button");
  });
  walk.Step("alone", [&] {
    walk.EditorWalk::Click({400, 300});  // the main window opens the editor again
    walk.WaitForEditor();
    walk.ExpectRedraws(1);
    walk.Apply();
    const NinePatchMarks marks = walk.Marks();
    // The nine-patch editor was not opened this time, so there are no marks of its own. The outer
    // bands are empty, and the middle one covers the whole picture.
    expect(marks.columns == BandCuts{0, 0, 112, 112} && marks.rows == BandCuts{0, 0, 136, 136}, "everything grows");
    expect(marks.text == CRect(44, 24, 68, 112), "the text area is that of the phone's button");
  });
  walk.Step("leave", [&] {
    walk.EditorWalk::Click({400, 300});
    walk.WaitForEditor();
    walk.ExpectRedraws(1);
    // Each way out starts from a newly opened editor and must leave the picture editor standing.
    // The lambdas differ in type, so the list has to name `std::function`.
    for (const std::function<void()>& leave : std::initializer_list<std::function<void()>>{
             [&] { walk.PressKey("Escape"); }, [&] { walk.Click(kCross); }, [&] { walk.Click(kClose); }}) {
      walk.OpenPatch();
      leave();
      walk.ExpectPatchGone();
      expect(!walk.FindWindow("图片编辑").IsRectEmpty(), "the picture editor is there");
    }
  });
  walk.Step("minimise", [&] {
    walk.OpenPatch();
    walk.Click(kMinimise);
    Tour::WaitFor("the empty desktop",
                  [&] { return !walk.IsPatchOpen() && walk.FindWindow("图片编辑").IsRectEmpty(); });
  });
  walk.Step("back from the task bar", [&] {
    walk.ActivateWindow("Pictures");
    walk.WaitForEditor();
    // The window may have come back in another place, so its corner is read again before the next
    // click.
    walk.FindPatch();
    walk.ExpectViewsChange([&] { walk.Click(kSet); });
    walk.PressKey("Escape");
    // Waiting here keeps the second Escape from going to the window that is just closing. It is
    // meant for the picture editor.
    walk.ExpectPatchGone();
    walk.PressKey("Escape");
    Tour::WaitFor("the end of the picture editor", [&] { return walk.FindWindow("图片编辑").IsRectEmpty(); });
    walk.PressKey("alt+F4");
    Tour::WaitForSuccess(walk.program_);
  });
  walk.Step("mark, in the other skin", [&] {
    walk.OpenPhoto("-morning ", "160 160");
    walk.OpenPatch();
    // The marks stay set on purpose, because the next step applies this picture of 160 x 160,
    // which is 162 x 162 with its frame.
    walk.Click(kSet);
  });

  // The phone's dock is a nine-patch of 162 x 162 pixels, with its frame.
  walk.Step("into a theme", [&] {
    walk.PressKey("Return");
    walk.ExpectPatchGone();
    walk.Apply();
    walk.PressKey("alt+F4");
    Tour::WaitForSuccess(walk.program_);
    const CRect phone(40, 204, 277, 628);
    walk.StartLauncher();
    const CPoint corner = walk.WaitForWindow("Velmora").TopLeft();
    const auto click = [&](CPoint place) {
      walk.Tour::Click(corner + place);
      usleep(500'000);
    };
    usleep(1'000'000);
    click({45, 50});  // New
    Tour::WaitFor("the editor", [&] { return walk.CountColours(phone + corner) > 3000; });
    walk.MoveMouse(corner + CPoint(700, 500));
    // Turns the wheel more often than needed, so that the list stands at its very end. The click
    // on the last row depends on that.
    for (int i = 0; i < 30; ++i) walk.PressMouse(5), walk.ReleaseMouse(5);
    usleep(500'000);
    const auto before = walk.Tour::GetPixels(phone + corner);
    click({471, 650});  // 快捷栏底板, in the last row
    walk.Type(walk.GetPrinted("applied").back());
    usleep(500'000);
    walk.PressKey("Return");
    Tour::WaitFor("the phone with another dock", [&] { return walk.Tour::GetPixels(phone + corner) != before; });
    usleep(500'000);
  });
}
