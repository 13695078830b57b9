// Chooses what the main window shows below its buttons: the editor, or the introduction while no phone model is
// installed.
#pragma once

#include <memory>

#include "launcher/views/introduce_wnd.h"

namespace tavrix {

class FrameViewSet {
 public:
  explicit FrameViewSet(CWnd& frame) : frame_(frame) {}

  // Shows the editor if a model is installed, else the introduction. After the introduction was read, posts
  // WM_OPEN_MODULE_MANAGER instead.
  void ShowNextView();
  void Hide() { introduction_.reset(); }
  void OnModuleManagerClosed();  // if there is still no model, the introduction continues at its third page
  void Place();                  // keeps the introduction in the middle of the main window

 private:
  CPoint GetIntroductionCorner() const;

  CWnd& frame_;
  std::unique_ptr<CIntroduceWnd> introduction_;
};

}  // namespace tavrix
