// A small surface to draw on, whose pixels can be read as text.
#pragma once

#include <algorithm>
#include <memory>
#include <string>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"

// "#" is black, "o" white, "r", "g" and "b" are the pure colours and "." is transparent; anything else reads as "?".
struct CanvasCharacter {
  char character;
  uint32_t word;
};
constexpr CanvasCharacter kCanvasCharacters[] = {{'#', 0xFF000000}, {'o', 0xFFFFFFFF}, {'r', 0xFFFF0000},
                                                 {'g', 0xFF00FF00}, {'b', 0xFF0000FF}, {'.', 0}};
constexpr uint32_t WordOfCharacter(char character) {
  for (const CanvasCharacter& each : kCanvasCharacters)
    if (each.character == character) return each.word;
  return 0;
}
constexpr char CharacterOfWord(uint32_t word) {
  for (const CanvasCharacter& each : kCanvasCharacters)
    if (each.word == word) return each.character;
  return '?';
}

class Canvas {
 public:
  Canvas(int width, int height) : surface_(std::make_shared<Surface>(width, height)) {
    dc_ = CreateSurfaceDC(surface_, {}, nullptr);
  }
  // Rows of characters, each followed by a line break.
  explicit Canvas(const std::string& text)
      : Canvas(static_cast<int>(text.find('\n')), static_cast<int>(std::count(text.begin(), text.end(), '\n'))) {
    for (int y = 0; y < surface_->Height(); ++y)
      for (int x = 0; x < surface_->Width(); ++x)
        At(x, y) = WordOfCharacter(text[static_cast<size_t>(y * (surface_->Width() + 1) + x)]);
  }
  ~Canvas() { DeleteDC(dc_); }
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  operator HDC() const { return dc_; }
  uint32_t& At(int x, int y) const { return surface_->Row(y)[x]; }

  std::string Text() const {
    std::string text;
    for (int y = 0; y < surface_->Height(); ++y) {
      for (int x = 0; x < surface_->Width(); ++x) text += CharacterOfWord(At(x, y));
      text += '\n';
    }
    return text;
  }

  // The box around all pixels that are not transparent.
  CRect Ink() const {
    CRect ink;
    for (int y = 0; y < surface_->Height(); ++y)
      for (int x = 0; x < surface_->Width(); ++x)
        if (At(x, y) != 0) ink = ink | CRect(x, y, x + 1, y + 1);
    return ink;
  }

 private:
  std::shared_ptr<Surface> surface_;
  HDC dc_;
};
