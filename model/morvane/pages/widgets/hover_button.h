// A push button that shows a picture file, reduced if it is too large.
#pragma once

#include "platform/classes/controls.h"
#include "platform/picture/image.h"

namespace morvane {

class CXPButton : public CButton {
 public:
  bool LoadPicture(const CString& path);  // false, and no picture, if the file cannot be read

  void DrawItem(DRAWITEMSTRUCT* item) override;

 protected:
  void PreSubclassWindow() override;

 private:
  CImage m_picture;
};

// Returns a place in the middle of `room`: in the picture's proportions, and never larger than the picture.
CRect FitPicture(CSize picture, const CRect& room);

}  // namespace morvane
