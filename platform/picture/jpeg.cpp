#include <csetjmp>
#include <cstdio>  // before jpeglib.h, which needs it

#include <jpeglib.h>

#include <jerror.h>

#include "platform/picture/formats.h"

namespace {

// libjpeg reports faults to a function that must not return. So each function that calls it has a `setjmp` of its own,
// and nothing in it that needs a destructor.
struct Faults : jpeg_error_mgr {
  Faults() {
    jpeg_std_error(this);
    error_exit = Fail;
    output_message = [](j_common_ptr) {};
    emit_message = [](j_common_ptr jpeg, int level) {
      if (level < 0 && LosesPixels(jpeg->err->msg_code)) Fail(jpeg);
    };
  }
  [[noreturn]] static void Fail(j_common_ptr jpeg) { std::longjmp(static_cast<Faults*>(jpeg->err)->out, 1); }

  // True for damage of which libjpeg only warns, although the rest of the picture becomes grey.
  static bool LosesPixels(int code) {
    return code == JWRN_JPEG_EOF || code == JWRN_HIT_MARKER || code == JWRN_HUFF_BAD_CODE || code == JWRN_MUST_RESYNC;
  }

  std::jmp_buf out;
};

class Reader {
 public:
  Reader() { jpeg_.err = &faults_; }
  ~Reader() { jpeg_destroy_decompress(&jpeg_); }

  bool ReadHeader(ResourceBytes bytes) {
    if (setjmp(faults_.out)) return false;
    jpeg_create_decompress(&jpeg_);
    // A few bytes can demand thousands of passes over a large picture. Programs write about ten.
    progress_.progress_monitor = [](j_common_ptr jpeg) {
      if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > 50) Faults::Fail(jpeg);
    };
    jpeg_.progress = &progress_;
    jpeg_mem_src(&jpeg_, bytes.data(), bytes.size());
    jpeg_read_header(&jpeg_, TRUE);
    cmyk_ = jpeg_.jpeg_color_space == JCS_CMYK || jpeg_.jpeg_color_space == JCS_YCCK;
    jpeg_.out_color_space = cmyk_ ? JCS_CMYK : JCS_EXT_BGRA;
    return true;
  }

  int64_t Width() const { return jpeg_.image_width; }
  int64_t Height() const { return jpeg_.image_height; }

  bool ReadRows(Pixels& picture) {
    if (setjmp(faults_.out)) return false;
    jpeg_start_decompress(&jpeg_);
    while (jpeg_.output_scanline < jpeg_.output_height) {
      uint32_t* row = picture.Row(static_cast<int>(jpeg_.output_scanline));
      auto bytes = reinterpret_cast<JSAMPROW>(row);
      jpeg_read_scanlines(&jpeg_, &bytes, 1);
      if (cmyk_) ToRgb(row, picture.width);
    }
    jpeg_finish_decompress(&jpeg_);
    return true;
  }

 private:
  // Some programs store CMYK inverted, with 255 for no ink, and leave a marker that says so.
  void ToRgb(uint32_t* row, int width) const {
    const uint32_t turn = jpeg_.saw_Adobe_marker ? 0 : 0xFFFFFFFF;
    for (int x = 0; x < width; ++x) {
      const uint32_t light = row[x] ^ turn, black = light >> 24;
      const auto part = [=](int shift) { return (light >> shift & 0xFF) * black / 255; };
      row[x] = kOpaque | part(0) << 16 | part(8) << 8 | part(16);
    }
  }

  Faults faults_;
  jpeg_progress_mgr progress_{};
  jpeg_decompress_struct jpeg_{};
  bool cmyk_ = false;
};

class Writer {
 public:
  Writer() { jpeg_.err = &faults_; }
  ~Writer() {
    jpeg_destroy_compress(&jpeg_);
    free(file_);
  }

  bool Write(const Pixels& picture, uint32_t* row) {
    if (setjmp(faults_.out)) return false;
    jpeg_create_compress(&jpeg_);
    jpeg_mem_dest(&jpeg_, &file_, &length_);
    jpeg_.image_width = static_cast<JDIMENSION>(picture.width);
    jpeg_.image_height = static_cast<JDIMENSION>(picture.height);
    jpeg_.input_components = 4;
    jpeg_.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&jpeg_);
    jpeg_set_quality(&jpeg_, 90, TRUE);
    jpeg_start_compress(&jpeg_, TRUE);
    for (int y = 0; y < picture.height; ++y) {
      for (int x = 0; x < picture.width; ++x) row[x] = picture.alpha ? OnWhite(picture.Row(y)[x]) : picture.Row(y)[x];
      auto bytes = reinterpret_cast<JSAMPROW>(row);
      jpeg_write_scanlines(&jpeg_, &bytes, 1);
    }
    jpeg_finish_compress(&jpeg_);
    return true;
  }

  std::string File() const { return {reinterpret_cast<const char*>(file_), length_}; }

 private:
  static uint32_t OnWhite(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    const auto part = [=](int shift) {
      return ((pixel >> shift & 0xFF) * alpha + 255 * (255 - alpha) + 127) / 255 << shift;
    };
    return part(0) | part(8) | part(16);
  }

  Faults faults_;
  jpeg_compress_struct jpeg_{};
  unsigned char* file_ = nullptr;
  unsigned long length_ = 0;
};

}  // namespace

SharedPixels DecodeJpeg(ResourceBytes bytes) {
  Reader reader;
  if (!reader.ReadHeader(bytes)) return nullptr;
  auto picture = NewPixels(reader.Width(), reader.Height(), bytes, 512);  // 8 x 8 pixels take at least one bit
  if (!picture) return nullptr;
  picture->depth = 24;
  return reader.ReadRows(*picture) ? picture : nullptr;
}

std::string EncodeJpeg(const Pixels& picture) {
  Writer writer;
  std::vector<uint32_t> row(static_cast<size_t>(picture.width));
  return writer.Write(picture, row.data()) ? writer.File() : std::string();
}
