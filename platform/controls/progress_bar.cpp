#include "platform/controls/progress_bar.h"

#include <algorithm>

#include "platform/controls/control.h"

using namespace standard;

namespace {

constexpr int kHeight = 12, kInset = 2;

class ProgressBar final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  void Paint(HDC dc) override;
  CRect Track() const;
  CRect FilledPart() const;  // the part of the track that shows the progress

  int position_ = 0;
};

const bool registered = Register<ProgressBar>(PROGRESS_CLASS);

LRESULT ProgressBar::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_CREATE:
      UseOwnFrame();  // without the window's border, since the track has one
      return 0;
    case PBM_SETPOS: {
      const CRect filled = FilledPart();
      const int former = std::exchange(position_, static_cast<int>(wParam));
      if (FilledPart() == filled) return former;
      Repaint();
      UpdateWindow(window);  // now: the UI thread may be waiting for the worker whose progress this is
      return former;
    }
    default:
      return Control::Handle(message, wParam, lParam);
  }
}

// The track lies in the middle if the control is higher.
CRect ProgressBar::Track() const {
  CRect track = Client();
  track.DeflateRect(0, std::max(0, (track.Height() - kHeight) / 2));
  return track;
}

CRect ProgressBar::FilledPart() const {
  CRect filled = Track();
  filled.DeflateRect(kInset, kInset);
  filled.right = filled.left + filled.Width() * std::clamp(position_, 0, 100) / 100;
  return filled;
}

void ProgressBar::Paint(HDC dc) {
  const CRect track = Track(), filled = FilledPart();
  look::Draw(dc, track, {look::kSoft, look::kLine, track.Height() / 2.0});
  look::Draw(dc, filled, {look::kAccent, CLR_INVALID, filled.Height() / 2.0, 0, look::kAccentHover});
}

}  // namespace
