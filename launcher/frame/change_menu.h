// The drop-down in which the user picks another installed phone model: models above, common components below.
#pragma once

#include <vector>

#include "controls/widgets/image_button.h"

namespace tavrix {

// Names stand in three columns. A wide one takes two places, and begins a row rather than end one.
std::vector<CPoint> LayoutGroup(const std::vector<int>& widths, CPoint corner);

// Reads the installed models each time its window is made. It closes itself when something else is clicked. What is
// picked goes to its owner with WM_CHANGE_MODEL.
class CModleChangeMenuWnd : public CWnd {
 public:
  void Open(CWnd* frame);  // at the right, below the title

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

  std::vector<Group> groups_;  // none is empty
  int bottom_ = 0;             // of the last row
  CRect hovered_;
  CString chosenModel_, chosenPath_;  // stay when the window is gone: the message points to them
  controls::CImageButton close_;
};

}  // namespace tavrix
