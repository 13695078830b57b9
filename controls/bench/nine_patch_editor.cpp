// Measures how long a designer waits in the nine-patch editor, with a wallpaper. In brackets: the aim in milliseconds.
#include "controls/imageedit/testing/pictures.h"
#include "controls/ninepatch/png_edit_static.h"
#include "controls/ninepatch/preview_static.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "platform/testing/bench.h"

using namespace controls;

namespace {

// Both panes, laid out as in the editor.
struct Panes {
  // Both windows exist before they are linked, and both links are set before the pictures. The
  // zoom comes last: 8 times in the canvas and 6 times in the preview, the factors that the
  // comparisons below rely on.
  Panes() {
    canvas.Create(L"", WS_CHILD | WS_VISIBLE, CRect(0, 0, 581, 457), &host);
    preview.Create(L"", WS_CHILD | WS_VISIBLE, CRect(600, 0, 972, 457), &host);
    canvas.CreateScrollBar();
    preview.CreateScrollBar();
    canvas.GetPreStaticItem(&preview);
    preview.SetPreview(&canvas);
    canvas.SetPicture(picture);
    preview.SetPicture(picture, CRect(0, 0, 1080, 1920));
    canvas.SetMultChange(8);
    canvas.IsElongateAvailabe(true);
    preview.GetPreviewMult(6);
    PumpMessages();
  }
  void Scroll() {
    // The high word holds the turn of the wheel: 2400 is 20 notches of 120.
    canvas.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(0, back ? 2400 : -2400));
    // Changing direction makes each run really scroll; otherwise the view would soon stand at its
    // end.
    back = !back;
    // Lets the windows paint inside the measured time.
    PumpMessages();
  }
  void Release() {
    canvas.Nudge(back ? VK_LEFT : VK_RIGHT, false);
    back = !back;
    PumpMessages();
  }
  // The least work for the same area: one enlargement without smoothing.
  void DrawOnce(CSize from, CSize to) {
    CClientDC dc(&host);
    Gdiplus::Graphics graphics(dc);
    graphics.SetInterpolationMode(Gdiplus::InterpolationModeNearestNeighbor);
    graphics.DrawImage(&bitmap, Gdiplus::Rect{0, 0, to.cx, to.cy}, 0, 0, from.cx, from.cy);
    PumpMessages();
  }

  // The order matters: the skin and the host are created before the panes and destroyed after
  // them, and the bitmap is made from the picture above it.
  TestSkin skin;
  TestHost host{{987, 704}};
  const SharedPixels picture = SeaPhoto(1080, 1920);
  const Gdiplus::Bitmap bitmap{picture};
  CPNGEditStatic canvas;
  CPreviewStatic preview;
  bool back = false;
};

Panes& Get() {
  static Panes panes;
  return panes;
}

const Bench lines[] = {
    {"nine-patch editor: scroll at 8 times (16)", [] { Get().Scroll(); }, "draw the area once",
     [] {
       // At 8 times, 71 by 55 pixels fill 568 by 440.
       Get().DrawOnce({71, 55}, {568, 440});
     }},
    {"nine-patch editor: release, views at 6 times (16)", [] { Get().Release(); }, "draw both areas once",
     [] {
       Get().DrawOnce({71, 55}, {568, 440});
       // At 6 times, 60 by 74 pixels fill 360 by 444.
       Get().DrawOnce({60, 74}, {360, 444});
     }},
};

}  // namespace
