// A button that opens a list, and shows the chosen entry.
#pragma once

#include <memory>

#include "controls/widgets/image_button.h"

namespace controls {

// Posts WM_CTRL_SELCHANGE to its parent for each chosen entry, also after SetCurSel and SelectString.
class CDropButton : public CImageButton {
 public:
  CDropButton();
  ~CDropButton() override;

  // The list opens below the button, or at its right if `dropDown` is 0.
  BOOL Create(CRect rect, CWnd* parent, int id, int dropDown);
  // Replaces a control of the dialog template. FALSE if there is none.
  BOOL CreateFormButton(UINT id, CWnd* dialog, int dropDown);

  void AddString(const wchar_t* text);
  int InsertString(int index, const wchar_t* text);      // returns its index
  int DeleteString(int index);                           // returns how many entries are left
  int FindString(int after, const wchar_t* text) const;  // the next entry that begins with `text`, ignoring case
  int GetCount() const;
  int GetCurSel() const;                             // −1: none
  int SetCurSel(int index);                          // returns the former one; does nothing if there is no such entry
  int SelectString(int after, const wchar_t* text);  // also chooses the found entry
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
