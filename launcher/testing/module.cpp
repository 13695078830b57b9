// Small editor modules for the tests. Macros: NAME, WITHOUT_… (a function that it does not have), REFUSES (creates no
// window), CRASHES (ends the program that loads it).
#include <cstdlib>

#include "model/entry_points.h"

namespace {

class Page : public CWnd {
  void PostNcDestroy() override { delete this; }
};

int pages = 0;
CWnd* host = nullptr;
HWND* editor = nullptr;

HWND OpenPage(UINT id) {
  CString text;
  text.Format(L"%s, page %d", NAME, ++pages);
  auto* page = new Page;
  page->Create(nullptr, text, WS_VISIBLE, CRect(0, 0, 10, 10), host, id);
  return page->m_hWnd;
}

#ifdef CRASHES
[[maybe_unused]] const int end = (std::_Exit(1), 0);
#endif

}  // namespace

#ifndef WITHOUT_CREATE
BOOL CreateThisWnd(const wchar_t*, const wchar_t*, DWORD, RECT*, CWnd* parent, HWND* editorWindow,
                   controls::CConfigParser*) {
  host = parent;
  editor = editorWindow;
#ifndef REFUSES
  OpenPage(kStartWindow);
  return TRUE;
#else
  return FALSE;
#endif
}
#endif

BOOL DestroyPlayerWnd() {
  return TRUE;
}

// The window text "unsaved" stands for a theme that the user wants to keep.
bool CheckSaveStateWhenExit() {
  return GetWindowText(*editor) != L"unsaved";
}

#ifndef WITHOUT_NEW
void ButtonNew() {
  *editor = OpenPage(kEditorWindow);
  host->SendMessage(WM_EDITOR_CREATED);
}
#endif
void ButtonOpen() {}
void ButtonSave() {}
void ButtonSaveAs() {}
#ifndef WITHOUT_PREVIEW
void OnExplorePic() {}
#endif
