// The picker's page for colours: the user clicks a swatch, the spectrum or any point of the screen, or types numbers.
#pragma once

#include "controls/dialogs/colour_popup.h"
#include "controls/dialogs/colour_spectrum.h"
#include "controls/dialogs/pipette.h"
#include "platform/classes/dialog.h"

namespace controls {

// Whether phones treat `colour` as transparent.
bool IsSystemTransparentColor(COLORREF colour);
bool WarnIfSystemTransparentColor(COLORREF colour);  // the same; also shows a warning if true

// Notifies its parent of each change with WM_PICKER_COLOR_CHANGE, and at the end with WM_PICKER_SELOK or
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

  int ReadNumber(int id);  // replaces invalid text in the field, and explains that in a balloon
  void ShowNumbers();
  CRect PreviewPlace() const;
  void SetColour(COLORREF colour);  // in the fields and the spectrum, and notifies the parent
  void NotifyParent();

  COLORREF colour_;
  const bool allowTransparent_;
  CColourPopup basic_, custom_;
  CXColorSpectrumCtrl spectrum_;
  CPipette pipette_;
  bool ready_ = false;  // false while the page itself fills the fields: EN_CHANGE is then ignored
};

}  // namespace controls
