#include "controls/base/dialog_place.h"

namespace controls {

std::optional<DialogPlace> TakeDialogPlace(CWnd* dialog, UINT id) {
  CWnd* item = dialog->GetDlgItem(static_cast<int>(id));
  if (!item) return std::nullopt;
  DialogPlace place;
  item->GetWindowRect(place.rect);
  dialog->ScreenToClient(place.rect);
  item->GetWindowText(place.text);
  item->DestroyWindow();
  return place;
}

}  // namespace controls
