#include "model/morvane/pages/engine/page_table.h"

#include <algorithm>

namespace morvane {

std::vector<CString> PageTable::GetScreens() const {
  std::vector<CString> screens;
  for (const PageRadio& radio : radios)
    if (*radio.screen) screens.emplace_back(radio.screen);
  if (screens.empty()) screens.emplace_back(screen);
  return screens;
}

const PageTable& GetPageTable(const CString& className) {
  return *std::ranges::find_if(GetPageTables(), [&](const PageTable& table) { return className == table.name; });
}

}  // namespace morvane
