#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

// A picture in memory: 32 bits a pixel, 0xAARRGGBB, colours not multiplied by alpha.
struct NinePatchPixels {
  const uint32_t* first;
  int width, height;
  int stride;  // from one row to the next, in pixels

  uint32_t At(int x, int y) const { return first[static_cast<ptrdiff_t>(y) * stride + x]; }
};

// How a phone stretches a picture, read from the marks in the picture's border of one pixel: black at the top and at
// the left means "this grows", at the bottom and at the right "here goes the content". Positions count without the
// border.
class CNinePatchChunk {
 public:
  // False for a picture below 3 x 3, without marks at the top or at the left, or with more marks than the chunk can
  // hold.
  bool Analyse(const NinePatchPixels& picture);

  // Puts the chunk, "npTc", where the phone looks for it: right after the header of the PNG file of the inner picture.
  void InsertInto(std::vector<uint8_t>& png) const;

  static bool IsIn(const std::vector<uint8_t>& png);

 private:
  std::vector<uint8_t> Payload() const;

  std::vector<int> m_xDivs, m_yDivs;  // pairs: first one that grows, first one after it
  std::vector<uint32_t> m_colors;     // of each region, row by row
  int m_paddingLeft = 0, m_paddingRight = 0, m_paddingTop = 0, m_paddingBottom = 0;
};
