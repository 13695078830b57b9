// Loads the editor module of the current phone model, and places its windows in the main window.
#pragma once

#include "launcher/module/editor_module.h"

namespace tavrix {

class EditorHost {
 public:
  EditorHost(CWnd& frame, controls::CConfigParser& look) : frame_(frame), look_(look) {}

  // Moves the module's windows; later ones open there, too.
  void Place(const CRect& place);
  void Show(bool show);  // hidden while the theme library is shown

  // Loads the module of the current model, if there is one. A module that fails is reported, and not tried again until
  // the user chooses a model, or reinstalls or upgrades this one.
  void Open();
  // Changes to another model. False when nothing has changed: the model is already loaded, or the user keeps the theme
  // open.
  bool Switch(const CString& path, const CString& model);
  bool Reload();                             // after the module's file was replaced
  void OnUninstalled(const CString& model);  // unloads the module if it is this model's

  const EditorModuleEntries& GetModule() const { return module_; }
  bool IsLoaded() const { return module_.IsLoaded(); }
  bool IsChosen(const CString& model) const { return model.CompareNoCase(model_) == 0; }
  bool IsLoaded(const CString& model) const { return IsLoaded() && IsChosen(model); }
  bool HasEditor() const { return IsWindow(editor_); }  // false while the module shows its start page
  bool AskToLeave() const;                              // false: the user keeps an unsaved theme open
  void ChangeSkin();

 private:
  bool Load(const CString& path, const CString& model);
  BOOL CreateModuleWindow();
  bool Change(const CString& path, const CString& model);  // stores the model for the next start, too
  void Unload();

  CWnd& frame_;
  controls::CConfigParser& look_;
  CRect place_;
  EditorModuleTable module_;
  CString model_, path_;  // an editor module may keep pointers to `model_` and `editor_`
  HWND editor_ = nullptr;
  const wchar_t* windowName_ = L"";  // the module's own text, which the launcher does not show
};

}  // namespace tavrix
