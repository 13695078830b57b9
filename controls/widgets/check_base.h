// Check boxes drawn from two pictures.
#pragma once

#include "controls/widgets/image_button.h"

namespace controls {

// A click or the space bar changes its state. It has the new state when the parent gets BN_CLICKED.
class CCheckBase : public CImageButton {
  DECLARE_DYNCREATE(CCheckBase)

 public:
  // Pictures of the skin. The window takes the size of `unticked`, if it exists already.
  void SetImage(const wchar_t* type, UINT ticked, UINT unticked);
  // Replaces a check box of the dialog template. FALSE if there is none.
  BOOL CreateFromCheckBox(UINT id, CWnd* dialog);

  void SetCheck(int check);
  int GetCheck() const { return check_; }

  BOOL OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) override;

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  PictureId ticked_;
  int check_ = 0;
};

// The usual one, with fixed pictures.
class CCheck : public CCheckBase {
 public:
  CCheck() { SetImage(L"PNG", 7100, 7101); }
};

}  // namespace controls
