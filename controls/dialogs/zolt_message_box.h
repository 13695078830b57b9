// The suite's message boxes: in the look of the skin, over the darkened main window. Call them on any thread.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// Returns the id of the pressed button, or IDCANCEL if the box was closed. `type` only selects the buttons (MB_YESNO).
// `parent` has no effect.
int ZoltMessageBox(const wchar_t* text, const wchar_t* caption, UINT type, CWnd* parent = nullptr);
// `textId`, `captionId`: numbers of texts in the current resource module or in another library; 0: no text.
int ZoltMessageBox(UINT textId, UINT captionId, UINT type, CWnd* parent = nullptr);
// Asks whether to replace files. Escape means no; other questions with "yes" and "no" ignore it.
bool AskToReplace(const CString& question, const CString& caption);
// The caption of messages that have none of their own.
CString GetMessageCaption();

}  // namespace controls
