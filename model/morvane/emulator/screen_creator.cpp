/*
 * Draws a screen by loading its description from CScreenManager and handing each control set, in
 * the order of the description, to the drawing functions for its kind. What these functions share,
 * such as the target, the phone, the selection and the shown state, travels in m_drawing, which
 * has to be started before anything is drawn. Live screens add a background below the controls and
 * red frames above them; previews have neither. The static functions change the model in
 * CScreenManager first and then publish the phone's setup that later drawings use.
 */
#include "model/morvane/emulator/screen_creator.h"

#include <algorithm>

#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/control_set_drawing.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/gdi/dc.h"

namespace morvane {
namespace {

void FillWhite(HDC dc, CSize size) {
  const CRect canvas(CPoint(), size);
  FillRect(dc, &canvas, static_cast<HBRUSH>(GetStockObject(WHITE_BRUSH)));
}

// Some screens always show the same state of a control.
int GetShownIndex(const CString& screenId, int selectedIndex) {
  // This index goes to Start only. DrawControlSets gets the caller's own index and switches to it
  // after the first base control it draws or after a menu set.
  if (screenId.CompareNoCase(L"MMI_SCRCATEGORY33_ID") == 0) return 1;
  if (screenId.CompareNoCase(L"MMI_SCRCATEGORY15_LIST_ID") == 0) return 2;
  return selectedIndex;
}

// The phone has rows of 2, 3, 4, 5 and 7 tabs, and shows the one that `TabPreviewCount` selects. Screen 3325 always
// shows the row of 3, too.
bool IsShown(const CControl& control, const ScreenDrawing& drawing) {
  // The row of seven tabs answers to a TabPreviewCount of 1, not 7. Plain tabs and their icons
  // share a row, so they appear and vanish together.
  static constexpr struct {
    int tabs, icons, count;
  } kRows[] = {
      {ControlType::NORMAL_TAB2, ControlType::NORMAL_TAB2_ICON, 2},
      {ControlType::NORMAL_TAB3, ControlType::NORMAL_TAB3_ICON, 3},
      {ControlType::NORMAL_TAB4, ControlType::NORMAL_TAB4_ICON, 4},
      {ControlType::NORMAL_TAB5, ControlType::NORMAL_TAB5_ICON, 5},
      {ControlType::NORMAL_TAB7, ControlType::NORMAL_TAB7_ICON, 1},
  };
  for (const auto& row : kRows) {
    if (control.type != row.tabs && control.type != row.icons) continue;
    // With a count of 4, screen 3325 shows the rows of 3 and of 4.
    const bool always = row.count == 3 && drawing.id.CompareNoCase(L"MMI_SCRCATEGORY3325_ID") == 0;
    return always || drawing.switches.TabPreviewCount == row.count;
  }
  return true;
}

// How opaque the white over a screen's background is. 0 if the theme has no number for this level.
BYTE GetBackgroundOpacity(const ThemeStyle& theme, const CString& level) {
  for (const wchar_t* known : {L"full", L"high", L"medium", L"low"}) {
    // The level may have any case, but the key is built from the lower-case name: "Medium" reads
    // bg_opacity_medium_integer.
    if (level.CompareNoCase(known) == 0)
      return static_cast<BYTE>(_wtoi(theme.numbers[CString(L"bg_opacity_") + known + L"_integer"]));
  }
  return 0;
}

void DrawBackground(const ScreenDrawing& drawing, const CScreen& screen) {
  // The style is a decimal text with bits in it: "8192" has this bit, "4096" has not.
  constexpr int kFaded = 0x2000;
  const CRect lcd = drawing.phone->GetLcdRect();
  if (screen.backgroundid.IsEmpty()) return;
  CVQPicture::DrawImageFile(drawing.dc, lcd, screen.imagepath);
  if (!(_wtoi(screen.style) & kFaded)) return;
  // 255 hides the picture behind plain white, 0 leaves it as it is.
  const int opacity = GetBackgroundOpacity(*drawing.theme, screen.blending_val);
  CRectRenderer::DrawArgbFill(drawing.dc, lcd, std::to_wstring(opacity) + L",255,255,255");
}

// Frames the controls that belong to the row under the mouse on an item page. Icon menus frame only their selected
// icon, and do it themselves.
void MarkSelectedControl(const ScreenDrawing& drawing, const CScreen& screen) {
  const int type = drawing.selection.controlType;
  // GetControlTypeByName gives 0 for unknown names, so 0 must not be searched for like a real
  // type.
  if (type == 0 || type == ControlType::MATRIX_MENU || type == ControlType::PAGE_MENU ||
      type == ControlType::THIRD_MENU)
    return;
  for (const CControlSet& set : screen.controlSets) {
    for (const CControl& control : set.controlList) {
      // Without IsShown, a row of tabs that is not drawn would still get its frames.
      if (control.type == type && IsShown(control, drawing))
        DrawRedFrames(drawing.dc, control.GetRect(), {0, -1, 1, 4});
    }
  }
}

// Changes only the screen that DrawScreen has just loaded. The offset therefore counts from the
// described place at each drawing and does not add up.
void MoveThumb(CScreen& screen, int offset) {
  for (CControlSet& set : screen.controlSets) {
    for (CControl& control : set.controlList) {
      if (control.type == ControlType::SEEK_THUMB) control.x += offset;
    }
  }
}

void UpdatePhoneSetup(const CString& width, const CString& height) {
  // The fonts and the configuration are loaded without naming a model, so the caller has to select
  // it in CScreenManager before.
  SetPhoneSetup({{_wtoi(width), _wtoi(height)}, CScreenManager::LoadFontInfo(), CScreenManager::LoadConfigInfo()});
}

}  // namespace

void CCategoryScreenCreator::DrawScreen(HDC dc, const CString& screenId, int selectedIndex, bool overlay) {
  m_drawing.Start(dc, screenId, GetShownIndex(screenId, selectedIndex), GetSelection());
  const PhoneSetup& phone = *m_drawing.phone;
  if (!overlay) FillWhite(dc, phone.lcdSize);
  CScreen screen = CScreenManager::LoadScreenDetails(screenId);
  if (m_drawing.press.thumbOffset) MoveThumb(screen, m_drawing.press.thumbOffset);
  DrawBackground(m_drawing, screen);
  DrawControlSets(screen, overlay ? Purpose::kOverlay : Purpose::kScreen, selectedIndex, true);
  // Comes last, so that no control covers the frames.
  MarkSelectedControl(m_drawing, screen);
}

int CCategoryScreenCreator::DragSeekThumb(const CString& screenId, int dx) {
  const auto bar = CScreenManager::LoadControl(screenId, L"PROGRESSBAR_BG_FULL");
  const auto thumb = CScreenManager::LoadControl(screenId, L"SEEK_THUMB");
  if (!bar || !thumb) return 0;
  // With a bar at 100 that is 500 wide and a thumb at 120 that is 40 wide, a drag by -50 gives
  // -20, and one by 600 gives 440. Both count from the thumb's described place, as thumbOffset
  // does.
  const int left = std::max(thumb->x + dx, bar->x);
  return std::min(left, bar->x + bar->width - thumb->width) - thumb->x;
}

void CCategoryScreenCreator::DrawPreviewScreen(HDC dc, const CString& screenId, const CString& sizeKey,
                                               bool statusBar) {
  m_drawing.Start(dc, {}, 0, {});
  // The size comes from the key, not from the current phone. If the screen cannot be loaded, this
  // white is all that is drawn.
  FillWhite(dc, GetScreenSize(sizeKey));
  const auto screen = CScreenManager::LoadControlSets(screenId, sizeKey);
  if (screen) DrawControlSets(*screen, Purpose::kPicture, 0, statusBar);
}

void CCategoryScreenCreator::DrawControlSets(const CScreen& screen, Purpose purpose, int selectedIndex,
                                             bool statusBar) {
  m_drawing.style = _wtoi(screen.style);
  for (const CControlSet& set : screen.controlSets) {
    switch (set.kind) {
      case ControlSetKind::BASE_CONTROL_SET:
        for (const CControl& control : set.controlList) {
          // Previews draw all rows of tabs, whatever TabPreviewCount says.
          if (purpose != Purpose::kPicture && !IsShown(control, m_drawing)) continue;
          DrawBaseControl(m_drawing, control);
          m_drawing.selectedIndex = selectedIndex;
        }
        break;
      case ControlSetKind::MENU_CONTROL_SET:
        // Leaves only the switch; the sets that follow are still drawn. Overlays lack just the
        // menus, while pictures also lack bars and input boxes.
        if (purpose != Purpose::kScreen) break;
        for (const CControl& control : set.controlList) DrawMenuControl(m_drawing, control);
        m_drawing.selectedIndex = selectedIndex;
        break;
      case ControlSetKind::BAR_CONTROL_SET:
        if (purpose == Purpose::kPicture) break;
        for (const CControl& control : set.controlList) DrawBarControl(m_drawing, control);
        break;
      case ControlSetKind::INPUT_BOX_CONTROL_SET:
        if (purpose == Purpose::kPicture) break;
        for (const CControl& control : set.controlList) DrawInputControl(m_drawing, control);
        break;
      case ControlSetKind::BASIC_CONTROL_SET:
        for (const CControl& control : set.controlList) DrawBasicControl(m_drawing, control);
        break;
      case ControlSetKind::LOCKSCREEN_CONTROL_SET:
        // A lock screen ignores the caller's statusBar; common sets follow it.
        DrawControlSet(m_drawing.dc, set, true, m_drawing.selection);
        break;
      case ControlSetKind::COMMON_CONTROL_SET:
        DrawControlSet(m_drawing.dc, set, statusBar, m_drawing.selection);
        break;
    }
  }
}

void CCategoryScreenCreator::SetLcdSize(const CString& width, const CString& height, const CString& model) {
  CScreenManager::SetCurrentScreen(width, height, model);
  UpdatePhoneSetup(width, height);
}

bool CCategoryScreenCreator::ReloadLcdSize(const CString& width, const CString& height, const CString& model) {
  // Returns before the setup is touched, so the size and the loaded documents still belong
  // together after a failure.
  if (!CScreenManager::SetCurrentModel(width, height, model)) return false;
  UpdatePhoneSetup(width, height);
  return true;
}

void CCategoryScreenCreator::ReleaseModelConfig() {
  // The phone's setup stays, so a later DrawScreen still fills the old size with white but finds
  // no controls.
  CScreenManager::ReleaseModelXmls();
  ReleaseColorTables();
  ReleaseThemeStyle();
}

CSize GetScreenSize(const CString& sizeKey) {
  const int cross = sizeKey.Find(L'x');
  // "1920x1080" becomes a width of 1080 and a height of 1920. Only a small x separates the
  // numbers.
  return cross < 0 ? CSize() : CSize(_wtoi(sizeKey.Mid(cross + 1)), _wtoi(sizeKey.Left(cross)));
}

}  // namespace morvane
