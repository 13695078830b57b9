/*
 * Loads cursors and icons from the test program's own resources and checks what Qt gets from their
 * handles: pixels, hot spot, shape and sizes.
 */
#include "platform/qt/cursor.h"

#include <gtest/gtest.h>

#include <QPixmap>

#include "platform/resource/resource.h"
#include "platform/window/input.h"

TEST(Cursors, ComeFromResources) {
  const HINSTANCE program = GetModuleHandle(nullptr);
  const HCURSOR cursor = LoadCursor(program, MAKEINTRESOURCE(8066));
  ASSERT_TRUE(cursor);
  const QCursor shown = FindCursor(cursor);
  EXPECT_EQ(shown.hotSpot(), QPoint(1, 0));
  const QImage image = shown.pixmap().toImage();
  ASSERT_EQ(image.size(), QSize(2, 2));
  // Opaque red in Qt's order of alpha, red, green, blue. The next check shows that transparency is
  // kept as well.
  EXPECT_EQ(image.pixel(0, 1), 0xFFFF0000);
  EXPECT_EQ(qAlpha(image.pixel(0, 0)), 0);

  EXPECT_EQ(LoadCursor(program, MAKEINTRESOURCE(8066)), cursor) << "handles can be compared";
  // A failed load gives null, not the blank cursor that `FindCursor` makes of null.
  EXPECT_FALSE(LoadCursor(program, MAKEINTRESOURCE(1)));
}

TEST(Cursors, OfTheDesktopAreKnownByNumber) {
  EXPECT_EQ(FindCursor(LoadCursor(nullptr, IDC_SIZEWE)).shape(), Qt::SizeHorCursor);
  EXPECT_EQ(FindCursor(nullptr).shape(), Qt::BlankCursor);
}

TEST(Icons, ComeFromResources) {
  const HICON icon = LoadIcon(GetModuleHandle(nullptr), MAKEINTRESOURCE(226));
  ASSERT_TRUE(icon);
  EXPECT_EQ(FindIcon(icon).availableSizes(), QList<QSize>{QSize(2, 2)});
  // A group without a usable picture gives no handle, rather than an empty icon.
  EXPECT_FALSE(LoadIcon(GetModuleHandle(nullptr), MAKEINTRESOURCE(227)));
}
