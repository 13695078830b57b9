/*
 * Draws simple controls: a text, a picture, a row with both, and two kinds of filled rectangle.
 * `DrawBasicControl` chooses by type and ignores types it has no case for. For texts and pictures,
 * `selectedIndex` decides which of the control's entries is shown. A text that belongs to the
 * current selection also gets red frames.
 */
#include <algorithm>

#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/menu_layout.h"
#include "model/morvane/emulator/components/string_control.h"
#include "model/morvane/emulator/control_set_drawing.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {
namespace {

// On these screens a control has one text for all its states.
bool HasSingleTexts(const CString& screenId) {
  static constexpr const wchar_t* kScreens[] = {L"MMI_SCRCATEGORY_TABBAR_ID",    L"MMI_SCRCATEGORY14_MATRIX_ID",
                                                L"MMI_SCRCATEGORY14_PAGE_ID",    L"MMI_SCRCATEGORY_MAINMENU_LAND_ID",
                                                L"MMI_SCRCATEGORY_TODESKTOP_ID", L"MMI_SCRCATEGORY_MAIN_MENU_THIRD_ID",
                                                L"MMI_SCRCATEGORY_ALERT_LIST_ID"};
  return std::any_of(std::begin(kScreens), std::end(kScreens),
                     [&](const wchar_t* each) { return screenId.CompareNoCase(each) == 0; });
}

// With a selected index of 2, a control shows its third text, but on the screens listed above it
// shows its first. An index of -1 also means the first. If the control has no such text, nothing
// is drawn.
void DrawText(const ScreenDrawing& screen, const CControl& control) {
  const bool first = screen.selectedIndex == -1 || HasSingleTexts(screen.id);
  const CString_List* const text = At(control.strings, first ? 0 : screen.selectedIndex);
  if (!text) return;
  CStringControl::Draw(screen, control, *text);
  const Selection& selected = screen.selection;
  // An image index of -1 fits every style; any other value must equal the control's style.
  const bool hasStyle = selected.imageIndex == -1 || selected.imageIndex == control.style;
  // The frames appear if either the text's id or the key of its color is selected. They are drawn
  // after the text and so lie over it.
  const CString key = CStringControl::GetColorKey(screen, text->id, control);
  if (hasStyle && (selected.IsInAnyCase(text->id) || selected.IsInAnyCase(key)))
    DrawRedFrames(screen.dc, control.GetRect(), {0, -1, 1});
}

void DrawPicture(const ScreenDrawing& screen, const CControl& control) {
  const VqCompImage* const image = At(control.images, screen.selectedIndex);
  // The control needs an image at this position even where a filler picture of the theme would
  // replace it.
  if (!image) return;
  const CString path = FindFillerPicture(screen, control, screen.selectedIndex);
  if (path.IsEmpty()) return CVQPicture::DrawCompImage(screen.dc, control.GetRect(), *image);
  CVQPicture::DrawImageFile(screen.dc, control.GetRect(), path);
}

// A picture and a text in one row.
void DrawFixedList(const ScreenDrawing& screen, const CControl& control) {
  const MenuLayout layout(*screen.phone, L"list_sub_menu");
  const VqCompImage* const image = At(control.images, 0);
  CRect picture = control.GetRect(), text = picture;
  if (image) {
    // An image width of 48 and a margin of 10 put the border at x = 58, whether the control starts
    // at 0 or at 20. Without an image the text keeps the whole control.
    text.left = picture.right = _wtoi(image->width) + layout.margin;  // from the edge of the screen
  }
  if (!control.strings.empty()) CTextRenderer().DrawSource(screen.dc, text, kTextLeft, control.strings[0], {});
  // Drawn last, so the picture covers any text that reaches into its part.
  if (image) CVQPicture::DrawCompImage(screen.dc, picture, *image);
}

void DrawFiller(const ScreenDrawing& screen, const CControl& control, const wchar_t* key) {
  CRectRenderer::DrawFilledArea(screen.dc, control.GetRect(), screen.theme->fillers[key]);
}

}  // namespace

void DrawBasicControl(const ScreenDrawing& screen, const CControl& control) {
  switch (control.type) {
    case ControlType::STRING:
      return DrawText(screen, control);
    case ControlType::IMAGE:
      return DrawPicture(screen, control);
    case ControlType::INLINE_FIXED_LIST:
      return DrawFixedList(screen, control);
    case ControlType::BACK_FILL_AREA:
      return DrawFiller(screen, control, L"menuitem_multirow_highlight_filler");
    case ControlType::RECTANGLE:
      return DrawFiller(screen, control, L"menuitem_thick_highlight_filler");
  }
}

}  // namespace morvane
