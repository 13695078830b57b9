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
  CRect Way() const;  // what is done of it

  int position_ = 0;
};

const bool registered = Register<ProgressBar>(PROGRESS_CLASS);

LRESULT ProgressBar::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_CREATE:
      TakeFrame();  // it has one of its own
      return 0;
    case PBM_SETPOS: {
      const CRect way = Way();
      const int former = std::exchange(position_, static_cast<int>(wParam));
      if (Way() == way) return former;
      Repaint();
      UpdateWindow(window);  // at once: a thread that shows its progress may keep the one with the windows waiting
      return former;
    }
    default:
      return Control::Handle(message, wParam, lParam);
  }
}

// In the middle of a higher control.
CRect ProgressBar::Track() const {
  CRect track = Client();
  track.DeflateRect(0, std::max(0, (track.Height() - kHeight) / 2));
  return track;
}

CRect ProgressBar::Way() const {
  CRect way = Track();
  way.DeflateRect(kInset, kInset);
  way.right = way.left + way.Width() * std::clamp(position_, 0, 100) / 100;
  return way;
}

void ProgressBar::Paint(HDC dc) {
  const CRect track = Track(), way = Way();
  look::Draw(dc, track, {look::kSoft, look::kLine, track.Height() / 2.0});
  look::Draw(dc, way, {look::kAccent, CLR_INVALID, way.Height() / 2.0, 0, look::kAccentHover});
}

}  // namespace
