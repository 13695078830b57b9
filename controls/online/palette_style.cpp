#include "controls/online/palette_style.h"

#include "controls/base/skin.h"

namespace controls {

CString GetPaletteStyle() {
  const HINSTANCE skin = CResourceHandle::GetResourceHandler();
  const ResourceBytes bytes = skin ? GetResource(skin, MAKEINTRESOURCE(1), L"PALETTE") : ResourceBytes();
  const CString palette = FromUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  CString style = L":root{";
  int at = 0;
  for (CString name = palette.Tokenize(L" \r\n", at); at >= 0; name = palette.Tokenize(L" \r\n", at))
    style += L"--" + name + L":rgb(" + palette.Tokenize(L" \r\n", at) + L");";
  return style + L"}";
}

}  // namespace controls
