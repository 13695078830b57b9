// The menu in which the user chooses another installed phone model: models above, common components below.
#pragma once

#include <vector>

#include "controls/widgets/image_button.h"

namespace tavrix {

// Places names in three columns. A wide name takes two columns, and never starts in the last one.
std::vector<CPoint> LayoutGroup(const std::vector<int>& widths, CPoint corner);

// Closes when the user clicks elsewhere. Posts WM_CHANGE_MODEL to its owner for the chosen model.
class CModleChangeMenuWnd : public CWnd {
 public:
  void Open(CWnd* frame);  // at the right of `frame`, below its buttons

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnKillFocus(CWnd* next);
  afx_msg void OnCloseButton() { Close(); }
  DECLARE_MESSAGE_MAP()

 private:
  struct PhoneModelInfor {
    CString model;
    CRect place;
  };
  struct Group {
    UINT label;
    std::vector<PhoneModelInfor> models;
  };

  void BuildMenu();
  void AddGroup(UINT label, const std::vector<CString>& models);
  const PhoneModelInfor* FindAt(CPoint point) const;
  void Close();

  std::vector<Group> groups_;  // none of them empty
  int bottom_ = 0;             // of the last row
  CRect hovered_;
  CString chosenModel_, chosenPath_;  // members, because the posted message points to them after the menu has closed
  controls::CImageButton close_;
};

}  // namespace tavrix
