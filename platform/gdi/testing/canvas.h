// A small surface to draw on, whose pixels can be read as text.
#pragma once

#include <algorithm>
#include <memory>
#include <string>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"

class Canvas {
 public:
  Canvas(int width, int height) : surface_(std::make_shared<Surface>(width, height)) {
    dc_ = CreateSurfaceDC(surface_, {}, nullptr);
  }
  // Rows of "#" (black), "o" (white) and "." (clear).
  explicit Canvas(const std::string& text)
      : Canvas(static_cast<int>(text.find('\n')), static_cast<int>(std::count(text.begin(), text.end(), '\n'))) {
    for (int y = 0; y < surface_->Height(); ++y)
      for (int x = 0; x < surface_->Width(); ++x)
        At(x, y) = Word(text[static_cast<size_t>(y * (surface_->Width() + 1) + x)]);
  }
  ~Canvas() { DeleteDC(dc_); }
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  operator HDC() const { return dc_; }
  uint32_t& At(int x, int y) const { return surface_->Row(y)[x]; }

  std::string Text() const {
    std::string text;
    for (int y = 0; y < surface_->Height(); ++y) {
      for (int x = 0; x < surface_->Width(); ++x) text += Letter(At(x, y));
      text += '\n';
    }
    return text;
  }

  // The box of all pixels that are not clear.
  CRect Ink() const {
    CRect ink;
    for (int y = 0; y < surface_->Height(); ++y)
      for (int x = 0; x < surface_->Width(); ++x)
        if (At(x, y) != 0) ink = ink | CRect(x, y, x + 1, y + 1);
    return ink;
  }

 private:
  static uint32_t Word(char letter) { return letter == '#' ? 0xFF000000 : letter == 'o' ? 0xFFFFFFFF : 0; }
  static char Letter(uint32_t word) {
    for (char letter : {'#', 'o', '.'})
      if (Word(letter) == word) return letter;
    return '?';
  }

  std::shared_ptr<Surface> surface_;
  HDC dc_;
};
