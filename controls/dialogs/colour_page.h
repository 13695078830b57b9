// The picker's page for colours: swatches, a spectrum, numbers, and any point of the screen.
#pragma once

#include "controls/dialogs/colour_popup.h"
#include "controls/dialogs/colour_spectrum.h"
#include "controls/dialogs/pipette.h"
#include "platform/classes/dialog.h"

namespace controls {

// The phone leaves out what has this colour.
bool IsSystemTransparentColor(COLORREF colour);
bool WarnIfSystemTransparentColor(COLORREF colour);  // true: it is that colour, and the user was told

// Tells its parent of each change with WM_PICKER_COLOR_CHANGE, and of the end with WM_PICKER_SELOK or
// WM_PICKER_SELCANCEL.
class CTabCustom : public CDialog {
 public:
  CTabCustom(COLORREF colour, bool allowTransparent) : colour_(colour), allowTransparent_(allowTransparent) {}
  BOOL Create(CWnd* picker);
  BOOL PreTranslateMessage(MSG* message) override;

 private:
  void DoDataExchange(CDataExchange* exchange) override;
  BOOL OnInitDialog() override;
  void OnOK() override;
  void OnCancel() override;

  afx_msg LRESULT OnSpectrumChange(WPARAM colour, LPARAM);
  afx_msg LRESULT OnGridPick(WPARAM colour, LPARAM);
  afx_msg void OnRedGreenBlue(UINT id);
  afx_msg void OnHueSaturationLuminosity(UINT id);
  afx_msg void OnAddCustom();
  afx_msg void OnFieldLeft(UINT id);
  afx_msg void OnPickFromScreen() { pipette_.Start(); }
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnCaptureChanged(CWnd*) { pipette_.OnCaptureChanged(); }
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

  int ReadNumber(int id);  // corrects what cannot be, and says why
  void ShowNumbers();
  CRect PreviewPlace() const;
  void SetColour(COLORREF colour);  // everywhere
  void NotifyParent();

  COLORREF colour_;
  const bool allowTransparent_;
  CColourPopup basic_, custom_;
  CXColorSpectrumCtrl spectrum_;
  CPipette pipette_;
  bool ready_ = false;  // typed numbers count
};

}  // namespace controls
