#include "model/morvane/pictures/nine_patch_drawer.h"

#include "platform/files/files.h"
#include "platform/picture/image.h"
#include "platform/picture/nine_patch.h"

namespace morvane {
namespace {

struct Band {
  int from, size;      // in the picture
  int place, newSize;  // on the screen
};

// The first band keeps its size, the second grows, and so on. Sizes are rounded down, and the missing pixels stay
// empty.
std::vector<Band> StretchSide(const BandCuts& cuts, int place, int newLength) {
  const int length = cuts.back();
  if (newLength <= length) return {{0, length, place, newLength}};
  int growing = 0;
  for (size_t i = 2; i < cuts.size(); i += 2) growing += cuts[i] - cuts[i - 1];
  std::vector<Band> bands;
  for (size_t i = 1; i < cuts.size(); ++i) {
    const int size = cuts[i] - cuts[i - 1];
    if (size == 0) continue;
    const int newSize = i % 2 ? size : static_cast<int>(int64_t{size} * (newLength - length + growing) / growing);
    bands.push_back({cuts[i - 1], size, place, newSize});
    place += newSize;
  }
  return bands;
}

bool DrawStretched(HDC dc, const CImage& picture, const NinePatchMarks& marks, const CRect& place) {
  const std::vector<Band> rows = StretchSide(marks.rows, place.top, place.Height());
  for (const Band& column : StretchSide(marks.columns, place.left, place.Width())) {
    for (const Band& row : rows) {
      const CRect to(CPoint(column.place, row.place), CSize(column.newSize, row.newSize));
      const CRect from(CPoint(column.from, row.from), CSize(column.size, row.size));
      if (!picture.Draw(dc, to, from)) return false;
    }
  }
  return true;
}

}  // namespace

bool CNinePatchDrawer::DrawFile(HDC dc, const CString& path, const CRect& place) {
  CImage picture;
  if (path.IsEmpty() || !picture.Load(path)) return false;
  picture.Premultiply();
  if (path.Right(6).CompareNoCase(L".9.png") != 0) return picture.Draw(dc, place);

  const auto chunk = ReadNinePatchChunk(ReadFileHead(path, kNinePatchHead));
  return chunk && DrawStretched(dc, picture, chunk->marks, place);
}

}  // namespace morvane
