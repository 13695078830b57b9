/*
 * Stacks a strip of tabs on a sheet of pages and hands each change of size down: the dialog gives
 * the sheet all but the strip's height, and the sheet gives its pages all it has. A newly selected
 * tab arrives as a message and leaves through NotifyCurrentScreen.
 */
#include "model/morvane/pages/dialogs/category_dialog_base.h"

#include "controls/base/look_config.h"
#include "controls/base/messages.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CSubTabView, CVQTabSheet)
  ON_WM_SIZE()
END_MESSAGE_MAP()

void CSubTabView::CreatePages() {
  for (const Page& page : pages_) page.dialog->Create(page.number, this);
  SetRect();
}

void CSubTabView::OnSize(UINT type, int cx, int cy) {
  CVQTabSheet::OnSize(type, cx, cy);
  // Hidden pages are resized too, so each already fits when its tab is chosen.
  for (CWnd* page = GetTopWindow(); page; page = page->GetNextWindow())
    page->SetWindowPos(nullptr, 0, 0, cx, cy, SWP_NOZORDER | SWP_NOACTIVATE);
}

IMPLEMENT_DYNAMIC(CCategoryDialogBase, CAnchorDialog)

BEGIN_MESSAGE_MAP(CCategoryDialogBase, CAnchorDialog)
  ON_WM_SIZE()
  ON_MESSAGE(WM_CTRL_SELCHANGE, &CCategoryDialogBase::OnSelectedChanged)
END_MESSAGE_MAP()

COLORREF CCategoryDialogBase::GetBackgroundColor() const {
  return controls::ParseRGBString(controls::CConfigParser::GetThemePtr()->GetTabDlgInfo().strBackgroundColor);
}

void CCategoryDialogBase::OnSize(UINT type, int cx, int cy) {
  CAnchorDialog::OnSize(type, cx, cy);
  // WM_SIZE can arrive before the sheet has a window.
  if (m_sheet.m_hWnd)
    m_sheet.SetWindowPos(nullptr, 0, kTabsHeight, cx, cy - kTabsHeight, SWP_NOZORDER | SWP_NOACTIVATE);
}

LRESULT CCategoryDialogBase::OnSelectedChanged(WPARAM index, LPARAM) {
  NotifyCurrentScreen(static_cast<int>(index));
  return 0;
}

}  // namespace morvane
