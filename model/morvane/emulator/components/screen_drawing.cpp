#include "model/morvane/emulator/components/screen_drawing.h"

#include <mutex>

namespace morvane {
namespace {

std::mutex mutex;  // guards the variables below
PreviewSwitches previewSwitches;

}  // namespace

PreviewSwitches GetPreviewSwitches() {
  const std::lock_guard lock(mutex);
  return previewSwitches;
}

void SetPreviewSwitches(const PreviewSwitches& switches) {
  const std::lock_guard lock(mutex);
  previewSwitches = switches;
}

void ScreenDrawing::Start(HDC target, const CString& screenId, int index, const Selection& selected) {
  dc = target;
  id = screenId;
  selectedIndex = index;
  selection = selected;
  phone = GetPhoneSetup();
  theme = GetThemeStyle();
  switches = GetPreviewSwitches();
  // Screen 20 has the theme items of screen 18.
  items = theme->FindScreen(id.CompareNoCase(L"MMI_SCRCATEGORY20_ID") == 0 ? L"MMI_SCRCATEGORY18_ID" : id.c_str());
}

CString FindFillerPicture(const ScreenDrawing& screen, const CControl& control, int position) {
  const CString_List* const key = At(control.strings, position);
  if (!screen.items || !key) return {};
  for (const CControlDetails& item : screen.items->items) {
    const auto* const filler = item.GetValue<CUIFilledArea>();
    if (filler && item.name.CompareNoCase(key->id) == 0) return filler->bitmapPath;
  }
  return {};
}

}  // namespace morvane
