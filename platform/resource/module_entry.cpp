// Part of every program and library: registers its resources and its entry function with the platform.
#include "platform/resource/module_table.h"

extern "C" {
[[gnu::weak, gnu::visibility("hidden")]] extern const BYTE suite_resources_begin[], suite_resources_end[];
[[gnu::weak]] BOOL DllMain(HINSTANCE module, DWORD reason, void* reserved);
}

namespace {

// Runs before the constructors of this module's global objects, since these may use resources.
[[gnu::constructor(101)]] void Enter() {
  static const BYTE here = 0;
  RegisterModule(&here, {suite_resources_begin, suite_resources_end}, DllMain);
}

}  // namespace
