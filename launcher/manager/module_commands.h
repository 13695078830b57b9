// Installs, upgrades and removes a phone model after a click in its row, with all questions and messages.
#pragma once

#include "launcher/catalogue/version_relation.h"
#include "launcher/manager/module_row.h"
#include "launcher/module/editor_host.h"

namespace tavrix {

class ModuleCommands {
 public:
  // Messages for the main window go to the manager's parent.
  ModuleCommands(CWnd& manager, EditorHost& editor, const VersionRelation& relation)
      : manager_(manager), editor_(editor), relation_(relation) {}

  enum Next {
    kUnchanged,
    kRefresh,  // the list of installed models has changed
    kClose,    // the module manager closes: the editor shows the model
    kRetry     // there was no connection: offer to try again
  };
  Next OnInstall(CModuleInfoWnd& row);
  Next OnUpgrade(const CModelInfor& model);
  Next OnUninstall(CModuleInfoWnd& row);

 private:
  Next FinishInstall(const CModelInfor& model);
  bool AskToLeave(const CString& model) const;  // false: the user keeps a theme open that needs this model
  void ShowText(UINT text) const;
  LRESULT NotifyFrame(UINT message, const CString& first = {}, const CString& second = {}) const;

  CWnd& manager_;
  EditorHost& editor_;
  const VersionRelation& relation_;
};

}  // namespace tavrix
