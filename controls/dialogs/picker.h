// Lets the user choose a picture or a colour, over the darkened main window:
//
//   CTransparentDlg shade;
//   shade.SetColorDialog(colour, this, 0, true);  // or SetContainerDlg, for a picture, or for either
//   if (shade.DoModal() == IDOK) Use(shade.GetContainerDlgNew()->GetColor());
#pragma once

#include <memory>

#include "controls/dialogs/colour_page.h"
#include "controls/dialogs/file_page.h"
#include "controls/dialogs/transparent_parent_dlg.h"
#include "controls/widgets/image_button.h"

namespace controls {

struct PickerLook;

// The picker itself: a bar with tabs and a close button, and the chosen page below it. It can also run without a shade,
// as a modal dialog.
class CContainerDlgNew : public CDialog {
 public:
  enum Mode : UINT { kColour = 0, kFile = 1, kFileAndColour = 2 };

  // `owner` gets WM_PICKER_COLOR_CHANGE for each change of the colour; it may be null.
  CContainerDlgNew(UINT mode, const PictureRequest& request, CWnd* owner, bool allowTransparent);
  CContainerDlgNew(COLORREF colour, CWnd* owner, bool allowTransparent);

  // Sets what creates the third page, the online material: its code is in controls/online, which this folder may not
  // include. `create` may return null. The page has its final size, and reports the chosen file with WM_MATERIAL_OK.
  using MaterialPage = std::unique_ptr<CWnd> (*)(CWnd* picker, CSize requiredSize);
  static void SetMaterialPage(MaterialPage create);

  // The results after IDOK
  UINT GetButtonStyle() const { return current_ == kColourPage; }  // 0: a file was picked; 1: a colour
  COLORREF GetColor() const { return colour_; }
  CString GetFilePath() const { return current_ == kMaterialPage ? material_ : filePage_.GetFilePath(); }
  CString GetStrFilter() const { return filePage_.GetStrFilter(); }
  CSize GetRequiredSize() const { return filePage_.GetRequiredSize(); }
  int GetMaxImageSize() const { return filePage_.GetMaxImageSize(); }

  // Nonzero: the picker also closes its parent, the shade.
  void SetShadow(int onShade) { onShade_ = onShade != 0; }
  BOOL CreateIn(CWnd* shade);

 protected:
  void SetLook(const PickerLook& look) { look_ = &look; }

 private:
  enum HILIT_BTN : UINT { kFilePage = 0, kColourPage = 1, kMaterialPage = 2 };
  struct Page {
    CZoltButton tab;
    CWnd* window = nullptr;  // null: this picker has no such page
    HWND firstField = nullptr;
  };

  bool GetTemplate(DialogTemplate& dialog) const override;
  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;

  bool WantsMaterial() const;
  bool HasTabs() const;
  void AddPage(HILIT_BTN page, CWnd* window);
  void CreateTab(HILIT_BTN page);
  void CreateCloseButton();
  void SetWitchWindowShow(HILIT_BTN page);
  void Resize(CSize size);
  void DrawBtnSpace(CDC* dc);
  void End(int result);

  afx_msg void OnClose() { End(IDCANCEL); }
  afx_msg LRESULT OnSelOk(WPARAM colour, LPARAM);
  afx_msg LRESULT OnFileSelOk(WPARAM, LPARAM) { return End(IDOK), 1; }
  afx_msg LRESULT OnSelCancel(WPARAM, LPARAM) { return End(IDCANCEL), 1; }
  afx_msg LRESULT OnMaterialOk(WPARAM file, LPARAM);
  afx_msg LRESULT OnColorChange(WPARAM, LPARAM colour);
  afx_msg void OnBnClickedButtonFile() { SetWitchWindowShow(kFilePage); }
  afx_msg void OnBnClickedButtonColor() { SetWitchWindowShow(kColourPage); }
  afx_msg void OnClickdBtnWebPic() { SetWitchWindowShow(kMaterialPage); }
  afx_msg LRESULT OnBtnHoverState(WPARAM, LPARAM);
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()

  const UINT mode_;
  const PickerLook* look_;
  CWnd* const owner_;
  bool onShade_ = false;
  COLORREF colour_ = 0;
  const PictureRequest request_;

  Page pages_[3];
  HILIT_BTN current_ = kFilePage;
  CImageButton closeButton_;
  CShowFileView filePage_;
  std::unique_ptr<CTabCustom> colourPage_;
  std::unique_ptr<CWnd> materialPage_;
  CString material_;  // the file that was chosen on that page
};

// The older look: no bar and no close button, the tabs stand on the background.
class CContainerDlg : public CContainerDlgNew {
 public:
  CContainerDlg(UINT mode, const PictureRequest& request, CWnd* owner, bool allowTransparent);
  CContainerDlg(COLORREF colour, CWnd* owner, bool allowTransparent);
};

class CTransparentDlg : public CTransparentParentDlg {
 public:
  explicit CTransparentDlg(CWnd* parent = nullptr) : CTransparentParentDlg(0u, parent) {}

  // Call one of these before DoModal. A size or maximum (in bytes) of −1 allows any.
  void SetContainerDlg(UINT mode, int open, const CSize& requiredSize, const int& maxFileSize, int check,
                       const wchar_t* defaultExtension, const wchar_t* fileName, DWORD flags, const wchar_t* filter,
                       CWnd* owner, bool allowTransparent);
  void SetColorDialog(COLORREF colour, CWnd* owner, UINT mode, bool allowTransparent);
  CContainerDlgNew* GetContainerDlgNew() const { return picker_.get(); }

 private:
  CWnd* GetWindowOnShade() override { return picker_.get(); }
  BOOL OnInitDialog() override;
  void PlaceOnShade(std::unique_ptr<CContainerDlgNew> picker);

  std::unique_ptr<CContainerDlgNew> picker_;
};

}  // namespace controls
