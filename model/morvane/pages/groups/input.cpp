#include "model/morvane/pages/groups/input.h"

#include <algorithm>

#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CInputBoxDialerDlg, CItemPage)

BOOL CInputBoxDialerDlg::OnInitDialog() {
  CItemPage::OnInitDialog();
  const auto bar = CScreenManager::LoadControl(GetScreenId(), L"DATE_TIME_BAR");
  const auto hasText = [&bar](const wchar_t* id) {
    return bar && std::any_of(bar->strings.begin(), bar->strings.end(),
                              [id](const CString_List& text) { return text.id.CompareNoCase(id) == 0; });
  };
  if (!bar) HideRow(L"datetime_bar_background_color");
  if (!hasText(L"date")) HideRow(L"datetime_bar_date_text_color");
  if (!hasText(L"time")) HideRow(L"datetime_bar_time_text_color");
  return TRUE;
}

}  // namespace morvane
