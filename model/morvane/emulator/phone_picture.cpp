/*
 * Draws a screen into a picture of the phone's size, with width and height swapped for the
 * landscape screens of a fixed list. A picture can be passed again for the next drawing; turning
 * one makes a new picture and leaves the source as it is.
 */
#include "model/morvane/emulator/phone_picture.h"

#include <algorithm>

#include "platform/gdi/objects.h"

namespace morvane {
namespace {

const wchar_t* const kLandscape[] = {L"MMI_SCRCATEGORY33_LAND_ID", L"MMI_SCRCATEGORY_SCROLL_LAND_LIST_ID",
                                     L"MMI_SCRCATEGORY_MAINMENU_LAND_ID", L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"};

}  // namespace

bool IsLandscape(const CString& screenId) {
  return std::ranges::any_of(kLandscape, [&](const wchar_t* id) { return screenId.CompareNoCase(id) == 0; });
}

CImage TurnClockwise(const CImage& picture) {
  const SharedPixels from = picture.GetPixels();
  // The copy brings a buffer of the right size and the format along; only width and height change
  // places, and the loop overwrites each pixel.
  auto to = std::make_shared<Pixels>(*from);
  std::swap(to->width, to->height);
  for (int y = 0; y < from->height; ++y)
    for (int x = 0; x < from->width; ++x) to->Row(x)[from->height - 1 - y] = from->Row(y)[x];
  CImage turned;
  turned.Load(std::move(to));
  return turned;
}

void DrawPhonePicture(CCategoryScreenCreator& creator, const CString& screenId, int selectedIndex, CImage& picture) {
  CSize size = GetPhoneSetup()->lcdSize;
  if (IsLandscape(screenId)) std::swap(size.cx, size.cy);
  if (picture.GetWidth() != size.cx || picture.GetHeight() != size.cy) picture.Create(size.cx, size.cy, 24);
  const HDC dc = picture.GetDC();
  // DrawScreen clears only a portrait area.
  if (IsLandscape(screenId)) CDC::FromHandle(dc)->FillSolidRect(CRect(CPoint(), size), RGB(255, 255, 255));
  creator.DrawScreen(dc, screenId, selectedIndex);
  picture.ReleaseDC();
}

}  // namespace morvane
