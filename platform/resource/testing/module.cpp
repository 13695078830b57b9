// A module that the tests load and free. VERSION tells two builds of it apart.
#include "platform/resource/module.h"

namespace {
AFX_EXTENSION_MODULE extension;
int calls = 0;
int* detaches = nullptr;
}  // namespace

BOOL DllMain(HINSTANCE module, DWORD reason, void*) {
  if (reason == DLL_PROCESS_ATTACH) {
    if (VERSION == 0 || !AfxInitExtensionModule(extension, module)) return FALSE;
    new CDynLinkLibrary(extension);
  }
  if (reason == DLL_PROCESS_DETACH) {
    if (detaches) ++*detaches;
    AfxTermExtensionModule(extension);
  }
  return TRUE;
}

extern "C" [[gnu::visibility("default")]] CString Greet(CString name, int* counter) {
  detaches = counter;
  CString text;
  text.Format(L"%s, call %d of version %d", name, ++calls, VERSION);
  return text;
}
