// Where the gallery shows dialogs.
#pragma once

#include "controls/testing/gallery.h"
#include "platform/classes/app.h"

namespace controls {

// The main window stands so that dialogs in its middle are on a test's small screen as a whole.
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
