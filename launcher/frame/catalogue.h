// What the main window asks about updates and the catalogue of phone models.
#pragma once

namespace tavrix {

// True: the updater was started, and the launcher ends.
inline bool CheckAtStartup() {
  return false;
}
// True blocks the editor's commands.
inline bool IsModuleManagerOpen() {
  return false;
}

}  // namespace tavrix
