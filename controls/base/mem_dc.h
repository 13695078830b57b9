// A device context in memory, for a picture that is drawn step by step and shown at once: what was drawn goes to the
// target at the end.
#pragma once

#include "platform/gdi/objects.h"

namespace controls {

class CMemDC : public CDC {
 public:
  // Has the target's coordinates. Without an area it takes what the target may change; without a bitmap it makes one,
  // filled with the target's background colour if `fill` says so.
  explicit CMemDC(CDC* target, const CRect* area = nullptr, int copyBack = 1, CBitmap* bitmap = nullptr, int fill = 1);
  ~CMemDC() override;

  HBITMAP GetBitmap();  // the one that was made; from now on it is the caller's

  CMemDC* operator->() { return this; }
  operator CMemDC*() { return this; }

 private:
  CDC* const target_;
  CRect area_;
  const bool copyBack_;
  CBitmap canvas_;
};

}  // namespace controls
