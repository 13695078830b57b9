/*
 * Creates the picture editor as soon as its shade dialog starts; an editor must be set before
 * that.
 */
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"

namespace controls {

IMPLEMENT_DYNAMIC(CImageEditTransparentBgDlg, CTransparentParentDlg)

void CImageEditTransparentBgDlg::SetImageEditDlg(CWnd* parent, const CString& sourcePath, const CString& openFilter,
                                                 CSize requiredSize, CSize previewSize, int maxFileSize) {
  editor_ = std::make_unique<CImageEditDlg>(parent, sourcePath, openFilter, requiredSize, previewSize, maxFileSize);
}

BOOL CImageEditTransparentBgDlg::OnInitDialog() {
  CTransparentParentDlg::OnInitDialog();
  // Without an editor the shade would stay empty, so it closes as cancelled.
  if (!editor_->CreateIn(this)) EndDialog(IDCANCEL);
  return FALSE;
}

}  // namespace controls
