// Takes the colour of any point of the screen: of the next click, wherever it falls.
#pragma once

#include "platform/classes/controls.h"

namespace controls {

// Lives in a dialog with a button for it, which gets the mouse meanwhile: its OnLButtonUp asks for the colour, and then
// releases the capture.
class CPipette {
 public:
  static constexpr int kButton = 8059;

  void Attach(CWnd* dialog);  // the button is there
  void Start();
  bool IsPicking() const { return picking_; }
  static COLORREF GetColour();  // below the mouse; CLR_INVALID: none
  void OnCaptureChanged();      // the end, also when something else took the mouse

 private:
  void SetPicking(bool on);

  CWnd* dialog_ = nullptr;
  CBitmap picture_;
  HCURSOR formerCursor_ = nullptr;
  bool picking_ = false;
};

}  // namespace controls
