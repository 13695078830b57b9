/*
 * Draws the menus whose entries stand below each other. DrawListMenu and DrawInlineListMenu leave
 * the geometry and the rows to ListRows, which combines a MenuLayout with the texts and pictures
 * of the control. DrawListSubMenu has rows with two texts each and draws its background and bands
 * first, depending on the style of the control. DrawUnitConversion draws only the background and
 * separators. Everything is painted from back to front, so the order of the calls decides what
 * stays visible.
 */
#include <algorithm>

#include "model/morvane/emulator/components/menu_layout.h"
#include "model/morvane/emulator/components/menus.h"
#include "model/morvane/emulator/components/scroll_bar.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/bitmap.h"
#include "model/morvane/pictures/vq_picture.h"
#include "platform/gdi/objects.h"

namespace morvane {
namespace {

constexpr const wchar_t kWhite[] = L"255,255,255,255";
// Stands in for the picture of a row that has a text but no picture of its own.
constexpr UINT kNoPicture = 1034;

// Rows with a picture and a text beside it.
class ListRows {
 public:
  // Keeps references to the screen and the control, so the object must not outlive them. The texts
  // end 2 before the scroll bar.
  ListRows(const ScreenDrawing& screen, const CControl& control, const wchar_t* menu)
      : m_screen(screen),
        m_control(control),
        m_layout(*screen.phone, menu, control.GetRect().Size()),
        m_right(control.GetRect().right - GetScrollBarWidth(*screen.phone) - 2) {}

  const MenuLayout& GetLayout() const { return m_layout; }
  CRect GetPicturePlace(int row) const {
    // Unlike in the grid menus, a gap also stands above row 0. With items 30 high and a gap of 4,
    // the rows begin at 4, 38 and 72.
    const CPoint corner(m_layout.margin, row * m_layout.item.cy + (row + 1) * m_layout.gap);
    return {m_control.GetRect().TopLeft() + corner, m_layout.item};
  }
  CRect GetTextPlace(int row) const {
    const CRect picture = GetPicturePlace(row);
    return {picture.right + m_layout.margin, picture.top, m_right, picture.bottom};
  }
  // A true result also proves that the control has at least one text, which DrawInlineListMenu
  // relies on when it takes text 0.
  bool IsSelectedShown() const {
    return m_screen.selectedIndex < m_layout.rows && At(m_control.strings, m_screen.selectedIndex);
  }

  void Draw(const CString& color, const CString& selectedColor, const CTextFont& font) const {
    for (int i = 0; i < m_layout.rows; ++i) {
      const CString_List* const text = At(m_control.strings, i);
      // The first missing text ends the list, even if there are pictures for later rows.
      if (!text) return;
      const CString& own = i == m_screen.selectedIndex ? selectedColor : color;
      CTextRenderer().DrawSource(m_screen.dc, GetTextPlace(i), kTextLeft, *text, {own, own, font});
      if (const VqCompImage* const image = At(m_control.images, i)) {
        CVQPicture::DrawCompImage(m_screen.dc, GetPicturePlace(i), *image);
      } else {
        DrawBitmap(m_screen.dc, GetPicturePlace(i), kNoPicture);
      }
    }
  }

 private:
  const ScreenDrawing& m_screen;
  const CControl& m_control;
  // Worked out once in the constructor, so that the bands of the callers and the rows drawn here
  // use the same measures.
  const MenuLayout m_layout;
  const int m_right;
};

void DrawSeparator(const ScreenDrawing& screen, const CRect& rect, int y) {
  CLineRender::DrawLine(screen.dc, {rect.left, y}, {rect.right, y}, screen.theme->colors[L"list_separator_color"]);
}

// --- Sub menus. The style decides how they are drawn.

enum SubMenuStyle : int {
  kBesidePictures = 13,
  kInControl = 43,  // keeps to its own area
  kNoBackground = 44,
  kPlainBackground = 45,  // keeps to its own area, too
  // DrawBands compares this as a whole value, like the other styles. DrawInlineListMenu tests the
  // same number as a single bit of its control's style.
  kFirstDimmed = 0x2000,
};

void DrawSubMenuBackground(const ScreenDrawing& screen, const CRect& rect, int style) {
  if (style == kNoBackground) return;
  // These two styles fill only the control; the others fill the whole display.
  const bool inControl = style == kInControl || style == kPlainBackground;
  DrawStretchedFiller(screen.dc, inControl ? rect : screen.phone->GetLcdRect(),
                      screen.theme->fillers[L"zoltspring_listview_background_filler"]);
  if (style == kPlainBackground) return;
  const CRect area(rect.left, rect.top, rect.right, style == kInControl ? rect.bottom : rect.top + rect.bottom);
  // The item colour lies on top of the filler, so it has to come second. kPlainBackground has
  // already returned and shows the filler alone.
  CRectRenderer::DrawArgbFill(screen.dc, area, screen.theme->colors[L"zolt_listview_item_color"]);
}

void DrawBands(const ScreenDrawing& screen, const CRect& rect, int height, int style, int selected) {
  const CUIFilledArea pressed = screen.theme->fillers[L"list_selector_background_pressed_filler"];
  const CUIFilledArea dimmed = screen.theme->fillers[L"list_selector_background_disabled_filler"];
  const CUIFilledArea divider = screen.theme->fillers[L"divider_horizontal_dark_opaque_filler"];
  // The bands after the selected one are dimmed, five in kInControl and three otherwise. With band
  // 1 selected in kInControl, bands 2 to 6 are dimmed.
  const int lastDimmed = selected + (style == kInControl ? 5 : 3);
  CRect band(rect.left, rect.top, rect.right, rect.top + height);
  // Only bands that fit completely are drawn. The check of the height prevents an endless loop,
  // because a band of height 0 would never move down.
  for (int i = 0; height > 0 && band.bottom <= rect.bottom; ++i, band.OffsetRect(0, height)) {
    if (i == selected) DrawStretchedFiller(screen.dc, band, pressed);
    if (i > selected && i <= lastDimmed) DrawStretchedFiller(screen.dc, band, dimmed);
    if (i == 0 && style == kFirstDimmed) DrawStretchedFiller(screen.dc, band, dimmed);
    // In kInControl the band seven places after the selected one has no divider: with band 1
    // selected, that is band 8.
    if (style == kInControl && i == selected + 7) continue;
    DrawStretchedFiller(screen.dc, {band.left, band.bottom - 1, band.right, band.bottom}, divider);
  }
}

}  // namespace

void DrawListMenu(const ScreenDrawing& screen, const CControl& control) {
  const ThemeStyle& theme = *screen.theme;
  const ListRows rows(screen, control, L"List_main_menu");
  CRectRenderer::DrawFilledArea(screen.dc, screen.phone->GetLcdRect(), theme.fillers[L"main_menu_bkg_filler"]);
  // The band must be painted before the rows, or it would cover the selected text and its picture.
  if (rows.IsSelectedShown()) {
    CRect band = rows.GetTextPlace(screen.selectedIndex);
    // The band starts at the edge of the control, so it also lies behind the picture, and reaches
    // half a gap beyond the row above and below. A gap of 6 adds 3 on each side.
    band.left = control.x;
    band.InflateRect(0, rows.GetLayout().gap / 2);
    CRectRenderer::DrawFilledArea(screen.dc, band, theme.fillers[L"list_main_menu_selected_item_filler"]);
  }
  rows.Draw(theme.colors[L"list_main_menu_normal_text_color"], theme.colors[L"list_main_menu_selected_text_color"],
            theme.fonts[L"list_main_menu_font"]);
}

void DrawInlineListMenu(const ScreenDrawing& screen, const CControl& control) {
  const ThemeStyle& theme = *screen.theme;
  const bool tiny = screen.phone->lcdSize == CSize(128, 128);
  if (screen.style == 0 && !tiny) {
    CRectRenderer::DrawFilledArea(screen.dc, screen.phone->GetLcdRect(), theme.fillers[L"sub_menu_bkg_image_filler"]);
  }
  // A control without texts and pictures shows the background but no separators.
  if (control.strings.empty() && control.images.empty()) return;

  const ListRows rows(screen, control, L"list_sub_menu");
  const CRect rect = control.GetRect();
  const int gap = rows.GetLayout().gap, height = rows.GetLayout().item.cy;
  for (int y = rect.top + height; height > 0 && y <= rect.bottom; y += height) DrawSeparator(screen, rect, y);
  rows.Draw(kWhite, kWhite, {L"23"});
  if (!rows.IsSelectedShown()) return;
  // The band covers the selected row, which then shows the first text.
  const CRect text = rows.GetTextPlace(screen.selectedIndex);
  // The band begins beside the picture and leaves it visible. With a gap of 6 it reaches 2 above
  // the text and 3 below it.
  const CRect band(text.left, text.top - gap / 3, text.right - 6, text.bottom + gap / 2);
  if (!(control.style & 0x2000)) {
    CRectRenderer::DrawFilledArea(screen.dc, band, theme.fillers[L"list_selected_item_filler"]);
  }
  CTextRenderer().DrawAlignedText(screen.dc, text, kTextLeft, control.strings[0].value, {});
}

void DrawListSubMenu(const ScreenDrawing& screen, const CControl& control, int selectedIndex) {
  const CRect rect = control.GetRect();
  const MenuLayout layout(*screen.phone, L"list_sub_menu", rect.Size());
  const int height = layout.item.cy;
  DrawSubMenuBackground(screen, rect, control.style);
  DrawBands(screen, rect, height, control.style, selectedIndex);

  // Uses one colour for both entries of the text style, so the caller alone decides between the
  // normal and the selected look.
  const auto write = [&](const CRect& place, const CString_List& text, const wchar_t* colorKey) {
    const CString color = screen.theme->colors[colorKey];
    CTextRenderer().DrawSource(screen.dc, place, kTextLeft, text, {color, color, {L"0"}});
  };
  // Each row takes two texts, the large one at an even index and the small one after it: row 1 has
  // texts 2 and 3. The loop therefore covers half as many rows as the layout counts.
  for (int row = 0; row < layout.rows / 2; ++row) {
    const int first = 2 * row, second = first + 1;
    const CRect picture(rect.TopLeft() + CPoint(layout.margin, row * height), layout.item);
    // Each text gets two thirds of the height, and the small one is moved down by one third to end
    // at the lower edge. In a row of 60 they reach from 0 to 40 and from 20 to 60.
    CRect text(picture.left, picture.top, rect.right - GetScrollBarWidth(*screen.phone) - 2,
               picture.bottom - height / 3);
    if (control.style == kBesidePictures) text.left = picture.right + layout.margin;
    const bool selected = first == selectedIndex;
    if (!At(control.strings, first)) return;
    write(text, control.strings[first], selected ? L"large_text_selected_color" : L"zolt_list_large_text_color");
    // A missing small text ends the menu after the large one is drawn, so that row gets no picture
    // either.
    if (!At(control.strings, second)) return;
    text.OffsetRect(0, height / 3);
    write(text, control.strings[second], selected ? L"small_text_selected_color" : L"zolt_list_small_text_color");
    // Pictures are counted like the texts, and the picture of a row shares the index of its small
    // text: row 1 uses picture 3.
    if (const VqCompImage* const image = At(control.images, second)) {
      CVQPicture::DrawCompImage(screen.dc, picture, *image);
    }
  }
}

void DrawUnitConversion(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  CRectRenderer::DrawFilledArea(screen.dc, screen.phone->GetLcdRect(),
                                screen.theme->fillers[L"sub_menu_bkg_image_filler"]);
  const int step = MenuLayout(*screen.phone, L"list_sub_menu").item.cy / 2 + 8;
  for (int i = 1; step > 0 && rect.top + i * step <= rect.bottom; ++i) {
    // The first and the third line are left out. With items 40 high the step is 28, so the
    // separators lie 56, 112, 140 and so on below the top of the control.
    if (i != 1 && i != 3) DrawSeparator(screen, rect, rect.top + i * step);
  }
}

}  // namespace morvane
