// The nine-patch editor: a person marks what of a picture grows when a phone stretches it, and sees what comes of it.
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
  // The reference is the nine-patch that the result takes the place of: its text area is carried over.
  CControlEditDlg(const CString& editPath, const CString& referencePath, CWnd* parent = nullptr);

  // All ways out end with IDCANCEL; 0 when one of the pictures cannot be read. Only GetImagePath tells of a result: a
  // new file ".9.png" in the folder "temp", with a frame of marks.
  CString GetImagePath() const { return resultPath_; }
  CString SavePatchNineAuto();  // the same without a window: all of the picture grows. Empty when it failed

  void SetWorkForColor2NinePatchModle() { colourMode_ = true; }  // before DoModal: one can only apply
  static bool GetbIs32Png() { return bIs32Png; }                 // the picture that was opened last has alpha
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
  void InitPngSize();       // the first zoom
  void UpdateHighlights();  // as the boxes say
  void SaveTo(const CString& path);

  const CString editPath_, referencePath_;
  CString resultPath_;
  PatchNinePicture picture_;
  bool elongate_ = false, colourMode_ = false;
  bool canvasHasKeys_ = false;  // it was clicked last

  CPNGEditStatic canvas_;
  CPreviewStatic preview_;
  CZoltSliderCtrl zoom_, previewZoom_;
  CZoltButton apply_, close_, set_, help_;
  CImageButton cross_, minimise_;
  CButton columns_, rows_, textArea_;
};

}  // namespace controls
