// Shows what a theme still needs before it may be uploaded: for each screen size, the number of pictures on each page
// that are not replaced yet.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/util/necessary_item_numbers.h"
#include "platform/classes/dialog.h"

namespace tavrix {

class CUploadCheckDlg : public CDialog {
 public:
  using Numbers = CArray<controls::CNecessaryItemNumber>;
  CUploadCheckDlg(CWnd* parent, Numbers* numbers);  // `numbers` is null without a theme

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override;  // Enter
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  duPlugin* ShowElement(const wchar_t* name, int index, CPoint offset);
  void ShowResolution(int column, const controls::CNecessaryItemNumber& resolution);
  void ShowSheet(int column, int line, const controls::CTabSheetWndNecessaryItemNumber& sheet);

  LRESULT OnUploadClick(duPlugin*, uintptr_t, uintptr_t) { return OnOK(), 0; }
  LRESULT OnCloseClick(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }

  Numbers* const numbers_;  // owned by the editor module
  bool mayUpload_ = false;  // at least one size is complete
};

}  // namespace tavrix
