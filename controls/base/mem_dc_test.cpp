#include "controls/base/mem_dc.h"

#include <gtest/gtest.h>

#include "platform/picture/image.h"

using namespace controls;

TEST(MemDC, CopiesTheDrawingToTheClippedTargetAtItsEnd) {
  CImage picture;
  picture.Create(20, 20, 24);
  CDC* target = CDC::FromHandle(picture.GetDC());
  target->SetBkColor(RGB(0, 0, 255));
  target->IntersectClipRect(CRect(5, 5, 15, 15));
  {
    CMemDC dc(target);
    dc.FillSolidRect(0, 0, 10, 10, RGB(255, 0, 0));
    EXPECT_EQ(picture.GetPixel(7, 7), 0u);
  }
  EXPECT_EQ(picture.GetPixel(4, 4), 0u);
  EXPECT_EQ(picture.GetPixel(5, 5), RGB(255, 0, 0));
  EXPECT_EQ(picture.GetPixel(12, 12), RGB(0, 0, 255));

  HBITMAP kept = nullptr;
  {
    const CRect area(0, 0, 6, 7);
    CMemDC dc(target, &area, 0);
    kept = dc.GetBitmap();
  }
  BITMAP size;
  ASSERT_TRUE(GetObject(kept, sizeof size, &size));
  EXPECT_EQ(size.bmHeight, 7);
  DeleteObject(kept);
  picture.ReleaseDC();
}
