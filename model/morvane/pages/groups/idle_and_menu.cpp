#include "model/morvane/pages/groups/idle_and_menu.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CMainMenuMatrixDlg, CItemPage)

int CMainMenuMatrixDlg::GetControlType(const PageRow& row) const {
  const bool isLandscape = GetPreviewSwitches().MainMenuLandscape == 1;
  return row.controlType == ControlType::MATRIX_MENU && isLandscape ? ControlType::LAND_MAIN_MENU : row.controlType;
}

IMPLEMENT_DYNCREATE(CTabIdleScreenDigitalDlg, CItemPage)

namespace {
constexpr wchar_t kBorder[] = L"idle_scr_time_border_color", kNoBorder[] = L"0,0,255";
constexpr int kTick = 1503, kBorderValue = 1027, kBorderReset = 6007;
}  // namespace

BOOL CTabIdleScreenDigitalDlg::OnInitDialog() {
  CItemPage::OnInitDialog();
  m_tick.CreateFromDlgItem(kTick, this);
  m_color = GetBorder();
  ShowBorder();
  return TRUE;
}

CString CTabIdleScreenDigitalDlg::GetBorder() const {
  for (const CControlDetails& item : GetSection(Section::IdleScreen))
    if (const auto* color = item.GetValue<CColor>(); color && item.name == kBorder) return color->m_strValue;
  return {};
}

void CTabIdleScreenDigitalDlg::ShowBorder() {
  const bool hasBorder = GetBorder() != kNoBorder;
  m_tick.SetOn(hasBorder);
  static_cast<ItemField*>(GetControlByKey(kBorder, ValuePart::kFillColor))->SetUsable(hasBorder);
}

BOOL CTabIdleScreenDigitalDlg::OnCommand(WPARAM wParam, LPARAM lParam) {
  const BOOL isDone = CItemPage::OnCommand(wParam, lParam);  // ticks the box, too
  const int id = LOWORD(wParam);
  if (id == kTick) SwitchBorder();
  if (id == kBorderValue) m_color = GetBorder();
  if (id == kBorderReset) ShowBorder();
  return isDone;
}

void CTabIdleScreenDigitalDlg::SwitchBorder() {
  const bool hasBorder = m_tick.GetCheck() != 0;
  static_cast<ItemField*>(GetControlByKey(kBorder, ValuePart::kFillColor))->SetUsable(hasBorder);
  if (!m_pThemeManager || (hasBorder && m_color == kNoBorder)) return;
  ThemeItems items = GetSection(Section::IdleScreen);
  WriteItemValue(items, kBorder, hasBorder ? m_color : CString(kNoBorder), ValuePart::kFillColor);
  m_pThemeManager->UpdateItems(Section::IdleScreen, items);
  NotifyPreview();
}

}  // namespace morvane
