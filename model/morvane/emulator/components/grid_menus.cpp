/*
 * Draws the menus that arrange launcher icons or texts in rows and columns on the emulated phone.
 * A MenuLayout supplies the rows, columns and sizes, and GetIconPlace turns them into rectangles
 * for every grid here. The matrix, page and third menus are described by IconMenu records and
 * share DrawIcons, which paints the background, the cover picture and then the icons with their
 * frames and labels. The landscape menu and the sub menu have loops of their own. The scroll
 * position is kept in the ScreenDrawing, and only DrawMatrixMenu changes it.
 */
#include <algorithm>

#include "model/morvane/emulator/components/menu_layout.h"
#include "model/morvane/emulator/components/menus.h"
#include "model/morvane/emulator/control_set_drawing.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/gdi/objects.h"
#include "platform/picture/gdiplus.h"

namespace morvane {
namespace {

// The icon numbers count through the launcher icons of the theme, while the texts of a control
// count from 0. In a menu whose firstIcon is 16, text 2 belongs to icon 18. The range includes
// lastIcon.
struct IconMenu {
  const wchar_t* name;
  int firstIcon, lastIcon;
  bool hasGaps;   // true: a missing icon or text leaves its place empty; false: it ends the menu
  bool isFolder;  // labels may have several lines
};

// A margin stands before each column, but no gap stands above row 0. With margin 4, gap 6 and
// items of 40 by 40, row 1 and column 2 begin 92 to the right of the menu's corner and 46 below
// it.
CRect GetIconPlace(const CRect& menu, const MenuLayout& layout, int row, int column) {
  const CPoint corner(layout.margin + column * (layout.item.cx + layout.margin), row * (layout.gap + layout.item.cy));
  return {menu.TopLeft() + corner, layout.item};
}

CSize MeasureLabel(HDC dc, const CString& text, UINT format) {
  LOGFONT description;
  description.lfHeight = 20;
  description.lfWeight = FW_BOLD;
  CString(L"Arial").copy(description.lfFaceName, std::size(description.lfFaceName) - 1);
  CFont font;
  font.CreateFontIndirect(&description);
  const HGDIOBJ former = SelectObject(dc, HFONT(font));
  CRect box;
  ::DrawText(dc, text, text.GetLength(), &box, DT_CALCRECT | format);
  // GDI must not delete a font that is still selected, so the former one goes back before `font`
  // leaves its scope.
  SelectObject(dc, former);
  return box.Size();
}

void DrawLabel(const ScreenDrawing& screen, const CRect& icon, const CString_List& text, const IconMenu& menu) {
  // Without DT_SINGLELINE the line breaks of a folder label add to its height. The other labels
  // are measured as one line, and DT_NOPREFIX counts an ampersand as a character.
  const CSize size = MeasureLabel(screen.dc, text.value, menu.isFolder ? DT_EDITCONTROL : DT_SINGLELINE | DT_NOPREFIX);
  // The label is centred under the icon even if it is wider: a width of 80 under an icon of 60 at
  // left 10 begins at 10 + (60 - 80) / 2 = 0.
  const CRect label(CPoint(icon.left + (icon.Width() - size.cx) / 2, icon.bottom + 9), size);
  const int alignment = menu.isFolder && size.cy > 30 ? kTextLinesAtTop : kTextTopCenter;
  CTextRenderer().DrawSource(screen.dc, label, alignment, text,
                             {screen.theme->colors[L"zolt_launcher_mainmenu_default_text_color"], {}, {L"20"}});
  if (!screen.selection.IsInAnyCase(menu.name)) return;
  // A folder's frame is as wide as its icon and 20 high, however many lines the label has.
  // Elsewhere the frame follows the measured text.
  DrawRedFrames(screen.dc, menu.isFolder ? CRect(icon.left, label.top, icon.right, label.top + 20) : label, {0, 1});
}

void DrawIcons(const ScreenDrawing& screen, const CControl& control, const IconMenu& menu, const MenuLayout& layout,
               int icon) {
  const CRect lcd = screen.phone->GetLcdRect();
  CRectRenderer::DrawFilledArea(screen.dc, lcd, screen.theme->fillers[L"idle_bkg_filler"]);
  CNinePatchDrawer::DrawFile(screen.dc, screen.theme->pictures[L"mainmenu_cover_image"], lcd);
  const bool showsSelected = screen.selection.controlType == control.type;
  // Cell and icon advance together, so a gap leaves its cell empty without shifting the icons
  // behind it. The loop ends with the grid or with the last icon, whichever comes first.
  for (int i = 0; i < layout.rows * layout.columns && icon <= menu.lastIcon; ++i, ++icon) {
    const VqCompImage* const image = At(screen.theme->launcherIcons, icon);
    const CString_List* const text = At(control.strings, icon - menu.firstIcon);
    if (!menu.hasGaps && (!image || !text)) return;
    const CRect place = GetIconPlace(control.GetRect(), layout, i / layout.columns, i % layout.columns);
    if (image) CVQPicture::DrawCompImage(screen.dc, place, *image);
    // The selected index counts from the first icon of the menu and not from the first visible
    // one, so the frame stays with its icon when the menu scrolls.
    if (showsSelected && icon == menu.firstIcon + screen.selectedIndex) DrawRedFrames(screen.dc, place, {0, 1});
    if (text) DrawLabel(screen, place, *text, menu);
  }
}

// For menus that do not scroll: the first cell shows the first icon of the menu.
void DrawIcons(const ScreenDrawing& screen, const CControl& control, const IconMenu& menu) {
  DrawIcons(screen, control, menu, {*screen.phone, L"matrix_main_menu", control.GetRect().Size()}, menu.firstIcon);
}

// Returns the first visible icon. The menu scrolls by as many icons as it has rows, until `index` is visible.
int ScrollToItem(int firstIcon, int index, const MenuLayout& layout) {
  const int shown = layout.rows * layout.columns;
  // An empty grid has to leave here, because the division below needs at least one row.
  if (shown <= 0 || index < 0 || (index >= firstIcon && index < firstIcon + shown)) return firstIcon;
  // `next` is the end of the block of icons that holds `index`. With 4 rows and 3 columns, going
  // from first icon 0 to index 13 gives next 16 and a first icon of 16 - 12 = 4. Going back from 4
  // to index 2 gives 4 - 4 = 0.
  const int next = (index / layout.rows + 1) * layout.rows;
  return next - (index < firstIcon ? layout.rows : shown);
}

void DrawTurned(HDC dc, const CRect& place, const CString& path) {
  if (path.IsEmpty()) return;
  Gdiplus::Image picture(path);
  if (picture.RotateFlip(Gdiplus::Rotate270FlipNone) != Gdiplus::Ok) return;
  Gdiplus::Graphics(dc).DrawImage(&picture, place.left, place.top, place.Width(), place.Height());
}

}  // namespace

void DrawMatrixMenu(ScreenDrawing& screen, const CControl& control) {
  const MenuLayout layout(*screen.phone, L"matrix_main_menu", control.GetRect().Size());
  // The result stays in the screen, so the next call scrolls on from it. It must be known before
  // DrawIcons runs, which begins with that icon.
  screen.firstIcon = ScrollToItem(screen.firstIcon, screen.selectedIndex, layout);
  DrawIcons(screen, control, {L"MATRIX_MENU", 0, 15, true, false}, layout, screen.firstIcon);
}

void DrawPageMenu(const ScreenDrawing& screen, const CControl& control) {
  DrawIcons(screen, control, {L"PAGE_MENU", 16, 31, false, false});
}

void DrawThirdMenu(const ScreenDrawing& screen, const CControl& control) {
  DrawIcons(screen, control, {L"THIRD_MENU", 31, 34, false, true});
}

void DrawLandMainMenu(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kIcons = 15;
  const ThemeStyle& theme = *screen.theme;
  const CSize lcd = screen.phone->lcdSize;
  // Width and height change places because the phone is held sideways. DrawTurned rotates the
  // pictures to match.
  const CRect background(0, 0, lcd.cy, lcd.cx);
  const CUIFilledArea filler = theme.fillers[L"mainmenu_default_bg_filler"];
  if (filler.type.Find(L"UI_FILLED_AREA_TYPE_COLOR") >= 0) {
    CRectRenderer::DrawFilledArea(screen.dc, background, filler);
  } else {
    DrawTurned(screen.dc, background, filler.bitmapPath);
  }
  DrawTurned(screen.dc, background, theme.pictures[L"main_menu_icon_bg_land_image"]);

  const MenuLayout layout(*screen.phone, L"land_main_menu", control.GetRect().Size());
  const TextStyle style{theme.colors[L"zolt_launcher_mainmenu_default_text_color"], {}, {L"22"}};
  for (int i = 0; i < std::min(layout.rows * layout.columns, kIcons); ++i) {
    const VqCompImage* const image = At(theme.launcherIcons, i);
    // A missing icon ends the menu, whereas a missing text below only leaves its icon without a
    // label.
    if (!image) return;
    const CRect icon = GetIconPlace(control.GetRect(), layout, i / layout.columns, i % layout.columns) + CPoint(25, 0);
    CVQPicture::DrawCompImage(screen.dc, icon, *image);
    const CRect label(icon.left - 5, icon.bottom + 2, icon.right + 5, icon.bottom + 44);
    if (const CString_List* const text = At(control.strings, i)) {
      CTextRenderer().DrawSource(screen.dc, label, kTextTopCenter, *text, style);
    }
  }
}

void DrawMatrixSubMenu(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const MenuLayout layout(*screen.phone, L"matrix_sub_menu", rect.Size());
  if (screen.phone->lcdSize != CSize(128, 128)) {
    CRectRenderer::DrawFilledArea(screen.dc, screen.phone->GetLcdRect(),
                                  screen.theme->fillers[L"sub_menu_bkg_image_filler"]);
  }
  for (int i = 0; i < layout.rows * layout.columns; ++i) {
    // GetIconPlace puts no gap above row 0, so the whole grid moves down by one gap.
    const CRect cell = GetIconPlace(rect, layout, i / layout.columns, i % layout.columns) + CPoint(0, layout.gap);
    const CString_List* const text = At(control.strings, i);
    // A cell that sticks out ends the whole menu, not just its row, so a column that is too wide
    // already stops the drawing in row 0.
    if (!text || cell.right > rect.right || cell.bottom > rect.bottom) return;
    CTextRenderer().DrawSource(screen.dc, cell, kTextCenter, *text, {});
  }
}

}  // namespace morvane
