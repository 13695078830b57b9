#include "model/morvane/shell/module.h"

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

namespace morvane {

HINSTANCE GetModuleInstance() {
  return extension.hModule;
}

CModuleResourceGuard::CModuleResourceGuard() {
  const HINSTANCE current = AfxGetResourceHandle();
  if (current == extension.hResource) return;
  former_ = current;
  AfxSetResourceHandle(extension.hResource);
}

CModuleResourceGuard::~CModuleResourceGuard() {
  if (former_) AfxSetResourceHandle(former_);
}

}  // namespace morvane
