#include "platform/picture/orientation.h"

#include <iterator>
#include <string>
#include <string_view>

#include "platform/files/files.h"

namespace {

// Numbers of a TIFF header, in whichever order of bytes it has. 0 behind its end.
class TiffNumbers {
 public:
  explicit TiffNumbers(std::string_view bytes) : bytes_(bytes), littleEndian_(bytes.starts_with("II")) {}
  size_t Short(size_t at) const { return littleEndian_ ? Byte(at) | Byte(at + 1) << 8 : Byte(at) << 8 | Byte(at + 1); }
  size_t Long(size_t at) const {
    return littleEndian_ ? Short(at) | Short(at + 2) << 16 : Short(at) << 16 | Short(at + 2);
  }

 private:
  size_t Byte(size_t at) const { return at < bytes_.size() ? static_cast<BYTE>(bytes_[at]) : 0; }

  std::string_view bytes_;
  bool littleEndian_;
};

// The block "Exif" of a JPEG file; it comes before the pixels.
std::string_view FindExif(std::string_view jpeg) {
  constexpr std::string_view kStart = "\xFF\xD8", kName{"Exif\0\0", 6};
  constexpr BYTE kApplication1 = 0xE1, kScan = 0xDA;
  if (!jpeg.starts_with(kStart)) return {};
  for (size_t at = 2; at + 4 <= jpeg.size() && static_cast<BYTE>(jpeg[at]) == 0xFF;) {
    const BYTE kind = static_cast<BYTE>(jpeg[at + 1]);
    const size_t length = static_cast<size_t>(static_cast<BYTE>(jpeg[at + 2]) << 8 | static_cast<BYTE>(jpeg[at + 3]));
    if (kind == kScan || length < 2) return {};
    const std::string_view block = jpeg.substr(at + 4, length - 2);
    if (kind == kApplication1 && block.starts_with(kName)) return block.substr(kName.size());
    at += 2 + length;
  }
  return {};
}

size_t ReadOrientation(std::string_view exif) {
  constexpr size_t kOrientation = 0x112, kEntry = 12;
  const TiffNumbers numbers(exif);
  const size_t directory = numbers.Long(4), count = numbers.Short(directory);
  for (size_t i = 0, at = directory + 2; i < count && at < exif.size(); ++i, at += kEntry)
    if (numbers.Short(at) == kOrientation) return numbers.Short(at + 8);
  return 0;
}

}  // namespace

Gdiplus::RotateFlipType GetUprightTurn(const wchar_t* path) {
  using namespace Gdiplus;
  constexpr RotateFlipType turns[] = {RotateNoneFlipNone, RotateNoneFlipNone, RotateNoneFlipX,
                                      Rotate180FlipNone,  Rotate180FlipX,     Rotate90FlipX,
                                      Rotate90FlipNone,   Rotate270FlipX,     Rotate270FlipNone};
  constexpr size_t kHead = 128 << 10;
  const std::string head = ReadFileHead(path, kHead);
  const size_t orientation = ReadOrientation(FindExif(head));
  return orientation < std::size(turns) ? turns[orientation] : RotateNoneFlipNone;
}

SharedPixels GetUprightPicture(const wchar_t* path) {
  const SharedPixels stored = GetFilePicture(path);
  const Gdiplus::RotateFlipType turn = GetUprightTurn(path);
  if (!stored || turn == Gdiplus::RotateNoneFlipNone) return stored;
  Gdiplus::Bitmap upright(stored);
  upright.RotateFlip(turn);
  return upright.GetPixels();
}
