/*
 * Works out which part of a picture goes where when it is stretched. Each side becomes a list of
 * bands, either one for the whole side or one between each two neighbouring cuts, and every row
 * band is then crossed with every column band.
 */
#include "platform/picture/bands.h"

#include <algorithm>

namespace {

struct Band {
  int from, size;      // in the picture
  int place, newSize;  // in the result
};

std::vector<Band> WholeSide(int length, int place, int newLength) {
  return {{0, length, place, newLength}};
}

std::vector<Band> CutSide(const BandCuts& cuts, int place, int newLength) {
  const int length = cuts.back();
  int fixed = 0;
  for (size_t i = 1; i < cuts.size(); i += 2) fixed += cuts[i] - cuts[i - 1];
  std::vector<Band> bands;
  for (size_t i = 1; i < cuts.size(); ++i) {
    const int size = cuts[i] - cuts[i - 1];
    // If the fixed bands fill the whole length, nothing grows, which also avoids a division by
    // zero. Otherwise, cuts 0, 3, 6, 10 in a room of 40 have 3 + 4 fixed, and the middle gets 3 *
    // 33 / 3 = 33.
    const bool grows = i % 2 == 0 && fixed < length;
    const int newSize = grows ? size * (newLength - fixed) / (length - fixed) : size;
    bands.push_back({cuts[i - 1], size, place, newSize});
    place += newSize;
  }
  return bands;
}

}  // namespace

std::vector<BandPiece> StretchBands(const BandCuts& columns, const BandCuts& rows, const CRect& place) {
  const int width = columns.back(), height = rows.back();
  const bool wider = place.Width() > width, higher = place.Height() > height;
  const bool marked = columns.size() > 2 || rows.size() > 2;
  // A side with only two cuts then goes through `CutSide` as one fixed band, and so keeps its
  // length.
  const bool both = wider && higher && marked;
  const bool cutColumns = both || (wider && !higher && columns.size() > 2);
  const bool cutRows = both || (higher && !wider && rows.size() > 2);

  const auto across =
      cutColumns ? CutSide(columns, place.left, place.Width()) : WholeSide(width, place.left, place.Width());
  const auto down = cutRows ? CutSide(rows, place.top, place.Height()) : WholeSide(height, place.top, place.Height());
  std::vector<BandPiece> pieces;
  for (const Band& row : down)
    for (const Band& column : across) {
      if (!row.size || !row.newSize || !column.size || !column.newSize) continue;
      pieces.push_back({CRect(CPoint(column.from, row.from), CSize(column.size, row.size)),
                        CRect(CPoint(column.place, row.place), CSize(column.newSize, row.newSize))});
    }
  return pieces;
}

BandCuts KeepEnds(int length, int first, int last) {
  // If the ends overlap, the middle is empty: 10, 8, 4 gives 0, 8, 8, 10.
  first = std::clamp(first, 0, length);
  return {0, first, std::max(first, length - last), length};
}
