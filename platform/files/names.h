// Checks names that come from strangers, before they become part of a path.
#pragma once

#include "platform/base/text.h"

// True for a single name that cannot lead out of the folder into which it is put.
bool IsPlainName(const CString& name);

// True for a relative path, with "/" between its names, that cannot lead out of its folder.
bool StaysInside(const CString& path);
