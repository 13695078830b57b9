// Lets the editor module of the current phone model work in the main window.
#pragma once

#include "launcher/module/editor_module.h"

namespace tavrix {

class EditorHost {
 public:
  EditorHost(CWnd& frame, controls::CConfigParser& look) : frame_(frame), look_(look) {}

  // Where the module's windows stand, from now on.
  void Place(const CRect& place);
  void Show(bool show);  // when something else takes that place

  // The current model's module, if there is a model. When it does not work the user is told, and it is not tried again
  // until he chooses a model, or installs this one anew.
  void Open();
  // To another model. False when all stays as it was: it is current already, or the user wants to keep his theme open.
  bool Switch(const CString& path, const CString& model);
  bool Reload();                             // the file was replaced
  void OnUninstalled(const CString& model);  // it is no longer installed

  const EditorModuleEntries& GetModule() const { return module_; }
  bool IsLoaded() const { return module_.IsLoaded(); }
  bool IsChosen(const CString& model) const { return model.CompareNoCase(model_) == 0; }
  bool IsLoaded(const CString& model) const { return IsLoaded() && IsChosen(model); }
  bool HasEditor() const { return IsWindow(editor_); }  // else it shows its start page
  bool AskToLeave() const;                              // asks the user about unsaved work
  void ChangeSkin();

 private:
  bool Load(const CString& path, const CString& model);
  bool Change(const CString& path, const CString& model);  // also for the next start
  void Unload();

  CWnd& frame_;
  controls::CConfigParser& look_;
  CRect place_;
  EditorModuleTable module_;
  CString model_, path_;  // the module keeps pointers to the first one, and to the next
  HWND editor_ = nullptr;
};

}  // namespace tavrix
