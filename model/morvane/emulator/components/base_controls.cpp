/*
 * Draws the controls that make up the frame of a screen. `DrawBaseControl` first draws the theme's
 * look for a control and then passes it on by its type; a type without a case gets the look alone.
 * Status bars, toggles and launcher icons are drawn by the helpers here, while titles, tabs,
 * calendars, button bars and popups go to functions of the neighboring headers. Pictures and
 * fillers come mostly from `screen.theme`, and places from the control or, for status icons, from
 * the phone's configuration.
 */
#include <algorithm>

#include "controls/base/nine_patch.h"
#include "model/morvane/emulator/components/backgrounds.h"
#include "model/morvane/emulator/components/button_bar.h"
#include "model/morvane/emulator/components/calendar.h"
#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/scroll_bar.h"
#include "model/morvane/emulator/components/theme_looks.h"
#include "model/morvane/emulator/components/title_bar.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/gdi/objects.h"
#include "platform/picture/pixels.h"

namespace morvane {
namespace {

// Clips the nine-patch to a rounded rectangle. The 15 is the full width and height of the corner
// ellipse, so the corners have a radius of about 7 pixels.
void DrawRounded(HDC dc, const CRect& rect, const CString& path) {
  const HRGN round = CreateRoundRectRgn(rect.left, rect.top, rect.right, rect.bottom, 15, 15);
  SelectClipRgn(dc, round);
  controls::CPatchNine::DrawPatchNinePng(dc, path, rect);
  // Lifts the clipping, or everything drawn later would be cut to this shape. This also drops a
  // clip region that the caller had selected.
  SelectClipRgn(dc, nullptr);
  DeleteObject(round);
}

void DrawStatusBar(const ScreenDrawing& screen, const CControl& control) {
  const CXMLStatusBarConfig& config = screen.phone->config.statusBarConfig;
  const CRect rect = control.GetRect();
  // The lowest style bit means that the bar has no background of its own.
  if (!(control.style & 1)) {
    controls::CPatchNine::DrawPatchNinePng(screen.dc, screen.theme->fillers[L"status_icon_bar_filler"].bitmapPath,
                                           rect);
  }
  // The distance from one left edge to the next: with a width of 30 and a spacing of 4, the icons
  // start 34 pixels apart.
  const int width = _wtoi(config.IMGWIDTH), step = width + _wtoi(config.IMGSPACING);
  CRect place = rect;
  place.left += _wtoi(config.IMGLEFTALIGN);
  place.right = place.left + width;
  for (const VqCompImage& image : control.images) {
    // The first icon that would cross the right edge ends the row, so no icon is drawn in part.
    if (place.right > rect.right) return;
    CVQPicture::DrawCompImage(screen.dc, place, image);
    place.OffsetRect(step, 0);
  }
}

// Tiles the bar with the theme's picture. At the right and lower edge it is scaled or cut off, see `CVQPicture`.
void DrawTiledStatusBar(const ScreenDrawing& screen, const CRect& rect) {
  const CString path = screen.theme->pictures[L"status_bar_background_filler"];
  const SharedPixels picture = GetFilePicture(path);
  // The loops below step by the picture's size and cannot run without it.
  if (!picture) return;
  for (int y = rect.top; y < rect.bottom; y += picture->height) {
    for (int x = rect.left; x < rect.right; x += picture->width) {
      // On a bar from 0 to 100, a picture 30 wide gives tiles at 0, 30, 60 and 90, and the last
      // one is only 10 wide.
      const CRect tile(x, y, std::min(x + picture->width, rect.right), std::min(y + picture->height, rect.bottom));
      CVQPicture::DrawImageFile(screen.dc, tile, path);
    }
  }
}

void DrawToggle(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kKnob = 66, kHidden = 3;
  if (control.style == kHidden) return;
  // Style 0 is off, 3 draws nothing, and the other values are on.
  const bool isOn = control.style != 0;
  CRect rect = control.GetRect();
  const StyleSlots<CUIFilledArea>& fillers = screen.theme->fillers;
  DrawStretchedFiller(screen.dc, rect, fillers[isOn ? L"zolt_toggle_on_filler" : L"zolt_toggle_off_filler"]);
  // The track is already drawn, so `rect` can shrink to the knob. For a track from 100 to 240 the
  // knob covers 174 to 240 when on, and 100 to 166 when off.
  isOn ? rect.left = rect.right - kKnob : rect.right = rect.left + kKnob;
  DrawStretchedFiller(screen.dc, rect, fillers[L"zolt_toggle_pint_filler"]);
}

// Draws nothing if the theme has no icon at this position.
void DrawLauncherIcon(const ScreenDrawing& screen, const CRect& rect, int position) {
  const VqCompImage* const icon = At(screen.theme->launcherIcons, position);
  if (icon) CNinePatchDrawer::DrawFile(screen.dc, icon->path, rect);
}

// The columns are fixed and do not depend on the control: 21, 136 and 251 are 115 apart, which
// leaves 34 pixels between icons 81 wide. The third icon appears only on the three screens named
// below.
void DrawHotseatIcons(const ScreenDrawing& screen, int top) {
  const CSize kSize(81, 84);
  DrawLauncherIcon(screen, {CPoint(21, top), kSize}, 1);
  DrawLauncherIcon(screen, {CPoint(136, top), kSize}, 8);
  const CString& id = screen.id;
  if (id == L"MMI_SCRCATEGORY33_ID" || id == L"MMI_SCRCATEGORY14_MATRIX_ID" || id == L"MMI_SCRCATEGORY14_PAGE_ID") {
    DrawLauncherIcon(screen, {CPoint(251, top), kSize}, 0);
  }
}

}  // namespace

void DrawBaseControl(ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  if (rect.Width() < 0 || rect.Height() < 0) return;  // a nine-patch would show a message box
  // Drawn before the control's own content, which then lies on top of it.
  DrawThemeLook(screen, control);
  // The first picture, for the cases below that need just one. They draw nothing without it.
  const VqCompImage* const image = At(control.images, 0);
  switch (control.type) {
    case ControlType::SCR_BG:
      return DrawScreenBackground(screen, control);
    case ControlType::TITLE:
      return DrawTitle(screen, control);
    case ControlType::CASCADE_TITLE:
      return DrawCascadeTitle(screen, control);
    case ControlType::TITLE_ST:
      return DrawShortcut(screen, L"title_shortcut_text_color");
    case ControlType::TAB_TITLE_ST:
      return DrawShortcut(screen, L"tab_title_shortcut_text_color");
    case ControlType::TAB_TITLE:
    case ControlType::TAB_TITLE1:
    case ControlType::TAB_TITLE2:
    case ControlType::TAB_TITLE3:
      return DrawTabTitle(screen, control);
    case ControlType::TAB_SETTING_GENERAL1:
      // The last argument is the selected index for this type, but a setting from `switches` for
      // the numbered tabs below.
      return DrawTabs(screen, control, screen.selectedIndex);
    case ControlType::NORMAL_TAB2:
    case ControlType::NORMAL_TAB3:
    case ControlType::NORMAL_TAB4:
    case ControlType::NORMAL_TAB5:
    case ControlType::NORMAL_TAB7:
      return DrawTabs(screen, control, screen.switches.TabPreviewCount);
    case ControlType::NORMAL_TAB2_ICON:
    case ControlType::NORMAL_TAB3_ICON:
    case ControlType::NORMAL_TAB4_ICON:
    case ControlType::NORMAL_TAB5_ICON:
      return DrawTabIcons(screen, control, {1, 1}, 64);
    case ControlType::NORMAL_TAB7_ICON:
      return DrawTabIcons(screen, control, {9, 22}, 45);
    case ControlType::CALENDAR_TITLE:
      return DrawCalendarTitle(screen, control);
    case ControlType::LUNAR_CALENDAR_TITLE:
      return DrawLunarCalendarTitle(screen, control);
    case ControlType::STATUS_BAR:
      return DrawStatusBar(screen, control);
    case ControlType::BUTTON_BAR:
      return DrawButtonBar(screen, control);
    case ControlType::CALENDAR:
      return DrawCalendar(screen, control);
    case ControlType::SCROLL_BAR:
      return DrawScrollBar(screen, control);

    case ControlType::CASCADE_POP_BACK:
      if (image) CVQPicture::DrawCompImage(screen.dc, rect, *image);
      return;
    case ControlType::CALENDAR_BG:
      // Passes only the path, whereas the case above hands over the whole image record.
      if (image) CVQPicture::DrawImageFile(screen.dc, rect, image->path);
      return;
    case ControlType::POPUP_BKG_NINE:
      if (image) controls::CPatchNine::DrawPatchNinePng(screen.dc, image->path, rect);
      return;
    case ControlType::THUMB_NAIL:
      if (image) DrawRounded(screen.dc, rect, image->path);
      return;
    case ControlType::POPUP_BKG:
      // Of the two popup types, only this one lets the theme's picture hide later screen
      // backgrounds. The other picks its picture by the selected index.
      return DrawPopupBackground(screen, control, 0, true);
    case ControlType::POPUP_BKG1:
      return DrawPopupBackground(screen, control, screen.selectedIndex, false);

    case ControlType::ZOLT_TOGGLE:
      return DrawToggle(screen, control);
    case ControlType::STATUS_BAR_BACKGROUND:
      return DrawTiledStatusBar(screen, rect);
    case ControlType::HOTSEAT_BG_TOTAL:
      // The icons start 13 pixels below the control's top: with a top of 100 they cover 113 to
      // 197.
      return DrawHotseatIcons(screen, rect.top + 13);
    case ControlType::SMSMMS:
      // Position 0 is also the third icon of the hotseat row, so both places show the same
      // picture.
      return DrawLauncherIcon(screen, rect, 0);
    case ControlType::SETTING:
      return DrawLauncherIcon(screen, rect, 15);
    case ControlType::ZOLT_CONTACTS:
      return DrawLauncherIcon(screen, rect, 2);
  }
}

}  // namespace morvane
