/*
 * Turns BMP data, from a file or from a resource that lacks the file header, into pixels of 32
 * bits with the top row first, and writes such pixels as a BMP file. For reading, `ReadHeader`
 * collects sizes, masks and colours, `Decode` rejects combinations that it does not support and
 * makes the picture, and then `ReadPlain` or `ReadRuns` fills it. Data that fails a check gives no
 * picture at all, not a partly filled one.
 */
#include <algorithm>
#include <bit>
#include <cstring>

#include "platform/base/bytes.h"
#include "platform/gdi/dc.h"
#include "platform/picture/formats.h"

namespace {

constexpr size_t kFileHeader = 14;
enum : uint32_t { kPlain = 0, kRle8 = 1, kRle4 = 2, kMasks = 3, kMasksWithAlpha = 6 };

struct Header {
  int64_t width = 0, height = 0;
  bool topFirst = false;
  int bits = 0;
  uint32_t packing = kPlain;
  uint32_t masks[4] = {};  // red, green, blue, alpha
  std::vector<uint32_t> colours;
  // Counts from the start of the header that `ReadHeader` gets, not from the start of a file.
  size_t pixelsAt = 0;
};

constexpr auto Short = ReadLittle<uint16_t, ResourceBytes>;
constexpr auto Long = ReadLittle<uint32_t, ResourceBytes>;

// `bytes` begins with the length of the header.
bool ReadHeader(ResourceBytes bytes, Header& header) {
  const uint32_t length = Long(bytes, 0);
  const bool old = length == 12;  // the oldest format, with numbers of 2 bytes and colours of 3
  if ((!old && length < 40) || length > bytes.size()) return false;
  header.width = old ? int64_t{Short(bytes, 4)} : static_cast<int32_t>(Long(bytes, 4));
  header.height = old ? int64_t{Short(bytes, 6)} : static_cast<int32_t>(Long(bytes, 8));
  header.topFirst = header.height < 0;
  // In 64 bits even the lowest 32-bit number has a positive counterpart.
  header.height = std::abs(header.height);
  header.bits = Short(bytes, old ? 10 : 14);
  header.packing = old ? kPlain : Long(bytes, 16);

  size_t at = length;
  if (header.bits == 16) header.masks[0] = 0x7C00, header.masks[1] = 0x3E0, header.masks[2] = 0x1F;
  if (header.bits == 32) header.masks[0] = 0xFF0000, header.masks[1] = 0xFF00, header.masks[2] = 0xFF;
  if (header.packing == kMasks || header.packing == kMasksWithAlpha) {
    const bool alpha = length >= 56 || header.packing == kMasksWithAlpha;
    for (size_t i = 0; i < (alpha ? 4 : 3); ++i) header.masks[i] = Long(bytes, 40 + 4 * i);
    // The masks stand at offset 40 either way. They are a part of longer headers, but follow one
    // of 40 bytes, so only then does the colour table move.
    if (length == 40) at += alpha ? 16 : 12;
  }
  const size_t step = old ? 3 : 4;
  size_t count = old ? 0 : Long(bytes, 32);
  if (header.bits <= 8) {
    // Zero means all colours of that depth, for example 16 with 4 bits.
    if (count == 0 || count > 256) count = size_t{1} << header.bits;
    // A colour has three or four bytes. The fourth one that is read here has no meaning, and is covered by `kOpaque`.
    for (size_t i = 0; i < count; ++i) header.colours.push_back(kOpaque | Long(bytes, at + i * step));
    // Filled up to 256, so that no index of one byte can lie outside the table.
    header.colours.resize(256, kOpaque);
  }
  // A picture with more than 8 bits may still bring a colour table, which is skipped here.
  header.pixelsAt = at + count * step;
  return true;
}

// The value of the bits in `mask`, scaled to 0 to 255.
uint32_t Part(uint32_t pixel, uint32_t mask) {
  if (!mask) return 0;
  const int shift = std::countr_zero(mask);
  // Half the maximum is added to round: 16 of 31 gives (16 * 255 + 15) / 31 = 132. With a wide
  // mask the product needs 64 bits.
  return static_cast<uint32_t>((static_cast<uint64_t>((pixel & mask) >> shift) * 255 + (mask >> shift) / 2) /
                               (mask >> shift));
}

bool ReadPlain(ResourceBytes bytes, const Header& header, Pixels& picture) {
  const size_t bits = static_cast<size_t>(header.bits);
  // Rows are padded to 4 bytes: 3 pixels of 24 bits take 9, stored as 12.
  const size_t length = (static_cast<size_t>(header.width) * bits + 31) / 32 * 4;
  if (bytes.size() / length < static_cast<size_t>(header.height)) return false;
  const auto& [red, green, blue, alpha] = header.masks;
  const bool usual = red == 0xFF0000 && green == 0xFF00 && blue == 0xFF && (alpha == 0 || alpha == kOpaque);

  for (int y = 0; y < picture.height; ++y) {
    const ResourceBytes row = bytes.subspan(length * static_cast<size_t>(y), length);
    uint32_t* into = picture.Row(header.topFirst ? y : picture.height - 1 - y);
    for (size_t x = 0; x < static_cast<size_t>(picture.width); ++x) {
      if (bits <= 8) {
        // The leftmost pixel lies in the highest bits: with 4 bits, pixel 0 is shifted by 4 and
        // pixel 1 by 0.
        into[x] = header.colours[row[x * bits / 8] >> (8 - bits - x * bits % 8) & ((1u << bits) - 1)];
      } else if (bits == 24) {
        into[x] = kOpaque | static_cast<uint32_t>(row[x * 3] | row[x * 3 + 1] << 8 | row[x * 3 + 2] << 16);
      } else if (usual && bits == 32) {
        std::memcpy(into + x, row.data() + x * 4, 4);
        if (!alpha) into[x] |= kOpaque;
      } else {
        const uint32_t pixel = bits == 16 ? Short(row, x * 2) : Long(row, x * 4);
        into[x] = (alpha ? Part(pixel, alpha) << 24 : kOpaque) | Part(pixel, red) << 16 | Part(pixel, green) << 8 |
                  Part(pixel, blue);
      }
    }
  }
  return true;
}

// Reads run-length encoded pixels; a zero begins a command. False if the data ends without an end mark.
bool ReadRuns(ResourceBytes bytes, const Header& header, Pixels& picture) {
  const bool half = header.packing == kRle4;  // two pixels in a byte
  int x = 0, y = 0;
  const auto put = [&](BYTE value, bool second) {
    const int index = !half ? value : second ? value & 15 : value >> 4;
    if (x < picture.width && y < picture.height) picture.Row(picture.height - 1 - y)[x] = header.colours[index];
    ++x;
  };
  for (size_t at = 0; at + 1 < bytes.size();) {
    const int count = bytes[at], value = bytes[at + 1];
    at += 2;
    if (count > 0) {
      // With two pixels in a byte, a run alternates between them: 5 times 0x12 gives 1, 2, 1, 2,
      // 1.
      for (int i = 0; i < count; ++i) put(static_cast<BYTE>(value), i % 2);
    } else if (value == 0) {
      x = 0, ++y;
    } else if (value == 1) {
      return true;
    } else if (value == 2) {
      if (at + 1 >= bytes.size()) return false;
      // A jump leaves the pixels between untouched; they keep the colour with which `Decode`
      // filled the picture.
      x += bytes[at], y += bytes[at + 1];
      at += 2;
    } else {
      const size_t length = static_cast<size_t>(half ? (value + 1) / 2 : value);
      if (at + length > bytes.size()) return false;
      for (int i = 0; i < value; ++i) put(bytes[at + static_cast<size_t>(half ? i / 2 : i)], i % 2);
      // Padded to an even number of bytes: 5 pixels of half a byte take 3 bytes, and 4 are
      // skipped.
      at += (length + 1) / 2 * 2;
    }
    // `y` may equal the height, since the last row can have its own end of line before the end
    // mark. The limit on `x` keeps runs without an end of line from overflowing it.
    if (y > picture.height || x > picture.width + 255) return false;
  }
  return false;
}

SharedPixels Decode(ResourceBytes bytes, size_t pixelsAt) {
  Header header;
  if (!ReadHeader(bytes, header)) return nullptr;
  // Zero means that the pixels follow the colours directly, as in a resource.
  if (pixelsAt) header.pixelsAt = pixelsAt;
  if (header.pixelsAt >= bytes.size()) return nullptr;
  const bool runs = (header.packing == kRle8 && header.bits == 8) || (header.packing == kRle4 && header.bits == 4);
  const bool masks = header.packing == kMasks || header.packing == kMasksWithAlpha;
  static constexpr int kDepths[] = {1, 4, 8, 16, 24, 32};
  if (std::find(std::begin(kDepths), std::end(kDepths), header.bits) == std::end(kDepths)) return nullptr;
  if (!runs && header.packing != kPlain && !(masks && (header.bits == 16 || header.bits == 32))) return nullptr;

  auto picture = NewPixels(header.width, header.height, bytes, runs ? 255 : 8);
  if (!picture) return nullptr;
  picture->alpha = header.masks[3] != 0;
  picture->depth = header.bits <= 8 ? 8 : picture->alpha ? 32 : 24;
  const ResourceBytes pixels = bytes.subspan(header.pixelsAt);
  if (!runs) return ReadPlain(pixels, header, *picture) ? picture : nullptr;
  std::fill(picture->words.begin(), picture->words.end(), header.colours[0]);
  return ReadRuns(pixels, header, *picture) ? picture : nullptr;
}

void Append(std::string& file, std::initializer_list<uint32_t> numbers) {
  for (const uint32_t number : numbers) file += ToLittle(number);
}

}  // namespace

SharedPixels DecodeBmp(ResourceBytes bytes) {
  const uint32_t pixelsAt = Long(bytes, 10);
  // An offset below 14 would wrap around in the subtraction, and 14 itself would become the 0 that
  // has another meaning in `Decode`.
  if (bytes.size() <= kFileHeader || pixelsAt <= kFileHeader) return nullptr;
  return Decode(bytes.subspan(kFileHeader), pixelsAt - kFileHeader);
}

SharedPixels DecodeBitmapResource(ResourceBytes bytes) {
  return Decode(bytes, 0);
}

HBITMAP LoadBitmap(HINSTANCE module, const wchar_t* nameOrNumber) {
  const SharedPixels picture = DecodeBitmapResource(GetResource(module, nameOrNumber, RT_BITMAP));
  if (!picture) return nullptr;
  // A negative height stands for rows from the top, the order in `words`.
  const BITMAPINFO info{{.biWidth = picture->width, .biHeight = -picture->height}};
  void* bits = nullptr;
  const HBITMAP bitmap = CreateDIBSection(nullptr, &info, 0, &bits);
  if (bitmap) std::copy(picture->words.begin(), picture->words.end(), static_cast<uint32_t*>(bits));
  return bitmap;
}

// Writes 24 bits a pixel, or 32 with a mask for alpha, without which other programs ignore it.
std::string EncodeBmp(const Pixels& picture) {
  const bool alpha = picture.alpha;
  const uint32_t width = static_cast<uint32_t>(picture.width), height = static_cast<uint32_t>(picture.height);
  const uint32_t header = alpha ? 108 : 40, row = alpha ? width * 4 : (width * 3 + 3) / 4 * 4;
  const uint32_t pixelsAt = kFileHeader + header, dotsPerMetre = 3780;

  std::string file = "BM";
  Append(file, {pixelsAt + row * height, 0, pixelsAt});
  // The fourth number holds two fields of 16 bits: one plane, and the depth above it.
  Append(file, {header, width, height, 1 | (alpha ? 32u : 24u) << 16, alpha ? kMasks : kPlain, row * height,
                dotsPerMetre, dotsPerMetre, 0, 0});
  if (alpha) {
    Append(file, {0xFF0000, 0xFF00, 0xFF, kOpaque, 0x73524742});  // the colour space sRGB
    // Fills the header up: 40 + 5 * 4 + 48 = 108.
    file.append(48, '\0');
  }
  file.reserve(pixelsAt + size_t{row} * height);
  // The height is written as positive, which means that the bottom row comes first.
  for (int y = picture.height; y-- > 0;) {
    if (alpha) {
      file.append(reinterpret_cast<const char*>(picture.Row(y)), row);
      continue;
    }
    // The first three bytes of a pixel in memory are blue, green and red, the order that the file
    // needs.
    for (int x = 0; x < picture.width; ++x) file.append(reinterpret_cast<const char*>(picture.Row(y) + x), 3);
    file.append(row - width * 3, '\0');
  }
  return file;
}
