#include "model/morvane/emulator/components/menu_layout.h"

#include <algorithm>

namespace morvane {
namespace {

int CountItems(int room, int step) {
  return step > 0 ? room / step : 0;
}

}  // namespace

MenuLayout::MenuLayout(const PhoneSetup& phone, const wchar_t* menu, CSize room) {
  const std::vector<CXMLMenuConfig>& menus = phone.config.menuConfigs;
  const auto found = std::find_if(menus.begin(), menus.end(), [menu](const CXMLMenuConfig& each) {
    return each.MENUNAME.CompareNoCase(menu) == 0;
  });
  if (found == menus.end()) return;
  item = {_wtoi(found->MENUIMGWIDTH), _wtoi(found->MENUIMGHEIGHT)};
  gap = _wtoi(found->MENUIMGTOPALIGN);
  margin = _wtoi(found->MENUIMGLEFTALIGN);
  rows = CountItems(room.cy, item.cy + gap);
  columns = CountItems(room.cx, item.cx + margin);
}

}  // namespace morvane
