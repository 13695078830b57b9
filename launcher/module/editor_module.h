// The editor module of the current phone model: its library while it is loaded.
#pragma once

#include "model/entry_points.h"

namespace tavrix {

// Path of a model's editor module; empty for a name that leads out of the folder of models.
CString GetModelDllPath(const CString& model);

// Shows why a module does not work, and what the user can do.
void ShowModuleFault(const CString& fault);

// Functions of an editor module, null for those that it does not have.
struct EditorModuleEntries {
  decltype(&::CreateThisWnd) CreateThisWnd = nullptr;
  decltype(&::GetWindowName) GetWindowName = nullptr;
  decltype(&::GetFileName) GetFileName = nullptr;
  decltype(&::ButtonNew) ButtonNew = nullptr;
  decltype(&::ButtonSave) ButtonSave = nullptr;
  decltype(&::ButtonSaveAs) ButtonSaveAs = nullptr;
  decltype(&::ButtonOpen) ButtonOpen = nullptr;
  decltype(&::OnMenuHelp) OnMenuHelp = nullptr;
  decltype(&::OnExplorePic) OnExplorePic = nullptr;
  decltype(&::OnChangeMainMenuStyle) OnChangeMainMenuStyle = nullptr;
  decltype(&::CheckSaveStateWhenExit) CheckSaveStateWhenExit = nullptr;
  decltype(&::SetThemeInfo) SetThemeInfo = nullptr;
  decltype(&::DestroyPlayerWnd) DestroyPlayerWnd = nullptr;
  decltype(&::IsThemeSaved) IsThemeSaved = nullptr;
  decltype(&::GetSavedMedFilePath) GetSavedMedFilePath = nullptr;
  decltype(&::CreatMatrixPreview) CreatMatrixPreview = nullptr;
  decltype(&::CreatMainPreview) CreatMainPreview = nullptr;
  decltype(&::SetDuWindowManager) SetDuWindowManager = nullptr;
  decltype(&::GetTabSheetWndUneditedNecessaryItemNumber) GetTabSheetWndUneditedNecessaryItemNumber = nullptr;
  decltype(&::GetNecessaryItemNumberArrayExport) GetNecessaryItemNumberArrayExport = nullptr;
};

class EditorModuleTable : public EditorModuleEntries {
 public:
  EditorModuleTable() = default;
  EditorModuleTable(const EditorModuleTable&) = delete;
  EditorModuleTable& operator=(const EditorModuleTable&) = delete;
  ~EditorModuleTable() { Free(); }

  bool Load(const CString& path);  // false after an error message
  void Unload(HWND host);          // closes its windows in `host` first
  void Free();                     // without closing its windows
  bool IsLoaded() const { return module_ != nullptr; }
  HINSTANCE GetHandle() const { return module_; }
  bool HasRequiredExports() const;  // a module works without some of them, too

 private:
  HINSTANCE module_ = nullptr;
};

}  // namespace tavrix
