// The picture editor's zoom: a slider, and above its thumb the percentage while it moves. The parent hears of it with
// WM_IMAGE_EDIT_ZOOM_SLIDER.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/wnd.h"

namespace controls {

class CZoomWnd : public CWnd {
  DECLARE_DYNAMIC(CZoomWnd)

 public:
  void SetPercent(int percent);                       // tells nobody
  void GetSliderRange(float* min, float* max) const;  // as factors: 1 is 100 %

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  static constexpr int kMinPercent = 10;  // percent, where the slider begins

  LRESULT OnSliderZoomChange(duPlugin*, uintptr_t position, uintptr_t);
  LRESULT OnSliderUp(duPlugin*, uintptr_t position, uintptr_t);
  void ShowLabel(int percent);
  void NotifyParent(int percent, bool released);

  duPlugin *slider_ = nullptr, *label_ = nullptr;
};

}  // namespace controls
