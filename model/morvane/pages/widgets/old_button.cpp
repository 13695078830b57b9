#include "model/morvane/pages/widgets/old_button.h"

#include "controls/base/caption.h"
#include "model/morvane/pictures/bitmap.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

void DrawOldButton(const DRAWITEMSTRUCT& item, UINT caption) {
  constexpr UINT kDisabled = 1055, kNormal = 5057, kPressed = 5059;
  const UINT state = item.itemState;
  DrawBitmap(item.hDC, item.rcItem, state & ODS_DISABLED ? kDisabled : state & ODS_SELECTED ? kPressed : kNormal);
  controls::DrawCaption(CDC::FromHandle(item.hDC), LoadResString(caption), controls::GetSharedFont(17),
                        RGB(66, 86, 133), item.rcItem, controls::kCentred);
}

}  // namespace morvane
