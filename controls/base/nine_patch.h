// Draws nine-patch pictures: marked columns and rows stretch, the others keep their size.
#pragma once

#include "platform/picture/image.h"
#include "platform/picture/nine_patch.h"

namespace controls {

// A picture ready to be drawn in any size.
struct NinePatch {
  CImage picture;
  CRect content;  // the picture without the frame
  NinePatchMarks marks;

  NinePatch() = default;
  explicit NinePatch(const CImage& whole);           // without marks: scaled
  static NinePatch FromMarks(const CImage& framed);  // empty when there is nothing within the frame
  // With marks when its name ends in ".9.png", be they in its frame or, as phones want it, in its chunk. Empty when it
  // is damaged.
  static NinePatch FromFile(const CString& path);

  bool IsNull() const { return picture.IsNull(); }
  int Draw(HDC dc, const CRect& place) const;  // 0 when it cannot be; a turned rectangle brings up a message
};

// The usual way to draw one. Results are 1, or 0 when nothing could be drawn. Serves all threads.
class CPatchNine {
 public:
  static int DrawPatchNinePng(HDC dc, const CImage* picture, int x, int y, int width, int height, bool isNinePatch);
  static int DrawPatchNinePng(HDC dc, UINT id, int x, int y, int width, int height, bool isNinePatch);  // PNG resource
  static int DrawPatchNinePng(HDC dc, const CString& path, int x, int y, int width, int height);
  static int DrawPatchNinePng(HDC dc, const CString& path, CRect place);
};

}  // namespace controls
