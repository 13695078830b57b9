#pragma once

#include <dlfcn.h>

#include "platform/files/path.h"

// Whether a library is loaded.
inline bool IsInMemory(const CString& library) {
  void* const found = dlopen(ToMachinePath(library).c_str(), RTLD_LAZY | RTLD_NOLOAD);
  if (found) dlclose(found);
  return found != nullptr;
}
