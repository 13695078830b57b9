// The text on the desktop's clipboard.
#pragma once

#include "platform/base/text.h"

CString GetClipboardText();
void SetClipboardText(const CString& text);
