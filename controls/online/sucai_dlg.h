// The picker's page with pictures from the web: fields for their category, size and format, a grid and buttons.
// Notifies its parent with WM_MATERIAL_OK and WM_MATERIAL_CANCEL.
#pragma once

#include "controls/online/html_control.h"
#include "platform/classes/dialog.h"

class duPlugin;

namespace controls {

class CSucaiDlg : public CDialog, private CHtmlControl::Listener {
 public:
  explicit CSucaiDlg(CSize requiredSize);
  BOOL CreateIn(CWnd* picker);

  BOOL PreTranslateMessage(MSG* message) override;  // Enter uses the chosen picture, Escape closes the picker

 private:
  BOOL OnInitDialog() override;
  void OnOK() override {}
  void OnCancel() override {}

  void OnSelectionChanged(bool hasSelection) override;
  void OnUse() override;
  void OnPages(int current, int total) override { links_.ShowPageStrip(current, total); }

  void RequestPictures();
  void FillCombo(const wchar_t* name, const std::vector<CString>& texts);

  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg LRESULT OnStart(WPARAM, LPARAM);
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  LRESULT OnPreviewBtnClick(duPlugin*, uintptr_t, uintptr_t) { return grid_.PreviewPicture(), 0; }
  LRESULT OnConfirmBtnClick(duPlugin*, uintptr_t, uintptr_t) { return OnUse(), 0; }
  LRESULT OnCancelBtnClick(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnCurSizeRadio(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnOtherSizeRadio(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnImgTypeChange(duPlugin*, uintptr_t index, uintptr_t);
  LRESULT OnImgFormatChange(duPlugin*, uintptr_t index, uintptr_t);
  DECLARE_MESSAGE_MAP()

  const CString size_;  // "228*60"
  const std::vector<CString> tags_, formats_;
  CString tag_, dimension_, ext_;
  bool isStarted_ = false;
  CHtmlControl grid_{*this};
  CHtmlPageListControl links_{[this](int page) { grid_.RequestPage(page); }};
};

}  // namespace controls
