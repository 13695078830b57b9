// What lives as long as the module: the phone's main-menu styles, the cancelled save, and the lock of the theme data.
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

// The user closed the wait for a save: its worker stops at the next step.
bool IsPackingCancelled();
void SetPackingCancelled(bool cancelled);

// Guards the phone's documents and the colour tables, for as long as the object lives. Its holder may take it again.
class ScreenReadLock {
 public:
  ScreenReadLock();
  ScreenReadLock(const ScreenReadLock&) = delete;
  ScreenReadLock& operator=(const ScreenReadLock&) = delete;
  ~ScreenReadLock();
};

}  // namespace morvane
