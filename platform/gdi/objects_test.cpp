/*
 * Checks on small memory contexts that selecting returns the former object, that this can be put
 * back, and that a bitmap loads from the resources by number.
 */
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
    // The red brush has to leave the context before the block ends and deletes it.
    EXPECT_EQ(*dc.SelectObject(brushBefore), HBRUSH(red));
  }
  // Paints with the context's initial brush, which is white.
  dc.PatBlt(0, 0, 4, 4, PATCOPY);
  EXPECT_EQ(dc.GetPixel(3, 3), RGB(255, 255, 255));

  dc.SelectObject(bitmapBefore);
  EXPECT_EQ(dc.GetPixel(3, 3), CLR_INVALID) << "the context is back to one pixel";
}

TEST(GdiObjects, ABitmapComesOutOfTheResources) {
  CBitmap bitmap;
  ASSERT_TRUE(bitmap.LoadBitmap(7001));
  BITMAP description;
  ASSERT_TRUE(bitmap.GetBitmap(&description));
  EXPECT_EQ(CSize(description.bmWidth, description.bmHeight), CSize(2, 1));
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  dc.SelectObject(&bitmap);
  EXPECT_EQ(dc.GetPixel(0, 0), RGB(0, 0, 255));
  EXPECT_EQ(dc.GetPixel(1, 0), RGB(0, 255, 0));
  EXPECT_FALSE(CBitmap().LoadBitmap(7002));
}
}  // namespace
