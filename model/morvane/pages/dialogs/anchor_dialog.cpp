/*
 * Keeps a dialog's controls at a fixed distance from chosen edges while it is resized, and paints
 * its background in the theme's colour. OnInitDialog measures the anchored controls once. OnSize
 * then works from these first positions, so errors don't add up over many changes of size.
 */
#include "model/morvane/pages/dialogs/anchor_dialog.h"

#include "controls/base/look_config.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CAnchorDialog, CDialog)

BEGIN_MESSAGE_MAP(CAnchorDialog, CDialog)
  ON_WM_SIZE()
  ON_WM_CTLCOLOR()
  ON_WM_LBUTTONDOWN()
END_MESSAGE_MAP()

void CAnchorDialog::AddAnchor(int id, int edges) {
  // A second call for the same control replaces its edges.
  std::erase_if(m_anchors, [id](const Anchor& anchor) { return anchor.id == id; });
  m_anchors.push_back({id, edges});
}

BOOL CAnchorDialog::OnInitDialog() {
  if (!CDialog::OnInitDialog()) return FALSE;
  CRect client;
  GetClientRect(client);
  m_measured = client.Size();
  for (Anchor& anchor : m_anchors) {
    const CWnd* const control = GetDlgItem(anchor.id);
    anchor.rect.reset();
    if (!control) continue;
    control->GetWindowRect(anchor.rect.emplace());
    ScreenToClient(*anchor.rect);
  }
  m_isMeasured = true;
  return TRUE;
}

void CAnchorDialog::OnSize(UINT type, int cx, int cy) {
  CDialog::OnSize(type, cx, cy);
  // Sizes can arrive before OnInitDialog has measured anything.
  if (!m_isMeasured) return;
  const int wider = cx - m_measured.cx, higher = cy - m_measured.cy;
  for (const auto& [id, edges, measured] : m_anchors) {
    CWnd* const control = GetDlgItem(id);
    if (!control || !measured || edges == (kTop | kLeft)) continue;
    CRect rect = *measured;
    // If the dialog gets 100 pixels wider, a control with only kRight moves by 100, and one with
    // kLeft and kRight grows by 100.
    if (!(edges & kLeft)) rect.left += wider;
    if (!(edges & kLeft) || edges & kRight) rect.right += wider;
    if (!(edges & kTop)) rect.top += higher;
    if (!(edges & kTop) || edges & kBottom) rect.bottom += higher;
    control->SetWindowPos(nullptr, rect.left, rect.top, rect.Width(), rect.Height(), SWP_NOZORDER | SWP_NOACTIVATE);
  }
}

COLORREF CAnchorDialog::GetBackgroundColor() const {
  return controls::ParseRGBString(controls::CConfigParser::GetThemePtr()->GetBaseDlgInfo().strBackgroundColor);
}

HBRUSH CAnchorDialog::OnCtlColor(CDC* dc, CWnd* control, UINT kind) {
  const HBRUSH usual = CDialog::OnCtlColor(dc, control, kind);
  // The kinds are numbered in the order of the messages, starting at WM_CTLCOLORMSGBOX.
  const UINT message = kind + WM_CTLCOLORMSGBOX;
  if (message != WM_CTLCOLORDLG && message != WM_CTLCOLORSTATIC && message != WM_CTLCOLORBTN) return usual;
  // Windows uses the brush after the return, so it is a member.
  if (const COLORREF color = GetBackgroundColor(); color != m_brushColor) {
    m_brush.DeleteObject();
    m_brush.CreateSolidBrush(color);
    m_brushColor = color;
  }
  dc->SetBkMode(TRANSPARENT);
  return m_brush;
}

void CAnchorDialog::OnLButtonDown(UINT flags, CPoint point) {
  SetFocus();
  CDialog::OnLButtonDown(flags, point);
}

}  // namespace morvane
