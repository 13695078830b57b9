// The table behind module.h. Every program and library enters itself, by module_entry.cpp, which is part of each.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/resource/resource_file.h"

using ModuleEntry = BOOL (*)(HINSTANCE module, DWORD reason, void* reserved);

struct LoadedModule {
  HMODULE handle = nullptr;
  std::string path;             // as the machine knows it
  const void* begin = nullptr;  // of its code; null for a bare resource file
  ModuleEntry entry = nullptr;
  ResourceFile resources;
  std::shared_ptr<const void> file;  // what holds the bytes of a bare resource file
  void* library = nullptr;           // from the system's loader, when it was loaded by name
  int loads = 0;                     // attached while this is above 0
};

std::shared_ptr<const LoadedModule> FindModule(HMODULE handle);  // null: the program
std::vector<HMODULE> ExtensionLibraries();                       // the newest first

// `forget` is called with each module that is about to be freed.
void CallBeforeFree(void (*forget)(HMODULE module));

// `address` is any one inside the module. It leaves by itself when its code does.
void EnterModule(const void* address, ResourceBytes resources, ModuleEntry entry);
