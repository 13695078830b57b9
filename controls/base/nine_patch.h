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
  explicit NinePatch(const CImage& whole);           // without marks: the whole picture is scaled
  static NinePatch FromMarks(const CImage& framed);  // empty if there is nothing inside the frame
  // Reads a picture file. The marks of "*.9.png" are in its chunk if it was compiled for phones, else in its frame.
  // Empty if the file is damaged.
  static NinePatch FromFile(const CString& path);

  bool IsNull() const { return picture.IsNull(); }
  // Returns 0 when nothing could be drawn. A negative width or height may show a message.
  int Draw(HDC dc, const CRect& place) const;
};

// Draws a nine-patch in one call, on any thread. Returns 1, or 0 when nothing could be drawn.
class CPatchNine {
 public:
  static int DrawPatchNinePng(HDC dc, const CImage* picture, int x, int y, int width, int height, bool isNinePatch);
  static int DrawPatchNinePng(HDC dc, UINT id, int x, int y, int width, int height, bool isNinePatch);  // PNG resource
  static int DrawPatchNinePng(HDC dc, const CString& path, int x, int y, int width, int height);
  static int DrawPatchNinePng(HDC dc, const CString& path, CRect place);
};

}  // namespace controls
