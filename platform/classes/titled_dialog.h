// The base of the system's own dialogs: a heading with title and close button, which moves the dialog, and round
// corners. A template must leave the top `kHeading` pixels free; without a template the dialog is empty at first.
#pragma once

#include "platform/classes/dialog.h"

class CTitledDialog : public CDialog {
  DECLARE_DYNAMIC(CTitledDialog)

 public:
  using CDialog::CDialog;

 protected:
  static constexpr int kHeading = 44;
  int Heading() const { return GetStyle() & WS_CHILD ? 0 : kHeading; }  // a dialog inside another window has none

  BOOL OnInitDialog() override;
  // Adds a control at a place in pixels.
  HWND Add(const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect, int id);
  void EnableCloseButton(bool isEnabled);
  // Sizes the dialog for a client area of this size, and centres it.
  void Resize(CSize size);

  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  DECLARE_MESSAGE_MAP()

 private:
  void PlaceCloseButton();
  bool GetTemplate(DialogTemplate& dialog) const override;
};
