/*
 * Carries one update through its steps on a single thread: lock the folder, ask for the addresses,
 * download, install, start the launcher. A step that cannot go on throws Stopped, which
 * UpdateThread turns into one UPD_STOPPED report after cleaning up. The steps hand their results
 * on in update_. While they run, other threads reach the worker through the cancel control and the
 * progress record; fault_ has no lock and is for the time after the end.
 */
#include "updater/worker.h"

#include "companions/brannick/brannick.h"
#include "companions/quorle/log.h"
#include "platform/files/names.h"
#include "platform/files/path.h"
#include "platform/net/download.h"
#include "platform/process/process.h"
#include "platform/thread/thread.h"
#include "updater/install/finish.h"

using std::chrono::steady_clock;

namespace pellor {
namespace {

ULONGLONG Milliseconds() {
  const auto now = steady_clock::now().time_since_epoch();
  return static_cast<ULONGLONG>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

}  // namespace

void UpdateWorker::UpdateThread() {
  try {
    TakeFolder();
    Download(AskForPackages());
    Install();
  } catch (const Stopped& stopped) {
    const std::string folder = ToMachinePath(update_.folder);
    // Done while the lock is still held. Once the installation has begun the folder stays, because
    // the program in updater/install/stand_in can still finish the update.
    if (hasUpdateFolder_ && !HasBegun(folder, ToUtf8(update_.program))) RemoveUpdate(folder);
    folderLock_.Release();
    return listener_(UPD_STOPPED, stopped.error);
  }
  RestartApplication();
  NotifyStep(UPD_COMPLETE);
}

void UpdateWorker::StopIfCancelled() const {
  if (control_.IsStopped()) throw Stopped{kCancelled};
}

// Waits until the launcher has ended, then locks the program folder.
void UpdateWorker::TakeFolder() {
  update_ = {line_.m_strDir, line_.m_strApp, line_.m_strVer, {}, {}};
  std::vector<CString> names = {line_.m_strApp, L"v" + line_.m_strVer};
  for (const ModelVersion& model : line_.g_modelVersions) names.push_back(model.name);
  // These names come from the command line, and those of the models become file names, as in
  // update\morvane.zip. One that is not plain ends the update before the folder is locked.
  for (const CString& name : names) {
    if (IsPlainName(name)) continue;
    fault_ = name;
    throw Stopped{kNotInstalled};
  }

  // A folder in use is tried again every 20 ms without a limit, and the user can cancel meanwhile.
  // Waiting does not help with one that is not writable.
  for (;; Sleep(20)) {
    StopIfCancelled();
    const FolderState state = folderLock_.Take(ToMachinePath(update_.folder), FolderUse::kUpdate);
    if (state == FolderState::kOurs) return;
    if (state != FolderState::kNotWritable) continue;
    fault_ = ToShownPath(update_.folder);
    throw Stopped{kNotInstalled};
  }
}

std::vector<CString> UpdateWorker::AskForPackages() {
  NotifyStep(UPD_MANIFEST_CHECK);
  wchar_t version[kVersionSize], notes[kNotesSize];
  CString packages;
  Brannick_SetProxyInfo(line_.m_strProxy, line_.m_strProxyUserPwd);
  const BrannickResult result =
      Brannick_Check(line_.m_strVer, line_.m_strUrl, version, notes, line_.m_strDllNames, &packages, control_);
  // Comes before the result, so a check broken off by the user is reported as kCancelled and not
  // as a failed connection.
  StopIfCancelled();
  if (result == kNoConnection) throw Stopped{kNoManifest};
  if (result == BrannickResult::kBadManifest) throw Stopped{UpdateError::kBadManifest};
  if (result == kIsNewest) throw Stopped{kNothingNew};
  update_.newVersion = version;

  std::vector<CString> addresses;
  // Each address ends with a tab; text behind the last tab is ignored. The suite's package comes
  // first, then one for each model in the order of the command line, so one model needs two
  // addresses.
  for (int start = 0, end; (end = packages.Find(L'\t', start)) >= 0; start = end + 1)
    addresses.push_back(packages.Mid(start, end - start));
  if (addresses.size() != line_.g_modelVersions.size() + 1) throw Stopped{UpdateError::kBadManifest};
  return addresses;
}

void UpdateWorker::Download(const std::vector<CString>& addresses) {
  // Set before the attempt, since a PrepareUpdate that fails may leave part of the folder behind.
  hasUpdateFolder_ = true;
  std::string fault;
  const bool isPrepared = PrepareUpdate(ToMachinePath(update_.folder), ToUtf8(update_.program), fault);
  fault_ = FromUtf8(fault);
  if (!isPrepared) throw Stopped{kNotInstalled};
  NotifyStep(UPD_DOWNLOAD_START);
  for (size_t i = 0; i < addresses.size(); ++i) {
    const ModelVersion model = i ? line_.g_modelVersions[i - 1] : ModelVersion();
    const CString name = i ? model.name : L"Zolt_Pellor_Temp";
    const CString version = i && model.version.IsEmpty() ? Brannick_GetModelVersion(model.name) : model.version;
    update_.packages.push_back({update_.folder + L"\\update\\" + name + L".zip", model.name, version});

    // Each package counts its bytes from 0 again. A meter kept from the package before would
    // subtract a larger unsigned number from a smaller one.
    DownloadSpeed speed(Milliseconds());
    const auto progress = [&](ULONGLONG done, ULONGLONG total) {
      NotifyProgress(UPD_DOWNLOAD_PROGRESS, {total, done, speed.Sample(done, Milliseconds())}, done == total);
    };
    const NetResult result = DownloadFile(addresses[i], update_.packages.back().strZipPath, progress, control_,
                                          {line_.m_strProxy, line_.m_strProxyUserPwd});
    StopIfCancelled();
    if (result != NetResult::kComplete) {
      const bool isLost = result == NetResult::kDisconnected;
      LOG_Error(L"%s.zip is not downloaded: %s", name, isLost ? L"no connection" : L"refused");
      throw Stopped{kDownloadFailed};
    }
    NotifyStep(UPD_DOWNLOAD_DONE);
  }
}

void UpdateWorker::Install() {
  const auto progress = [&](ULONGLONG done, ULONGLONG total) {
    NotifyProgress(UPD_INSTALL_PROGRESS, {total, done, {}}, done == total);
  };
  if (!InstallPackages(update_, progress, fault_)) throw Stopped{kNotInstalled};
}

void UpdateWorker::RestartApplication() {
  // The lock goes first, since a program started while it is held would find the folder being
  // updated. A failed start is logged and does not undo the update.
  folderLock_.Release();
  if (!StartProgram(update_.folder + L"\\" + update_.program, {}, update_.folder))
    LOG_Error(L"%s does not start.", update_.program);
}

ProgressRecord UpdateWorker::GetProgress() const {
  std::lock_guard guard(lock_);
  return progress_;
}

// At most three times a second, and for the last byte.
void UpdateWorker::NotifyProgress(UpdateStep step, ProgressRecord progress, bool isLast) {
  const auto now = steady_clock::now();
  // A skipped report loses nothing, as the counts are totals and not differences.
  if (!isLast && now - shown_ < std::chrono::milliseconds(300)) return;
  shown_ = now;
  {
    // The lock is free again before the listener runs, so a listener may call GetProgress.
    std::lock_guard guard(lock_);
    progress_ = std::move(progress);
  }
  NotifyStep(step);
}

}  // namespace pellor
