// Shows the picture or the colour of an item in its row. The field takes the size of its content, and stays in the
// middle of the row.
#pragma once

#include "controls/widgets/filler_static.h"
#include "platform/picture/pixels.h"

namespace morvane {

class ItemField : public controls::CFillerStatic {
 public:
  // These repaint nothing if the field shows the same already.
  bool ShowPicture(const CString& path);  // false if there is no such file
  void ShowColor(COLORREF color);
  void ShowNothing();
  void SetUsable(bool isUsable);  // false: the field is grey, and ignores clicks

 protected:
  afx_msg void OnPaint();  // paints nothing while the field is empty, unless it is disabled
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

 private:
  void Resize(CSize size, const CRect& before);

  SharedPixels m_picture;
  COLORREF m_color = CLR_INVALID;
};

}  // namespace morvane
