/*
 * Starts and stops the editor library together with the process that loads it, and hands out its
 * pictures and its resource handle. All of this rests on one extension record, which must be
 * filled on attach before a picture is loaded or a guard is built.
 */
#include "model/morvane/shell/module.h"

#include "controls/widgets/filler_static.h"
#include "model/morvane/package/folders.h"
#include "model/morvane/shell/start_wnd.h"
#include "model/morvane/themedata/quillon_engine.h"
#include "platform/files/path.h"

using namespace morvane;

namespace {
AFX_EXTENSION_MODULE extension;
}

BOOL DllMain(HINSTANCE module, DWORD reason, void*) {
  if (reason == DLL_PROCESS_ATTACH) {
    if (!AfxInitExtensionModule(extension, module)) return FALSE;
    // MFC keeps this object in its own list and deletes it in AfxTermExtensionModule.
    new CDynLinkLibrary(extension);
    controls::CFillerStatic::SetSmartPhoneFlag(true);
    CreateQuillonEngine(FolderOf(GetModuleFileName(module)), L"1080", L"1920", L"morvane");
    DeleteWorkingFolders();  // a program that was killed has not deleted them
  }
  if (reason == DLL_PROCESS_DETACH) {
    // Windows go first, while the engine and the MFC registration still exist for their handlers.
    CStartWnd::DestroyAll();
    controls::CFillerStatic::SetSmartPhoneFlag(false);
    DeleteQuillonEngine();
    AfxTermExtensionModule(extension);
  }
  return TRUE;
}

namespace morvane {

HINSTANCE GetModuleInstance() {
  return extension.hModule;
}

CImage LoadModulePicture(UINT id) {
  CImage picture;
  picture.Load(GetModuleInstance(), id);
  picture.Premultiply();
  return picture;
}

CModuleResourceGuard::CModuleResourceGuard() {
  const HINSTANCE current = AfxGetResourceHandle();
  // A nested guard stops here with `former_` null, so only the guard that switched the handle
  // restores it.
  if (current == extension.hResource) return;
  former_ = current;
  AfxSetResourceHandle(extension.hResource);
}

CModuleResourceGuard::~CModuleResourceGuard() {
  if (former_) AfxSetResourceHandle(former_);
}

}  // namespace morvane
