// The start page: the first window that the module shows inside the launcher.
#pragma once

#include "platform/classes/wnd.h"

class duWindowManager;

namespace morvane {

// Deletes itself when its window is gone.
class CStartWnd : public CWnd {
  DECLARE_DYNAMIC(CStartWnd)

 public:
  explicit CStartWnd(duWindowManager* skins) : skins_(skins) {}

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  void PostNcDestroy() override { delete this; }
  DECLARE_MESSAGE_MAP()

 private:
  duWindowManager* const skins_;
};

}  // namespace morvane
