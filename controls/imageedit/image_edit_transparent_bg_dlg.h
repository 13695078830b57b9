// Opens the picture editor over the darkened main window:
//
//   CImageEditTransparentBgDlg backdrop(nullptr);
//   backdrop.SetImageEditDlg(nullptr, picture, filter, requiredSize, previewSize, maxFileSize);
//   backdrop.GetImageEditDlg()->SetRedrawScreemFunction(this, Redraw);
//   if (backdrop.DoModal() == IDOK) Use(backdrop.GetImageEditDlg()->GetImagePath());
#pragma once

#include <memory>

#include "controls/dialogs/transparent_parent_dlg.h"
#include "controls/imageedit/image_edit_dlg.h"

namespace controls {

class CImageEditTransparentBgDlg : public CTransparentParentDlg {
  DECLARE_DYNAMIC(CImageEditTransparentBgDlg)

 public:
  explicit CImageEditTransparentBgDlg(CWnd* parent) : CTransparentParentDlg(0u, parent) {}

  void SetImageEditDlg(CWnd* parent, const CString& sourcePath, const CString& openFilter, CSize requiredSize,
                       CSize previewSize, int maxFileSize);
  void SetImageEditDlg(std::unique_ptr<CImageEditDlg> editor) { editor_ = std::move(editor); }
  CImageEditDlg* GetImageEditDlg() const { return editor_.get(); }

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override {}  // Enter

 private:
  CWnd* GetHosted() override { return editor_.get(); }

  std::unique_ptr<CImageEditDlg> editor_;
};

}  // namespace controls
