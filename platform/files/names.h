// Names from strangers, before they become part of a path.
#pragma once

#include "platform/base/text.h"

// The name of one file or folder that stays where it is put.
bool IsPlainName(const CString& name);

// A path below a folder, with "/" between its names, that does not lead out of it.
bool StaysInside(const CString& path);
