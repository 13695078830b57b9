#include "platform/picture/orientation.h"

#include <libexif/exif-data.h>

#include <string>

#include "platform/files/files.h"

namespace {

// The block with the camera's notes; empty if there is none. libexif itself would not find it behind a comment.
std::string_view FindNotes(std::string_view photo) {
  constexpr std::string_view kExif("Exif\0\0", 6);
  const auto byte = [photo](size_t at) { return static_cast<unsigned char>(photo[at]); };
  for (size_t at = 2, size; at + 4 <= photo.size() && byte(at) == 0xFF && byte(at + 1) != 0xDA; at += size) {
    // Between two blocks there may be any number of bytes with 0xFF.
    size = byte(at + 1) == 0xFF ? 1 : 2u + byte(at + 2) * 256u + byte(at + 3);
    if (byte(at + 1) == 0xE1 && photo.substr(at + 4, kExif.size()) == kExif) return photo.substr(at + 4, size - 4);
  }
  return {};
}

// What the camera has noted, from 1 to 8; 0 for nothing.
int ReadOrientation(std::string_view photo) {
  const std::string_view block = FindNotes(photo);
  const auto* const bytes = reinterpret_cast<const unsigned char*>(block.data());
  const std::unique_ptr<ExifData, decltype(&exif_data_unref)> notes(
      exif_data_new_from_data(bytes, static_cast<unsigned>(block.size())), exif_data_unref);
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
