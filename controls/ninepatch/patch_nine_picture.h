// Reads and writes the picture of the nine-patch editor.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

namespace controls {

struct PatchNinePicture {
  SharedPixels pixels;  // the loaded picture without its frame; null if there is nothing to mark
  CRect textArea;       // where phones place a text on the picture

  // Loads the picture `path`. `reference`: the nine-patch that the result will replace. The text area is that of the
  // picture's own marks, else that of the reference, else the whole picture. False if one of the files is no picture.
  bool OpenImage(const CString& path, const CString& reference);

  CRect GetWhole() const { return pixels ? CRect(0, 0, pixels->width, pixels->height) : CRect(); }
  // Writes the picture with its frame of marks. `elongate`: the columns and rows that stretch.
  bool Save(const CString& path, const CRect& elongate) const;
};

bool IsPatchNineName(const CString& path);  // whether it ends in ".9.png"

// The text area of a nine-patch. `picture`: the content of the file `path`. Empty if the area is not marked.
CRect GetWordRectFromPatchNine(const CString& path, const Pixels& picture);

}  // namespace controls
