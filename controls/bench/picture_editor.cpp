// Measures how long a designer waits in the picture editor. In brackets: the aim in milliseconds.
#include "companions/skarda/skarda.h"
#include "controls/base/messages.h"
#include "controls/imageedit/image_edit_dlg.h"
#include "controls/imageedit/image_edit_helper.h"
#include "controls/imageedit/testing/pictures.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "platform/picture/scale.h"
#include "platform/testing/bench.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

const CSize kWallpaper(1080, 1920);

// A simple phone screen: one background colour, and icons in one colour each.
SharedPixels Flat(int width, int height) {
  // Has no pixels yet: the loops add them row by row, which must give exactly width times height
  // words.
  auto picture = std::make_shared<Pixels>(Pixels{width, height, 24});
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Icons repeat every 270 pixels across and 300 down. Each covers the remainders 41 to 229
      // and 61 to 249, a square of 189 pixels.
      const bool icon = x % 270 > 40 && x % 270 < 230 && y % 300 > 60 && y % 300 < 250;
      // The colour depends on the column alone: at x = 600 the column is 2, which adds 80. A width
      // of 1080 has four columns.
      picture->words.push_back(icon ? 0xFF3060A0 + static_cast<uint32_t>(x / 270 * 40) : 0xFFE8ECF0);
    }
  }
  return picture;
}

// An open editor in which all values but definition are changed.
class Editor {
 public:
  explicit Editor(const SharedPixels& picture, const wchar_t* name) : file_(folder_ / name) {
    WritePicture(file_, picture, KindOfPictureName(name));
    Open();
  }

  // Writes the file anew, so that no cache knows it, and opens it.
  void Open() {
    std::string bytes;
    ReadWholeFile(file_, bytes);
    folder_.Write(NameOf(file_), bytes);
    // The new dialog is constructed before the assignment destroys the one from the last call, so
    // repeated opening includes closing.
    editor_ = std::make_unique<CImageEditDlg>(nullptr, file_, L"*.png", kWallpaper, CSize(), 0);
    editor_->SetRedrawScreemFunction(nullptr, [](void*, CString*, HWND) {});
    editor_->CreateIn(&main_);
    editor_->ShowWindow(SW_SHOW);
    editor_->UpdateWindow();
    for (const wchar_t* name : {L"slider_Contrast", L"slider_Red_0", L"slider_Purple_0", L"slider_Yellow_0"})
      SetSliderPosition(Element(name), 120);
    SetSliderPosition(Element(L"slider_Saturation"), 130);
  }

  // Does what the end of a drag does: moves the slider, then sends the notification by hand.
  void Release(int definition = 100) {
    SetSliderPosition(Element(L"slider_Definition"), definition);
    duPlugin* slider = Element(L"slider_Brightness");
    // Swaps between 110 and 120, so each release brings a new value and the editor cannot answer
    // with its last result.
    SetSliderPosition(slider, brightness_ = 230 - brightness_);
    duNotification released{DU_SLIDER_RELEASED, 0, 0};
    // SendMessage returns after the dialog has handled the message, so the notification may live
    // on the stack and the work falls into the measured time.
    editor_->SendMessage(WM_DIRECTUI_NOTIFY, reinterpret_cast<WPARAM>(slider), reinterpret_cast<LPARAM>(&released));
  }

  void Zoom() {  // also paints
    // Swaps between 0.25 and 0.3, since 0.55 − 0.25 = 0.3 and back.
    float zoom = zoom_ = 0.55f - zoom_;
    editor_->SendMessage(WM_IMAGE_EDIT_ZOOM_SLIDER, reinterpret_cast<WPARAM>(&zoom), FALSE);
    PumpMessages();
  }

  const CString& GetFile() const { return file_; }

 private:
  duPlugin* Element(const wchar_t* name) const { return GetPluginByName(*editor_, name); }

  // Members are destroyed from the last to the first: the dialog goes before its main window, the
  // skin and the folder with its file. file_ is built from folder_ and must stay below it.
  TestFolder folder_;
  CString file_;
  TestSkin skin_;
  TestHost main_;
  std::unique_ptr<CImageEditDlg> editor_;
  int brightness_ = 110;
  float zoom_ = 0.25f;
};

// The same work without the editor.
void AdjustAndWrite(const SharedPixels& picture) {
  Gdiplus::Bitmap bitmap(picture);
  const int channels[] = {20, 20, 20};
  // Source and target are the same bitmap. The amounts follow the sliders of Editor less 100: 120
  // there is 20 here, and 130 is 30.
  CImageEditHelper().TotalImageAdjustment(bitmap, &bitmap, 10, 20, channels, 0, 30, 0, 100);
  const CRect whole(CPoint(), CSize(bitmap.GetPixels()->width, bitmap.GetPixels()->height));
  // The result is scaled to the wallpaper size that the editor is opened with, then encoded and
  // dropped.
  EncodePicture(Scale(*bitmap.GetPixels(), whole, kWallpaper), PictureKind::kPng, Effort::kDraft);
}

// The pictures are created at their first use.
const SharedPixels& Photo() {
  static const SharedPixels picture = SeaPhoto(1080, 1920);
  return picture;
}
const SharedPixels& Screen() {
  static const SharedPixels picture = Flat(1080, 1920);
  return picture;
}
const SharedPixels& Large() {
  // 5472 × 3648 is just under 20 million pixels.
  static const SharedPixels picture = SeaPhoto(5472, 3648);
  return picture;
}
// Like the two below, this editor stays open between runs, so opening it counts in the first use
// alone.
Editor& WithPhoto() {
  static Editor editor(Photo(), L"photo.png");
  return editor;
}
Editor& WithScreen() {
  static Editor editor(Screen(), L"flat.png");
  return editor;
}
Editor& WithLarge() {
  static Editor editor(Large(), L"large.jpg");
  return editor;
}

// Each entry pairs a step in the editor with a simpler piece of work as its yardstick. The entry
// with definition is compared with the same editor without it, so the difference is the cost of
// definition. The canvas size 643 by 429 keeps the sides of the large photo, 3 to 2.
const Bench lines[] = {
    {"editor: slider, photo (150)", [] { WithPhoto().Release(); }, "adjust and write", [] { AdjustAndWrite(Photo()); }},
    {"editor: slider, flat (60)", [] { WithScreen().Release(); }, "adjust and write", [] { AdjustAndWrite(Screen()); }},
    {"editor: slider with definition, photo (+30)", [] { WithPhoto().Release(50); }, "without definition",
     [] { WithPhoto().Release(); }},
    {"editor: open 20 megapixels (500)", [] { WithLarge().Open(); }, "decode the file",
     [] {
       // Reads the same file that Open has written, so both sides decode the same bytes.
       std::string bytes;
       ReadWholeFile(WithLarge().GetFile(), bytes);
       DecodePicture({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
     }},
    {"editor: slider, 20 megapixels (300)", [] { WithLarge().Release(); }, "copy its pixels",
     [] { const std::vector<uint32_t> copy = Large()->words; }},
    {"editor: zoom, 20 megapixels (16)", [] { WithLarge().Zoom(); }, "scale it to the canvas",
     [] { Scale(*Large(), CRect(0, 0, 5472, 3648), CSize(643, 429)); }},
};

}  // namespace
