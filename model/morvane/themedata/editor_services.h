// Functions of the editor's windows that the theme data calls. The windows set them; unset ones are skipped.
#pragma once

#include <functional>
#include <memory>

#include "platform/base/text.h"

namespace morvane {

// The window that the user sees during a save. It stays until the save's worker has ended.
class SaveWait {
 public:
  virtual ~SaveWait() = default;
  virtual bool Run(HANDLE worker) = 0;  // starts the worker with ResumeThread; false if the user has closed the window
  virtual void End() = 0;               // the worker calls this on its own thread when it is done
};

struct EditorServices {
  std::function<void(const CString& text, const CString& caption, UINT type)> messageBox;
  std::function<void()> updateThemeName;          // the current file's name has changed
  std::function<void(bool saved)> setThemeSaved;  // whether the theme has unsaved changes
  std::function<std::unique_ptr<SaveWait>(const CString& fileName)> createSaveWait;
  // Writes a package's preview pictures into subfolders of `folder`, one for each size in use. Runs on the save's
  // thread; false if one cannot be written.
  std::function<bool(const CString& folder)> savePreviewImages;
};
EditorServices& GetEditorServices();

void MarkThemeUnsaved();

// Shows a message box. The theme data is not locked meanwhile.
void ShowMessage(const CString& text, const CString& caption, UINT type);
// Shows the message and ends the program with the exit code 1.
[[noreturn]] void StopProgram(const CString& text, const CString& caption);

}  // namespace morvane
