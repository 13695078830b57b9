#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/bands.h"
#include "platform/picture/pixels.h"

namespace morvane {

// How a phone stretches a picture, read from the marks in the picture's frame of one pixel: black at the top and at the
// left means "this grows", at the bottom and at the right "here goes the content". Positions count without the frame.
class CNinePatchChunk {
 public:
  // False for a picture below 3 x 3, without marks at the top or at the left, or with more than the chunk can hold.
  bool Analyse(const Pixels& picture);

  // Puts the chunk, "npTc", where the phone looks for it: right after the header of the inner picture's PNG file.
  void InsertInto(std::string& png) const;

  static bool IsIn(std::string_view png);

 private:
  std::string Payload() const;

  BandCuts m_columns, m_rows;      // with both ends
  std::vector<uint32_t> m_colors;  // of each region, row by row
  int m_paddingLeft = 0, m_paddingRight = 0, m_paddingTop = 0, m_paddingBottom = 0;
};

}  // namespace morvane
