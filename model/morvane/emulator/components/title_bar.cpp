/*
 * Draws the title bars, tab rows and calendar titles of the emulated phone, with texts and
 * pictures from the control and colours, fonts and fillers from the theme. DrawTitle, DrawTabTitle
 * and DrawTabs also leave a rectangle in screen.shortcut, which DrawShortcut later uses for the
 * number of the selected entry. One of them must therefore run first on the same ScreenDrawing, or
 * no number appears.
 */
#include "model/morvane/emulator/components/title_bar.h"

#include "model/morvane/emulator/components/lunar_calendar.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "platform/base/clock.h"

namespace morvane {
namespace {

// Compared as text, so only this exact spelling turns the outline off. An empty colour differs
// from it too.
constexpr const wchar_t kNoOutline[] = L"0,0,255";

// Works on its own copy, so the font of the shared theme stays as it is.
CTextFont MakeBold(CTextFont font) {
  font.bold = L"1";
  return font;
}

// Splits a title into three columns of full height. The text takes what the others leave, so it is
// computed last. With a title from 0 to 320, margin 5, picture width 40, shortcut width 30 and
// text offset 3, the picture spans 5 to 45, the shortcut 281 to 315 and the text 48 to 281.
struct TitlePlaces {
  CRect picture, text, shortcut;

  TitlePlaces(const ScreenDrawing& screen, const CRect& title) : picture(title), text(title), shortcut(title) {
    const CXMLTitleBarConfig& config = screen.phone->config.titleBarConfig;
    const int margin = _wtoi(config.IMGLEFTALIGN);
    picture.left += margin;
    picture.right = picture.left + _wtoi(config.IMGWIDTH);
    shortcut.right -= margin;
    shortcut.left = shortcut.right - _wtoi(config.STCUTWIDTH) - 4;
    text.left = picture.right + _wtoi(config.TXTLEFTALIGN);
    text.right = shortcut.left;
  }
};

// Even styles share the title filler; odd ones other than 3 and 5, such as 1 or 7, get the blink
// filler.
const wchar_t* GetTabFiller(int style) {
  if (style % 2 == 0) return L"tab_title_filler";
  if (style == 3) return L"tab_normal_tab_filler";
  return style == 5 ? L"tab_highlight_tab_filler" : L"tab_blink_tab_filler";
}

}  // namespace

void DrawTitle(ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const TitlePlaces places(screen, rect);
  screen.shortcut = places.shortcut;
  // Odd styles get no ground of their own, so whatever was drawn before stays visible behind the
  // text.
  if (control.style % 2 == 0) DrawPatchFiller(screen.dc, rect, screen.theme->fillers[L"title_filler"]);

  CRect text = rect;
  int alignment = kTextLeft;
  // Styles 2, 8 and 10 are left-aligned with a fixed indent; the others are centred over the whole
  // bar, not just over places.text.
  switch (control.style) {
    case 2:
      text.left += 5;
      break;
    case 8:
      text.left += 70;
      break;
    case 10:
      text.left += 120;
      break;
    default:
      alignment = kTextCenter;
  }
  // Style 0 keeps its first text and picture whatever entry is selected.
  const int index = control.style == 0 ? 0 : screen.selectedIndex;
  if (const CString_List* const record = At(control.strings, index)) {
    const CString border = screen.theme->colors[L"title_text_border_color"];
    CTextRenderer()
        .SetOutline(border != kNoOutline && border != L"0,0,255,0")
        .DrawSource(screen.dc, text, alignment, *record,
                    {screen.theme->colors[L"zolt_title_text_color"], border,
                     MakeBold(screen.theme->fonts[L"window_title_font"])});
  }
  if (const VqCompImage* const image = At(control.images, index)) {
    CVQPicture::DrawCompImage(screen.dc, places.picture, *image);
  }
}

void DrawTabTitle(ScreenDrawing& screen, const CControl& control) {
  const TitlePlaces places(screen, control.GetRect());
  screen.shortcut = places.shortcut;
  CRectRenderer::DrawFilledArea(screen.dc, control.GetRect(), screen.theme->fillers[GetTabFiller(control.style)]);
  if (const CString_List* const record = At(control.strings, screen.selectedIndex)) {
    const CString border = screen.theme->colors[L"tab_title_text_border_color"];
    CTextRenderer()
        .SetOutline(border != kNoOutline)
        .DrawSource(
            screen.dc, places.text, kTextCenter, *record,
            {screen.theme->colors[L"tab_title_text_color"], border, screen.theme->fonts[L"tab_title_text_font"]});
  }
  if (const VqCompImage* const image = At(control.images, screen.selectedIndex)) {
    CVQPicture::DrawCompImage(screen.dc, places.picture, *image);
  }
}

void DrawCascadeTitle(const ScreenDrawing& screen, const CControl& control) {
  // Guards the access to strings[0] below.
  if (control.strings.empty()) return;
  const CString border = screen.theme->colors[L"cascade_menu_title_text_border_color"];
  CTextRenderer()
      .SetOutline(border != kNoOutline)
      .DrawSource(screen.dc, control.GetRect(), kTextCenter, control.strings[0],
                  {screen.theme->colors[L"cascade_menu_title_text_color"], border, {}});
}

void DrawCalendarTitle(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const CTime today = CTime::GetCurrentTime();
  const TextStyle white{{}, {}, {std::to_wstring(rect.Height() / 2)}};
  // The month uses the same 80 wide box moved right by 160, so it spans 201 to 281 from the left
  // edge.
  const CRect year(rect.left + 41, rect.top, rect.left + 121, rect.bottom);
  CTextRenderer().DrawAlignedText(screen.dc, year, kTextCenter, std::to_wstring(today.GetYear()), white);
  CTextRenderer().DrawAlignedText(screen.dc, year + CPoint(160, 0), kTextCenter, std::to_wstring(today.GetMonth()),
                                  white);
}

void DrawLunarCalendarTitle(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const CTime today = CTime::GetCurrentTime();
  CTextRenderer().DrawAlignedText(screen.dc, rect, kTextCenter,
                                  FormatLunarDate(today.GetYear(), today.GetMonth(), today.GetDay()),
                                  {{}, {}, {std::to_wstring(rect.Height())}});
}

void DrawTabs(ScreenDrawing& screen, const CControl& control, int count) {
  const CRect rect = control.GetRect();
  screen.shortcut = rect;
  // Pictures before the highlight fill the whole control.
  CRect place = rect;
  for (const VqCompImage& image : control.images) {
    // Later pictures have the same place as the highlight.
    const bool common = image.imageid.CompareNoCase(L"Tab_highlight_common_oft") == 0;
    if (common || image.imageid.CompareNoCase(L"Tab_highlight_7_item_oft") == 0) {
      place = {rect.TopLeft() + CPoint(common ? 1 : 3, 0), CSize(_wtoi(image.width), _wtoi(image.height))};
    }
    CVQPicture::DrawCompImage(screen.dc, place, image);
  }
  if (control.strings.empty()) return;
  // A single tab has its text in the right third: 200 to 304 for a control from 0 to 300.
  // Otherwise it stands below the middle, at top + 41 for a height of 60.
  const CRect text = count == 1 ? CRect(rect.left + 2 * rect.Width() / 3, rect.top + 4, rect.right + 4, rect.bottom)
                                : CRect(rect.left, rect.top + rect.Height() / 2 + 11, rect.right, rect.bottom);
  const CString border = screen.theme->colors[L"title_text_border_color"];
  CTextRenderer()
      .SetOutline(border != kNoOutline)
      .DrawSource(screen.dc, text, kTextCenter, control.strings[0],
                  {screen.theme->colors[L"zolt_title_text_color"], border,
                   MakeBold(screen.theme->fonts[L"window_title_font"])});
}

// With first.x 10 and step 50 the icons start at 10, 62 and 112; with first.x 6 at 6, 56 and 106.
void DrawTabIcons(const ScreenDrawing& screen, const CControl& control, CPoint first, int step) {
  CPoint corner = control.GetRect().TopLeft() + first;
  const int gap = first.x > 6 ? 2 : 0;  // added once, after the first icon
  for (const VqCompImage& image : control.images) {
    CVQPicture::DrawCompImage(screen.dc, {corner, CSize(_wtoi(image.width), _wtoi(image.height))}, image);
    // The first icon is recognised by its address, so the loop variable must stay a reference.
    corner.x += step + (&image == &control.images.front() ? gap : 0);
  }
}

// The index counts from 0 and the number shown from 1. One colour serves both the text and its
// border.
void DrawShortcut(const ScreenDrawing& screen, const wchar_t* colorKey) {
  if (!screen.shortcut) return;
  const CString color = screen.theme->colors[colorKey];
  CTextRenderer().DrawAlignedText(screen.dc, *screen.shortcut, kTextCenter, std::to_wstring(screen.selectedIndex + 1),
                                  {color, color, {}});
}

}  // namespace morvane
