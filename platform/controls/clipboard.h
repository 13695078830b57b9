// Text that goes from program to program.
#pragma once

#include "platform/base/text.h"

CString GetClipboardText();
void SetClipboardText(const CString& text);
