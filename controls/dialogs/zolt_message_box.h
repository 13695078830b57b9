// The suite's message boxes: in the look of the skin, over the darkened main window. Any thread may ask.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// The button that ended it. Of `type` only the set of buttons counts (MB_YESNO); the box always stands over the main
// window, whatever `parent` is.
int ZoltMessageBox(const wchar_t* text, const wchar_t* caption, UINT type, CWnd* parent = nullptr);
// With texts of the current resource module, else of the other libraries; 0 is no text.
int ZoltMessageBox(UINT textId, UINT captionId, UINT type, CWnd* parent = nullptr);
// The suite's own name, for messages without a caption of their own.
CString GetMessageCaption();

}  // namespace controls
