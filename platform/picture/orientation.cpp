#include "platform/picture/orientation.h"

#include <libexif/exif-data.h>

#include <string>

#include "platform/files/files.h"

namespace {

// What the camera has noted, from 1 to 8; 0 for nothing.
int ReadOrientation(const std::string& photo) {
  const auto* const bytes = reinterpret_cast<const unsigned char*>(photo.data());
  const std::unique_ptr<ExifData, decltype(&exif_data_unref)> notes(
      exif_data_new_from_data(bytes, static_cast<unsigned>(photo.size())), exif_data_unref);
  const ExifEntry* entry = notes ? exif_content_get_entry(notes->ifd[EXIF_IFD_0], EXIF_TAG_ORIENTATION) : nullptr;
  if (!entry || entry->format != EXIF_FORMAT_SHORT || entry->components != 1) return 0;
  const int orientation = exif_get_short(entry->data, exif_data_get_byte_order(notes.get()));
  return orientation <= 8 ? orientation : 0;
}

}  // namespace

Gdiplus::RotateFlipType GetUprightTurn(const wchar_t* path) {
  using namespace Gdiplus;
  constexpr RotateFlipType turns[] = {RotateNoneFlipNone, RotateNoneFlipNone, RotateNoneFlipX,
                                      Rotate180FlipNone,  Rotate180FlipX,     Rotate90FlipX,
                                      Rotate90FlipNone,   Rotate270FlipX,     Rotate270FlipNone};
  std::string bytes;
  ReadWholeFile(path, bytes);  // the whole file, since long metadata may precede the notes
  return turns[ReadOrientation(bytes)];
}

SharedPixels GetUprightPicture(const wchar_t* path) {
  const SharedPixels stored = GetFilePicture(path);
  const Gdiplus::RotateFlipType turn = GetUprightTurn(path);
  if (!stored || turn == Gdiplus::RotateNoneFlipNone) return stored;
  Gdiplus::Bitmap upright(stored);
  upright.RotateFlip(turn);
  return upright.GetPixels();
}
