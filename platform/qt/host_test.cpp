/*
 * Checks the size limits that a window's widget reports after MoveWindow: without WS_THICKFRAME
 * its minimum, current and maximum sizes are equal, while with it there is room on both sides.
 */
#include "platform/qt/host.h"

#include <gtest/gtest.h>

#include <QWidget>

#include "platform/testing/test_window.h"
#include "platform/window/wnd.h"

// Otherwise the desktop would offer to maximise windows that cannot grow.
TEST(Host, ReportsTheDesktopThatAWindowHasOneSize) {
  const TestWindow fixed(WS_POPUP | WS_VISIBLE, {0, 0, 100, 80});
  const TestWindow sizable(WS_POPUP | WS_VISIBLE | WS_THICKFRAME, {0, 0, 100, 80});
  const auto sizes = [](HWND window) {
    const QWidget* widget = FindWnd(window)->host->GetWidget();
    return std::array{widget->minimumSize(), widget->size(), widget->maximumSize()};
  };
  // The second size is wider but lower, so limits left over from the first would show.
  for (const QSize size : {QSize(100, 80), QSize(150, 60)}) {
    for (const HWND window : {HWND(fixed), HWND(sizable)}) MoveWindow(window, 0, 0, size.width(), size.height());
    EXPECT_EQ(sizes(fixed), (std::array{size, size, size}));
    EXPECT_LT(sizes(sizable)[0].width(), size.width());
    EXPECT_GT(sizes(sizable)[2].width(), size.width());
  }
}
