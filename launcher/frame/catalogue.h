// What the main window asks about updates and the catalogue of phone models.
#pragma once

namespace tavrix {

// True: the updater was started, and the launcher ends.
inline bool CheckAtStartup() {
  return false;
}
// Then the editor's commands rest. The frame goes on listening to what the manager tells.
inline bool isModuleManagerOpen = false;

}  // namespace tavrix
