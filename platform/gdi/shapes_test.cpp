#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"

namespace {
// A small canvas that can be read as text: "#" the first ink, "o" the second, "." clear.
class Canvas {
 public:
  Canvas(int width, int height) : surface_(std::make_shared<Surface>(width, height)) {
    dc_ = CreateSurfaceDC(surface_, {}, nullptr);
  }
  ~Canvas() { DeleteDC(dc_); }
  operator HDC() const { return dc_; }
  uint32_t At(int x, int y) const { return surface_->Row(y)[x]; }

  std::string Text() const {
    std::string text;
    for (int y = 0; y < surface_->Height(); ++y) {
      for (int x = 0; x < surface_->Width(); ++x) text += Letter(At(x, y));
      text += '\n';
    }
    return text;
  }

 private:
  static char Letter(uint32_t word) {
    switch (word) {
      case 0:
        return '.';
      case 0xFF000000:
        return '#';
      case 0xFFFFFFFF:
        return 'o';
    }
    return '?';
  }
  std::shared_ptr<Surface> surface_;
  HDC dc_;
};

const HBRUSH black = static_cast<HBRUSH>(GetStockObject(BLACK_BRUSH));

TEST(Shapes, CoverExactlyThesePixels) {
  const RECT rect = {1, 1, 6, 5};
  const struct {
    const char* name;
    std::function<void(HDC)> draw;
    const char* pixels;
  } cases[] = {
      {"FillRect", [&](HDC dc) { FillRect(dc, &rect, black); },
       "........\n"
       ".#####..\n"
       ".#####..\n"
       ".#####..\n"
       ".#####..\n"
       "........\n"},
      {"FrameRect", [&](HDC dc) { FrameRect(dc, &rect, black); },
       "........\n"
       ".#####..\n"
       ".#...#..\n"
       ".#...#..\n"
       ".#####..\n"
       "........\n"},
      {"Rectangle", [&](HDC dc) { Rectangle(dc, 1, 1, 6, 5); },
       "........\n"
       ".#####..\n"
       ".#ooo#..\n"
       ".#ooo#..\n"
       ".#####..\n"
       "........\n"},
      {"RoundRect", [&](HDC dc) { RoundRect(dc, 1, 1, 6, 5, 4, 4); },
       "........\n"
       "..###...\n"
       ".#ooo#..\n"
       ".#ooo#..\n"
       "..###...\n"
       "........\n"},
      {"LineTo", [&](HDC dc) { MoveToEx(dc, 1, 1, nullptr), LineTo(dc, 6, 1), LineTo(dc, 6, 4), LineTo(dc, 3, 4); },
       "........\n"
       ".######.\n"
       "......#.\n"
       "......#.\n"
       "....###.\n"
       "........\n"},
      {"Polygon",
       [&](HDC dc) {
         const POINT corners[] = {{1, 3}, {4, 0}, {4, 5}};
         Polygon(dc, corners, 3);
       },
       "....#...\n"
       "...##...\n"
       "..#o#...\n"
       ".#oo#...\n"
       "..###...\n"
       "....#...\n"},
      {"an empty rectangle", [&](HDC dc) { Rectangle(dc, 2, 2, 2, 5); }, nullptr},
      {"a turned rectangle", [&](HDC dc) { Rectangle(dc, 5, 5, 2, 2), RoundRect(dc, 5, 5, 2, 2, 1, 1); }, nullptr},
  };
  for (const auto& c : cases) {
    Canvas canvas(8, 6);
    c.draw(canvas);
    EXPECT_EQ(canvas.Text(), c.pixels ? c.pixels : Canvas(8, 6).Text()) << c.name;
  }
}
}  // namespace
