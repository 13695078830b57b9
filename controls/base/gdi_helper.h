// Loads and draws the numbered pictures of the skin.
#pragma once

#include "platform/gdi/objects.h"
#include "platform/picture/image.h"

namespace controls {

// The number of a picture, for a control to store. Get loads the picture each time, and so follows a change of the
// skin, also if `module` is the skin library.
class PictureId {
 public:
  PictureId() = default;                                     // none
  PictureId(UINT id) : PictureId(L"PNG", id, false) {}       // of the skin
  PictureId(const wchar_t* type, UINT id, bool ofControls);  // `ofControls`: in the control library, else in the skin
  PictureId(const wchar_t* type, UINT id, HINSTANCE module);

  bool IsNull() const { return !id_; }
  CImage Get() const;  // premultiplied by alpha; empty if it cannot be loaded

 private:
  CString type_;
  UINT id_ = 0;
  HINSTANCE module_ = nullptr;  // null: the skin library
};

struct GdiHelper {
  // False and an empty picture if it cannot be loaded.
  static bool LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, bool ofControls);
  static bool LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, HINSTANCE module);

  // Multiplies the colours of a 32-bit picture by alpha. A second call changes nothing.
  static bool ProcessAlphaMix(CImage& picture);

  // Fills the rectangle with unscaled copies of the picture, from its top left corner.
  static void TileDraw(CDC* dc, const CImage& picture, const RECT* rect);
};

}  // namespace controls
