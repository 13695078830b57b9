/*
 * Offers the editor to its launcher as plain functions. CreateThisWnd opens the start window;
 * later calls look up the editor window each time and do nothing or return a default if there is
 * none, except that New and Open then turn to the start window. Commands that run code of the
 * windows hold a CModuleResourceGuard meanwhile.
 */
#include "model/entry_points.h"

#include "controls/base/look_config.h"
#include "model/morvane/shell/module.h"
#include "model/morvane/shell/start_wnd.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/editor_layout.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/quillon_engine.h"
#include "platform/files/files.h"

using namespace morvane;

namespace {

duWindowManager* skins = nullptr;  // the launcher's

// Runs a command of the editor window, if there is one.
template <class Command>
void WithEditor(const Command& command) {
  const CModuleResourceGuard resources;
  if (CQuillonWnd* editor = CStartWnd::GetEditorWindow()) command(*editor);
}

}  // namespace

// --- Windows

void SetDuWindowManager(duWindowManager* manager) {
  // This must be set before CreateThisWnd, which hands the pointer to the new start window.
  skins = manager;
}

BOOL CreateThisWnd(const wchar_t*, const wchar_t* windowName, DWORD style, RECT* rect, CWnd* parent, HWND* editorWindow,
                   controls::CConfigParser*) {
  const CModuleResourceGuard resources;
  auto* start = new CStartWnd(skins);
  start->SetThemeWndInfo(windowName, style, parent, editorWindow);
  return start->Create(nullptr, L"StartWnd", style, *rect, parent, kStartWindow);
}

BOOL DestroyPlayerWnd() {
  const CModuleResourceGuard resources;
  // Releases data shared by the windows; no window is destroyed in this function itself.
  CCategoryScreenCreator::ReleaseModelConfig();
  ReleaseColorTables();
  ReleaseControlMap();
  CloseEditorLayout();
  return TRUE;
}

void SetThemeInfo(controls::CConfigParser) {
  WithEditor([](CQuillonWnd& editor) { editor.OnSkinChanged(); });
}

// --- Commands

void ButtonNew() {
  const CModuleResourceGuard resources;
  if (CQuillonWnd* editor = CStartWnd::GetEditorWindow()) {
    editor->NewThemeFile();
  } else if (CStartWnd* start = CStartWnd::GetCurrent()) {
    // Without an editor the command acts like a click on the start window's button, with empty
    // arguments for the click.
    start->OnNewBtnClick(nullptr, 0, 0);
  }
}

void ButtonOpen() {
  const CModuleResourceGuard resources;
  if (CQuillonWnd* editor = CStartWnd::GetEditorWindow()) {
    editor->OpenThemeFile();
  } else if (CStartWnd* start = CStartWnd::GetCurrent()) {
    start->OnOpenBtnClick(nullptr, 0, 0);
  }
}

void ButtonSave() {
  WithEditor([](CQuillonWnd& editor) { editor.SaveThemeFile(); });
}

void ButtonSaveAs() {
  WithEditor([](CQuillonWnd& editor) { editor.SaveThemeAs(); });
}

void OnExplorePic() {
  WithEditor([](CQuillonWnd& editor) { editor.ShowThemePreview(); });
}

// --- The theme that is open

bool CheckSaveStateWhenExit() {
  // Stays true without an editor, since there is no theme to lose.
  bool mayGo = true;
  WithEditor([&](CQuillonWnd& editor) { mayGo = editor.CheckSaveTheme(); });
  return mayGo;
}

bool IsThemeSaved() {
  const CQuillonWnd* editor = CStartWnd::GetEditorWindow();
  // The file is looked for as well, so an unchanged theme whose file was deleted counts as
  // unsaved.
  return editor && editor->IsThemeSaved() && PathFileExists(GetPackageState().savedThemePath);
}

CString GetSavedMedFilePath() {
  return GetPackageState().savedThemePath;
}

void GetFileName(const wchar_t** name) {
  const CQuillonWnd* editor = CStartWnd::GetEditorWindow();
  *name = editor ? editor->GetDisplayName().c_str() : L"";
}

void GetWindowName(const wchar_t** name) {
  *name = kModuleTitle;
}

// --- What must still be replaced

int GetTabSheetWndUneditedNecessaryItemNumber(CString sheet) {
  // Zero is also the answer when there is no editor.
  int remaining = 0;
  WithEditor([&](CQuillonWnd& editor) { remaining = editor.GetNecessaryItems().GetRemaining(sheet); });
  return remaining;
}

CArray<controls::CNecessaryItemNumber>* GetNecessaryItemNumberArrayExport() {
  CQuillonWnd* editor = CStartWnd::GetEditorWindow();
  // The pointer leads to the editor's own records and not to a copy, so the caller must not delete
  // them.
  return editor ? &editor->GetNecessaryItems().GetRecords() : nullptr;
}
