// Stretching a picture by bands: some columns and rows keep their size, the others share the remaining room.
#pragma once

#include <vector>

#include "platform/base/geometry.h"

// Where a side of a picture is cut into bands: 0, a, b, …, its length. The first band is fixed, the second grows, the
// third is fixed, and so on; a band may be empty. With two cuts there is one band, and nothing is marked.
using BandCuts = std::vector<int>;

// A part of the picture and the place that it fills.
struct BandPiece {
  CRect from, to;
};

// The pieces that fill `place`, from the top left. A side that has to shrink, or that has no marks, is scaled as a
// whole. If only one side has marks and both have to grow, the other keeps its length.
std::vector<BandPiece> StretchBands(const BandCuts& columns, const BandCuts& rows, const CRect& place);

// Cuts for a picture whose outermost pixels keep their size.
BandCuts KeepEnds(int length, int first, int last);

// Cuts from the marks in the one pixel wide frame of a picture. `mark(i)` is true if pixel i of the frame is a mark;
// `framed` is the length with the frame. The corners never count.
template <typename Mark>
BandCuts ReadBandMarks(int framed, Mark mark) {
  BandCuts cuts{0};
  bool inside = false;
  for (int i = 1; i < framed; ++i) {
    const bool marked = i < framed - 1 && mark(i);
    if (marked != inside) cuts.push_back(i - 1);
    inside = marked;
  }
  cuts.push_back(framed - 2);
  return cuts;
}
