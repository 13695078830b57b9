#include <gtest/gtest.h>

#include <QApplication>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"

namespace {
class Text : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    static int argc = 0;
    if (!qApp) new QApplication(argc, nullptr);
  }
  Text() {
    SetBkMode(dc_, TRANSPARENT);
    LOGFONT font;
    font.lfHeight = 20;
    font_ = CreateFontIndirect(&font);
    SelectObject(dc_, font_);
  }
  ~Text() override {
    DeleteDC(dc_);
    DeleteObject(font_);
  }

  // The box of all pixels that are not clear.
  CRect Ink() const {
    CRect ink;
    for (int y = 0; y < surface_->Height(); ++y)
      for (int x = 0; x < surface_->Width(); ++x)
        if (surface_->Row(y)[x]) ink = ink | CRect(x, y, x + 1, y + 1);
    return ink;
  }

  std::shared_ptr<Surface> surface_ = std::make_shared<Surface>(200, 100);
  HDC dc_ = CreateSurfaceDC(surface_, {}, nullptr);
  HFONT font_;
};

TEST_F(Text, IsCentred) {
  RECT rect = {10, 10, 190, 90};
  DrawText(dc_, L"&Hallo 中文", -1, &rect, DT_SINGLELINE | DT_VCENTER | DT_CENTER);
  const CRect ink = Ink();
  EXPECT_LE(std::abs(ink.left + ink.right - 200), 2);
  EXPECT_LE(std::abs(ink.top + ink.bottom - 100), 4);
}
}  // namespace
