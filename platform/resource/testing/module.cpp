// A module that the tests load and unload. VERSION distinguishes two builds of it.
#include "platform/resource/module.h"
#include "platform/classes/wnd.h"

namespace {
AFX_EXTENSION_MODULE extension;
int calls = 0;
int* detaches = nullptr;

// The bases of its message map and of its runtime class lie in another library, the platform.
class Page : public CWnd {
  DECLARE_DYNAMIC(Page)

 protected:
  afx_msg LRESULT OnAsk(WPARAM value, LPARAM) { return static_cast<LRESULT>(value) * 10 + VERSION; }
  DECLARE_MESSAGE_MAP()
};
IMPLEMENT_DYNAMIC(Page, CWnd)
BEGIN_MESSAGE_MAP(Page, CWnd)
  ON_MESSAGE(WM_USER, &Page::OnAsk)
END_MESSAGE_MAP()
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

extern "C" [[gnu::visibility("default")]] CWnd* OpenPage(CWnd* parent) {
  auto* page = new Page;
  page->Create(nullptr, L"", WS_VISIBLE, CRect(0, 0, 10, 10), parent, 1);
  return page;
}
extern "C" [[gnu::visibility("default")]] void ClosePage(CWnd* page) {
  delete page;
}
