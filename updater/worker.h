// Runs an update: waits for the end of the launcher, asks the server, downloads the packages, installs them, and starts
// the launcher again. Works without a window, and reports each step.
#pragma once

#include <chrono>
#include <functional>
#include <mutex>

#include "platform/net/control.h"
#include "platform/process/folder_lock.h"
#include "updater/command_line.h"
#include "updater/install/packages.h"
#include "updater/progress.h"

namespace pellor {

enum UpdateStep {
  UPD_MANIFEST_CHECK = 16,
  UPD_DOWNLOAD_START = 32,
  UPD_DOWNLOAD_PROGRESS = 80,
  UPD_DOWNLOAD_DONE = 96,  // after each package
  UPD_STOPPED = 112,       // the end after an error
  UPD_INSTALL_PROGRESS = 144,
  UPD_COMPLETE = 160,  // the end after success
};

enum UpdateError {
  kDownloadFailed = 0,
  kNoManifest = 1,
  kBadManifest = 3,
  kNothingNew = 4,
  kCancelled = 5,
  kNotInstalled = 8,
};

class UpdateWorker {
 public:
  using Listener = std::function<void(UpdateStep step, UpdateError error)>;  // called on the worker thread
  UpdateWorker(const CUpdateCmdLine& line, Listener listener) : line_(line), listener_(std::move(listener)) {}

  void UpdateThread();                         // the whole update; call it on a worker thread
  void Cancel() { control_.Stop(); }           // from any thread; no effect after the downloads
  ProgressRecord GetProgress() const;          // from any thread
  CString GetFault() const { return fault_; }  // after the end: the file or library that has failed

 private:
  struct Stopped {
    UpdateError error;
  };
  // The steps in their order. A step that fails throws Stopped.
  void TakeFolder();
  std::vector<CString> AskForPackages();
  void Download(const std::vector<CString>& addresses);
  void Install();
  void RestartApplication();

  void StopIfCancelled() const;
  void NotifyStep(UpdateStep step) const { listener_(step, {}); }
  void NotifyProgress(UpdateStep step, ProgressRecord progress, bool isLast);

  const CUpdateCmdLine line_;
  const Listener listener_;
  TransferControl control_;
  FolderLock folderLock_;
  SuiteUpdate update_;
  bool hasUpdateFolder_ = false;  // update/ may exist, and is removed after a failure
  CString fault_;

  mutable std::mutex lock_;
  ProgressRecord progress_;
  std::chrono::steady_clock::time_point shown_;
};

}  // namespace pellor
