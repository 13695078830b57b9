/*
 * Creates and drops the introduction window by two facts read anew each time: whether the model
 * list is empty, and which page the settings name.
 */
#include "launcher/views/frame_view_set.h"

#include "launcher/base/commands.h"
#include "model/model_list.h"

namespace tavrix {
namespace {
const CSize kSmallestFrame(1031, 760);
const CPoint kIntroductionPlace(21, 88);  // in a main window of that size
}  // namespace

void FrameViewSet::ShowNextView() {
  const bool hasModel = !CModelListTable().IsEmpty();
  if (hasModel || CIntroduceWnd::ReadPageSetting() == CIntroduceWnd::kLastPage) {
    introduction_.reset();
    if (!hasModel) frame_.PostMessage(WM_OPEN_MODULE_MANAGER);
    return;
  }
  // An open introduction stays on its page.
  if (introduction_) return;
  introduction_ = std::make_unique<CIntroduceWnd>();
  introduction_->Open(&frame_, GetIntroductionCorner());
}

void FrameViewSet::OnModuleManagerClosed() {
  introduction_.reset();
  // This object has no window, so SetPage only writes the setting. With LastPage left there,
  // ShowNextView would ask for the module manager again as soon as it was closed.
  if (CModelListTable().IsEmpty()) CIntroduceWnd().SetPage(CIntroduceWnd::kSettingPage);
  ShowNextView();
}

void FrameViewSet::Place() {
  if (introduction_) introduction_->MoveWindow(CRect(GetIntroductionCorner(), CIntroduceWnd::kSize));
}

CPoint FrameViewSet::GetIntroductionCorner() const {
  CRect client;
  frame_.GetClientRect(&client);
  // A client area 1231 wide gives 21 + (1231 - 1031) / 2 = 121.
  return kIntroductionPlace +
         CPoint((client.Width() - kSmallestFrame.cx) / 2, (client.Height() - kSmallestFrame.cy) / 2);
}

}  // namespace tavrix
