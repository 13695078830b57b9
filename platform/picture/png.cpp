/*
 * Reads and writes PNG files in memory with libpng. Reader takes its input from a span and Writer
 * appends to a string, both working directly on the rows of a Pixels object. Any error of libpng
 * jumps back into the method that called it, which then returns false, and the caller gets a null
 * picture or an empty string. Decoding must read the header first, since the size of the picture
 * and the checks depend on it; encoding chooses its packing by effort and by whether the picture
 * resembles a photo.
 */
#include <png.h>
#include <zlib.h>

#include <cstring>

#include "platform/picture/formats.h"

namespace {

// libpng reports faults by longjmp. So each function that calls it has a `setjmp` of its own, and nothing in it that
// needs a destructor.

void Fail(png_structp png, png_const_charp) {
  // libpng requires that an error handler never returns.
  png_longjmp(png, 1);
}
void Quiet(png_structp, png_const_charp) {}

// ReadHeader must succeed before anything else is called. A Reader serves for one picture, as its
// input is used up.
class Reader {
 public:
  explicit Reader(ResourceBytes bytes) : left_(bytes) {
    png_ = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, Quiet);
    if (png_) info_ = png_create_info_struct(png_);
  }
  ~Reader() { png_destroy_read_struct(&png_, &info_, nullptr); }

  bool ReadHeader() {
    // `setjmp` gives 0 at first and 1 when Fail jumps back. If the constructor failed, `info_` is
    // null and libpng is not touched.
    if (!info_ || setjmp(png_jmpbuf(png_))) return false;
    png_set_read_fn(png_, this, [](png_structp png, png_bytep into, size_t count) {
      auto& left = static_cast<Reader*>(png_get_io_ptr(png))->left_;
      // png_error does not return, so nothing is copied past the end of the input.
      if (count > left.size()) png_error(png, "cut short");
      std::memcpy(into, left.data(), count);
      left = left.subspan(count);
    });
    // Texts, profiles and the like are not read: a few bytes of them can unpack to gigabytes.
    png_set_keep_unknown_chunks(png_, PNG_HANDLE_CHUNK_NEVER, nullptr, -1);
    png_read_info(png_, info_);
    return true;
  }

  int64_t Width() const { return png_get_image_width(png_, info_); }
  int64_t Height() const { return png_get_image_height(png_, info_); }
  // As stored in the file: 4 for a palette of 16 colours, 64 for 16 bits with alpha.
  int64_t BitsPerPixel() const { return png_get_channels(png_, info_) * png_get_bit_depth(png_, info_); }
  bool HasPalette() const { return png_get_color_type(png_, info_) == PNG_COLOR_TYPE_PALETTE; }
  // Files with a palette, or without an alpha channel, can still name transparent colours in a
  // tRNS block.
  bool HasAlpha() const {
    return png_get_color_type(png_, info_) & PNG_COLOR_MASK_ALPHA || png_get_valid(png_, info_, PNG_INFO_tRNS);
  }

  // Converts the pixels of any file to blue, green, red, alpha.
  bool ReadRows(png_bytepp rows) {
    // Needed again, because the jump target set in ReadHeader died when that returned.
    if (setjmp(png_jmpbuf(png_))) return false;
    // Turns palettes into colours, small grey values into whole bytes, and tRNS into alpha.
    png_set_expand(png_);
    png_set_scale_16(png_);
    png_set_gray_to_rgb(png_);
    // On a little-endian machine the word 0xAARRGGBB lies in memory as blue, green, red, alpha.
    png_set_bgr(png_);
    // Adds opaque alpha only where the file has none, so each pixel fills its four bytes.
    png_set_add_alpha(png_, 0xFF, PNG_FILLER_AFTER);
    png_read_image(png_, rows);
    // Reads on to the end mark, so a file that is cut off behind its pixels fails too.
    png_read_end(png_, nullptr);
    return true;
  }

 private:
  ResourceBytes left_;
  png_structp png_ = nullptr;
  png_infop info_ = nullptr;
};

struct Packing {
  int level, strategy, filters;
};
constexpr Packing kStored{0, Z_DEFAULT_STRATEGY, PNG_FILTER_NONE};
// For drawings, whose pixels repeat, and for photos, which do not get smaller with more time.
constexpr Packing kDrawn{1, Z_DEFAULT_STRATEGY, PNG_FILTER_UP}, kPhoto{1, Z_RLE, PNG_FILTER_AVG};
// With all filters allowed, libpng chooses one for each row, which takes longer but often packs
// better.
constexpr Packing kDrawnSmall{6, Z_DEFAULT_STRATEGY, PNG_ALL_FILTERS}, kPhotoSmall{1, Z_RLE, PNG_ALL_FILTERS};

class Writer {
 public:
  explicit Writer(std::string& file) : file_(file) {
    png_ = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, Quiet);
    if (png_) info_ = png_create_info_struct(png_);
  }
  ~Writer() { png_destroy_write_struct(&png_, &info_); }

  bool Write(png_bytepp rows, int width, int height, bool alpha, const Packing& packing) {
    if (!info_ || setjmp(png_jmpbuf(png_))) return false;
    png_set_write_fn(png_, this, Append, [](png_structp) {});
    png_set_compression_level(png_, packing.level);
    png_set_compression_strategy(png_, packing.strategy);
    // Hands over up to 64 KB at a time, for fewer calls of Append.
    png_set_compression_buffer_size(png_, 1 << 16);
    png_set_filter(png_, PNG_FILTER_TYPE_BASE, packing.filters);
    png_set_IHDR(png_, info_, static_cast<png_uint_32>(width), static_cast<png_uint_32>(height), 8,
                 alpha ? PNG_COLOR_TYPE_RGBA : PNG_COLOR_TYPE_RGB, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT,
                 PNG_FILTER_TYPE_DEFAULT);
    png_write_info(png_, info_);
    // This and the filler must follow png_write_info, which tells libpng the colour type they
    // apply to.
    png_set_bgr(png_);
    // The rows have four bytes per pixel even without alpha; the fourth is then skipped.
    if (!alpha) png_set_filler(png_, 0, PNG_FILLER_AFTER);
    png_write_image(png_, rows);
    png_write_end(png_, nullptr);
    return true;
  }

 private:
  static void Append(png_structp png, png_bytep bytes, size_t count) {
    static_cast<Writer*>(png_get_io_ptr(png))->file_.append(reinterpret_cast<const char*>(bytes), count);
  }

  std::string& file_;
  png_structp png_ = nullptr;
  png_infop info_ = nullptr;
};

// The pointers lead into the picture's own words, which must not be reallocated meanwhile.
// Encoding only reads through them, while DecodePng has them filled.
std::vector<png_bytep> RowsOf(const Pixels& picture) {
  std::vector<png_bytep> rows;
  for (int y = 0; y < picture.height; ++y) {
    rows.push_back(reinterpret_cast<png_bytep>(const_cast<uint32_t*>(picture.Row(y))));
  }
  return rows;
}

std::string Pack(const Pixels& picture, const Packing& packing) {
  std::string file;
  // Reserved at once, because growing would allocate again and again.
  if (packing.level == 0) file.reserve(picture.words.size() * (picture.alpha ? 4 : 3) * 101 / 100 + 4096);
  // Made here and not in Write, where a jump would pass over the vector's destructor.
  auto rows = RowsOf(picture);
  if (!Writer(file).Write(rows.data(), picture.width, picture.height, picture.alpha, packing)) file.clear();
  return file;
}

// In drawings many neighbouring pixels are equal, in photos hardly any.
bool LooksLikePhoto(const Pixels& picture) {
  int64_t seen = 0, repeated = 0;
  // Looks at every eighth row, from the second on because each is compared with the one above.
  for (int y = 1; y < picture.height; y += 8) {
    const uint32_t *row = picture.Row(y), *above = picture.Row(y - 1);
    for (int x = 1; x < picture.width; ++x) repeated += row[x] == row[x - 1] || row[x] == above[x];
    seen += picture.width;
  }
  // A photo if fewer than a third repeat: of 300 pixels, at most 99. A picture of one row has
  // nothing to count and passes for a drawing.
  return repeated * 3 < seen;
}

}  // namespace

SharedPixels DecodePng(ResourceBytes bytes) {
  Reader reader(bytes);
  if (!reader.ReadHeader()) return nullptr;
  // Deflate can compress 1032 bytes into one.
  auto picture = NewPixels(reader.Width(), reader.Height(), bytes, 1032 * 8 / reader.BitsPerPixel());
  // The last argument above is the most pixels that one byte can hold: 1032 * 8 / 24 = 344 for
  // plain colours.
  if (!picture) return nullptr;
  picture->alpha = reader.HasAlpha();
  picture->depth = reader.HasPalette() ? 8 : picture->alpha ? 32 : 24;
  auto rows = RowsOf(*picture);
  // If the rows fail halfway, the partly filled picture is dropped.
  return reader.ReadRows(rows.data()) ? picture : nullptr;
}

std::string EncodePng(const Pixels& picture, Effort effort) {
  if (effort == Effort::kDraft) return Pack(picture, kStored);
  const bool photo = LooksLikePhoto(picture);
  if (effort != Effort::kSmall) return Pack(picture, photo ? kPhoto : kDrawn);
  std::string file = Pack(picture, kPhotoSmall);
  // Saves the second, slower attempt, which is meant for drawings.
  if (photo) return file;
  std::string other = Pack(picture, kDrawnSmall);
  return other.size() < file.size() ? other : file;
}
