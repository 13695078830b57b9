// The editor module itself: known from its load on.
#pragma once

#include "platform/resource/resource.h"

class duWindowManager;

namespace morvane {

// What the launcher shows of the module's name.
inline constexpr wchar_t kModuleTitle[] = L"ririv(Quenlo)";

HINSTANCE GetModuleInstance();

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
