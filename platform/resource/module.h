// Loaded programs and libraries, and their life: attach when the code has come, detach before it goes.
#pragma once

#include "platform/base/text.h"
#include "platform/base/types.h"

constexpr DWORD DLL_PROCESS_DETACH = 0;
constexpr DWORD DLL_PROCESS_ATTACH = 1;

// The entry function of a library: FALSE at attach makes the load fail. Each library names its own with
// SUITE_MODULE_ENTRY(DllMain) in one of its sources, so that no other library's is taken for it.
using ModuleEntry = BOOL (*)(HINSTANCE module, DWORD reason, void* reserved);

// A library: by path (inner or machine form), with its own symbols kept to itself. A bare resource file works as well.
// Null when it fails: GetLastError is 126 (missing, or something it needs is) or 193 (not a library); the reason in
// words is `GetModuleError`.
HMODULE LoadLibrary(const wchar_t* path);
BOOL FreeLibrary(HMODULE module);  // the last one runs detach, then the code really goes
void* GetProcAddress(HMODULE module, const char* name);
CString GetModuleError();
DWORD GetModuleFileName(HMODULE module, wchar_t* path, DWORD size);  // null: the program
CString GetModuleFileName(HMODULE module);                           // the whole path, however long
HMODULE GetModuleHandle(const wchar_t* path);                        // null: the program
HMODULE GetModuleOfAddress(const void* address);                     // the module in which a function or constant lies

// What an extension library keeps of itself.
struct AFX_EXTENSION_MODULE {
  BOOL bInitialized = FALSE;
  HMODULE hModule = nullptr;
  HMODULE hResource = nullptr;
};
BOOL AfxInitExtensionModule(AFX_EXTENSION_MODULE& state, HMODULE module);
void AfxTermExtensionModule(AFX_EXTENSION_MODULE& state, BOOL all = FALSE);
// Joins the libraries in which texts, dialogs and pictures are looked for. Belongs to the platform.
class CDynLinkLibrary {
 public:
  explicit CDynLinkLibrary(AFX_EXTENSION_MODULE& state, BOOL system = FALSE);
};
inline HINSTANCE AfxLoadLibrary(const wchar_t* path) {
  return LoadLibrary(path);
}
inline BOOL AfxFreeLibrary(HINSTANCE module) {
  return FreeLibrary(module);
}
