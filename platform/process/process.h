// Other programs.
#pragma once

#include "platform/base/types.h"

// In the program that the user has chosen for such files. FALSE when there is none.
BOOL OpenDocument(const wchar_t* path);
