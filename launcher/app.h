// `Tavrix`: the program that a theme designer starts. It shows one window and lets the editor module work in it.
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
  std::unique_ptr<CWnd> startedAgain_;        // hears of later starts
  duWindowManager* windowManager_ = nullptr;  // all skinned windows, those of the editor module too
};

}  // namespace tavrix
