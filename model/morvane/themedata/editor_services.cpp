/*
 * Keeps the one set of callbacks and calls them for the theme data; without a message box
 * StopProgram still ends the program.
 */
#include "model/morvane/themedata/editor_services.h"

#include "model/morvane/themedata/screen_read_lock.h"
#include "platform/classes/message_box.h"
#include "platform/process/process.h"

namespace morvane {
namespace {
EditorServices services;
}

EditorServices& GetEditorServices() {
  return services;
}

void MarkThemeUnsaved() {
  if (services.setThemeSaved) services.setThemeSaved(false);
}

void ShowMessage(const CString& text, const CString& caption, UINT type) {
  // Lives until the function returns, so the data stays unlocked while the user reads the message.
  const ScreenReadUnlock unlocked;
  if (services.messageBox) services.messageBox(text, caption, type);
}

void StopProgram(const CString& text, const CString& caption) {
  ShowMessage(text, caption, MB_ICONERROR);
  ExitProcess(1);
}

}  // namespace morvane
