#include "launcher/account/upload_check_dlg.h"

#include "controls/base/skin.h"
#include "controls/dialogs/zolt_message_box.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/message_box.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr int kColumnWidth = 208, kLineHeight = 27, kLinesOfColumn = 10;

bool IsComplete(const CNecessaryItemNumber& resolution) {
  return resolution.GetNecessaryItemNumber() <= 0;
}

}  // namespace

BEGIN_MESSAGE_MAP(CUploadCheckDlg, CDialog)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CUploadCheckDlg::OnDirectUiNotify)
END_MESSAGE_MAP()

CUploadCheckDlg::CUploadCheckDlg(CWnd* parent, Numbers* numbers)
    : CDialog(kUploadCheckDialog, parent), numbers_(numbers) {}

BOOL CUploadCheckDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"upload_check_window"))
    return EndDialog(IDCANCEL), FALSE;
  SetWindowText(LoadAppString(kCommandUpload));
  CenterWindow();
  const int count = numbers_ ? numbers_->GetCount() : 0;
  for (int column = 0; column < count; ++column) {
    const CNecessaryItemNumber& resolution = (*numbers_)[column];
    ShowResolution(column, resolution);
    mayUpload_ = mayUpload_ || IsComplete(resolution);
  }
  ShowPlugin(GetPluginByName(m_hWnd, L"without_theme"), count == 0);
  EnablePlugin(GetPluginByName(m_hWnd, L"upload_button"), mayUpload_);
  return TRUE;
}

// --- Columns and rows

// Shows an element of the window, moved by `offset`: the original for index 0, else a copy.
duPlugin* CUploadCheckDlg::ShowElement(const wchar_t* name, int index, CPoint offset) {
  duPlugin* const model = GetPluginByName(m_hWnd, name);
  duPlugin* const element =
      index ? Plugin_Clone(model, GetPluginByName(m_hWnd, L"upload_check_window"), nullptr, index) : model;
  SetPluginRect(element, GetPluginRect(model) + offset);
  ShowPlugin(element, true);
  return element;
}

void CUploadCheckDlg::ShowResolution(int column, const CNecessaryItemNumber& resolution) {
  const CPoint offset(column * kColumnWidth, 0);
  ShowElement(L"resolution_pane_", column, offset);
  SetPluginText(ShowElement(L"resolution_", column, offset), resolution.GetResolution());
  ShowPlugin(ShowElement(L"resolution_ok_", column, offset), IsComplete(resolution));
  TabSheetNumbers* const sheets = resolution.GetTabSheetWndNecessaryItemNumberArray();
  for (int line = 0; sheets && line < sheets->GetCount(); ++line) ShowSheet(column, line, (*sheets)[line]);
}

void CUploadCheckDlg::ShowSheet(int column, int line, const CTabSheetWndNecessaryItemNumber& sheet) {
  const int index = column * kLinesOfColumn + line, remaining = sheet.GetTabSheetWndNecessaryItemNumber();
  const CPoint offset(column * kColumnWidth, line * kLineHeight);
  CString label, count;
  label.Format(L"%d. %s:", line + 1, sheet.GetTabSheetWndItemName());
  if (remaining > 0) count.Format(L"%d", remaining);
  SetPluginText(ShowElement(L"sheetname_", index, offset), label);
  SetPluginText(ShowElement(L"sheetname_detail_head_", index, offset), count);
  duPlugin* const tail = ShowElement(L"sheetname_detail_tail_", index, offset);
  SetPluginText(tail, remaining > 0 ? L"个没有更换" : L"已完成");
  SetPluginLook(tail, remaining > 0 ? L"quiet" : L"complete");
}

// --- Clicks

LRESULT CUploadCheckDlg::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CUploadCheckDlg> answers[] = {
      {L"upload_button", DU_CLICK, &CUploadCheckDlg::OnUploadClick},
      {L"upload_check_dialog_close_button", DU_CLICK, &CUploadCheckDlg::OnCloseClick},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

void CUploadCheckDlg::OnOK() {
  if (mayUpload_) ZoltMessageBox(L"testing！", L"testing", MB_OK);
}

}  // namespace tavrix
