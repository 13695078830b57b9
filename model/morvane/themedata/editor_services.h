// What the theme data asks of the editor's windows. The windows put their functions here; without them nothing happens.
#pragma once

#include <functional>
#include <memory>

#include "platform/base/text.h"

namespace morvane {

// The window that a person sees during a save. It stays until the save's worker has ended.
class SaveWait {
 public:
  virtual ~SaveWait() = default;
  virtual bool Run(HANDLE worker) = 0;  // starts the worker with ResumeThread; false when the user closed the window
  virtual void End() = 0;               // the worker is done, and says so from its own thread
};

struct EditorServices {
  std::function<void(const CString& text, const CString& caption, UINT type)> messageBox;
  std::function<void()> updateThemeName;          // the current file's name has changed
  std::function<void(bool saved)> setThemeSaved;  // whether the theme has unsaved changes
  std::function<std::unique_ptr<SaveWait>(const CString& fileName)> createSaveWait;
  // Draws those of a package into a folder for each size, on the save's worker. False when one could not be written.
  std::function<bool(const CString& folder)> savePreviewImages;
};
EditorServices& GetEditorServices();

void MarkThemeUnsaved();

// No lock of the theme data is held while the box is open.
void ShowMessage(const CString& text, const CString& caption, UINT type);
// Shows the message and ends the program with the exit code 1.
[[noreturn]] void StopProgram(const CString& text, const CString& caption);

}  // namespace morvane
