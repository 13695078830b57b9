// Check boxes made of two pictures.
#pragma once

#include "controls/widgets/image_button.h"

namespace controls {

// Turns with a click or the space bar. When BN_CLICKED arrives, it has turned already.
class CCheckBase : public CImageButton {
  DECLARE_DYNCREATE(CCheckBase)

 public:
  // Pictures of the skin. A window that exists takes the size of the second one.
  void SetImage(const wchar_t* type, UINT ticked, UINT unticked);
  // Takes the place of a dialog's check box. FALSE when there is none.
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

// With pictures of its own.
class CCheck : public CCheckBase {
 public:
  CCheck() { SetImage(L"PNG", 7100, 7101); }
};

}  // namespace controls
