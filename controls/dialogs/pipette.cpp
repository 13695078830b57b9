/*
 * Takes a colour from the screen: Start captures the mouse for the dialog, and the loss of that
 * capture ends picking and undoes what Start changed.
 */
#include "controls/dialogs/pipette.h"

#include "controls/base/skin.h"
#include "controls/dialogs/transparent_parent_dlg.h"

namespace controls {

void CPipette::Attach(CWnd* dialog) {
  dialog_ = dialog;
  const CResourceHandle skin;
  if (picture_.LoadBitmap(7152)) static_cast<CButton*>(dialog->GetDlgItem(kButton))->SetBitmap(picture_);
}

// While picking, the shade is off, so that the main window shows its true colours.
void CPipette::SetPicking(bool on) {
  picking_ = on;
  dialog_->GetDlgItem(kButton)->EnableWindow(!on);
  for (CWnd* window = dialog_; window; window = window->GetParent())
    if (auto* shade = dynamic_cast<CTransparentParentDlg*>(window)) shade->SetDark(!on);
}

void CPipette::Start() {
  constexpr UINT kPipette = 7862;
  SetPicking(true);
  dialog_->SetCapture();
  formerCursor_ = ::SetCursor(::LoadCursor(CResourceHandle::GetResourceHandler(), MAKEINTRESOURCE(kPipette)));
}

COLORREF CPipette::GetColour() {
  POINT at;
  GetCursorPos(&at);
  // The device context of a null window covers the whole screen, so the cursor's screen
  // coordinates fit as they are.
  return CClientDC(HWND()).GetPixel(at);
}

void CPipette::OnCaptureChanged() {
  // The capture may change without Start, and then there is no former cursor to restore.
  if (!picking_) return;
  SetPicking(false);
  ::SetCursor(formerCursor_);
}

}  // namespace controls
