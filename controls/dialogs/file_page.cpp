/*
 * Connects the file dialog inside the picker with the view that outlives it: on OK the dialog
 * first stores the choice in the view, then notifies the picker.
 */
#include "controls/dialogs/file_page.h"

#include "controls/base/messages.h"

namespace controls {

void CDlgFileBrowse::OnChildDone(int result) {
  if (result == IDOK) {
    int at = 0;
    // Tokenize returns the text before the first bar, which is the type's name without its
    // patterns.
    view_.SetFileInfo(GetPathName(), GetFilter().Tokenize(L"|", at), GetImageRequiredSize(), GetMaxImageSize());
  }
  // Posted, so the picker handles it after this method has returned.
  picker_.PostMessage(result == IDOK ? WM_FILEBROWSE_OK : WM_FILEBROWSE_CANCEL);
}

bool CShowFileView::Create(CWnd& picker, POINT at, const PictureRequest& request) {
  dialog_ = std::make_unique<CDlgFileBrowse>(request, *this, picker);
  page_ = dialog_->CreateChild(&picker, at);
  return page_;
}

void CShowFileView::SetFileInfo(const CString& path, const CString& filter, CSize requiredSize, int maxFileSize) {
  path_ = path, filter_ = filter, requiredSize_ = requiredSize, maxFileSize_ = maxFileSize;
}

}  // namespace controls
