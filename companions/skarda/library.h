// The pictures and colours of the current skin library.
#pragma once

#include "platform/picture/image.h"

namespace skin {

void SetLibrary(HMODULE library);

// A picture by its number; empty when the library lacks it. Ready to be drawn.
const CImage& GetPicture(const CString& number);

// A colour by its name in the library's palette, or written as "#rrggbb".
COLORREF GetColour(const CString& name, COLORREF otherwise);

}  // namespace skin
