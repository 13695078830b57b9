#include "model/morvane/pages/widgets/about_dialog.h"

#include "model/morvane/shell/module.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {
enum : UINT { kTemplate = 1200, kIcon = 1043, kProduct = 1641, kNotice = 1642 };
enum : UINT { kTitleText = 32790, kProductText = 164, kNoticeText = 165 };
}  // namespace

BEGIN_MESSAGE_MAP(CAboutDlg, CTitledDialog)
  ON_WM_PAINT()
END_MESSAGE_MAP()

CAboutDlg::CAboutDlg(CWnd* parent) : CTitledDialog(kTemplate, parent) {}

BOOL CAboutDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  SetWindowText(LoadResString(kTitleText));
  SetDlgItemText(kProduct, LoadResString(kProductText));
  SetDlgItemText(kNotice, LoadResString(kNoticeText));
  return TRUE;
}

void CAboutDlg::OnPaint() {
  CPaintDC dc(this);
  LoadModulePicture(kIcon).Draw(dc, 20, 56, 48, 48);
}

}  // namespace morvane
