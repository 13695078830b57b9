// Small editor modules for the tests. Macros: NAME, WITHOUT_… (a function that it does not have), COMPLETE (has all
// that the launcher requires, and shows where its texts come from), REFUSES (creates no window), CRASHES (ends the
// program that loads it).
#include <cstdlib>

#include "model/entry_points.h"

namespace {

class Page : public CWnd {
  void PostNcDestroy() override { delete this; }
};

#ifdef COMPLETE
CString title;
#endif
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
  [[maybe_unused]] const HWND page = OpenPage(kStartWindow);
#ifdef COMPLETE
  SetWindowText(page, title + L" " + GetModuleFileName(AfxGetResourceHandle()));
#endif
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
#ifdef COMPLETE
void GetWindowName(const wchar_t** name) {
  title = L"its title";
  *name = title;
}
void GetFileName(const wchar_t**) {}
void OnMenuHelp() {}
int GetTabSheetWndUneditedNecessaryItemNumber(CString) {
  return 0;
}
CArray<controls::CNecessaryItemNumber>* GetNecessaryItemNumberArrayExport() {
  return nullptr;
}
#endif
void ButtonOpen() {}
void ButtonSave() {}
void ButtonSaveAs() {}
#ifndef WITHOUT_PREVIEW
void OnExplorePic() {}
#endif
