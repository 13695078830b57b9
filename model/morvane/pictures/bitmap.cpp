#include "model/morvane/pictures/bitmap.h"

#include "platform/gdi/objects.h"

namespace morvane {

void DrawBitmap(HDC dc, const CRect& place, UINT number) {
  CBitmap picture;
  if (!picture.LoadBitmap(number)) return;
  const HDC source = CreateCompatibleDC(dc);
  const HGDIOBJ former = SelectObject(source, HBITMAP(picture));
  BitBlt(dc, place.left, place.top, place.Width(), place.Height(), source, 0, 0, SRCCOPY);
  SelectObject(source, former);
  DeleteDC(source);
}

}  // namespace morvane
