// The editor module itself: known from its load on.
#pragma once

#include "platform/picture/image.h"
#include "platform/resource/resource.h"

namespace morvane {

HINSTANCE GetModuleInstance();
CImage LoadModulePicture(UINT id);  // one of its own

// As long as one lives, texts, dialogs and pictures come from this module first.
class CModuleResourceGuard {
 public:
  CModuleResourceGuard();
  CModuleResourceGuard(const CModuleResourceGuard&) = delete;
  CModuleResourceGuard& operator=(const CModuleResourceGuard&) = delete;
  ~CModuleResourceGuard();

 private:
  HINSTANCE former_ = nullptr;  // null when this module was the first one already
};

}  // namespace morvane
