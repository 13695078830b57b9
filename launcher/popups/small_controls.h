// Small controls for the launcher's dialogs, with a transparent background.
#pragma once

#include "controls/widgets/image_button.h"
#include "controls/widgets/zolt_static.h"

namespace tavrix {

// The owner checks one button of a group, and clears the others. Create it with BS_OWNERDRAW; it gets the size of its
// picture.
class CZoltRadionButton : public controls::CImageButton {
 public:
  void SetCheck(bool checked);
  bool GetCheck() const { return checked_; }

 protected:
  void PreSubclassWindow() override;

 private:
  bool checked_ = false;
};

// A text that can be clicked: create it with SS_NOTIFY.
class CTitleStatic : public controls::ZoltStatic {
 public:
  void SetTitle(const CString& text, const CString& face, COLORREF colour, int fontHeight);

 protected:
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()
};

class CSetFontEdit : public CEdit {
 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  DECLARE_MESSAGE_MAP()
};

}  // namespace tavrix
