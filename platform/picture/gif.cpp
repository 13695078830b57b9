/*
 * Turns GIF files into pixels and back with giflib. A reader first walks through the file without
 * decompressing it, to count the frames and collect their delays; Frame then decodes on request.
 * Frames are drawn over what the earlier ones left on one canvas, so decoding only goes forward,
 * and an earlier frame means starting again from the first. After each successful Next, either
 * Skip or Draw must read the frame's data. Writing makes a single frame with at most 256 colours.
 */
#include <gif_lib.h>

#include <algorithm>
#include <cstring>

#include "platform/base/geometry.h"
#include "platform/picture/formats.h"
#include "platform/picture/palette.h"

// Reads the file frame by frame. A frame is either skipped, or drawn over the ones before it.
class AnimationReader::Decoder {
 public:
  // DGifOpen already calls Read for the header, so left_ has to be set before. The bytes are not
  // owned and must outlive the decoder. On failure canvas_ stays null, and Next returns false.
  explicit Decoder(ResourceBytes file) : left_(file) {
    int error = 0;
    gif_ = DGifOpen(this, Read, &error);
    if (!gif_) return;
    canvas_ = NewPixels(gif_->SWidth, gif_->SHeight, file, kMaxInAByte);
    if (canvas_) canvas_->depth = 8, canvas_->alpha = true;
  }
  ~Decoder() {
    int error = 0;
    if (gif_) DGifCloseFile(gif_, &error);
  }

  // False at the end, and if the file is damaged.
  bool Next() {
    if (!canvas_) return false;
    // A control block applies to one frame only. Without this reset, a frame that has none would
    // take over the delay and transparent colour of the last.
    control_ = {DISPOSAL_UNSPECIFIED, false, 0, NO_TRANSPARENT_COLOR};
    for (GifRecordType type; DGifGetRecordType(gif_, &type) == GIF_OK;) {
      if (type == IMAGE_DESC_RECORD_TYPE) return DGifGetImageDesc(gif_) == GIF_OK;
      if (type == TERMINATE_RECORD_TYPE) return atEnd_ = true, false;
      if (type == EXTENSION_RECORD_TYPE && !ReadExtension()) return false;
    }
    return false;
  }
  bool AtEnd() const { return atEnd_; }
  UINT Delay() const { return static_cast<UINT>(control_.DelayTime); }

  // Steps over the compressed blocks; a null block marks the end of the frame's data.
  bool Skip() {
    int size = 0;
    GifByteType* block = nullptr;
    bool good = DGifGetCode(gif_, &size, &block) == GIF_OK;
    while (good && block) good = DGifGetCodeNext(gif_, &block) == GIF_OK;
    return good;
  }

  SharedPixels Draw() {
    // Must come first: it still needs place_ and disposal_ of the last frame, which are replaced
    // below.
    Dispose();
    const GifImageDesc& image = gif_->Image;
    const ColorMapObject* colours = image.ColorMap ? image.ColorMap : gif_->SColorMap;
    if (!colours || int64_t{image.Width} * image.Height > MaxPixelsInFrame()) return nullptr;
    place_ = CRect(0, 0, canvas_->width, canvas_->height) &
             CRect(image.Left, image.Top, image.Left + image.Width, image.Top + image.Height);
    disposal_ = control_.DisposalMode;
    if (disposal_ == DISPOSE_PREVIOUS) before_ = canvas_->words;

    std::vector<GifPixelType> line(static_cast<size_t>(image.Width));
    // The first entry is for plain frames, the other four are for interlaced ones. Ten interlaced
    // lines arrive as 0 8, then 4, then 2 6, then 1 3 5 7 9.
    static constexpr struct { int first, step; } kPasses[] = {{0, 1}, {0, 8}, {4, 8}, {2, 4}, {1, 2}};
    for (int pass = image.Interlace ? 1 : 0; pass < (image.Interlace ? 5 : 1); ++pass) {
      for (int y = kPasses[pass].first; y < image.Height; y += kPasses[pass].step) {
        // Lines below the canvas are read, too, since the data can only be decompressed in order.
        if (DGifGetLine(gif_, line.data(), image.Width) != GIF_OK) return nullptr;
        if (image.Top + y < place_.bottom) DrawLine(line.data(), image.Top + y, *colours);
      }
    }
    return std::make_shared<Pixels>(*canvas_);
  }

 private:
  static constexpr int kMaxInAByte = 4096;  // the most pixels that one LZW code can stand for

  // Some frames are a little larger than the canvas.
  int64_t MaxPixelsInFrame() const { return std::max<int64_t>(1'000'000, int64_t{canvas_->width} * canvas_->height); }

  static int Read(GifFileType* gif, GifByteType* into, int count) {
    auto& left = static_cast<Decoder*>(gif->UserData)->left_;
    const size_t length = std::min(left.size(), static_cast<size_t>(std::max(count, 0)));
    if (length) std::memcpy(into, left.data(), length);
    left = left.subspan(length);
    return static_cast<int>(length);
  }

  bool ReadExtension() {
    int code = 0;
    GifByteType* block = nullptr;  // begins with its length
    if (DGifGetExtension(gif_, &code, &block) != GIF_OK) return false;
    if (code == GRAPHICS_EXT_FUNC_CODE && block) DGifExtensionToGCB(block[0], block + 1, &control_);
    // The blocks must be read to the end, or the next record would start in the wrong place.
    while (block) {
      if (DGifGetExtensionNext(gif_, &block) != GIF_OK) return false;
    }
    return true;
  }

  // Restores the canvas as the last frame demands, before the next one is drawn.
  void Dispose() {
    if (disposal_ == DISPOSE_PREVIOUS) canvas_->words = before_;
    if (disposal_ != DISPOSE_BACKGROUND) return;
    // Only the last frame's part of the canvas is cleared, to transparent and not to the file's
    // background colour.
    for (int y = place_.top; y < place_.bottom; ++y) {
      std::fill(canvas_->Row(y) + place_.left, canvas_->Row(y) + place_.right, 0);
    }
  }

  void DrawLine(const GifPixelType* line, int y, const ColorMapObject& colours) {
    for (int x = place_.left; x < place_.right; ++x) {
      const int index = line[x - gif_->Image.Left];
      // A skipped pixel keeps what the earlier frames left there. NO_TRANSPARENT_COLOR is -1 and
      // so equals no index.
      if (index == control_.TransparentColor || index >= colours.ColorCount) continue;
      const GifColorType& c = colours.Colors[index];
      canvas_->Row(y)[x] = kOpaque | static_cast<uint32_t>(c.Red << 16 | c.Green << 8 | c.Blue);
    }
  }

  ResourceBytes left_;
  GifFileType* gif_ = nullptr;
  std::shared_ptr<Pixels> canvas_;
  GraphicsControlBlock control_{};
  bool atEnd_ = false;
  CRect place_;  // of the last frame
  int disposal_ = DISPOSAL_UNSPECIFIED;
  std::vector<uint32_t> before_;
};

AnimationReader::AnimationReader(std::vector<BYTE> gif) : gif_(std::move(gif)) {
  Decoder decoder(gif_);
  while (decoder.Next()) {
    delays_.push_back(decoder.Delay());
    if (!decoder.Skip()) break;
  }
  // Only a file that can be followed to its terminator has frames. One that breaks off earlier
  // counts none, and Frame returns null for it.
  if (!decoder.AtEnd()) delays_.clear();
}

AnimationReader::~AnimationReader() = default;

SharedPixels AnimationReader::Frame(size_t index) {
  if (index >= delays_.size()) return nullptr;
  std::lock_guard lock(mutex_);
  // After Frame(5), next_ is 6: Frame(6) then draws one frame, while Frame(5) draws 0 to 5 again.
  if (!decoder_ || index < next_) decoder_ = std::make_unique<Decoder>(gif_), next_ = 0;
  SharedPixels frame;
  for (; next_ <= index; ++next_) {
    frame = decoder_->Next() ? decoder_->Draw() : nullptr;
    // The canvas may be half drawn, so the decoder is dropped and the next call begins with frame
    // 0.
    if (!frame) return decoder_.reset(), nullptr;
  }
  return frame;
}

SharedPixels DecodeGif(ResourceBytes bytes) {
  return AnimationReader({bytes.begin(), bytes.end()}).Frame(0);
}

std::string EncodeGif(const Pixels& picture) {
  if (std::max(picture.width, picture.height) > 0xFFFF) return {};
  const bool transparent = std::any_of(picture.words.begin(), picture.words.end(), IsTransparent);
  // One index is kept free for transparent pixels. After 255 colours it is 255, which still fits a
  // byte.
  PalettePicture few = ReduceColours(picture, transparent ? 255 : 256);
  const int transparentIndex = transparent ? static_cast<int>(few.colours.size()) : NO_TRANSPARENT_COLOR;
  if (transparent) {
    few.colours.push_back(0xFFFFFF);
    for (size_t i = 0; i < few.pixels.size(); ++i) {
      if (IsTransparent(picture.words[i])) few.pixels[i] = static_cast<BYTE>(transparentIndex);
    }
  }
  // A GIF palette has a power of two entries: 5 colours need 3 bits, and three black entries fill
  // it up to 8.
  const int bits = GifBitSize(static_cast<int>(few.colours.size()));
  few.colours.resize(size_t{1} << bits);
  std::vector<GifColorType> palette;
  for (const uint32_t colour : few.colours) {
    palette.push_back({static_cast<BYTE>(colour >> 16), static_cast<BYTE>(colour >> 8), static_cast<BYTE>(colour)});
  }

  std::string file;
  int error = 0;
  GifFileType* gif = EGifOpen(
      &file,
      [](GifFileType* to, const GifByteType* bytes, int count) {
        static_cast<std::string*>(to->UserData)
            ->append(reinterpret_cast<const char*>(bytes), static_cast<size_t>(count));
        return count;
      },
      &error);
  if (!gif) return {};
  ColorMapObject* colours = GifMakeMapObject(1 << bits, palette.data());
  // Transparency needs the newer GIF version, and EGifPutScreenDesc writes the header that names
  // it.
  EGifSetGifVersion(gif, true);
  bool good = colours && EGifPutScreenDesc(gif, picture.width, picture.height, bits, 0, colours) == GIF_OK;
  if (good && transparent) {
    const GraphicsControlBlock control{DISPOSAL_UNSPECIFIED, false, 0, transparentIndex};
    GifByteType block[4];
    good = EGifPutExtension(gif, GRAPHICS_EXT_FUNC_CODE, static_cast<int>(EGifGCBToExtension(&control, block)),
                            block) == GIF_OK;
  }
  good = good && EGifPutImageDesc(gif, 0, 0, picture.width, picture.height, false, nullptr) == GIF_OK;
  for (int y = 0; good && y < picture.height; ++y) {
    good = EGifPutLine(gif, few.pixels.data() + static_cast<size_t>(y) * static_cast<size_t>(picture.width),
                       picture.width) == GIF_OK;
  }
  GifFreeMapObject(colours);
  // Closing stands before `good`, so that it happens after an error, too. It also writes the end
  // of the file, so its failure counts.
  good = EGifCloseFile(gif, &error) == GIF_OK && good;
  return good ? file : std::string();
}
