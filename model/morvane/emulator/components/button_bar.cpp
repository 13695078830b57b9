/*
 * Draws the bar with the three softkeys at the lower end of a screen. The bar's background comes
 * first, then the background and label of each key, and the arrows last, on top of the middle. A
 * key's number, 0 to 2, selects its entry in `kKeys`, its text and its picture alike, while
 * picture 4 belongs to the bar itself. `control.style` is one fixed value for the idle screen and
 * a set of bits otherwise.
 */
#include "model/morvane/emulator/components/button_bar.h"

#include <algorithm>

#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/vq_picture.h"

namespace morvane {
namespace {

// As bits, 6 is 2 + 4 and contains none of the three below, so the idle bar gets neither an own
// background nor arrows.
constexpr int kIdle = 6;                                             // `control.style` of the idle screen's bar
constexpr int kOwnBackground = 1, kFourArrows = 8, kTwoArrows = 16;  // bits in all other styles

struct SoftKey {
  const wchar_t *filler, *idleFiller, *color;
  // Points to the field of the phone's configuration that holds this key's width as text.
  CString CXMLButtonConfig::*width;
};
constexpr SoftKey kKeys[] = {
    {L"softkey_lsk_up_filler", L"IDLE_LSK_down_filler", L"LSK_up_text_color", &CXMLButtonConfig::LSKWIDTH},
    {L"MSK_up_filler", L"IDLE_MSK_down_filler", L"MSK_up_text_color", &CXMLButtonConfig::MSKWIDTH},
    {L"softkey_rsk_up_filler", L"IDLE_RSK_down_filler", L"RSK_up_text_color", &CXMLButtonConfig::RSKWIDTH},
};

// The place of a key: left, in the middle of the screen, or right.
CRect PlaceKey(CRect bar, int key, int width) {
  // For a bar from 0 to 240 and a width of 80, the keys cover 0 to 80, 80 to 160 and 160 to 240.
  // The outer keys are limited to the bar, but the middle one is not: a width of 300 puts it at
  // -30 to 270.
  const int left = (bar.Width() - width) / 2;
  if (key == 0) bar.right = std::min(bar.left + width, bar.right);
  if (key == 1) bar.left = left, bar.right = left + width;
  if (key == 2) bar.left = std::max(bar.right - width, bar.left);
  return bar;
}

void DrawBackground(const ScreenDrawing& screen, const CControl& control) {
  if (control.style & kOwnBackground) {
    // If the bit is set but the picture is absent, the bar stays without a background.
    if (const VqCompImage* const image = At(control.images, 4)) {
      CVQPicture::DrawCompImage(screen.dc, control.GetRect(), *image);
    }
  } else if (control.style != kIdle) {
    CRectRenderer::DrawFilledArea(screen.dc, control.GetRect(), screen.theme->fillers[L"softkey_bar_bkg_filler"]);
  }
}

void DrawKeyBackground(const ScreenDrawing& screen, const CControl& control, int key, const CRect& place) {
  const VqCompImage* const image = At(control.images, key);
  // A picture with its lowest style bit set replaces the key's background. The middle key also has
  // none if the style is exactly 1; with an arrow bit added, as in 9, it is drawn.
  if ((image && image->style & 1) || (key == 1 && control.style == kOwnBackground)) return;
  if (control.style != kIdle) {
    return CRectRenderer::DrawFilledArea(screen.dc, place, screen.theme->fillers[kKeys[key].filler]);
  }
  // Idle keys ignore `place`: they have a fixed width and the bar's full height, and the left one
  // starts a pixel further in.
  CRect bar = control.GetRect();
  if (key == 0) ++bar.left;
  CRectRenderer::DrawFilledArea(screen.dc, PlaceKey(bar, key, 106), screen.theme->fillers[kKeys[key].idleFiller]);
}

// Pure blue stands for "no outline" here, with or without a fourth number. `DrawArrows` likewise
// replaces it by the fill color.
bool HasOutline(int style, const CString& color) {
  return style != 2 && style != 3 && color != L"0,0,255" && color != L"0,0,255,0";
}

void DrawArrows(const ScreenDrawing& screen, const CRect& bar, int style) {
  const CString fill = screen.theme->colors[L"arrow_indication_color"];
  CString border = screen.theme->colors[L"arrow_indication_border_color"];
  if (border == L"0,0,255") border = fill;
  // A bar of 240 x 40 gives `half` 20, `size` 10 and `x` 120. The left arrow then has its tip at
  // 99 and its base at 110, and the upper one reaches from 111 to 129.
  const int half = bar.Height() / 2, size = half / 2, x = bar.Width() / 2;
  const int top = bar.top, middle = top + half, bottom = bar.bottom;
  const auto draw = [&](CPoint a, CPoint b, CPoint c) { DrawTriangle(screen.dc, {a, b, c}, border, fill); };
  if (style & kFourArrows) {
    draw({x - 2 * size - 1, middle}, {x - size, top + size + 1}, {x - size, middle + size - 1});
    draw({x + size, top + size + 1}, {x + 2 * size - 1, middle}, {x + size, middle + size - 1});
  }
  // Either bit draws the upper and lower arrows; the left and right ones need `kFourArrows`.
  if (style & (kFourArrows | kTwoArrows)) {
    draw({x - size + 1, top + size}, {x, top + 1}, {x + size - 1, top + size});
    draw({x - size + 1, bottom - size}, {x + size - 1, bottom - size}, {x, bottom - 1});
  }
}

}  // namespace

void DrawButtonBar(const ScreenDrawing& screen, const CControl& control) {
  DrawBackground(screen, control);
  const CString border = screen.theme->colors[L"softkey_text_border_color"];
  CTextFont font = screen.theme->fonts[L"button_font"];
  // `font` is a copy, so the theme's own font keeps its weight.
  font.bold = L"1";
  const CXMLButtonConfig* const config = At(screen.phone->config.buttonConfigs, 0);
  for (int key = 0; key < 3; ++key) {
    const CString_List* const text = At(control.strings, key);
    // A key with neither a picture nor a text leaves the bar's background visible.
    if (!At(control.images, key) && (!text || text->value.IsEmpty())) continue;
    // Without a button configuration the width is 0.
    CRect place = PlaceKey(control.GetRect(), key, config ? _wtoi(config->*kKeys[key].width) : 0);
    ++place.top;
    DrawKeyBackground(screen, control, key, place);
    if (!text) continue;
    CTextRenderer()
        .SetOutline(HasOutline(control.style, border))
        .DrawSource(screen.dc, place, kTextCenter, *text, {screen.theme->colors[kKeys[key].color], border, font});
  }
  DrawArrows(screen, control.GetRect(), control.style);
}

}  // namespace morvane
