/*
 * Chooses a format by the first bytes of a file or by the requested kind, hands the work to the
 * decoder or encoder of that format, and writes encoded pictures to disk. `CountPixels` runs the
 * ordinary decoding path with a thread-local pointer set, so a decoder has to get its picture from
 * `NewPixels` before it unpacks any pixels. Failure shows as a null picture, an empty string or
 * false, and running out of memory while decoding is treated in the same way.
 */
#include "platform/picture/codec.h"

#include <algorithm>
#include <new>

#include "platform/files/replace.h"
#include "platform/picture/formats.h"

namespace {

constexpr int64_t kMaxPixels = 128 << 20;

// Set by `CountPixels` only: `NewPixels` then stores the number of pixels here and fails, so that the decoder stops
// after the header.
thread_local int64_t* wantedPixels = nullptr;

}  // namespace

std::shared_ptr<Pixels> NewPixels(int64_t width, int64_t height, ResourceBytes file, int64_t maxPixelsInAByte) {
  if (width <= 0 || height <= 0) return nullptr;
  // Each side is capped at 2^27 + 1 before multiplying, so the product stays near 2^54 and cannot
  // overflow, while a single side that is too long still gives a count above the limit.
  const int64_t count = std::min(width, kMaxPixels + 1) * std::min(height, kMaxPixels + 1);
  if (wantedPixels) *wantedPixels = count;
  if (wantedPixels) return nullptr;
  // Checked before anything is allocated. The division rounds down in favour of the file: at 1,000
  // pixels in a byte, 1,000,999 pixels still pass for 1,000 bytes, but 1,001,000 do not.
  if (count > kMaxPixels || count / maxPixelsInAByte > static_cast<int64_t>(file.size())) return nullptr;
  auto picture = std::make_shared<Pixels>();
  picture->width = static_cast<int>(width);
  picture->height = static_cast<int>(height);
  picture->Reserve();
  picture->words.resize(static_cast<size_t>(count));
  return picture;
}

PictureKind KindOfPicture(ResourceBytes bytes) {
  // The TIFF entries give their length because a view made from the bare literal would end at the
  // first zero byte, leaving `MM` alone to match.
  static constexpr struct {
    std::string_view begin;
    PictureKind kind;
  } kKinds[] = {
      {"\x89PNG\r\n\x1A\n", PictureKind::kPng},
      {"\xFF\xD8\xFF", PictureKind::kJpeg},
      {"GIF87a", PictureKind::kGif},
      {"GIF89a", PictureKind::kGif},
      {"BM", PictureKind::kBmp},
      {{"II*\0", 4}, PictureKind::kTiff},
      {{"MM\0*", 4}, PictureKind::kTiff},
  };
  const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  for (const auto& each : kKinds) {
    if (text.starts_with(each.begin)) return each.kind;
  }
  return PictureKind::kNone;
}

PictureKind KindOfPictureName(const wchar_t* path) {
  static constexpr struct {
    const wchar_t* extension;
    PictureKind kind;
  } kKinds[] = {
      {L"png", PictureKind::kPng},   {L"jpg", PictureKind::kJpeg}, {L"jpeg", PictureKind::kJpeg},
      {L"bmp", PictureKind::kBmp},   {L"gif", PictureKind::kGif},  {L"tif", PictureKind::kTiff},
      {L"tiff", PictureKind::kTiff},
  };
  const std::wstring_view name = path;
  // A dot in a folder name does no harm: for `a.png\b` the text compared is `png\b`, which equals
  // no extension.
  const size_t dot = name.rfind(L'.');
  if (dot == name.npos) return PictureKind::kNone;
  for (const auto& each : kKinds) {
    if (_wcsicmp(path + dot + 1, each.extension) == 0) return each.kind;
  }
  return PictureKind::kNone;
}

SharedPixels DecodePicture(ResourceBytes bytes) try {
  switch (KindOfPicture(bytes)) {
    case PictureKind::kPng:
      return DecodePng(bytes);
    case PictureKind::kJpeg:
      return DecodeJpeg(bytes);
    case PictureKind::kGif:
      return DecodeGif(bytes);
    case PictureKind::kBmp:
      return DecodeBmp(bytes);
    case PictureKind::kTiff:
      return DecodeTiff(bytes);
    case PictureKind::kNone:
      break;
  }
  return nullptr;
} catch (const std::bad_alloc&) {
  return nullptr;
}

int64_t CountPixels(ResourceBytes bytes) {
  int64_t count = 0;
  wantedPixels = &count;
  DecodePicture(bytes);
  // Must be cleared before `count` goes out of scope, or the next `NewPixels` on this thread would
  // write through a dangling pointer.
  wantedPixels = nullptr;
  return count;
}

std::string EncodePicture(const Pixels& picture, PictureKind kind, Effort effort) {
  if (picture.words.empty()) return {};
  // The encoders get plain colours, so premultiplied ones are divided in a copy. The copy has its
  // flag cleared, which ends the recursion after one step.
  if (picture.premultiplied && picture.alpha) {
    Pixels plain = picture;
    plain.premultiplied = false;
    std::transform(plain.words.begin(), plain.words.end(), plain.words.begin(), DivideByAlpha);
    return EncodePicture(plain, kind, effort);
  }
  switch (kind) {
    case PictureKind::kPng:
      return EncodePng(picture, effort);
    case PictureKind::kJpeg:
      return EncodeJpeg(picture);
    case PictureKind::kGif:
      return EncodeGif(picture);
    case PictureKind::kBmp:
      return EncodeBmp(picture);
    case PictureKind::kTiff:
    case PictureKind::kNone:
      break;
  }
  return {};
}

bool WritePicture(const wchar_t* path, const SharedPixels& picture, PictureKind kind, Effort effort) {
  if (!picture) return false;
  const std::string bytes = EncodePicture(*picture, kind, effort);
  if (bytes.empty()) return false;
  FileReplacement file(path);
  if (!file.Write(bytes.data(), bytes.size()) || !file.Commit(effort != Effort::kDraft)) return false;

  // Cached only if a reader of the file gets exactly these pixels, which is certain for PNG.
  const bool same =
      kind == PictureKind::kPng && !picture->premultiplied && picture->depth == (picture->alpha ? 32 : 24);
  if (same) CacheFilePicture(path, bytes.size(), picture);
  return true;
}
