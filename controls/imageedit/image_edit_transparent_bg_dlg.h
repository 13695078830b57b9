// Opens the picture editor over the darkened main window:
//
//   CImageEditTransparentBgDlg shade(nullptr);
//   shade.SetImageEditDlg(nullptr, picture, filter, requiredSize, previewSize, maxFileSize);
//   shade.GetImageEditDlg()->SetRedrawScreemFunction(this, Redraw);
//   if (shade.DoModal() == IDOK) Use(shade.GetImageEditDlg()->GetImagePath());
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
  void OnOK() override {}  // Enter does nothing

 private:
  CWnd* GetWindowOnShade() override { return editor_.get(); }

  std::unique_ptr<CImageEditDlg> editor_;
};

}  // namespace controls
