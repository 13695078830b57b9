#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {
namespace {

// A picture, a text beside it, and another text at the right end. They are white, and so is the background.
void DrawInfoBar(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const VqCompImage* const image = At(control.images, 0);
  CRect picture = rect, text = rect;
  picture.right = text.left = rect.left + (image ? _wtoi(image->width) + 1 : 0);
  if (!(control.style & 1)) CRectRenderer::DrawSolidRect(screen.dc, rect, {}, 0);
  if (image) CVQPicture::DrawCompImage(screen.dc, picture, *image);
  for (const int i : {0, 1}) {
    const CString_List* const record = At(control.strings, i);
    if (record) CTextRenderer().DrawSource(screen.dc, text, i == 0 ? kTextLeft : kTextRight, *record, {});
  }
}

// The characters of a key, the first one selected.
void DrawMultiTap(const ScreenDrawing& screen, const CControl& control) {
  const CString_List* const record = At(control.strings, 0);
  if (!record || record->value.IsEmpty()) return;
  CTextRenderer().DrawSourceSelected(screen.dc, control.GetRect(), kTextLeft, *record, {}, {{}, {}, 0, 1});
}

}  // namespace

void DrawBarControl(ScreenDrawing& screen, const CControl& control) {
  if (control.type == ControlType::INFO_BAR) {
    DrawInfoBar(screen, control);
    screen.infoBar = control.GetRect();
  } else if (control.type == ControlType::MULTITAP_BAR) {
    DrawMultiTap(screen, control);
  }
}

}  // namespace morvane
