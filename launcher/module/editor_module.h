// The editor module of the current phone model: its library while it is loaded.
#pragma once

#include "model/entry_points.h"

namespace tavrix {

// Where the module of a model lies; empty for a name that leads elsewhere.
CString GetModelDllPath(const CString& model);

// Tells the user why a module does not work, and what he can do.
void ShowModuleFault(const CString& fault);

// What a module offers; null where it lacks something.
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

  bool Load(const CString& path);  // when it fails, the user was told
  void Unload(HWND host);          // with the module's windows, which are children of `host`
  void Free();                     // its windows are gone already
  bool IsLoaded() const { return module_ != nullptr; }

 private:
  HINSTANCE module_ = nullptr;
};

}  // namespace tavrix
