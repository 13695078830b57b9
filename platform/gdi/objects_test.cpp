#include "platform/gdi/objects.h"

#include <gtest/gtest.h>

#include "platform/gdi/surface.h"

namespace {
TEST(GdiObjects, WhatWasSelectedBeforeCanBePutBack) {
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  CBitmap bitmap;
  bitmap.CreateCompatibleBitmap(&dc, 4, 4);
  CBitmap* bitmapBefore = dc.SelectObject(&bitmap);
  CBrush* brushBefore = nullptr;
  {
    CBrush red(RGB(255, 0, 0));
    brushBefore = dc.SelectObject(&red);
    EXPECT_EQ(*dc.SelectObject(brushBefore), HBRUSH(red));
  }
  dc.PatBlt(0, 0, 4, 4, PATCOPY);
  EXPECT_EQ(dc.GetPixel(3, 3), RGB(255, 255, 255));

  dc.SelectObject(bitmapBefore);
  EXPECT_EQ(dc.GetPixel(3, 3), CLR_INVALID) << "the context is back to one pixel";
}
}  // namespace
