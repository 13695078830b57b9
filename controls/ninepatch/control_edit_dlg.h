// The nine-patch editor: the user marks the area of a picture that stretches, and sees how phones will stretch it.
//
//   CControlEditDlg editor(picture, presentItem, this);
//   editor.DoModal();
//   if (!editor.GetImagePath().IsEmpty()) Use(editor.GetImagePath());
#pragma once

#include "controls/ninepatch/patch_nine_picture.h"
#include "controls/ninepatch/png_edit_static.h"
#include "controls/ninepatch/preview_static.h"
#include "controls/ninepatch/slider_ctrl.h"
#include "controls/util/help.h"
#include "controls/widgets/image_button.h"
#include "platform/classes/dialog.h"

namespace controls {

class CControlEditDlg : public CDialog {
 public:
  // `referencePath`: the nine-patch that the result will replace. Its text area is kept.
  CControlEditDlg(const CString& editPath, const CString& referencePath, CWnd* parent = nullptr);

  // The result: a new file "*.9.png" with a frame of marks, in the folder temp or where the user has saved it. Empty if
  // there is none: DoModal returns IDCANCEL in both cases, and 0 if one of the pictures cannot be read.
  CString GetImagePath() const { return resultPath_; }
  // Creates the result without a window: the whole picture stretches. Empty after a failure.
  CString SavePatchNineAuto();

  void SetWorkForColor2NinePatchModle() { colourMode_ = true; }  // call before DoModal: hides the Close button
  static bool GetbIs32Png() { return bIs32Png; }                 // whether the last opened picture has alpha
  static bool bIs32Png;

 protected:
  void DoDataExchange(CDataExchange* exchange) override;
  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;

  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg LRESULT OnSlider(WPARAM, LPARAM slider);
  afx_msg void OnBnClickedApply();
  afx_msg void OnBnClickedSave();
  afx_msg void OnBnClickedSetElongateArea();
  afx_msg void OnCoachCheckBox(UINT id);
  afx_msg void OnBnClickedButtonMin();
  afx_msg void OnBnClickedBtnHelp() { OpenHelp(); }
  DECLARE_MESSAGE_MAP()

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
  void CreateButtons();
  void ShowMessage(UINT text, UINT caption, UINT type);
  bool OpenImage();
  void InitPngSize();       // sets the first zoom
  void UpdateHighlights();  // highlights the areas whose check boxes are set
  void SaveTo(const CString& path);

  const CString editPath_, referencePath_;
  CString resultPath_;
  PatchNinePicture picture_;
  bool elongate_ = false, colourMode_ = false;
  bool canvasHasKeys_ = false;  // the last click was on the canvas: it gets the arrow keys

  CPNGEditStatic canvas_;
  CPreviewStatic preview_;
  CZoltSliderCtrl zoom_, previewZoom_;
  CZoltButton apply_, close_, set_, help_;
  CImageButton cross_, minimise_;
  CButton columns_, rows_, textArea_;
};

}  // namespace controls
