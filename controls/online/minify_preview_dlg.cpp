#include "controls/online/minify_preview_dlg.h"

#include <algorithm>

#include "companions/skarda/skarda.h"
#include "controls/base/library.h"
#include "controls/base/skin.h"
#include "controls/online/picture_saver.h"
#include "platform/classes/app.h"
#include "platform/picture/orientation.h"

namespace controls {

namespace {
constexpr UINT kTemplate = 32775, kPicture = 6677;
}

BEGIN_MESSAGE_MAP(CMinifyPreviewDlg, CDialog)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CMinifyPreviewDlg::OnDirectUINotify)
END_MESSAGE_MAP()

CRect GetViewRect(CSize client, CSize picture) {
  constexpr int kMinTop = 30;
  const int64_t width = picture.cx, height = picture.cy, roomX = client.cx - 40, roomY = client.cy - 90;
  CSize size = picture;
  if (width > roomX && (height <= roomY || height * roomX <= width * roomY))
    size = CSize(static_cast<int>(roomX), static_cast<int>(height * roomX / width));
  else if (height > roomY)
    size = CSize(static_cast<int>(width * roomY / height), static_cast<int>(roomY));
  return {CPoint((client.cx - size.cx) / 2, std::max(kMinTop, int{client.cy - size.cy} / 2)), size};
}

CMinifyPreviewDlg::CMinifyPreviewDlg(const CString& file, CWnd* parent) : CDialog(kTemplate, parent), file_(file) {}

bool CMinifyPreviewDlg::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), dialog);
}

BOOL CMinifyPreviewDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"Minify_Preview_Window")) return EndDialog(-1), FALSE;
  if (const SharedPixels pixels = GetUprightPicture(file_)) {
    CRect client;
    GetClientRect(&client);
    CRect place = GetViewRect(client.Size(), {pixels->width, pixels->height});
    picture_.Create(L"", WS_CHILD | WS_VISIBLE, place, this, kPicture);
    if (picture_.LoadPictureFile(file_)) picture_.ShowPicture();
    place.InflateRect(2, 2);
    SetPluginRect(GetPluginByName(m_hWnd, L"Minify_Preview_border_layout"), place);
  }
  CenterWindow(AfxGetMainWnd());
  return TRUE;
}

BOOL CMinifyPreviewDlg::PreTranslateMessage(MSG* message) {
  if (message->message == WM_KEYDOWN && message->wParam == VK_RETURN) return TRUE;
  return CDialog::PreTranslateMessage(message);
}

LRESULT CMinifyPreviewDlg::OnDirectUINotify(WPARAM element, LPARAM event) {
  if (reinterpret_cast<const duNotification*>(event)->code != DU_CLICK) return 0;
  const CString name = GetPluginName(reinterpret_cast<duPlugin*>(element));
  if (name == L"Minify_Preview_Wnd_Close_Button") PostMessage(WM_CLOSE);
  if (name == L"Minify_Preview_Wnd_Save_Button") SaveImageExternal(file_, this);
  return 0;
}

}  // namespace controls
