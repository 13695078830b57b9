// The system's colour dialog with a pipette. It refuses the colour that phones treat as transparent.
#pragma once

#include "controls/dialogs/pipette.h"
#include "platform/classes/color_dialog.h"

namespace controls {

class CMyColorDialogInDll : public CColorDialog {
 public:
  // The owner gets WM_PICKER_COLOR_CHANGE for each change; lParam: the colour.
  CMyColorDialogInDll(COLORREF initial, DWORD flags, CWnd* owner);

 protected:
  COLORREF GetCurrentColor() const;  // from the fields for red, green and blue

  BOOL OnInitDialog() override;
  void OnOK() override;
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnLColorButtonUp() { pipette_.Start(); }
  afx_msg void OnCaptureChanged(CWnd*) { pipette_.OnCaptureChanged(); }
  DECLARE_MESSAGE_MAP()

 private:
  void PickFromScreen();
  void NotifyOwner(COLORREF colour);

  CWnd* const owner_;
  COLORREF reported_;
  CButton button_;
  CPipette pipette_;
};

}  // namespace controls
