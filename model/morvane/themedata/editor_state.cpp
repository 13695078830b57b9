/*
 * Keeps the menu styles and the cancel flag for the whole module. Only the flag is atomic, because
 * the save's worker reads it while another thread may set it.
 */
#include "model/morvane/themedata/editor_state.h"

#include <atomic>

namespace morvane {
namespace {
std::vector<MainMenuStyle> styles;
CString currentStyle;
std::atomic<bool> packingCancelled = false;
}  // namespace

std::vector<MainMenuStyle>& GetMainMenuStyleList() {
  return styles;
}

CString GetMainMenuStyle() {
  return currentStyle;
}

void SetMainMenuStyle(const CString& style) {
  currentStyle = style;
}

bool IsPackingCancelled() {
  return packingCancelled;
}

void SetPackingCancelled(bool cancelled) {
  packingCancelled = cancelled;
}

}  // namespace morvane
