// The editor module as a loaded library.
#pragma once

#include "platform/picture/image.h"
#include "platform/resource/resource.h"

namespace morvane {

HINSTANCE GetModuleInstance();
CImage LoadModulePicture(UINT id);  // a picture of this module

// While it exists, texts, dialogs and pictures are searched in this module first.
class CModuleResourceGuard {
 public:
  CModuleResourceGuard();
  CModuleResourceGuard(const CModuleResourceGuard&) = delete;
  CModuleResourceGuard& operator=(const CModuleResourceGuard&) = delete;
  ~CModuleResourceGuard();

 private:
  HINSTANCE former_ = nullptr;  // null if this module was already the first
};

}  // namespace morvane
