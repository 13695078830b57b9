#include "launcher/manager/module_commands.h"

#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/catalogue/catalogue.h"
#include "launcher/install/install_complete_dlg.h"
#include "launcher/install/install_dlgs.h"
#include "launcher/install/upgrade.h"
#include "launcher/popups/warning_dlgs.h"

namespace tavrix {
namespace {

// After a failed download the catalogue is loaded anew: the server may have replaced the files that it names.
Outcome RunDownload(CWorkDlg&& dialog) {
  const Outcome outcome = dialog.Run();
  if (outcome == kDownloadFailed) ClearCatalogue();
  return outcome;
}

}  // namespace

// --- Install

ModuleCommands::Next ModuleCommands::OnInstall(CModuleInfoWnd& row) {
  const CModelInfor model = row.GetRecord();
  CModelListTable installed;
  // While the list cannot be read, an installed model seems to be missing.
  if (editor_.IsLoaded(model.model) || !installed.MakeReadable()) return ShowText(kDatabaseFailed), kUnchanged;
  if (installed.HasModel(model.model)) return kRefresh;
  if (relation_.IsModelUpdateBlocked(model.model)) return CDllUpdateWarnDlg(true, &manager_).DoModal(), kUnchanged;
  row.SetButtonText(kInstallModel, kButtonInstalling);
  const auto package = PrepareModuleDownload(model.downloadPath, model.model);
  if (!package) return ShowText(kFolderFailed), kUnchanged;
  if (RunDownload(CModleInstallDlg(*package, &manager_)) != kComplete) return kUnchanged;
  if (CZipDlg(*package, &manager_).Run() != kComplete) return kUnchanged;
  if (const Outcome outcome = RecordInstall(model); outcome != kComplete) return ShowText(outcome), kUnchanged;
  return FinishInstall(model);
}

ModuleCommands::Next ModuleCommands::FinishInstall(const CModelInfor& model) {
  if (CModelListTable().GetCount() == 1) {
    ShowText(kInstallDone);
  } else if (!CModelInstallCompleteDlg(model.model, &manager_).AskToUseNow()) {
    return kRefresh;
  }
  NotifyFrame(WM_USE_INSTALLED_MODEL, GetModelDllPath(model.model), model.model);
  return kClose;
}

// --- Upgrade

ModuleCommands::Next ModuleCommands::OnUpgrade(const CModelInfor& model) {
  if (!AskToLeave(model.model)) return kUnchanged;
  if (relation_.IsModelUpdateBlocked(model.model)) return CDllUpdateWarnDlg(false, &manager_).DoModal(), kUnchanged;
  const Outcome upgraded = RunDownload(CPellorDlg(model.model, &manager_));
  if (upgraded != kComplete) return upgraded == kNoConnection ? kRetry : kUnchanged;
  // Go on even if the new version cannot be stored: the files are already replaced.
  if (const Outcome outcome = RecordUpgrade(model); outcome != kComplete) ShowText(outcome);
  ShowText(kUpgradeDone);
  if (!editor_.IsChosen(model.model)) return kRefresh;
  NotifyFrame(WM_RELOAD_CURRENT_MODULE);
  return kClose;
}

// --- Uninstall

ModuleCommands::Next ModuleCommands::OnUninstall(CModuleInfoWnd& row) {
  if (!HasDownloadServer()) return ShowText(kNoServer), kUnchanged;  // without a server it could not be installed again
  const CModelInfor model = row.GetRecord();
  CString text;
  text.Format(LoadAppString(kWhetherToRemove), model.model.GetString());
  if (CZoltMsgDlg(&manager_).ShowMessage(text, CZoltMsgDlg::kYesNo) != CZoltMsgDlg::kYes) return kUnchanged;
  if (!AskToLeave(model.model)) return kUnchanged;
  row.SetButtonText(kUninstallModel, kButtonRemoving);
  if (!CModelListTable().DeleteModel(model.model)) return ShowText(kDatabaseFailed), kUnchanged;
  NotifyFrame(WM_MODEL_UNINSTALLED, model.model);  // unloads the model, whose files are in use until then
  const bool isGone = CUnInstallMoudleDlg(model.model, &manager_).Run() == kComplete;
  text.Format(LoadAppString(isGone ? kRemoved : kFilesAreLeft), model.model.GetString());
  CZoltMsgDlg(&manager_).ShowMessage(text, CZoltMsgDlg::kConfirm);
  return kRefresh;
}

// --- Helpers

bool ModuleCommands::AskToLeave(const CString& model) const {
  return !editor_.IsLoaded(model) || editor_.AskToLeave();
}

void ModuleCommands::ShowText(UINT text) const {
  CZoltMsgDlg(&manager_).ShowMessage(LoadAppString(text), CZoltMsgDlg::kConfirm);
}

LRESULT ModuleCommands::NotifyFrame(UINT message, const CString& first, const CString& second) const {
  return manager_.GetParent()->SendMessage(message, reinterpret_cast<WPARAM>(first.GetString()),
                                           reinterpret_cast<LPARAM>(second.GetString()));
}

}  // namespace tavrix
