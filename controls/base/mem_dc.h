// A device context in memory, against flicker: its destructor copies the finished drawing to the target.
#pragma once

#include "platform/gdi/objects.h"

namespace controls {

class CMemDC : public CDC {
 public:
  // Uses the target's coordinates. `area`: by default the target's clip box; `bitmap`: by default a new one, filled
  // with the target's background colour if `fill` is set; `copyBack`: 0 copies nothing to the target.
  explicit CMemDC(CDC* target, const CRect* area = nullptr, int copyBack = 1, CBitmap* bitmap = nullptr, int fill = 1);
  ~CMemDC() override;

  HBITMAP GetBitmap();  // gives the new bitmap to the caller

  CMemDC* operator->() { return this; }
  operator CMemDC*() { return this; }

 private:
  CDC* const target_;
  CRect area_;
  const bool copyBack_;
  CBitmap canvas_;
};

}  // namespace controls
