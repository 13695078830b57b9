/*
 * Finds a model's editor library, loads it and fills a table with the functions it exports. Load
 * fills the table and hands over the window manager before the caller creates a window. Unload
 * goes the opposite way: the module's windows are destroyed while their code is still in memory,
 * then Free clears the pointers and releases the library.
 */
#include "launcher/module/editor_module.h"

#include <utility>

#include "controls/base/skin.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/message_box.h"
#include "platform/files/names.h"

namespace tavrix {
namespace {

EditorModuleEntries FindEntries(HINSTANCE module) {
  // The target's own type decides the cast: decay_t strips the reference and leaves the function
  // pointer type. An export that is missing leaves null, which callers test before using optional
  // functions.
  const auto find = [=](const char* name, auto& entry) {
    entry = reinterpret_cast<std::decay_t<decltype(entry)>>(GetProcAddress(module, name));
  };
  EditorModuleEntries entries;
  find("CreateThisWnd", entries.CreateThisWnd);
  find("GetWindowName", entries.GetWindowName);
  find("GetFileName", entries.GetFileName);
  find("ButtonNew", entries.ButtonNew);
  find("ButtonSave", entries.ButtonSave);
  find("ButtonSaveAs", entries.ButtonSaveAs);
  find("ButtonOpen", entries.ButtonOpen);
  find("OnMenuHelp", entries.OnMenuHelp);
  find("OnExplorePic", entries.OnExplorePic);
  find("OnChangeMainMenuStyle", entries.OnChangeMainMenuStyle);
  find("CheckSaveStateWhenExit", entries.CheckSaveStateWhenExit);
  find("SetThemeInfo", entries.SetThemeInfo);
  find("DestroyPlayerWnd", entries.DestroyPlayerWnd);
  find("IsThemeSaved", entries.IsThemeSaved);
  find("GetSavedMedFilePath", entries.GetSavedMedFilePath);
  find("CreatMatrixPreview", entries.CreatMatrixPreview);
  find("CreatMainPreview", entries.CreatMainPreview);
  find("SetDuWindowManager", entries.SetDuWindowManager);
  find("GetTabSheetWndUneditedNecessaryItemNumber", entries.GetTabSheetWndUneditedNecessaryItemNumber);
  find("GetNecessaryItemNumberArrayExport", entries.GetNecessaryItemNumberArrayExport);
  return entries;
}

}  // namespace

CString GetModelDllPath(const CString& model) {
  // The name becomes both folder and file, as in model\morvane\morvane.dll, so one that is no
  // plain name gives an empty path.
  if (!IsPlainName(model)) return {};
  return GetProgramFolder() + L"\\model\\" + model + L"\\" + model + L".dll";
}

void ShowModuleFault(const CString& fault) {
  CString advice = LoadAppString(kEditorFails);
  // Advice to install again makes sense only where there is a server to download from.
  if (HasDownloadServer()) advice += LoadAppString(kInstallAgain);
  AfxMessageBox(fault + L"\n\n" + advice);
}

bool EditorModuleTable::Load(const CString& path) {
  module_ = AfxLoadLibrary(path);
  if (!module_) {
    CString text;
    text.Format(L"err is %ld\n\n%s", GetLastError(), GetModuleError());
    ShowModuleFault(text);
    return false;
  }
  // Assigns the base part alone, as the table's own assignment is deleted. All entries are
  // replaced, so none of an earlier library remains.
  EditorModuleEntries::operator=(FindEntries(module_));
  if (SetDuWindowManager) SetDuWindowManager(controls::CLoadSkarda::m_pWinManager);
  return true;
}

// EditorHost switches the resource handle only if this holds. Functions such as IsThemeSaved or
// SetThemeInfo are not required.
bool EditorModuleTable::HasRequiredExports() const {
  return GetWindowName && GetFileName && CreateThisWnd && ButtonNew && ButtonOpen && ButtonSaveAs && ButtonSave &&
         CheckSaveStateWhenExit && OnMenuHelp && DestroyPlayerWnd && GetTabSheetWndUneditedNecessaryItemNumber &&
         GetNecessaryItemNumberArrayExport;
}

// Also works on an empty table, as after a failed load: the null entry is skipped and Free has
// nothing to release.
void EditorModuleTable::Unload(HWND host) {
  if (DestroyPlayerWnd) DestroyPlayerWnd();
  // Only one of the two windows may exist; DestroyWindow merely fails for the null handle of the
  // other.
  for (const int window : {kEditorWindow, kStartWindow}) ::DestroyWindow(GetDlgItem(host, window));
  Free();
}

void EditorModuleTable::Free() {
  // Cleared before the library goes, so no entry points into freed code. The exchange makes a
  // second call harmless, such as the destructor's after Unload.
  EditorModuleEntries::operator=({});
  if (module_) AfxFreeLibrary(std::exchange(module_, nullptr));
}

}  // namespace tavrix
