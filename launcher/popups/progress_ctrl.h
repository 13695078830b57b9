// Shows the progress of a download: a bar, bytes and percentage, and a button that pauses it.
#pragma once

#include <atomic>

#include "controls/base/zolt_wnd.h"
#include "controls/widgets/image_button.h"

namespace tavrix {

enum ProgressMessage : UINT {
  WM_PROGRESS_PAUSE = WM_USER + 0x0F,  // sent to the parent after a click on the button
  WM_PROGRESS_RESUME = WM_USER + 0x10,
};

// Always 422 x 69 pixels, with a transparent background.
class CZoltProgressCtrl : public controls::CZoltWnd {
 public:
  enum State { kRunning, kPaused, kWithoutButtons };

  void SetTotal(uint64_t bytes) { total_ = bytes; }  // from any thread
  void SetPos(int percent);
  void SetState(State state);
  CString SizeText() const;  // received and total size: "512.00Kb/1024.00Kb"

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnPauseButton();
  afx_msg void OnContinueButton();
  DECLARE_MESSAGE_MAP()

 private:
  void DrawBar(CDC* dc, const CRect& bar) const;

  std::atomic<uint64_t> total_ = 0;
  int percent_ = 0;
  State state_ = kRunning;
  controls::CImageButton pause_, continue_;
};

}  // namespace tavrix
