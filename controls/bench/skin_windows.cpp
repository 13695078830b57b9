// Measures how the skin draws the picture editor's window, against drawing the same pictures and texts directly.
#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/testing/skin.h"
#include "platform/files/path.h"
#include "platform/picture/bands.h"
#include "platform/testing/bench.h"
#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

using namespace controls;

namespace {

// One picture of the skin with its place in the window, and a text on it if there is one.
struct Piece {
  UINT picture;
  CRect place;
  int keep;  // pixels at each edge that keep their size
  const wchar_t* text = L"";
};
// Drawn in this order, so the background of 980 by 700 must stay first: it would cover whatever
// came before it.
const Piece kWindow[] = {
    {20000, {0, 0, 980, 700}, 12},
    {20094, {902, 5, 936, 35}, 8},
    {20090, {940, 5, 974, 35}, 8},
    {20003, {15, 49, 677, 611}, 8},
    {20004, {701, 45, 954, 487}, 11},
    {20058, {16, 618, 50, 650}, 8},
    {20054, {54, 618, 88, 650}, 8},
    {20062, {92, 618, 126, 650}, 8},
    {20050, {142, 618, 226, 650}, 9, L"原始尺寸"},
    {20050, {230, 618, 286, 650}, 9, L"原图"},
    {20066, {290, 618, 400, 650}, 9, L"换一张图片"},
    {20005, {16, 662, 52, 680}, 8, L"当前"},
    {20005, {272, 662, 308, 680}, 8, L"要求"},
    {20120, {698, 496, 784, 524}, 13, L"基本调整"},
    {20116, {784, 496, 870, 524}, 13, L"通道调整"},
    {20116, {870, 496, 956, 524}, 13, L"画布调整"},
    {20018, {698, 656, 772, 686}, 14, L"另存为"},
    {20018, {780, 656, 854, 686}, 14, L"退出"},
    {20022, {862, 656, 956, 686}, 14, L"应用"},
};
// Pairs of a groove and its thumb, the groove first so that the thumb lies on top. The benchmark
// of a slider's step uses the first pair.
const Piece kSliders[] = {
    {20130, {760, 542, 950, 546}, 3}, {20136, {846, 535, 864, 553}, 8}, {20130, {760, 573, 950, 577}, 3},
    {20136, {846, 566, 864, 584}, 8}, {20130, {760, 604, 950, 608}, 3}, {20136, {846, 597, 864, 615}, 8},
    {20130, {760, 635, 950, 639}, 3}, {20136, {846, 628, 864, 646}, 8},
};

void DrawBare(const Piece& piece, HMODULE library) {
  // Kept between calls, so that creating it does not count each time. The picture below, in
  // contrast, is loaded anew for every piece.
  static CImage canvas;
  if (canvas.IsNull()) canvas.Create(980, 700, 24);
  CImage picture;
  picture.Load(library, piece.picture);
  picture.Premultiply();
  CDC* dc = CDC::FromHandle(canvas.GetDC());
  // Cuts the picture so that its edges keep their size and the middle fills the rest: a button 84
  // pixels wide that keeps 9 at each side stretches its middle to 66.
  for (const BandPiece& band : StretchBands(KeepEnds(picture.GetWidth(), piece.keep, piece.keep),
                                            KeepEnds(picture.GetHeight(), piece.keep, piece.keep), piece.place))
    picture.Draw(*dc, band.to, band.from);
  DrawCaption(dc, piece.text, GetSharedFont(20), 0, piece.place, kCentred);
  canvas.ReleaseDC();
}

void DrawAllBare(HMODULE library) {
  for (const Piece& piece : kWindow) DrawBare(piece, library);
  for (const Piece& piece : kSliders) DrawBare(piece, library);
}

// A window with the look of the picture editor but no dialog behind it. The constructor also
// paints it, so making one measures both.
struct Editor {
  Editor() : window(WS_POPUP | WS_VISIBLE, CRect(0, 0, 980, 700)) {
    WindowManager_Attach(CLoadSkarda::m_pWinManager, window, L"Image_Edit_Dialog");
    UpdateWindow(window);
  }
  TestWindow window;
};

Editor& OpenEditor() {
  // The skin comes before the window, which attaches itself to the current window manager. Both
  // are created with new and never deleted, so they last until the program ends and no order of
  // destruction matters.
  [[maybe_unused]] static const TestSkin& skin = *new TestSkin;
  static Editor& editor = *new Editor;
  return editor;
}

bool Alternate() {
  static bool turn = false;
  // Gives true at the first call, then false, and so on.
  return turn = !turn;
}

const Bench opening(
    "picture editor's window: made and drawn", [] { OpenEditor(), Editor(); }, "its pictures and texts, bare",
    [] { DrawAllBare(CResourceHandle::GetResourceHandler()); });

const Bench step(
    "picture editor's window: a slider's step",
    [] {
      // Both points lie in the first groove, which spans 760 to 950 across and 542 to 546 down.
      // Taking turns makes the thumb move at every click.
      Click(OpenEditor().window, {Alternate() ? 800 : 900, 544});
    },
    "groove and thumb, bare",
    [] {
      // The first two pieces are the groove and thumb that the click changes.
      for (int i = 0; i < 2; ++i) DrawBare(kSliders[i], CResourceHandle::GetResourceHandler());
    });

// Changes to the other skin and back, and unloads its library, as the launcher does.
template <class Draw>
void GoToMorningAndBack(Draw draw) {
  // The library at the start is also the one to return to, so a run leaves the skin as it found
  // it.
  const HMODULE night = CResourceHandle::GetResourceHandler();
  const HMODULE morning =
      LoadLibrary(FolderOf(GetModuleFileName(nullptr)) + L"\\..\\program\\" + TestSkin::kMorning.library);
  draw(morning);
  draw(night);
  // Must come after the last draw: until then the morning library is still the current skin.
  FreeLibrary(morning);
}

const Bench change(
    "picture editor's window: another skin, and back",
    [] {
      const Editor& editor = OpenEditor();
      GoToMorningAndBack([&](HMODULE library) {
        // Tells the skinned windows of the change; UpdateWindow then paints at once what has
        // become invalid, inside the measured time.
        CResourceHandle::SetResourceHandle(library);
        UpdateWindow(editor.window);
      });
    },
    "both loaded and drawn bare", [] { GoToMorningAndBack(DrawAllBare); });

}  // namespace
