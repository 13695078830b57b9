// The loaded programs and libraries. Each registers itself, by module_entry.cpp, which is part of all of them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/resource/resource_file.h"

using ModuleEntry = BOOL (*)(HINSTANCE module, DWORD reason, void* reserved);

struct LoadedModule {
  HMODULE handle = nullptr;
  std::string path;             // in machine form
  const void* begin = nullptr;  // of its code; null for a bare resource file
  ModuleEntry entry = nullptr;
  ResourceFile resources;
  std::shared_ptr<const void> file;  // owns the bytes of a bare resource file
  void* library = nullptr;           // from dlopen, if it was loaded by LoadLibrary
  int loads = 0;                     // number of loads; attached while it is above 0
};

std::shared_ptr<const LoadedModule> FindModule(HMODULE handle);  // null: the program
std::vector<HMODULE> ExtensionLibraries();                       // the newest first

// `listener` is called with each module that is about to be freed.
void CallBeforeFree(void (*listener)(HMODULE module));

// `address` is any address inside the module, which leaves the table when its code is unloaded.
void RegisterModule(const void* address, ResourceBytes resources, ModuleEntry entry);
