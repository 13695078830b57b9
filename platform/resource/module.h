// Loads and unloads libraries, and finds loaded ones.
#pragma once

#include "platform/base/text.h"
#include "platform/base/types.h"

constexpr DWORD DLL_PROCESS_DETACH = 0;
constexpr DWORD DLL_PROCESS_ATTACH = 1;

// Called in a library that defines it, after loading and before unloading; if it returns FALSE after loading, the load
// fails. Each library has its own, since it is not exported.
extern "C" [[gnu::visibility("hidden")]] BOOL DllMain(HINSTANCE module, DWORD reason, void* reserved);

// Loads a library or a bare resource file by its path (inner or machine form); a name without a folder means a file
// beside the program. Null on failure: GetLastError is 126 (it is missing, or something that it needs), 193 (not a
// library) or 1114 (its DllMain has refused), and `GetModuleError` describes the reason. Load and free on one thread;
// the other functions may be called on any.
HMODULE LoadLibrary(const wchar_t* path);
BOOL FreeLibrary(HMODULE module);  // the last call runs DllMain, then the code is really unloaded
void* GetProcAddress(HMODULE module, const char* name);
CString GetModuleError();
CString GetModuleFileName(HMODULE module);        // null: the program
HMODULE GetModuleHandle(const wchar_t* path);     // null: the program
HMODULE GetModuleOfAddress(const void* address);  // the module in which a function or constant lies

// The data that an extension library stores about itself.
struct AFX_EXTENSION_MODULE {
  BOOL bInitialized = FALSE;
  HMODULE hModule = nullptr;
  HMODULE hResource = nullptr;
};
BOOL AfxInitExtensionModule(AFX_EXTENSION_MODULE& state, HMODULE module);
void AfxTermExtensionModule(AFX_EXTENSION_MODULE& state, BOOL all = FALSE);
// Adds a library to those in which texts, dialogs and pictures are looked for. Create it with new; the platform deletes
// it.
class CDynLinkLibrary {
 public:
  explicit CDynLinkLibrary(AFX_EXTENSION_MODULE& state, BOOL system = FALSE);

  const HMODULE m_hModule;
  const HMODULE m_hResource;
};
inline HINSTANCE AfxLoadLibrary(const wchar_t* path) {
  return LoadLibrary(path);
}
inline BOOL AfxFreeLibrary(HINSTANCE module) {
  return FreeLibrary(module);
}
