#include "model/morvane/pages/engine/page_table.h"

#include <algorithm>

#include "item_pages/tables.inc"

namespace morvane {

std::vector<CString> PageTable::GetScreens() const {
  std::vector<CString> screens;
  for (const PageRadio& radio : radios)
    if (*radio.screen) screens.emplace_back(radio.screen);
  if (screens.empty()) screens.emplace_back(screen);
  return screens;
}

std::span<const PageTable> GetPageTables() {
  return kPageTables;
}

const PageTable& GetPageTable(const CString& className) {
  return *std::find_if(std::begin(kPageTables), std::end(kPageTables),
                       [&](const PageTable& table) { return className == table.name; });
}

}  // namespace morvane
