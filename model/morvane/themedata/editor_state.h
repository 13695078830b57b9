// Data that exists as long as the module: the phone's main-menu styles, and whether a save was cancelled.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

struct MainMenuStyle {
  CString style, description;
};
std::vector<MainMenuStyle>& GetMainMenuStyleList();
CString GetMainMenuStyle();
void SetMainMenuStyle(const CString& style);

// True while the running save is being cancelled: its worker stops at the next step.
bool IsPackingCancelled();
void SetPackingCancelled(bool cancelled);

}  // namespace morvane
