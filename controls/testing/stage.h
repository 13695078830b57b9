// Moves the gallery's main window, so that dialogs fit on the screen.
#pragma once

#include "controls/testing/gallery.h"
#include "platform/classes/app.h"

namespace controls {

// Dialogs open in the middle of the main window; the screen of a test is small.
class Stage {
 public:
  explicit Stage(Gallery& gallery) : main_(gallery.host()) {
    app_.m_pMainWnd = &main_;
    main_.GetWindowRect(place_);
    main_.MoveWindow(place_ + CPoint(-place_.left - 115, 20 - place_.top));
  }
  ~Stage() { main_.MoveWindow(place_); }

 private:
  CWnd& main_;
  CWinApp app_;
  CRect place_;
};

}  // namespace controls
