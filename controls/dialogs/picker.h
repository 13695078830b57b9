// Asks for a picture or a colour, over the darkened main window:
//
//   CTransparentDlg host;
//   host.SetColorDialog(colour, this, 0, true);  // or SetContainerDlg, for a picture
//   if (host.DoModal() == IDOK) Use(host.GetContainerDlgNew()->GetColor());
#pragma once

#include <memory>

#include "controls/dialogs/colour_page.h"
#include "controls/dialogs/file_page.h"
#include "controls/dialogs/transparent_parent_dlg.h"
#include "controls/widgets/image_button.h"

namespace controls {

// The picker itself: a band with a tab and a close button, and a page below it.
class CContainerDlgNew : public CDialog {
 public:
  enum Mode : UINT { kColour = 0, kFile = 1 };

  // `owner` hears of each change of the colour with WM_PICKER_COLOR_CHANGE; null: nobody does.
  CContainerDlgNew(const PictureRequest& request, CWnd* owner);
  CContainerDlgNew(COLORREF colour, CWnd* owner, bool allowTransparent);

  // After the end with IDOK
  UINT GetButtonStyle() const { return mode_ == kColour; }  // 0: a file was picked; 1: a colour
  COLORREF GetColor() const { return colour_; }
  CString GetFilePath() const { return filePage_.GetFilePath(); }
  CString GetStrFilter() const { return filePage_.GetStrFilter(); }
  CSize GetRequiredSize() const { return filePage_.GetRequiredSize(); }
  int GetMaxImageSize() const { return filePage_.GetMaxImageSize(); }

  void SetShadow(int hosted) { hosted_ = hosted != 0; }  // its parent ends with it
  BOOL CreateIn(CWnd* host);

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;

  void CreateTab();
  void CreateCloseButton();
  void ShowPage(CWnd* page);
  void End(int result);

  afx_msg void OnClose() { End(IDCANCEL); }
  afx_msg LRESULT OnSelOk(WPARAM colour, LPARAM);
  afx_msg LRESULT OnFileSelOk(WPARAM, LPARAM) { return End(IDOK), 1; }
  afx_msg LRESULT OnSelCancel(WPARAM, LPARAM) { return End(IDCANCEL), 1; }
  afx_msg LRESULT OnColorChange(WPARAM, LPARAM colour);
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()

  const Mode mode_;
  CWnd* const owner_;
  bool hosted_ = false;
  COLORREF colour_ = 0;
  const PictureRequest request_;

  CZoltButton tab_;
  CImageButton closeButton_;
  CShowFileView filePage_;
  std::unique_ptr<CTabCustom> colourPage_;
};

class CTransparentDlg : public CTransparentParentDlg {
 public:
  explicit CTransparentDlg(CWnd* parent = nullptr) : CTransparentParentDlg(0u, parent) {}

  // One of these comes before DoModal. A size or maximum (in bytes) of -1 stands for any.
  void SetContainerDlg(UINT mode, int open, const CSize& requiredSize, const int& maxFileSize, int check,
                       const wchar_t* defaultExtension, const wchar_t* fileName, DWORD flags, const wchar_t* filter,
                       CWnd* owner, bool allowTransparent);
  void SetColorDialog(COLORREF colour, CWnd* owner, UINT mode, bool allowTransparent);
  CContainerDlgNew* GetContainerDlgNew() const { return picker_.get(); }

 private:
  CWnd* GetHosted() override { return picker_.get(); }
  BOOL OnInitDialog() override;
  void Host(std::unique_ptr<CContainerDlgNew> picker);

  std::unique_ptr<CContainerDlgNew> picker_;
};

}  // namespace controls
