/*
 * Keeps the table of loaded modules behind the Windows-style library functions. Modules with code
 * enter it through RegisterModule or LoadCode, plain resource files through LoadLibrary. Each has
 * a count of loads: Attach calls the entry function at the first, Detach at the last, and
 * RemoveUnloaded then drops what is gone. The table's mutex is not recursive, so entry functions
 * and listeners, which may call back into these functions, are run without holding it.
 */
#include "platform/resource/module.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "platform/files/path.h"
#include "platform/resource/library_file.h"
#include "platform/resource/module_table.h"

namespace {

using ModulePointer = std::shared_ptr<LoadedModule>;

struct ModuleTable {
  std::mutex mutex;
  uintptr_t handles = 0;
  ModulePointer program;
  std::vector<ModulePointer> modules;  // in the order in which they were loaded
  // Owned by the table, although their creators make them with a plain constructor call.
  std::vector<std::unique_ptr<CDynLinkLibrary>> extensions;
  std::vector<void (*)(HMODULE)> beforeFree;
};

// Never destroyed: modules register before the objects of this file exist, and use the table until the very end.
ModuleTable& Table() {
  static ModuleTable* const table = new ModuleTable;
  return *table;
}

// Kept for each thread, like the error code that goes with it.
thread_local std::string lastReason;

HMODULE Fail(DWORD code, const std::string& reason) {
  lastReason = reason;
  SetLastError(code);
  return nullptr;
}

ModulePointer Add(LoadedModule module) {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  // Handles are numbers and not addresses: 16, 32, 48 and so on. None is null, which stands for
  // the program, and none is used twice.
  module.handle = reinterpret_cast<HMODULE>(++table.handles << 4);
  return table.modules.emplace_back(std::make_shared<LoadedModule>(std::move(module)));
}

template <class Condition>
ModulePointer FindWhere(Condition condition) {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  const auto found = std::find_if(table.modules.begin(), table.modules.end(), condition);
  return found == table.modules.end() ? nullptr : *found;
}

ModulePointer FindByPath(const std::string& path) {
  return FindWhere([&](const ModulePointer& module) { return module->path == path; });
}

ModulePointer Find(HMODULE handle) {
  if (!handle) return Table().program;
  return FindWhere([=](const ModulePointer& module) { return module->handle == handle; });
}

// The start of the loaded code that contains `address`; null if there is none.
const void* BeginOfCode(const void* address) {
  Dl_info info{};
  return dladdr(address, &info) ? info.dli_fbase : nullptr;
}

ModulePointer FindByAddress(const void* address) {
  const void* const begin = BeginOfCode(address);
  // Resource files have no code and a null start, so an unknown address must not be looked up, or
  // it would match one of them.
  return begin ? FindWhere([=](const ModulePointer& module) { return module->begin == begin; }) : nullptr;
}

void RemoveUnloaded() {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  std::erase_if(table.modules, [&](const ModulePointer& module) {
    // For code the loader decides: dlclose may leave a library in memory if something else still
    // uses it, and then its entry stays. A resource file goes when its count reaches zero.
    const bool gone = module->begin ? !BeginOfCode(module->begin) : module->loads == 0;
    if (gone) std::erase_if(table.extensions, [&](auto& extension) { return extension->m_hModule == module->handle; });
    return gone;
  });
}

bool Attach(LoadedModule& module) {
  // Only the first load calls the entry function. The count is raised even if that refuses, so the
  // caller has to undo it with FreeLibrary.
  if (++module.loads > 1 || !module.entry) return true;
  return module.entry(module.handle, DLL_PROCESS_ATTACH, nullptr);
}

void NotifyBeforeFree(HMODULE module) {
  std::unique_lock lock(Table().mutex);
  // Works on a copy, so that the lock is free while the listeners run and they may use the table
  // themselves.
  const auto listeners = Table().beforeFree;
  lock.unlock();
  for (const auto listener : listeners) listener(module);
}

void Detach(LoadedModule& module) {
  if (--module.loads > 0) return;
  if (module.entry) module.entry(module.handle, DLL_PROCESS_DETACH, nullptr);
  NotifyBeforeFree(module.handle);
}

// A name without a folder means a file beside the program.
std::string WithFolder(const wchar_t* path) {
  const std::string file = ToMachinePath(path);
  if (file.find('/') != std::string::npos || !Table().program) return file;
  // With the program at /opt/suite/main, "a.so" becomes /opt/suite/a.so.
  return std::filesystem::path(Table().program->path).replace_filename(file);
}

struct MappedFile {
  std::shared_ptr<const void> owner;
  ResourceBytes bytes;
};

MappedFile MapFile(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat status {};
  fstat(file, &status);
  const auto size = static_cast<size_t>(status.st_size);
  // If the file could not be opened or is empty, mmap fails and the result is empty.
  void* const address = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
  close(file);
  if (address == MAP_FAILED) return {};
  // The mapping outlasts the closed file and is removed with the last copy of the owner.
  return {{address, [size](const void* begin) { munmap(const_cast<void*>(begin), size); }},
          {static_cast<const BYTE*>(address), size}};
}

HMODULE LoadCode(const std::string& path) {
  // A library built with this suite registers itself while dlopen runs its initialisers, so the
  // table must not be locked here. RTLD_NOW makes missing symbols fail at once and not at the
  // first call.
  void* const library = dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL);
  if (!library) return Fail(ERROR_MOD_NOT_FOUND, dlerror());

  link_map* map = nullptr;
  dlinfo(library, RTLD_DI_LINKMAP, &map);
  // The dynamic section lies inside the library, so its address leads to the entry that the
  // library has just registered.
  ModulePointer module = FindByAddress(map->l_ld);
  // A library that was not built with this suite has not registered itself.
  if (!module) module = Add({.path = path, .begin = BeginOfCode(map->l_ld)});
  module->library = library;
  if (Attach(*module)) return module->handle;

  // Undoes the raised count, closes the library and drops its entry. Fail comes afterwards, so
  // that its error code is the one that remains.
  FreeLibrary(module->handle);
  return Fail(ERROR_DLL_INIT_FAILED, path + ": refused by its entry function");
}

}  // namespace

std::shared_ptr<const LoadedModule> FindModule(HMODULE handle) {
  return Find(handle);
}

std::vector<HMODULE> ExtensionLibraries() {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  std::vector<HMODULE> libraries;
  // Newest first, so what was added last is found first.
  for (auto extension = table.extensions.rbegin(); extension != table.extensions.rend(); ++extension) {
    libraries.push_back((*extension)->m_hResource);
  }
  return libraries;
}

void CallBeforeFree(void (*listener)(HMODULE module)) {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  table.beforeFree.push_back(listener);
}

void RegisterModule(const void* address, ResourceBytes resources, ModuleEntry entry) {
  Dl_info info{};
  link_map* map = nullptr;
  dladdr1(address, &info, reinterpret_cast<void**>(&map), RTLD_DL_LINKMAP);
  // The loader gives the program itself an empty name, so its path is taken from /proc.
  const bool is_program = map->l_name[0] == '\0';
  const std::string path = is_program ? std::filesystem::read_symlink("/proc/self/exe").string() : info.dli_fname;
  const ModulePointer module =
      Add({.path = path, .begin = info.dli_fbase, .entry = entry, .resources = ResourceFile(resources)});
  if (!is_program) return;

  // The program registers after the libraries that it is linked to. They stay until it ends, so they are all attached
  // now.
  ModuleTable& table = Table();
  table.program = module;
  // Goes through a copy, because an entry function may load further modules and so change the
  // vector.
  for (const ModulePointer& library : std::vector(table.modules)) {
    // The load counted here is never given back by the table, so later pairs of LoadLibrary and
    // FreeLibrary do not detach such a library.
    if (library == module || Attach(*library)) continue;
    std::fprintf(stderr, "%s: refused by its entry function\n", library->path.c_str());
    std::_Exit(1);
  }
}

HMODULE LoadLibrary(const wchar_t* path) {
  const std::string file = WithFolder(path);
  std::error_code unreachable;
  if (!std::filesystem::is_regular_file(file, unreachable))
    return Fail(ERROR_MOD_NOT_FOUND, file + ": " + (unreachable ? unreachable.message() : "no file"));
  // Whole ELF libraries are loaded as code; any other file must be a resource file.
  if (IsWholeLibrary(file)) return LoadCode(file);
  const MappedFile mapped = MapFile(file);
  if (!ResourceFile::IsResourceFile(mapped.bytes)) return Fail(ERROR_BAD_EXE_FORMAT, file + ": not a library");
  // A file that is already loaded only gets a higher count. The new mapping is released on return.
  if (const ModulePointer known = FindByPath(file)) return ++known->loads, known->handle;
  // The module holds the owner, so the mapped bytes stay valid as long as it exists.
  return Add({.path = file, .resources = ResourceFile(mapped.bytes), .file = mapped.owner, .loads = 1})->handle;
}

BOOL FreeLibrary(HMODULE handle) {
  // Null is refused here, although Find would take it for the program. The local pointer keeps the
  // module's data alive after RemoveUnloaded has dropped the entry.
  const ModulePointer module = handle ? Find(handle) : nullptr;
  if (!module) {
    SetLastError(ERROR_INVALID_HANDLE);
    return FALSE;
  }
  // Must come before dlclose, as the entry function is part of the library's code and the
  // listeners run while the module is still present.
  Detach(*module);
  if (module->library) dlclose(module->library);
  RemoveUnloaded();
  return TRUE;
}

void* GetProcAddress(HMODULE handle, const char* name) {
  const ModulePointer module = Find(handle);
  // dlsym also searches the libraries that a module uses; only its own functions count.
  void* const address = module ? dlsym(module->library, name) : nullptr;
  if (address && BeginOfCode(address) == module->begin) return address;
  SetLastError(ERROR_PROC_NOT_FOUND);
  return nullptr;
}

CString GetModuleError() {
  return FromUtf8(lastReason);
}

CString GetModuleFileName(HMODULE handle) {
  const ModulePointer module = Find(handle);
  return module ? ToInnerPath(module->path) : CString();
}

HMODULE GetModuleHandle(const wchar_t* path) {
  // A null path means the program. No handle returned by this function raises the count of loads.
  if (!path) return Table().program ? Table().program->handle : nullptr;
  const ModulePointer module = FindByPath(WithFolder(path));
  return module ? module->handle : nullptr;
}

HMODULE GetModuleOfAddress(const void* address) {
  const ModulePointer module = FindByAddress(address);
  return module ? module->handle : nullptr;
}

BOOL AfxInitExtensionModule(AFX_EXTENSION_MODULE& state, HMODULE module) {
  state = {TRUE, module, module};
  return TRUE;
}

void AfxTermExtensionModule(AFX_EXTENSION_MODULE& state, BOOL all) {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  std::erase_if(table.extensions, [&](const auto& extension) { return extension->m_hModule == state.hModule; });
  state.bInitialized = FALSE;
}

CDynLinkLibrary::CDynLinkLibrary(AFX_EXTENSION_MODULE& state, BOOL system)
    : m_hModule(state.hModule), m_hResource(state.hResource) {
  ModuleTable& table = Table();
  std::lock_guard lock(table.mutex);
  // The table takes ownership, so the object must come from `new` and nobody else may delete it.
  // It goes in AfxTermExtensionModule or when its module is unloaded.
  table.extensions.emplace_back(this);
}
