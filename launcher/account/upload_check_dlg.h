// What a theme still lacks before it may be uploaded: for each size of the phone, how many pictures of each sheet are
// not replaced yet.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/util/necessary_item_numbers.h"
#include "platform/classes/dialog.h"

namespace tavrix {

class CUploadCheckDlg : public CDialog {
 public:
  using Numbers = CArray<controls::CNecessaryItemNumber>;
  CUploadCheckDlg(CWnd* parent, Numbers* numbers);  // null: there is no theme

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

  Numbers* const numbers_;  // of the editor module
  bool mayUpload_ = false;  // one size is complete
};

}  // namespace tavrix
