// What the buttons of a model's row do: one dialog after the other over the module manager.
#pragma once

#include "launcher/catalogue/version_relation.h"
#include "launcher/manager/module_row.h"
#include "launcher/module/editor_host.h"

namespace tavrix {

class ModuleCommands {
 public:
  // The main window owns the manager.
  ModuleCommands(CWnd& manager, EditorHost& editor, const VersionRelation& relation)
      : manager_(manager), editor_(editor), relation_(relation) {}

  enum Next {
    kUnchanged,  // has changed
    kRefresh,    // the list of installed models has changed
    kClose,      // the designer goes on in the editor
    kRetry       // there was no connection
  };
  Next OnInstall(CModuleInfoWnd& row);
  Next OnUpgrade(const CModelInfor& model);
  Next OnUninstall(CModuleInfoWnd& row);

 private:
  Next FinishInstall(const CModelInfor& model);
  bool AskToLeave(const CString& model) const;  // else the user keeps the theme that he edits with it
  void ShowText(UINT text) const;
  LRESULT NotifyFrame(UINT message, const CString& first = {}, const CString& second = {}) const;

  CWnd& manager_;
  EditorHost& editor_;
  const VersionRelation& relation_;
};

}  // namespace tavrix
