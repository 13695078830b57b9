// A rectangle with eight handles.
#pragma once

#include <map>

#include "platform/gdi/objects.h"

namespace controls {

enum RECT_DIR {
  DIR_INSIDE = 0,
  DIR_OUTSIDE = 1,
  DIR_LEFT_TOP = 2,
  DIR_LEFT = 3,
  DIR_LEFT_BOTTOM = 4,
  DIR_RIGHT_TOP = 5,
  DIR_RIGHT = 6,
  DIR_RIGHT_BOTTOM = 7,
  DIR_TOP = 8,
  DIR_BOTTOM = 9
};

class CImagesRect : public CRect {
 public:
  using CRect::CRect;
  virtual ~CImagesRect() = default;

  void Update();  // places the handles; there are none before the first call
  RECT_DIR HitTest(CPoint point) const;
  void OnDraw(CDC* dc) const;

  static CRect GetLittleRect(int x, int y) { return {x - 2, y - 2, x + 2, y + 2}; }

 private:
  std::map<RECT_DIR, CRect> handles_;
};

}  // namespace controls
