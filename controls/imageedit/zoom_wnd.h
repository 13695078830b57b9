// The picture editor's zoom slider. While it moves, it shows the percentage above its thumb. Notifies its parent with
// WM_IMAGE_EDIT_ZOOM_SLIDER.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/wnd.h"

namespace controls {

class CZoomWnd : public CWnd {
  DECLARE_DYNAMIC(CZoomWnd)

 public:
  void SetPercent(int percent);                       // does not notify the parent
  void GetSliderRange(float* min, float* max) const;  // as factors: 1 is 100 %

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  static constexpr int kMinPercent = 10;  // the zoom at the left end

  LRESULT OnSliderZoomChange(duPlugin*, uintptr_t position, uintptr_t);
  LRESULT OnSliderUp(duPlugin*, uintptr_t position, uintptr_t);
  void ShowLabel(int percent);
  void NotifyParent(int percent, bool released);

  duPlugin *slider_ = nullptr, *label_ = nullptr;
};

}  // namespace controls
