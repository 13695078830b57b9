#include "controls/base/library.h"

namespace {
AFX_EXTENSION_MODULE extension;
}

BOOL DllMain(HINSTANCE module, DWORD reason, void*) {
  if (reason == DLL_PROCESS_ATTACH) {
    if (!AfxInitExtensionModule(extension, module)) return FALSE;
    new CDynLinkLibrary(extension);
  }
  if (reason == DLL_PROCESS_DETACH) AfxTermExtensionModule(extension);
  return TRUE;
}

namespace controls {

HINSTANCE GetLibraryModule() {
  return extension.hResource;
}

CString LoadDllString(UINT id) {
  CString text;
  text.LoadString(GetLibraryModule(), id);
  return text;
}

bool ReadLibraryDialog(const wchar_t* name, DialogTemplate& dialog) {
  return ReadDialog(GetResource(GetLibraryModule(), name, RT_DIALOG), dialog);
}

}  // namespace controls
