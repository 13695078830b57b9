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

// After a failure the catalogue is read anew: the server may have replaced the files that it names.
Outcome RunDownload(CWorkDlg&& dialog) {
  const Outcome outcome = dialog.Run();
  if (outcome == kDownloadFailed) ForgetCatalogue();
  return outcome;
}

}  // namespace

// --- Install

ModuleCommands::Next ModuleCommands::OnInstall(CModuleInfoWnd& row) {
  const CModelInfor model = row.GetRecord();
  CModelListTable installed;
  // A model that is there looks as if it were not while the list cannot be read.
  if (editor_.IsCurrent(model.model) || !installed.MakeReadable()) return Tell(kDatabaseFailed), kNothing;
  if (installed.HasModel(model.model)) return kRefresh;
  if (relation_.IsModelUpdateBlocked(model.model)) return CDllUpdateWarnDlg(true, &manager_).DoModal(), kNothing;
  row.SetButtonText(kInstallModel, kTextInstalling);
  const auto package = PrepareModuleDownload(model.downloadPath, model.model);
  if (!package) return Tell(kFolderFailed), kNothing;
  if (RunDownload(CModleInstallDlg(*package, &manager_)) != kComplete) return kNothing;
  if (CZipDlg(*package, &manager_).Run() != kComplete) return kNothing;
  if (const Outcome outcome = RecordInstall(model); outcome != kComplete) return Tell(outcome), kNothing;
  return FinishInstall(model);
}

ModuleCommands::Next ModuleCommands::FinishInstall(const CModelInfor& model) {
  if (CModelListTable().GetCount() == 1) {
    Tell(kInstallDone);
  } else if (!CModelInstallCompleteDlg(model.model, &manager_).AskToUseNow()) {
    return kRefresh;
  }
  TellFrame(WM_USE_INSTALLED_MODEL, GetModelDllPath(model.model), model.model);
  return kClose;
}

// --- Upgrade

ModuleCommands::Next ModuleCommands::OnUpgrade(const CModelInfor& model) {
  if (!MayChange(model.model)) return kNothing;
  if (relation_.IsModelUpdateBlocked(model.model)) return CDllUpdateWarnDlg(false, &manager_).DoModal(), kNothing;
  const Outcome upgraded = RunDownload(CPellorDlg(model.model, &manager_));
  if (upgraded != kComplete) return upgraded == kNoConnection ? kRetry : kNothing;
  // The new files are there, whatever the list says.
  if (const Outcome outcome = RecordUpgrade(model); outcome != kComplete) Tell(outcome);
  Tell(kUpgradeDone);
  if (!editor_.IsChosen(model.model)) return kRefresh;
  TellFrame(WM_RELOAD_CURRENT_MODULE);
  return kClose;
}

// --- Uninstall

ModuleCommands::Next ModuleCommands::OnUninstall(CModuleInfoWnd& row) {
  if (GetServerDocument(L"").IsEmpty()) return Tell(kNoServer), kNothing;  // which could give it back
  const CModelInfor model = row.GetRecord();
  CString text;
  text.Format(LoadAppString(kWhetherToRemove), model.model.GetString());
  if (CZoltMsgDlg(&manager_).ShowMessage(text, CZoltMsgDlg::kYesNo) != CZoltMsgDlg::kYes) return kNothing;
  if (!MayChange(model.model)) return kNothing;
  row.SetButtonText(kUninstallModel, kTextRemoving);
  if (!CModelListTable().DeleteModel(model.model)) return Tell(kDatabaseFailed), kNothing;
  TellFrame(WM_MODEL_UNINSTALLED, model.model);  // its files are in use until then
  const bool isGone = CUnInstallMoudleDlg(model.model, &manager_).Run() == kComplete;
  text.Format(LoadAppString(isGone ? kRemoved : kFilesAreLeft), model.model.GetString());
  CZoltMsgDlg(&manager_).ShowMessage(text, CZoltMsgDlg::kConfirm);
  return kRefresh;
}

// --- What they share

bool ModuleCommands::MayChange(const CString& model) const {
  return !editor_.IsCurrent(model) || editor_.MayLeave();
}

void ModuleCommands::Tell(UINT text) const {
  CZoltMsgDlg(&manager_).ShowMessage(LoadAppString(text), CZoltMsgDlg::kConfirm);
}

LRESULT ModuleCommands::TellFrame(UINT message, const CString& first, const CString& second) const {
  return manager_.GetParent()->SendMessage(message, reinterpret_cast<WPARAM>(first.GetString()),
                                           reinterpret_cast<LPARAM>(second.GetString()));
}

}  // namespace tavrix
