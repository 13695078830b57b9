// What the theme data asks of the editor's windows. The windows put their functions here; without them nothing happens.
#pragma once

#include <functional>

#include "platform/base/text.h"

namespace morvane {

struct EditorServices {
  std::function<void(const CString& text, const CString& caption, UINT type)> messageBox;
  std::function<void()> updateThemeName;          // the current file's name has changed
  std::function<void(bool saved)> setThemeSaved;  // whether the theme has unsaved changes
};
EditorServices& GetEditorServices();

// No lock of the theme data is held while the box is open.
void ShowMessage(const CString& text, const CString& caption, UINT type);
// Shows the message and ends the program with the exit code 1.
[[noreturn]] void StopProgram(const CString& text, const CString& caption);

}  // namespace morvane
