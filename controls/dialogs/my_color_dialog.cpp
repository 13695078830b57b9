/*
 * Adds a pipette and a check for the phone's transparent colour to the system's colour dialog. A
 * mouse release either completes a pick from the screen or goes to the system's dialog, whose
 * fields are then read. Both ways end in one notification, which remembers the reported colour so
 * that the owner is not told the same one twice in a row by plain clicks.
 */
#include "controls/dialogs/my_color_dialog.h"

#include "controls/base/messages.h"
#include "controls/dialogs/colour_page.h"

namespace controls {

BEGIN_MESSAGE_MAP(CMyColorDialogInDll, CColorDialog)
  ON_WM_LBUTTONUP()
  ON_WM_CAPTURECHANGED()
  ON_BN_CLICKED(CPipette::kButton, &CMyColorDialogInDll::OnLColorButtonUp)
END_MESSAGE_MAP()

CMyColorDialogInDll::CMyColorDialogInDll(COLORREF initial, DWORD flags, CWnd* owner)
    : CColorDialog(initial, flags, owner), owner_(owner), reported_(GetColor()) {}

BOOL CMyColorDialogInDll::OnInitDialog() {
  const BOOL result = CColorDialog::OnInitDialog();
  // The button is a square at the right end of the preview, which shrinks to leave a gap of 8. A
  // preview from 0 to 100 with a height of 20 gives a button from 80 to 100 and a preview up to
  // 72.
  CRect place = preview_;
  place.left = place.right - place.Height();
  preview_.right = place.left - 8;
  button_.Create(L"", WS_CHILD | WS_VISIBLE | BS_BITMAP, place, this, CPipette::kButton);
  pipette_.Attach(this);
  return result;
}

COLORREF CMyColorDialogInDll::GetCurrentColor() const {
  const auto part = [this](UINT id) { return static_cast<BYTE>(GetDlgItemInt(static_cast<int>(id))); };
  return RGB(part(kRed), part(kGreen), part(kBlue));
}

void CMyColorDialogInDll::OnLButtonUp(UINT flags, CPoint point) {
  if (pipette_.IsPicking()) return PickFromScreen();
  // The base class has to handle the release first, so that the fields hold the new colour when
  // they are read.
  CColorDialog::OnLButtonUp(flags, point);
  const COLORREF colour = GetCurrentColor();
  if (colour != reported_ && !WarnIfSystemTransparentColor(colour)) NotifyOwner(colour);
}

// After a refused colour the user can pick again.
void CMyColorDialogInDll::PickFromScreen() {
  const COLORREF colour = CPipette::GetColour();
  if (IsSystemTransparentColor(colour)) {
    // The warning needs the mouse, so the capture goes first. Losing it also reaches the pipette
    // through OnCaptureChanged, which is why picking is started again afterwards.
    ReleaseCapture();
    WarnIfSystemTransparentColor(colour);
    return pipette_.Start();
  }
  ReleaseCapture();
  if (colour == CLR_INVALID) return;
  SetDlgItemInt(kRed, GetRValue(colour));
  SetDlgItemInt(kGreen, GetGValue(colour));
  SetDlgItemInt(kBlue, GetBValue(colour));
  NotifyOwner(colour);
}

void CMyColorDialogInDll::NotifyOwner(COLORREF colour) {
  // Set before the owner is told, also for picked colours, so that the next click compares with
  // the latest colour.
  reported_ = colour;
  if (owner_) owner_->PostMessage(WM_PICKER_COLOR_CHANGE, 0, colour);
}

void CMyColorDialogInDll::OnOK() {
  // The colour can also be typed into the fields, so it is checked again here. A refused colour
  // leaves the dialog open.
  if (!WarnIfSystemTransparentColor(GetCurrentColor())) CColorDialog::OnOK();
}

}  // namespace controls
