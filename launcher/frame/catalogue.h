// What the main window asks about the catalogue of phone models.
#pragma once

namespace tavrix {

// Then the editor's commands rest. The frame goes on listening to what the manager tells.
inline bool isModuleManagerOpen = false;

}  // namespace tavrix
