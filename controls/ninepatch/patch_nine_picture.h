// The picture that the nine-patch editor works on, from file to file.
#pragma once

#include "platform/picture/pixels.h"

#include "platform/base/geometry.h"

namespace controls {

struct PatchNinePicture {
  SharedPixels pixels;  // without a frame, as they were loaded; null when there is nothing to mark
  CRect textArea;       // where a text stands on it

  // False when one of the files is no picture. The text's area is that of the picture's own marks, else that of the
  // reference, a nine-patch in whatever form; else it is the whole picture.
  bool OpenImage(const CString& path, const CString& reference);

  CRect GetWhole() const { return pixels ? CRect(0, 0, pixels->width, pixels->height) : CRect(); }
  // With its frame. These columns and rows grow.
  bool Save(const CString& path, const CRect& elongate) const;
};

bool IsPatchNineName(const CString& path);  // it ends in ".9.png"

// Where the text of a nine-patch stands. Empty when nothing says so.
CRect GetWordRectFromPatchNine(const CString& path, const Pixels& picture);

}  // namespace controls
