// Gets the colour of any point of the screen: where the user clicks next.
#pragma once

#include "platform/classes/controls.h"

namespace controls {

// Belongs to a dialog with a pipette button. While picking, the dialog has captured the mouse: its OnLButtonUp calls
// GetColour and then ReleaseCapture.
class CPipette {
 public:
  static constexpr int kButton = 8059;

  void Attach(CWnd* dialog);  // call it when the dialog has its button
  void Start();
  bool IsPicking() const { return picking_; }
  static COLORREF GetColour();  // of the point under the mouse; CLR_INVALID: none
  void OnCaptureChanged();      // ends picking, also when another window has captured the mouse

 private:
  void SetPicking(bool on);

  CWnd* dialog_ = nullptr;
  CBitmap picture_;
  HCURSOR formerCursor_ = nullptr;
  bool picking_ = false;
};

}  // namespace controls
