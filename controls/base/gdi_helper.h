// Pictures by number, as the controls draw them.
#pragma once

#include "platform/gdi/objects.h"
#include "platform/picture/image.h"

namespace controls {

// What a control remembers of a picture. It asks for the picture itself whenever it draws, and so follows the skin. The
// handle of the skin library stands for "the skin", whichever library that is by then.
class PictureId {
 public:
  PictureId() = default;                                     // none
  PictureId(UINT id) : PictureId(L"PNG", id, false) {}       // of the skin
  PictureId(const wchar_t* type, UINT id, bool ofControls);  // of the control library itself, or of the skin
  PictureId(const wchar_t* type, UINT id, HINSTANCE module);

  bool IsNull() const { return !id_; }
  CImage Get() const;  // multiplied by alpha; empty when it cannot be loaded

 private:
  CString type_;
  UINT id_ = 0;
  HINSTANCE module_ = nullptr;  // null: the skin library
};

struct GdiHelper {
  // False, and an empty picture, when it cannot be loaded.
  static bool LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, bool ofControls);
  static bool LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, HINSTANCE module);

  // Multiplies the colours of a 32-bit picture by alpha, once: a second time changes nothing.
  static bool ProcessAlphaMix(CImage& picture);

  // Fills the rectangle with copies of the picture, from its top left corner. None is scaled, the last ones are cut.
  static void TileDraw(CDC* dc, const CImage& picture, const RECT* rect);
};

}  // namespace controls
