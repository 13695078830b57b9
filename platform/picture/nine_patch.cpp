/*
 * Translates between three forms of a nine-patch: a picture with a frame of marks, the cuts and
 * text area in `NinePatchMarks`, and the bytes of a chunk in a PNG file. On the way to a file,
 * `MakeNinePatchChunk` reads the frame and the colours of the regions, and `InsertNinePatchChunk`
 * writes them into a PNG that should hold the picture without its frame. `ReadNinePatchChunk` goes
 * the other way. Cuts and text are counted without the frame, so code that touches framed pixels
 * adds one to both coordinates.
 */
#include "platform/picture/nine_patch.h"

#include <zlib.h>

#include <algorithm>

#include "platform/base/bytes.h"

namespace {

constexpr uint32_t kMark = 0xFF000000;              // opaque black, nothing else
constexpr uint32_t kTransparentWhite = 0x00FFFFFF;  // some drawing programs use it where nothing was drawn
// Both have an alpha of 0, so they cannot be confused with a visible colour.
constexpr uint32_t kNoColour = 0, kManyColours = 1;

constexpr std::string_view kType = "npTc";
constexpr size_t kWidth = 16, kHeight = 20;    // in a PNG file
// 8 bytes of signature, then 4 of length, 4 of type, 13 of data and 4 of checksum.
constexpr size_t kAfterHeader = 33;            // its signature and its chunk IHDR
constexpr size_t kPayload = kAfterHeader + 8;  // after length and type
constexpr size_t kPadding = kPayload + 12;     // left, right, top, bottom
// The fixed part takes 32 bytes: four single bytes, two zeros, four paddings and another zero,
// each of these seven a 32-bit number.
constexpr size_t kDivisions = kPayload + 32;

bool IsMarked(const BandCuts& cuts) {
  // Without marks the cuts are just 0 and the length; each run of marks adds its start and its
  // end.
  return cuts.size() > 2;
}

// An area outside the picture collapses to an empty one at the edge. In a picture of 6 x 4, {7, 1,
// 99, 2} becomes {6, 1, 6, 2}.
CRect CutToPicture(const CRect& area, const Pixels& picture) {
  const auto x = [&](int at) { return std::clamp(at, 0, picture.width); };
  const auto y = [&](int at) { return std::clamp(at, 0, picture.height); };
  return {x(area.left), y(area.top), x(area.right), y(area.bottom)};
}

// --- Regions

BandCuts WithoutEmptyBands(BandCuts cuts) {
  // A run that touches an edge repeats the 0 or the length, as in {0, 0, 1, 2}. The repetition
  // stays in the stored divisions, but makes no region.
  cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
  return cuts;
}

// Needs a region with at least one pixel, because it reads the first one before the loop.
uint32_t ColourOf(const Pixels& picture, const CRect& region) {
  const uint32_t colour = picture.Row(region.top)[region.left];
  // A single pixel is returned as it is, so transparent white stays 0x00FFFFFF here and does not
  // become `kNoColour`.
  if (region.Width() == 1 && region.Height() == 1) return colour;
  for (int y = region.top; y < region.bottom; ++y) {
    const uint32_t* row = picture.Row(y);
    const auto differs = [=](uint32_t other) { return other != colour; };
    if (std::any_of(row + region.left, row + region.right, differs)) return kManyColours;
  }
  return colour == kTransparentWhite ? kNoColour : colour;
}

std::vector<uint32_t> ReadRegions(const Pixels& framed, const NinePatchMarks& marks) {
  // Empty bands must go first: `ColourOf` cannot read a region without pixels, and the regions are
  // counted without them.
  const BandCuts columns = WithoutEmptyBands(marks.columns), rows = WithoutEmptyBands(marks.rows);
  std::vector<uint32_t> regions;
  for (size_t y = 1; y < rows.size(); ++y)
    for (size_t x = 1; x < columns.size(); ++x) {
      const CRect region(columns[x - 1], rows[y - 1], columns[x], rows[y]);
      regions.push_back(ColourOf(framed, region + CPoint(1, 1)));
    }
  return regions;
}

// --- The chunk

void AppendDivisions(std::string& bytes, const BandCuts& cuts) {
  // Leaves out the first and last cut, 0 and the length, which `ReadCuts` adds again from the size
  // of the picture.
  for (size_t i = 1; i + 1 < cuts.size(); ++i) bytes += ToBig<uint32_t>(cuts[i]);
}

// Reads the cuts: 0, the divisions, the length. Nothing unless they grow and lie within the picture.
std::optional<BandCuts> ReadCuts(std::string_view bytes, size_t at, size_t count, int length) {
  BandCuts cuts{0};
  for (size_t i = 0; i < count; ++i) cuts.push_back(ReadBig<uint32_t>(bytes, at + i * 4));
  cuts.push_back(length);
  // Cuts come in pairs, a start and an end, so an odd count is damage. As the list begins with 0
  // and ends with the length, being sorted also proves that everything between lies within the
  // picture. Equal neighbours are allowed, for runs at an edge.
  if (count % 2 || !std::is_sorted(cuts.begin(), cuts.end())) return std::nullopt;
  return cuts;
}

// Sets `from` and `to` to the part between the paddings. Changes nothing if the paddings are longer than the side.
void ReadText(std::string_view bytes, size_t at, int length, LONG& from, LONG& to) {
  // Both are held in 64 bits, so that the sum of two large paddings cannot wrap round and pass the
  // check.
  const int64_t before = ReadBig<uint32_t>(bytes, at), after = ReadBig<uint32_t>(bytes, at + 4);
  if (before + after > length) return;
  from = static_cast<LONG>(before);
  to = static_cast<LONG>(length - after);
}

std::string Payload(const NinePatchChunk& chunk) {
  const auto& [columns, rows, text] = chunk.marks;
  // Each count has a single byte, which is why `MakeNinePatchChunk` refuses larger ones.
  std::string bytes{'\0', static_cast<char>(columns.size() - 2), static_cast<char>(rows.size() - 2),
                    static_cast<char>(chunk.regions.size())};
  // The phone fills the zeros after loading the chunk.
  for (const int number : {0, 0, text.left, columns.back() - text.right, text.top, rows.back() - text.bottom, 0})
    bytes += ToBig<uint32_t>(number);
  AppendDivisions(bytes, columns);
  AppendDivisions(bytes, rows);
  for (const uint32_t region : chunk.regions) bytes += ToBig(region);
  return bytes;
}

}  // namespace

BandCuts ReadFrameSide(const Pixels& framed, FrameSide side) {
  const bool horizontal = side == FrameSide::kTop || side == FrameSide::kBottom;
  const int x = side == FrameSide::kRight ? framed.width - 1 : 0,
            y = side == FrameSide::kBottom ? framed.height - 1 : 0;
  // Only exact opaque black counts, so translucent black or a red pixel in the frame is no mark.
  return horizontal ? ReadBandMarks(framed.width, [&](int at) { return framed.Row(y)[at] == kMark; })
                    : ReadBandMarks(framed.height, [&](int at) { return framed.Row(at)[x] == kMark; });
}

std::optional<NinePatchMarks> ReadNinePatchMarks(const Pixels& framed) {
  if (framed.width < 3 || framed.height < 3) return std::nullopt;
  NinePatchMarks marks{ReadFrameSide(framed, FrameSide::kTop), ReadFrameSide(framed, FrameSide::kLeft), {}};
  const BandCuts across = ReadFrameSide(framed, FrameSide::kBottom), down = ReadFrameSide(framed, FrameSide::kRight);
  // From the start of the first run to the end of the last; gaps between runs belong to the text.
  // Cuts of {0, 1, 2, 3, 4, 4} give 1 to 4.
  if (IsMarked(across)) marks.text.left = across[1], marks.text.right = across.end()[-2];
  if (IsMarked(down)) marks.text.top = down[1], marks.text.bottom = down.end()[-2];
  return marks;
}

SharedPixels RemoveNinePatchFrame(const Pixels& framed) {
  if (framed.width < 3 || framed.height < 3) return nullptr;
  Pixels inner{framed.width - 2, framed.height - 2, 32, true, framed.premultiplied, {}};
  for (int y = 1; y <= inner.height; ++y)
    inner.words.insert(inner.words.end(), framed.Row(y) + 1, framed.Row(y) + 1 + inner.width);
  return std::make_shared<Pixels>(std::move(inner));
}

SharedPixels AddNinePatchFrame(const Pixels& picture, const CRect& grows, const CRect& text) {
  // These are the indices of the last column and row of the framed picture, whose sides are
  // therefore two longer: 6 x 4 becomes 8 x 6.
  const int right = picture.width + 1, bottom = picture.height + 1;
  Pixels framed{right + 1, bottom + 1, 32, true, picture.premultiplied, {}};
  // Fills everything with zeros, which leaves the corners and the unmarked parts of the frame
  // transparent.
  framed.words.resize(size_t{1} * framed.width * framed.height);
  for (int y = 0; y < picture.height; ++y) std::copy_n(picture.Row(y), picture.width, framed.Row(y + 1) + 1);
  const CRect growing = CutToPicture(grows, picture), words = CutToPicture(text, picture);
  for (int x = growing.left; x < growing.right; ++x) framed.Row(0)[x + 1] = kMark;
  for (int y = growing.top; y < growing.bottom; ++y) framed.Row(y + 1)[0] = kMark;
  for (int x = words.left; x < words.right; ++x) framed.Row(bottom)[x + 1] = kMark;
  for (int y = words.top; y < words.bottom; ++y) framed.Row(y + 1)[right] = kMark;
  return std::make_shared<Pixels>(std::move(framed));
}

std::optional<NinePatchChunk> MakeNinePatchChunk(const Pixels& framed) {
  auto marks = ReadNinePatchMarks(framed);
  // Two divisions belong to each run. Both directions need at least one run, which also makes the
  // indices 1 and 2 below valid.
  const auto fits = [](const BandCuts& cuts) { return IsMarked(cuts) && cuts.size() - 2 <= 127; };
  if (!marks || !fits(marks->columns) || !fits(marks->rows)) return std::nullopt;

  auto& [columns, rows, text] = *marks;
  // Each direction is completed on its own, so marks below are kept even if there are none at the
  // right.
  if (text.left == text.right) text.left = columns[1], text.right = columns[2];
  if (text.top == text.bottom) text.top = rows[1], text.bottom = rows[2];
  std::vector<uint32_t> regions = ReadRegions(framed, *marks);
  if (regions.size() > 255) return std::nullopt;  // their number is stored in one byte
  return NinePatchChunk{std::move(*marks), std::move(regions)};
}

void InsertNinePatchChunk(std::string& png, const NinePatchChunk& chunk) {
  const std::string payload = Payload(chunk), typed = std::string(kType) + payload;
  // In PNG the checksum covers the type and the data, but not the length.
  const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(typed.data()), typed.size());
  // The file must already begin with its signature and IHDR, as the position is fixed.
  png.insert(kAfterHeader, ToBig<uint32_t>(payload.size()) + typed + ToBig<uint32_t>(sum));
}

bool HasNinePatchChunk(std::string_view png) {
  // Looks only directly behind IHDR, skipping the four bytes of length. A chunk of this type
  // further on is not found.
  return png.size() > kPayload && png.substr(kAfterHeader + 4).starts_with(kType);
}

std::optional<NinePatchChunk> ReadNinePatchChunk(std::string_view png) {
  if (!HasNinePatchChunk(png) || png.size() < kDivisions) return std::nullopt;
  // Without the cast, a count above 127 could turn negative where `char` is signed, and then into
  // a huge `size_t`.
  const auto count = [&](size_t at) -> size_t { return static_cast<BYTE>(png[kPayload + at]); };
  const size_t columns = count(1), rows = count(2), regions = count(3);
  // Covers every number read from here on, so the reads below need no checks of their own.
  if (png.size() < kDivisions + (columns + rows + regions) * 4) return std::nullopt;

  const int width = ReadBig<uint32_t>(png, kWidth), height = ReadBig<uint32_t>(png, kHeight);
  const auto across = ReadCuts(png, kDivisions, columns, width);
  const auto down = ReadCuts(png, kDivisions + columns * 4, rows, height);
  if (!across || !down) return std::nullopt;

  NinePatchChunk chunk{{*across, *down, {}}, {}};
  CRect& text = chunk.marks.text;
  ReadText(png, kPadding, width, text.left, text.right);
  ReadText(png, kPadding + 8, height, text.top, text.bottom);
  for (size_t i = 0; i < regions; ++i)
    chunk.regions.push_back(ReadBig<uint32_t>(png, kDivisions + (columns + rows + i) * 4));
  return chunk;
}
