/*
 * Checks decoding, encoding and animation with sample files and with pictures generated here. The
 * helpers build pixel patterns or assemble unusual files byte by byte; the tests pass these
 * through the codec and compare pixels with `Like`, since JPEG and GIF lose some colour. In the
 * test of enormous contents, a file that must be refused has a smaller twin that must open, which
 * shows that the size and not the structure causes the refusal.
 */
#include "platform/picture/codec.h"

#include <gtest/gtest.h>
#include <zlib.h>

#include <cstdlib>
#include <random>

#include "platform/base/bytes.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/memory.h"

namespace {

// Two fully transparent pixels are alike whatever their colour, because nobody can see it.
// Otherwise alpha and each colour channel may differ by up to `tolerance`.
bool Like(uint32_t a, uint32_t b, int tolerance) {
  if (a >> 24 == 0 && b >> 24 == 0) return true;
  for (int shift = 0; shift < 32; shift += 8) {
    if (std::abs(static_cast<int>(a >> shift & 0xFF) - static_cast<int>(b >> shift & 0xFF)) > tolerance) return false;
  }
  return true;
}

SharedPixels Decode(const std::string& file) {
  return DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
}

Pixels Picture(int width, int height, bool alpha, uint32_t (*pixel)(int x, int y)) {
  Pixels picture{width, height, alpha ? 32 : 24, alpha};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) picture.words.push_back(pixel(x, y));
  }
  return picture;
}

constexpr auto Short = ToLittle<uint16_t>;
constexpr auto Long = ToLittle<uint32_t>;

// A picture with texts of 7 MB each, compressed to kilobytes.
std::string PngWithTexts(int count) {
  const std::string text(7'000'000, 'x');
  uLongf length = compressBound(text.size());
  std::string packed(length, 0);
  compress(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(text.data()), text.size());
  packed.resize(length);
  // The chunk type, the keyword `name` with its closing zero and compression method 0 make ten
  // bytes; the explicit length keeps both zeros.
  const std::string chunk = std::string("zTXtname\0\0", 10) + packed;
  const auto sum = static_cast<uint32_t>(crc32(0, reinterpret_cast<const Bytef*>(chunk.data()), chunk.size()));
  std::string file = GetPictureSample("png palette2 transparent").Text();
  // Offset 33 lies behind the 8 bytes of the signature and the 25 of the header chunk. The length
  // field leaves out the four bytes of the type, but the checksum covers them.
  for (int i = 0; i < count; ++i) file.insert(33, ToBig<uint32_t>(chunk.size() - 4) + chunk + ToBig(sum));
  return file;
}

// A picture with properties that all name the same bytes of the file.
std::string TiffWithProperties(int count, uint32_t length) {
  std::string file = GetPictureSample("tiff grey").Text(), list = file.substr(12);
  list.resize(2 + 10 * 12);
  for (int i = 0; i < count; ++i) {
    // Tag, type 1 for bytes, length and offset. A value longer than four bytes is found through
    // its offset, here the start of the file, so 500 entries of 4,000 bytes name 2,000,000 bytes
    // in a list of 6,122.
    list += Short(50'000 + i) + Short(1) + Long(length) + Long(0);
  }
  list.replace(0, 2, Short(10 + count));
  // The pointer in the header moves to the end of the old file, where the new list begins; the
  // closing zero says that no other directory follows.
  return file.replace(4, 4, Long(file.size())) + list + Long(0);
}

// Tiles side by side, 16 pixels wide and at least as high as the picture, which all name the same bytes of the file.
std::string TiffOfTiles(uint32_t count, uint32_t height) {
  // The tag goes into the lower half of a number and the type into the upper half, so that
  // little-endian order writes them in the sequence that TIFF needs.
  constexpr uint32_t kShort = 3 << 16, kLong = 4 << 16;
  std::string tile;
  // `height` must be a multiple of 8, or the unsigned `left` would miss zero and wrap round. For
  // 65,536 rows the loop adds 8,192 pairs, so 16 KB unpack to 1 MB, and 1,000 such tiles to a
  // gigabyte.
  for (uint32_t left = 16 * height; left > 0; left -= 128) tile += "\x81\x7F";  // 128 grey pixels
  const auto length = static_cast<uint32_t>(tile.size()), lengths = 8 + length, places = lengths + 4 * count;
  std::string file = std::string("II*\0", 4) + Long(places + 4 * count) + tile;
  for (uint32_t i = 0; i < count; ++i) file += Long(length);
  for (uint32_t i = 0; i < count; ++i) file += Long(8);
  const std::pair<uint32_t, uint32_t> properties[] = {
      {256 | kLong, 16 * count}, {257 | kLong, 16},     {258 | kShort, 8},  {259 | kShort, 32773},
      {262 | kShort, 1},         {277 | kShort, 1},     {322 | kShort, 16}, {323 | kLong, height},
      {324 | kLong, places},     {325 | kLong, lengths}};
  file += Short(std::size(properties));
  // Tags 324 and 325 have one entry for each tile, so their value is the offset of a list; the
  // others hold a single number in place.
  for (const auto& [kind, value] : properties)
    file += Long(kind) + Long((kind & 0xFFFF) > 323 ? count : 1) + Long(value);
  return file + Long(0);
}

// The first pass holds the colour, the others are empty.
std::string JpegWithPasses(int count) {
  std::string file = GetPictureSample("jpeg grey").Text();
  const size_t frame = file.find("\xFF\xC0"), scan = file.find("\xFF\xDA");
  // Makes the frame progressive, as a baseline JPEG cannot spread the coefficients of a component
  // over several passes.
  file[frame + 1] = '\xC2';
  file.resize(scan);
  // This pass covers coefficient 0 alone, the later ones 1 to 63. Each takes 11 bytes, so 190
  // passes add only 2,090 bytes to the file.
  file += std::string("\xFF\xDA\0\x08\x01\x01\0\0\0\0\x34", 11);
  for (int i = 1; i < count; ++i) file += std::string("\xFF\xDA\0\x08\x01\x01\0\x01\x3F\0\x7F", 11);
  return file + "\xFF\xD9";
}

std::string GifWithFrame(int width, int height, int canvasWidth, int canvasHeight) {
  std::string file =
      EncodePicture(Picture(width, height, false, [](int, int) { return 0xFF102030u; }), PictureKind::kGif);
  // Changes only the canvas size in bytes 6 to 9; the frame keeps its own size and can therefore
  // exceed the canvas.
  return file.replace(6, 4, Short(canvasWidth) + Short(canvasHeight));
}

TEST(DecodePicture, ReadsEachKindWithItsDepthAndColours) {
  for (const PictureSample& sample : kPictureSamples) {
    const SharedPixels picture = DecodePicture(sample.Bytes());
    ASSERT_TRUE(picture) << sample.name;
    EXPECT_EQ(picture->depth, sample.depth) << sample.name;
    EXPECT_EQ(CountPixels(sample.Bytes()), picture->width * picture->height) << sample.name;
    for (int i = 0; i < 4; ++i) {
      const uint32_t pixel = picture->Row(i / 2)[i % 2];
      EXPECT_TRUE(Like(pixel, sample.pixels[i], sample.tolerance))
          << sample.name << " " << i << std::hex << " " << pixel;
    }
  }
}

TEST(DecodePicture, RefusesWhatIsCutAnywhere) {
  for (const PictureSample& sample : kPictureSamples) {
    const std::vector<BYTE> bytes = sample.Bytes();
    for (size_t length = 0; length < bytes.size(); ++length) {
      const std::vector<BYTE> cut(bytes.begin(), bytes.begin() + static_cast<ptrdiff_t>(length));
      EXPECT_FALSE(DecodePicture(cut)) << sample.name << " after " << length << " of " << bytes.size();
    }
  }
}

// For the sanitizers: any result is fine, as long as nothing outside the bytes is read.
TEST(DecodePicture, SurvivesDamage) {
  std::minstd_rand random(1);
  for (const PictureSample& sample : kPictureSamples) {
    const std::vector<BYTE> bytes = sample.Bytes();
    for (size_t at = 0; at < bytes.size(); ++at) {
      // The shift binds tighter than `^`, so the third value flips a single bit. The fixed seed
      // makes a failure repeatable.
      for (const int value : {0, 0xFF, bytes[at] ^ 1 << random() % 8}) {
        std::vector<BYTE> damaged = bytes;
        damaged[at] = static_cast<BYTE>(value);
        DecodePicture(damaged);
        AnimationReader frames(damaged);
        frames.Frame(2);
      }
    }
  }
}

TEST(DecodePicture, BelievesNoGiganticSize) {
  // 60000 is 0xEA60; PNG and JPEG store the high byte first, the others the low byte. Squared it
  // gives 3.6 billion pixels, far above the limit of 134,217,728.
  constexpr BYTE high = 60000 >> 8, low = 60000 & 0xFF;
  const struct {
    const char* sample;
    std::vector<std::pair<size_t, BYTE>> changes;
  } cases[] = {
      {"png rgb",
       {{18, high}, {19, low}, {22, high}, {23, low}, {29, 0x0F}, {30, 0xB0}, {31, 0xE2}, {32, 0x15}}},  // checksum
      {"jpeg grey", {{76, high}, {77, low}, {78, high}, {79, low}}},
      {"gif", {{6, low}, {7, high}, {8, low}, {9, high}}},
      {"bmp 24", {{18, low}, {19, high}, {22, low}, {23, high}}},
      {"bmp runs", {{18, low}, {19, high}, {22, low}, {23, high}}},
      {"tiff grey", {{22, low}, {23, high}, {34, low}, {35, high}}},
  };
  for (const auto& c : cases) {
    std::vector<BYTE> bytes = GetPictureSample(c.sample).Bytes();
    for (const auto& [at, value] : c.changes) bytes[at] = value;
    EXPECT_FALSE(DecodePicture(bytes)) << c.sample;
    EXPECT_GT(CountPixels(bytes), 100'000'000) << c.sample;
  }
  EXPECT_EQ(CountPixels({}), 0);
}

TEST(DecodePicture, RefusesWhatIsEnormousInside) {
  const struct {
    const char* name;
    std::string file;
    bool opens;
  } cases[] = {
      {"gif, frame a little larger", GifWithFrame(64, 50, 60, 49), true},
      {"gif, frame enormous", GifWithFrame(1500, 1000, 10, 10), false},
      {"tiff, many properties", TiffWithProperties(500, 8), true},
      {"tiff, many properties that are the same part", TiffWithProperties(500, 4000), false},
      {"tiff, tiles", TiffOfTiles(1000, 16), true},
      {"tiff, tiles that unpack to a gigabyte", TiffOfTiles(1000, 1 << 16), false},
      {"jpeg, passes", JpegWithPasses(10), true},
      {"jpeg, passes without end", JpegWithPasses(190), false},
      {"png, many texts", PngWithTexts(100), true},
  };
  // Taken after the files are built, so that building them is not counted. Unpacking and keeping
  // all 100 texts would take 700 MB.
  const long before = GetMostMemory();
  for (const auto& c : cases) EXPECT_EQ(Decode(c.file) != nullptr, c.opens) << c.name;
  EXPECT_LT(GetMostMemory() - before, 200'000) << "the texts are not read";
}

TEST(EncodePicture, KeepsWhatTheFormatCanHold) {
  const auto few = [](int x, int y) { return y == 0 ? 0u : x % 2 ? 0xFF102030u : 0xFFC86432u; };
  // With 64 x 50 pixels the channels reach 252, 196 and 224, so none spills into the next. All
  // 3,200 colours differ, far more than the 256 of a GIF palette.
  const auto many = [](int x, int y) { return 0xFF000000u | x * 4 << 16 | y * 4 << 8 | (x + y) * 2; };
  const auto soft = [](int x, int y) { return static_cast<uint32_t>(x * 4) << 24 | (0x804020u + y); };
  // The BMPs are 63 pixels wide because their rows of 63 * 3 = 189 bytes need padding to 192.
  const struct {
    const char* name;
    PictureKind kind;
    Pixels picture;
    int depth, tolerance;
  } cases[] = {
      {"png", PictureKind::kPng, Picture(64, 50, false, many), 24, 0},
      {"png with alpha", PictureKind::kPng, Picture(64, 50, true, soft), 32, 0},
      {"png, opaque, with alpha", PictureKind::kPng, Picture(64, 50, true, many), 32, 0},
      {"bmp", PictureKind::kBmp, Picture(63, 50, false, many), 24, 0},
      {"bmp with alpha", PictureKind::kBmp, Picture(63, 50, true, soft), 32, 0},
      {"gif of few colours", PictureKind::kGif, Picture(5, 4, true, few), 8, 0},
      {"gif of many colours", PictureKind::kGif, Picture(64, 50, false, many), 8, 24},
      {"jpeg", PictureKind::kJpeg, Picture(64, 50, false, many), 24, 12},
  };
  for (const auto& c : cases) {
    for (const Effort effort : {Effort::kUsual, Effort::kSmall}) {
      const SharedPixels read = Decode(EncodePicture(c.picture, c.kind, effort));
      ASSERT_TRUE(read) << c.name;
      EXPECT_EQ(read->depth, c.depth) << c.name;
      ASSERT_EQ(read->words.size(), c.picture.words.size()) << c.name;
      size_t wrong = 0;
      for (size_t i = 0; i < read->words.size(); ++i) wrong += !Like(read->words[i], c.picture.words[i], c.tolerance);
      EXPECT_EQ(wrong, 0u) << c.name;
    }
  }
}

TEST(EncodePicture, PacksSmallerWithMoreTime) {
  const auto drawn = [](int x, int y) { return 0xFF000000u | (x / 16 * 37 ^ y / 8 * 91) << 8; };
  const auto photo = [](int x, int y) {
    return 0xFF000000u | static_cast<uint32_t>(x * x + y * y * 7) % 251 * 0x010203;
  };
  for (const Pixels& picture : {Picture(256, 256, true, drawn), Picture(256, 256, true, photo)}) {
    EXPECT_LT(EncodePicture(picture, PictureKind::kPng, Effort::kSmall).size(),
              EncodePicture(picture, PictureKind::kPng).size());
  }
}

TEST(EncodePicture, GivesJpegsAWhiteBackground) {
  // The edge at row 8 falls between two JPEG blocks, so neither half disturbs the other. Black at
  // alpha 0x80 over white gives 255 - 128 = 127, which is 0x7F.
  const auto picture = Picture(16, 16, true, [](int, int y) { return y < 8 ? 0u : 0x80000000u; });
  const SharedPixels read = Decode(EncodePicture(picture, PictureKind::kJpeg));
  ASSERT_TRUE(read);
  EXPECT_TRUE(Like(read->Row(0)[0], 0xFFFFFFFF, 4));
  EXPECT_TRUE(Like(read->Row(15)[0], 0xFF7F7F7F, 4));
}

TEST(EncodePicture, WritesPlainColours) {
  // Divided by alpha 128, the channels 100, 50 and 25 become about 199, 100 and 50, within 1 of
  // the expected 200, 100 and 50.
  Pixels picture = Picture(1, 1, true, [](int, int) { return 0x80643219u; });
  picture.premultiplied = true;
  EXPECT_TRUE(Like(Decode(EncodePicture(picture, PictureKind::kPng))->words[0], 0x80C86432, 1));
}

TEST(AnimationReader, ShowsWholeFrames) {
  AnimationReader frames(GetPictureSample("gif").Bytes());
  EXPECT_EQ(frames.Delays(), (std::vector<UINT>{10, 20, 30}));
  // The second frame adds one pixel and removes it again; the third adds another one.
  const uint32_t first = 0xFFC86432, second = 0xFF0A141E, third = 0xFF0000FF;
  const std::vector<uint32_t> expected[] = {
      {first, second, third, 0}, {first, third, third, 0}, {first, second, first, 0}};
  // Goes forward, back, and from the first frame straight to the third. Each frame is also
  // requested twice in a row.
  for (const size_t index : {0, 1, 2, 1, 0, 2}) {
    ASSERT_TRUE(frames.Frame(index)) << index;
    EXPECT_EQ(frames.Frame(index)->words, expected[index]) << index;
  }
  EXPECT_FALSE(frames.Frame(3));
}

}  // namespace
