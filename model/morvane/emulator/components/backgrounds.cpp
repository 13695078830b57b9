/*
 * Fills the area behind a screen and draws the picture behind a popup. The two share
 * `popupBackground`: a popup can store the theme's picture there, and screen backgrounds drawn
 * afterwards are then left out, so the order of the controls matters.
 */
#include "model/morvane/emulator/components/backgrounds.h"

#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

// The first picture item whose name equals the image's id, in any case, wins. The result is empty
// if there are no items or none matches.
CString FindPictureItem(const ScreenDrawing& screen, const VqCompImage& image) {
  if (!screen.items) return {};
  for (const CControlDetails& item : screen.items->items) {
    const auto* const picture = item.GetValue<VqCompImage>();
    if (picture && item.name.CompareNoCase(image.imageid) == 0) return picture->path;
  }
  return {};
}

}  // namespace

// The first filled area among the items is used as it is and ends the search, even if colors were
// found before it. Otherwise fill and border start white and are replaced by the two named colors.
void DrawScreenBackground(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kDialog = 0x2000, kRaised = 0x4000;
  if (!screen.popupBackground.IsEmpty()) return;
  const CRect rect = control.GetRect();
  const int shape = control.style & kRaised ? 1 : 0;
  const CScreenThemeInfo* const info =
      control.style & kDialog ? screen.theme->FindScreen(L"MMI_SCRCATEGORY62_ID") : screen.items;
  const CString white = L"255,255,255,255";
  if (!info) return CRectRenderer::DrawSolidRect(screen.dc, rect, white, shape);

  CUIFilledArea background{L"UI_FILLED_AREA_SINGLE_BORDER|UI_FILLED_AREA_TYPE_COLOR", white, white};
  for (const CControlDetails& item : info->items) {
    if (const auto* const filler = item.GetValue<CUIFilledArea>()) {
      return CRectRenderer::DrawFilledArea(screen.dc, rect, *filler, shape);
    }
    const auto* const color = item.GetValue<CColor>();
    if (!color) continue;
    if (item.name.CompareNoCase(L"popup_screen_background_color") == 0) background.fillColor = color->m_strValue;
    if (item.name.CompareNoCase(L"popup_screen_border_color") == 0) background.borderColor = color->m_strValue;
  }
  // The copy one pixel to the right and below is drawn first, so that only its edge shows beside
  // the real area.
  if (shape == 1) CRectRenderer::DrawFilledArea(screen.dc, rect + CPoint(1, 1), background, shape);
  CRectRenderer::DrawFilledArea(screen.dc, rect, background, shape);
}

void DrawPopupBackground(ScreenDrawing& screen, const CControl& control, int position, bool replacesLaterOnes) {
  const VqCompImage* const image = At(control.images, position);
  if (!image) return;
  // A filler picture comes first, then the theme's item, then the control's own image. Only the
  // item's path is stored for later screens.
  CString path = FindFillerPicture(screen, control, position);
  if (path.IsEmpty()) {
    path = FindPictureItem(screen, *image);
    if (replacesLaterOnes && !path.IsEmpty()) screen.popupBackground = path;
  }
  if (path.IsEmpty()) return CVQPicture::DrawCompImage(screen.dc, control.GetRect(), *image);
  // A path without a file must not hide the later backgrounds.
  if (replacesLaterOnes && !PathFileExists(path)) screen.popupBackground.Empty();
  CVQPicture::DrawImageFile(screen.dc, control.GetRect(), path);
}

}  // namespace morvane
