#include "model/morvane/pages/groups/main_menu.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CMainMenuMatrixDlg, CItemPage)

int CMainMenuMatrixDlg::GetControlType(const PageRow& row) const {
  const bool isLandscape = GetPreviewSwitches().MainMenuLandscape == 1;
  return row.controlType == ControlType::MATRIX_MENU && isLandscape ? ControlType::LAND_MAIN_MENU : row.controlType;
}

}  // namespace morvane
