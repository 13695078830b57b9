// Shows the picture or the colour of an item in its row. It is as large as what it shows, and keeps to the row's
// middle.
#pragma once

#include "controls/widgets/filler_static.h"
#include "platform/picture/pixels.h"

namespace morvane {

class ItemField : public controls::CFillerStatic {
 public:
  // What is seen already is left alone.
  bool ShowPicture(const CString& path);  // false when there is none
  void ShowColor(COLORREF color);
  void ShowNothing();
  void SetUsable(bool isUsable);  // else it is grey, and deaf

 protected:
  afx_msg void OnPaint();                               // nothing, as long as it has nothing to show
  afx_msg void OnMouseHover(UINT flags, CPoint point);  // the phone shows where the item is
  afx_msg void OnMouseLeave();
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

 private:
  void Resize(CSize size, const CRect& before);

  SharedPixels m_picture;
  COLORREF m_color = CLR_INVALID;
};

}  // namespace morvane
