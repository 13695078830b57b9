/*
 * Ties a page to the theme it edits and to the window that shows the phone. Painting and
 * NotifyPreview both run LoadSections, which is how the controls catch up with the theme. Messages
 * to the preview carry the address of the page's screen id, and colour samples and highlights
 * reach the derived page through virtual functions. Attach sets the members that the rest relies
 * on, so it comes first.
 */
#include "model/morvane/pages/dialogs/base_dialog.h"

#include "controls/base/messages.h"
#include "model/morvane/pages/dialogs/dialog_controls_map.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CBaseDialog, CScrollDialog)

BEGIN_MESSAGE_MAP(CBaseDialog, CScrollDialog)
  ON_WM_PAINT()
  ON_MESSAGE(WM_PICKER_COLOR_CHANGE, &CBaseDialog::OnColorChange)
END_MESSAGE_MAP()

void CBaseDialog::Attach(const CString& screenId, CVQThemeManager* manager, CWnd* preview) {
  m_csScreenId = screenId, m_pThemeManager = manager, m_preview = preview;
}

BOOL CBaseDialog::OnInitDialog() {
  CScrollDialog::OnInitDialog();
  CenterWindow();
  return TRUE;
}

BOOL CBaseDialog::PreTranslateMessage(MSG* message) {
  const bool closes = message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE);
  return closes || CScrollDialog::PreTranslateMessage(message);
}

ThemeItems CBaseDialog::GetItems(const CString& category) const {
  return m_pThemeManager ? m_pThemeManager->GetControlDetails(category) : ThemeItems();
}

void CBaseDialog::OnPaint() {
  // Nothing is drawn with it, but its constructor validates the window. Without it Windows would
  // send WM_PAINT again and again.
  CPaintDC dc(this);
  LoadSections();
}

void CBaseDialog::NotifyPreview() {
  if (!m_preview) return;
  LoadSections();
  SendToPreview(WM_REFRESH_SCREEN_PREVIEW);
}

void CBaseDialog::SendToPreview(UINT message, LPARAM lParam) {
  if (m_preview) m_preview->SendMessage(message, reinterpret_cast<WPARAM>(&m_csScreenId), lParam);
}

// Only the low byte of isactive counts: "128" is 0x80 and disables the button, "129" is 0x81 and
// hides picture and caption. On-demand pictures lose their button only if the low four bits are
// zero.
void CBaseDialog::ApplyScreenEditRules() {
  enum { kFixed = 0x80, kHidden = 0x81 };
  const auto find = [this](const CString& key) {
    const int id = CDialogControlsMap::GetControlId(m_csScreenId, key);
    return id ? GetDlgItem(id) : nullptr;
  };
  const auto hide = [&find](const CString& id) {
    for (CWnd* const control : {find(id + L"_STRING"), find(id)})
      if (control) control->ShowWindow(SW_HIDE);
  };
  const CScreen screen = CScreenManager::LoadScreenDetails(m_csScreenId);
  if (screen.customize == L"0") hide(screen.backgroundid);
  for (const CControlSet& set : screen.controlSets) {
    for (const CControl& control : set.controlList) {
      for (const VqCompImage& image : control.images) {
        if (image.isactive.IsEmpty()) continue;
        const int rule = _wtoi(image.isactive) & 0xFF;
        const bool isOnDemand = !(rule & 0xF) && image.loadtype.CompareNoCase(L"ONDEMAND") == 0;
        CWnd* const button = rule == kFixed || isOnDemand ? find(image.imageid + L"_BUTTON") : nullptr;
        if (button) button->EnableWindow(FALSE);
        if (rule == kHidden) hide(image.imageid);
      }
    }
  }
}

LRESULT CBaseDialog::OnColorChange(WPARAM, LPARAM color) {
  RedrawSample(static_cast<COLORREF>(color));
  return 0;
}

void CBaseDialog::HighlightItemAtPoint(CPoint screen) {
  const bool isNothing = screen == CPoint();
  if (isNothing && !m_hasHighlight) return;
  m_hasHighlight = !isNothing;
  // Cleared before the page looks for a new match, so a point that matches nothing leaves no mark
  // of the previous row.
  SetSelectedControlType(0);
  SetSelectedItemName(L"");
  SetSelectedImageIndex(-1);
  if (m_hasHighlight) HighlightAtPoint(screen);
  SendToPreview(WM_SWITCH_PREVIEW_SCREEN);  // the other screens look as before
}

}  // namespace morvane
