// A button that shows what was chosen from its list, and opens that list.
#pragma once

#include <memory>

#include "controls/widgets/image_button.h"

namespace controls {

// Whenever an entry is chosen, by the user or with SetCurSel and SelectString, the button shows it and posts
// WM_CTRL_SELCHANGE to its parent.
class CDropButton : public CImageButton {
 public:
  CDropButton();
  ~CDropButton() override;

  // The list opens below the button, or to its right when `dropDown` is 0.
  BOOL Create(CRect rect, CWnd* parent, int id, int dropDown);
  BOOL CreateFormButton(UINT id, CWnd* dialog, int dropDown);  // in the place of a dialog's control; FALSE without one

  void AddString(const wchar_t* text);
  int InsertString(int index, const wchar_t* text);      // its place
  int DeleteString(int index);                           // how many are left
  int FindString(int after, const wchar_t* text) const;  // the next one that begins so, in any letter case
  int GetCount() const;
  int GetCurSel() const;                             // −1: none
  int SetCurSel(int index);                          // gives the former one; does nothing when there is no such entry
  int SelectString(int after, const wchar_t* text);  // like FindString, and chooses it
  CListBox* GetList() const;

  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

  afx_msg void OnMove(int x, int y);
  afx_msg void OnDestroy();
  afx_msg void OnKeyDown(UINT key, UINT repeat, UINT flags);
  afx_msg UINT OnGetDlgCode() { return DLGC_BUTTON | DLGC_WANTARROWS; }
  DECLARE_MESSAGE_MAP()

 private:
  friend class CListWnd;
  void OnSelectionChange(int index);

  const std::unique_ptr<class CListWnd> listWnd_;
  bool dropDown_ = true;
};

}  // namespace controls
