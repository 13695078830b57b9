// A phone for tests: draws the editor's results on its screen, as the editor module does.
#pragma once

#include <functional>

#include "controls/base/messages.h"
#include "controls/imageedit/image_edit_dlg.h"

namespace controls {

// Shows a large result as the wallpaper, and a small one as an icon.
class TestPhone {
 public:
  void Connect(CImageEditDlg& editor) { editor.SetRedrawScreemFunction(this, Redraw); }

  int redraws = 0;
  SharedPixels result;                                // the last one
  std::function<void(const CString& file)> onResult;  // called for each result
  Gdiplus::Bitmap screen{1080, 1920};

 private:
  static void Redraw(void* context, CString* path, HWND editor) {
    auto& phone = *static_cast<TestPhone*>(context);
    ++phone.redraws;
    phone.result = GetFilePicture(*path);
    if (phone.onResult) phone.onResult(*path);
    phone.Draw(Gdiplus::Bitmap(phone.result));
    SendMessage(editor, WM_IMAGE_EDIT_REDRAW_DONE, reinterpret_cast<WPARAM>(&phone.screen));
  }

  void Draw(const Gdiplus::Bitmap& picture) {
    const Gdiplus::SolidBrush night(0xFF2A3560), dark(0x60101830), light(0xE0FFFFFF);
    Gdiplus::Graphics graphics(&screen);
    graphics.FillRectangle(&night, 0, 0, 1080, 1920);
    const bool isIcon = picture.GetWidth() < 500;
    if (!isIcon) graphics.DrawImage(&picture, 0, 0, 1080, 1920);
    graphics.FillRectangle(&dark, 0, 0, 1080, 72);
    graphics.FillRectangle(&light, 900, 24, 140, 24);
    graphics.FillRectangle(&dark, 0, 1620, 1080, 300);
    for (int i = 0; i < 4; ++i) {
      const int left = 60 + 250 * i;
      if (isIcon) {
        graphics.DrawImage(&picture, left, 1660, 210, 210);
      } else {
        graphics.FillRectangle(&light, left + 25, 1690, 160, 160);
      }
    }
  }
};

}  // namespace controls
