// Part of every program and library: makes its resources and its entry function known to the platform.
#include "platform/resource/module_table.h"

extern "C" {
[[gnu::weak, gnu::visibility("hidden")]] extern const BYTE suite_resources_begin[], suite_resources_end[];
[[gnu::weak]] BOOL DllMain(HINSTANCE module, DWORD reason, void* reserved);
}

namespace {

// Before all objects of this module, which may ask for resources.
[[gnu::constructor(101)]] void Enter() {
  static const BYTE here = 0;
  EnterModule(&here, {suite_resources_begin, suite_resources_end}, DllMain);
}

}  // namespace
