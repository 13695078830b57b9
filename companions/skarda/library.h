// The pictures and colours of the current skin library.
#pragma once

#include "platform/picture/image.h"

namespace skin {

void SetLibrary(HMODULE library);

// A picture by its number, ready to be drawn; empty if the library lacks it.
const CImage& GetPicture(const CString& number);

// A colour by its name in the library's palette, or written as "#rrggbb".
COLORREF GetColour(const CString& name, COLORREF otherwise);

}  // namespace skin
