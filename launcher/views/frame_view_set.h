// What the main window shows below its buttons: the editor, or, without any phone model, what leads to one.
#pragma once

#include <memory>

#include "launcher/views/introduce_wnd.h"

namespace tavrix {

class FrameViewSet {
 public:
  explicit FrameViewSet(CWnd& frame) : frame_(frame) {}

  // The editor when a model is installed, else the introduction, else the module manager: that is asked for with
  // WM_OPEN_MODULE_MANAGER.
  void ShowNextView();
  void Hide() { introduction_.reset(); }  // something else takes the place
  void OnModuleManagerClosed();           // with no model yet, the introduction goes on at its third page
  void Place();                           // in the middle of the main window

 private:
  CPoint GetIntroductionCorner() const;

  CWnd& frame_;
  std::unique_ptr<CIntroduceWnd> introduction_;
};

}  // namespace tavrix
