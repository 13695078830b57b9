#include "launcher/update/auto_update_checker.h"

#include <set>

#include "companions/brannick/brannick.h"
#include "controls/online/exchange.h"
#include "controls/util/settings.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/update/suit_update_dlg.h"
#include "model/model_list.h"
#include "platform/classes/message_box.h"
#include "platform/files/path.h"
#include "platform/process/process.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace tavrix {
namespace {

CString GetManifestAddress() {
  return GetDocumentAddress(L"manifest.xml");
}

// 0 when there is a newer version, else the number of the text that says why not.
UINT CheckManifest(NewVersion& found, const TransferControl& control) {
  const CString address = GetManifestAddress();
  if (address.IsEmpty()) return kNoServer;
  wchar_t version[kVersionSize] = L"", notes[kNotesSize] = L"";
  switch (Brannick_Check(CModuleInfo().GetVersion(), address, version, notes, {}, nullptr, control)) {
    case kNoConnection:
      return kNoNetwork;
    case kBadManifest:
      return kManifestFault;
    case kIsNewest:
      ClearNewVersion();  // the server may have withdrawn one that was found before
      return kSuiteIsNewest;
    default:
      found = {version, notes};
      return 0;
  }
}

// Asks the server for a newer version. False after a message, or when the user stopped the check.
bool AskServer(CWnd* parent, NewVersion& found) {
  UINT fault = 0;
  const auto check = [&](const TransferControl& control) { fault = CheckManifest(found, control); };
  if (!RunExchange(parent, check, LoadAppString(kChecking))) return false;
  if (fault) AfxMessageBox(LoadAppString(fault));
  return !fault;
}

}  // namespace

CAutoUpdateChecker::~CAutoUpdateChecker() {
  if (!thread_) return;
  control_.Stop();
  WaitForSingleObject(thread_, INFINITE);
  CloseHandle(thread_);
}

bool CAutoUpdateChecker::CheckAtStartup() {
  if (GetManifestAddress().IsEmpty()) return false;
  NewVersion found;
  if (FindVersionToOffer(found) && CSuitUpdateDlg(CModuleInfo().GetVersion(), found, true).DoModal() == IDOK &&
      AskServer(nullptr, found) && LaunchUpdater())
    return true;
  thread_ = CreateThread([this] {
    NewVersion newest;
    const bool isFound = CheckManifest(newest, control_) == 0;
    if (isFound && !control_.IsStopped()) StoreNewVersion(newest);
  });
  return false;
}

bool CAutoUpdateChecker::CheckNow(CWnd* parent, const std::function<bool()>& askToLeave) {
  NewVersion found;
  return AskServer(parent, found) && CSuitUpdateDlg(CModuleInfo().GetVersion(), found, false).DoModal() == IDOK &&
         askToLeave() && LaunchUpdater();
}

bool CAutoUpdateChecker::LaunchUpdater() const {
  const CString updater = GetProgramFolder() + L"\\Pellor";
  if (!StartProgram(updater, GetUpdaterArguments(), GetProgramFolder())) {
    AfxMessageBox(LoadAppString(kNoUpdater) + L"\n" + ToShownPath(updater));
    return false;
  }
  CFileOperate::WriteIniFileInfo(L"Config", L"HaveNewVersion", L"0");
  return true;
}

std::vector<CString> GetUpdaterArguments() {
  const CString version = CModuleInfo().GetVersion();
  std::vector<CString> arguments = {
      L"-lang", L"PellorCn.dll",      L"-app", L"Tavrix",         L"-ver", version.IsEmpty() ? L"0" : version,
      L"-url",  GetManifestAddress(), L"-d",   GetProgramFolder()};
  std::set<CString> models;
  for (const CModelInfor& model : CModelListTable().LoadInstalledModels()) models.insert(model.model);
  for (const CString& model : models) arguments.insert(arguments.end(), {L"-dll", model + L"\t"});
  return arguments;
}

}  // namespace tavrix
