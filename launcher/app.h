// `Tavrix`: the program that a theme designer starts. It shows one window, in which the editor module works.
#pragma once

#include <memory>
#include <optional>

#include "platform/classes/app.h"
#include "platform/process/folder_lock.h"
#include "platform/process/single_instance.h"

class duWindowManager;

namespace tavrix {

class CTavrixApp : public CWinApp {
 public:
  BOOL InitInstance() override;
  int ExitInstance() override;

 private:
  bool BecomeFirst();
  bool TakeProgramFolder();

  std::optional<SingleInstance> instance_{"Tavrix"};
  FolderLock folderLock_;
  std::unique_ptr<CWnd> startedAgain_;        // gets WM_STARTED_AGAIN
  duWindowManager* windowManager_ = nullptr;  // draws all skinned windows, also those of the editor module
};

}  // namespace tavrix
