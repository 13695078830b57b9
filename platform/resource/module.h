// Loaded programs and libraries, and their life: attach when the code has come, detach before it goes.
#pragma once

#include "platform/base/text.h"
#include "platform/base/types.h"

constexpr DWORD DLL_PROCESS_DETACH = 0;
constexpr DWORD DLL_PROCESS_ATTACH = 1;

// A library that defines it is told when it comes and before it goes; FALSE at attach makes the load fail.
// Each library has its own: it is never seen from outside.
extern "C" [[gnu::visibility("hidden")]] BOOL DllMain(HINSTANCE module, DWORD reason, void* reserved);

// A library or a bare resource file, by path (inner or machine form); a name without a folder lies beside the program.
// Null when it fails: GetLastError is 126 (missing, or something it needs is) or 193 (not a library); the reason in
// words is `GetModuleError`. Loading and freeing belong to one thread, everything else here to all.
HMODULE LoadLibrary(const wchar_t* path);
BOOL FreeLibrary(HMODULE module);  // the last one runs detach, then the code really goes
void* GetProcAddress(HMODULE module, const char* name);
CString GetModuleError();
CString GetModuleFileName(HMODULE module);        // null: the program
HMODULE GetModuleHandle(const wchar_t* path);     // null: the program
HMODULE GetModuleOfAddress(const void* address);  // the module in which a function or constant lies

// What an extension library keeps of itself.
struct AFX_EXTENSION_MODULE {
  BOOL bInitialized = FALSE;
  HMODULE hModule = nullptr;
  HMODULE hResource = nullptr;
};
BOOL AfxInitExtensionModule(AFX_EXTENSION_MODULE& state, HMODULE module);
void AfxTermExtensionModule(AFX_EXTENSION_MODULE& state, BOOL all = FALSE);
// Joins the libraries in which texts, dialogs and pictures are looked for. Make it with new: it belongs to the
// platform.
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
