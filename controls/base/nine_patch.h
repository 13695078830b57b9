// Nine-patch pictures: marked columns and rows stretch, the others keep their size. A designer's picture has its marks
// in a frame one pixel wide; one that was compiled for the phone has none, and carries them in its chunk "npTc".
#pragma once

#include <optional>
#include <string_view>

#include "platform/picture/bands.h"
#include "platform/picture/image.h"

namespace controls {

// A picture ready to be drawn in any size.
struct NinePatch {
  CImage picture;
  CRect content;  // the picture without the frame
  BandCuts columns, rows;

  NinePatch() = default;
  explicit NinePatch(const CImage& whole);           // without marks: scaled
  static NinePatch FromMarks(const CImage& framed);  // empty when there is nothing within the frame
  static NinePatch FromFile(const CString& path);    // with marks when its name ends in ".9.png"; empty when damaged

  bool IsNull() const { return picture.IsNull(); }
  int Draw(HDC dc, const CRect& place) const;  // 0 when it cannot be; a turned rectangle brings up a message
};

// What the chunk of a compiled picture says. Needs the first kNinePatchHead bytes of the file.
struct NinePatchChunk {
  BandCuts columns, rows;
};
constexpr size_t kNinePatchHead = 41 + 32 + 2 * 255 * 4;
bool HasNinePatchChunk(std::string_view png);
std::optional<NinePatchChunk> ReadNinePatchChunk(std::string_view png);  // nothing when it is damaged

// The usual way to draw one. Results are 1, or 0 when nothing could be drawn. Serves all threads.
class CPatchNine {
 public:
  static int DrawPatchNinePng(HDC dc, const CImage* picture, int x, int y, int width, int height, bool isNinePatch);
  static int DrawPatchNinePng(HDC dc, UINT id, int x, int y, int width, int height, bool isNinePatch);  // PNG resource
  static int DrawPatchNinePng(HDC dc, const CString& path, int x, int y, int width, int height);
  static int DrawPatchNinePng(HDC dc, const CString& path, CRect place);
};

}  // namespace controls
