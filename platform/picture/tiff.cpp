#include <tiffio.h>

#include <algorithm>

#include "platform/base/bytes.h"
#include "platform/picture/formats.h"

namespace {

struct File {
  ResourceBytes bytes;
  uint64_t at = 0;
};

File& FileOf(thandle_t handle) {
  return *static_cast<File*>(handle);
}

int Quiet(TIFF*, void*, const char*, const char*, va_list) {
  return 1;
}

TIFF* Open(File& file) {
  TIFFOpenOptions* options = TIFFOpenOptionsAlloc();
  TIFFOpenOptionsSetMaxSingleMemAlloc(options, 256 << 20);
  TIFFOpenOptionsSetErrorHandlerExtR(options, Quiet, nullptr);
  TIFFOpenOptionsSetWarningHandlerExtR(options, Quiet, nullptr);
  TIFF* tiff = TIFFClientOpenExt(
      "", "r", &file,
      [](thandle_t handle, void* into, tmsize_t count) -> tmsize_t {
        File& from = FileOf(handle);
        if (count <= 0 || from.at >= from.bytes.size()) return 0;
        const auto part = from.bytes.subspan(from.at).first(std::min<size_t>(count, from.bytes.size() - from.at));
        std::copy(part.begin(), part.end(), static_cast<BYTE*>(into));
        from.at += part.size();
        return static_cast<tmsize_t>(part.size());
      },
      [](thandle_t, void*, tmsize_t) -> tmsize_t { return 0; },
      [](thandle_t handle, toff_t offset, int from) -> toff_t {
        File& file = FileOf(handle);
        return file.at = offset + (from == SEEK_CUR ? file.at : from == SEEK_END ? file.bytes.size() : 0);
      },
      [](thandle_t) { return 0; }, [](thandle_t handle) -> toff_t { return FileOf(handle).bytes.size(); }, nullptr,
      nullptr, options);
  TIFFOpenOptionsFree(options);
  return tiff;
}

// False if the list of properties is cut short, or if its values together are longer than the file: libtiff copies each
// of them, even if all are the same bytes.
bool HasValidDirectory(ResourceBytes bytes) {
  const bool isBig = bytes[0] == 'M';
  const auto Short = isBig ? ReadBig<uint16_t, ResourceBytes> : ReadLittle<uint16_t, ResourceBytes>;
  const auto Long = isBig ? ReadBig<uint32_t, ResourceBytes> : ReadLittle<uint32_t, ResourceBytes>;
  const uint64_t list = Long(bytes, 4), end = list + 2 + 12 * uint64_t{Short(bytes, list)};
  if (end + 4 > bytes.size()) return false;
  uint64_t length = 0;
  for (uint64_t property = list + 2; property < end; property += 12) {
    const uint16_t type = Short(bytes, property + 2);
    if (type > TIFF_IFD8) continue;  // an unknown type, which libtiff ignores, too
    length += static_cast<uint64_t>(TIFFDataWidth(static_cast<TIFFDataType>(type))) * Long(bytes, property + 4);
  }
  return length <= bytes.size();
}

// How many pixels this compression can store in a byte. Fax needs a single bit for a white row.
int64_t MaxInAByte(uint16_t packing) {
  const bool fax = packing >= COMPRESSION_CCITTRLE && packing <= COMPRESSION_CCITTFAX4;
  return fax ? 1 << 17 : 8 * 4096;
}

// True if the strips or tiles unpack to far more than the picture. All of them can refer to the same few bytes of the
// file, which would be unpacked once for each.
bool UnpacksToTooMuch(TIFF* tiff, uint64_t pixels) {
  // In bytes. The second limit is for small pictures, whose tiles may be larger than they are.
  constexpr uint64_t kMaxInAPixel = 16, kAlwaysAllowed = 64 << 20;
  const bool tiled = TIFFIsTiled(tiff);
  const uint64_t count = tiled ? TIFFNumberOfTiles(tiff) : TIFFNumberOfStrips(tiff);
  const uint64_t size = tiled ? TIFFTileSize64(tiff) : TIFFStripSize64(tiff);
  return count > 0 && size > std::max(kAlwaysAllowed, kMaxInAPixel * pixels) / count;
}

// Swaps red and blue, and divides the colours by alpha, since libtiff has multiplied them.
uint32_t ToPlain(uint32_t pixel) {
  return DivideByAlpha(TIFFGetA(pixel) << 24 | TIFFGetR(pixel) << 16 | TIFFGetG(pixel) << 8 | TIFFGetB(pixel));
}

}  // namespace

SharedPixels DecodeTiff(ResourceBytes bytes) {
  if (!HasValidDirectory(bytes)) return nullptr;
  File file{bytes};
  const std::unique_ptr<TIFF, void (*)(TIFF*)> tiff(Open(file), TIFFClose);
  if (!tiff) return nullptr;
  uint32_t width = 0, height = 0;
  uint16_t packing = 0, photometric = 0, extra = 0, *kinds = nullptr;
  TIFFGetField(tiff.get(), TIFFTAG_IMAGEWIDTH, &width);
  TIFFGetField(tiff.get(), TIFFTAG_IMAGELENGTH, &height);
  TIFFGetFieldDefaulted(tiff.get(), TIFFTAG_COMPRESSION, &packing);
  TIFFGetField(tiff.get(), TIFFTAG_PHOTOMETRIC, &photometric);
  TIFFGetFieldDefaulted(tiff.get(), TIFFTAG_EXTRASAMPLES, &extra, &kinds);

  auto picture = NewPixels(width, height, bytes, MaxInAByte(packing));
  if (!picture || UnpacksToTooMuch(tiff.get(), picture->words.size())) return nullptr;
  picture->alpha = extra > 0 && kinds[0] != EXTRASAMPLE_UNSPECIFIED;
  picture->depth = photometric == PHOTOMETRIC_PALETTE ? 8 : picture->alpha ? 32 : 24;
  if (!TIFFReadRGBAImageOriented(tiff.get(), width, height, picture->words.data(), ORIENTATION_TOPLEFT, 1)) {
    return nullptr;
  }
  const uint32_t always = picture->alpha ? 0 : kOpaque;  // libtiff takes any fourth channel for alpha
  for (uint32_t& pixel : picture->words) pixel = ToPlain(pixel | always);
  return picture;
}
