#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/menus.h"
#include "model/morvane/emulator/components/title_bar.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {
namespace {

CRect GetLandscapeRect(const ScreenDrawing& screen) {
  return {0, 0, screen.phone->lcdSize.cy, screen.phone->lcdSize.cx};
}

void DrawCascadeMenu(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kPlain = 0x2007;
  const ThemeStyle& theme = *screen.theme;
  const CRect lcd = screen.phone->GetLcdRect();
  if (control.style != kPlain) return DrawPatchFiller(screen.dc, lcd, theme.fillers[L"scrollviewbackground_filler"]);
  CRectRenderer::DrawSolidRect(screen.dc, lcd, theme.colors[L"zolt_listview_background_color"], 0);
}

void DrawListBackground(const ScreenDrawing& screen) {
  const CRect lcd = screen.phone->GetLcdRect();
  DrawStretchedFiller(screen.dc, lcd, screen.theme->fillers[L"zoltspring_listview_background_filler"]);
  CRectRenderer::DrawArgbFill(screen.dc, lcd, screen.theme->colors[L"zolt_listview_item_color"]);
}

}  // namespace

void DrawMenuControl(ScreenDrawing& screen, const CControl& control) {
  const ThemeStyle& theme = *screen.theme;
  switch (control.type) {
    case ControlType::LIST:
      DrawListMenu(screen, control);
      return DrawShortcut(screen, L"title_shortcut_text_color");
    case ControlType::INLINE_LIST_MENU:
      return DrawInlineListMenu(screen, control);
    case ControlType::LAND_MAIN_MENU:
      return DrawLandMainMenu(screen, control);
    case ControlType::MATRIX_MENU:
      return DrawMatrixMenu(screen, control);
    case ControlType::PAGE_MENU:
      return DrawPageMenu(screen, control);
    case ControlType::THIRD_MENU:
      return DrawThirdMenu(screen, control);
    case ControlType::CASCADE_MENU:
      return DrawCascadeMenu(screen, control);
    case ControlType::CASCADE_MENU_LAND:
      return DrawPatchFiller(screen.dc, GetLandscapeRect(screen), theme.fillers[L"scrollviewbackground_land_filler"]);
    case ControlType::MATRIX_SUB_MENU:
      return DrawMatrixSubMenu(screen, control);
    case ControlType::LIST_SUB_MENU:
    case ControlType::LIST_SUB_MENU_POPUP:
      return DrawListSubMenu(screen, control, screen.selectedIndex);
    case ControlType::LIST_SINGLE_LINE_SUB_MENU:
      return DrawListSubMenu(screen, control, screen.selectedIndex + 1);
    case ControlType::LIST_SUB_MENU_NO_HINT:
      return DrawListBackground(screen);
    case ControlType::LIST_SUB_MENU_NO_HINT_NO_ST:
      return DrawStretchedFiller(screen.dc, screen.phone->GetLcdRect(),
                                 theme.fillers[L"mms_chatting_background_filler"]);
    case ControlType::LIST_SUB_MENU_NO_HINT_NO_ST_LAND:
      return DrawStretchedFiller(screen.dc, GetLandscapeRect(screen) + CPoint(1, 0),
                                 theme.fillers[L"mms_chatting_land_background_filler"]);
    case ControlType::LIST_SUB_MENU_UNIT_CONVERSION:
      return DrawUnitConversion(screen, control);
    case ControlType::SUB_MENU_NO_HINT_NO_ST:
      return CRectRenderer::DrawFilledArea(screen.dc, control.GetRect(), theme.fillers[L"list_selected_item_filler"]);
  }
}

}  // namespace morvane
