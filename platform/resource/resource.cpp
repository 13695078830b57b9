/*
 * Finds resources and numbered texts in the loaded modules. A search without a module tries the
 * current one, then the extension libraries from the newest on, and stops at the first hit. The
 * current handle is the only state here; it is looked up in the module table at each use, so a
 * stale one falls back to the program.
 */
#include "platform/resource/resource.h"

#include <atomic>

#include "platform/resource/module_table.h"
#include "platform/resource/resource_file.h"

namespace {

std::atomic<HINSTANCE> currentModule;

bool HasResource(HINSTANCE module, const wchar_t* name, const wchar_t* type) {
  const auto loaded = FindModule(module);
  return loaded && loaded->resources.Find(name, type);
}

// Texts are stored in blocks of sixteen, each with its length before it.
bool ReadString(HINSTANCE module, UINT id, CString& text) {
  // Id 17 lies in block 17 / 16 + 1 = 2, after 17 % 16 = 1 other text. Lengths count 16-bit units,
  // hence the doubling.
  ResourceReader reader(GetResource(module, MAKEINTRESOURCE(id / 16 + 1), RT_STRING));
  for (UINT before = id % 16; before > 0; --before) reader.Skip(2 * reader.Read<WORD>());
  text = reader.ReadText(reader.Read<WORD>());
  // An empty text counts as missing, so the search goes on.
  return !text.IsEmpty();
}

}  // namespace

HINSTANCE AfxGetResourceHandle() {
  const auto current = FindModule(currentModule);
  return current ? current->handle : GetModuleHandle(nullptr);  // the current one may have been unloaded
}

void AfxSetResourceHandle(HINSTANCE module) {
  currentModule = module;
}

HINSTANCE AfxFindResourceHandle(const wchar_t* name, const wchar_t* type) {
  const HINSTANCE current = AfxGetResourceHandle();
  if (HasResource(current, name, type)) return current;
  for (const HMODULE library : ExtensionLibraries()) {
    if (HasResource(library, name, type)) return library;
  }
  return current;
}

ResourceBytes GetResource(HINSTANCE module, const wchar_t* name, const wchar_t* type) {
  const auto loaded = FindModule(module);
  return loaded ? loaded->resources.At(loaded->resources.Find(name, type)) : ResourceBytes();
}

BOOL CString::LoadString(HINSTANCE module, UINT id) {
  return ReadString(module, id, *this);
}

BOOL CString::LoadString(UINT id) {
  if (ReadString(AfxGetResourceHandle(), id, *this)) return TRUE;
  for (const HMODULE library : ExtensionLibraries()) {
    if (ReadString(library, id, *this)) return TRUE;
  }
  return FALSE;
}
