// Photos as cameras write them.
#pragma once

#include "platform/picture/codec.h"
#include "platform/picture/gdiplus.h"

// A JPEG file of this picture, with one of the eight orientations of the camera: 1 is upright.
inline std::string PhotoOf(const SharedPixels& picture, int orientation) {
  using namespace Gdiplus;
  constexpr RotateFlipType held[] = {RotateNoneFlipNone, RotateNoneFlipX,   Rotate180FlipNone, Rotate180FlipX,
                                     Rotate90FlipX,      Rotate270FlipNone, Rotate270FlipX,    Rotate90FlipNone};
  Bitmap stored(picture);
  stored.RotateFlip(held[orientation - 1]);
  std::string exif(
      "\xFF\xE1\x00\x22"
      "Exif\0\0MM\0\x2A\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\0\0\0\0\0\0\0",
      36);
  exif[29] = static_cast<char>(orientation);
  return EncodePicture(*stored.GetPixels(), PictureKind::kJpeg).insert(2, exif);
}
