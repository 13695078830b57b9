#include "model/morvane/ninepatch/nine_patch_chunk.h"

#include <algorithm>

namespace morvane {
namespace {

constexpr uint32_t kMark = 0xFF000000;        // opaque black, nothing else
constexpr uint32_t kClearWhite = 0x00FFFFFF;  // what drawing programs leave where nothing was drawn
constexpr uint32_t kNoColor = 0;              // the whole region is clear
constexpr uint32_t kManyColors = 1;

constexpr size_t kAfterHeader = 33;  // the signature of a PNG file and its chunk IHDR
constexpr std::string_view kType = "npTc";

bool IsMarked(const BandCuts& cuts) {
  return cuts.size() > 2;
}

// The room before the first mark and behind the last one. Without marks the content lies where the picture grows first.
void SetPadding(const BandCuts& content, const BandCuts& growing, int& before, int& after) {
  const bool marked = IsMarked(content);
  before = marked ? content[1] : growing[1];
  after = growing.back() - (marked ? content[content.size() - 2] : growing[2]);
}

BandCuts WithoutEmptyBands(BandCuts cuts) {
  cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
  return cuts;
}

uint32_t RegionColor(const Pixels& picture, int left, int top, int right, int bottom) {
  const uint32_t color = picture.Row(top)[left];
  if (right - left == 1 && bottom - top == 1) return color;
  for (int y = top; y < bottom; ++y) {
    const uint32_t* row = picture.Row(y);
    if (std::any_of(row + left, row + right, [&](uint32_t other) { return other != color; })) return kManyColors;
  }
  return color == kClearWhite ? kNoColor : color;
}

void Append(std::string& bytes, uint32_t value) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
}

void AppendMarks(std::string& bytes, const BandCuts& cuts) {
  for (size_t i = 1; i + 1 < cuts.size(); ++i) Append(bytes, static_cast<uint32_t>(cuts[i]));
}

uint32_t Crc32(std::string_view bytes) {
  uint32_t crc = ~0u;
  for (char byte : bytes) {
    crc ^= static_cast<uint8_t>(byte);
    for (int bit = 0; bit < 8; ++bit) crc = (crc >> 1) ^ (crc & 1 ? 0xEDB88320 : 0);
  }
  return ~crc;
}

}  // namespace

bool CNinePatchChunk::Analyse(const Pixels& picture) {
  const int right = picture.width - 1, bottom = picture.height - 1;
  if (right < 2 || bottom < 2) return false;

  const auto marksInRow = [&](int y) {
    return ReadBandMarks(picture.width, [&](int x) { return picture.Row(y)[x] == kMark; });
  };
  const auto marksInColumn = [&](int x) {
    return ReadBandMarks(picture.height, [&](int y) { return picture.Row(y)[x] == kMark; });
  };
  m_columns = marksInRow(0);
  m_rows = marksInColumn(0);
  const auto fits = [](const BandCuts& cuts) { return IsMarked(cuts) && cuts.size() - 2 <= 127; };
  if (!fits(m_columns) || !fits(m_rows)) return false;

  SetPadding(marksInRow(bottom), m_columns, m_paddingLeft, m_paddingRight);
  SetPadding(marksInColumn(right), m_rows, m_paddingTop, m_paddingBottom);

  const BandCuts columns = WithoutEmptyBands(m_columns), rows = WithoutEmptyBands(m_rows);
  if ((columns.size() - 1) * (rows.size() - 1) > 255) return false;  // their number is stored in one byte
  m_colors.clear();
  for (size_t r = 1; r < rows.size(); ++r) {
    for (size_t c = 1; c < columns.size(); ++c) {
      m_colors.push_back(RegionColor(picture, columns[c - 1] + 1, rows[r - 1] + 1, columns[c] + 1, rows[r] + 1));
    }
  }
  return true;
}

std::string CNinePatchChunk::Payload() const {
  std::string bytes{'\0', static_cast<char>(m_columns.size() - 2), static_cast<char>(m_rows.size() - 2),
                    static_cast<char>(m_colors.size())};
  // The phone fills the zeros when it has the chunk in memory.
  for (int value : {0, 0, m_paddingLeft, m_paddingRight, m_paddingTop, m_paddingBottom, 0}) {
    Append(bytes, static_cast<uint32_t>(value));
  }
  AppendMarks(bytes, m_columns);
  AppendMarks(bytes, m_rows);
  for (uint32_t color : m_colors) Append(bytes, color);
  return bytes;
}

void CNinePatchChunk::InsertInto(std::string& png) const {
  const std::string payload = Payload(), typed = std::string(kType) + payload;
  std::string chunk;
  Append(chunk, static_cast<uint32_t>(payload.size()));
  chunk += typed;
  Append(chunk, Crc32(typed));
  png.insert(kAfterHeader, chunk);
}

bool CNinePatchChunk::IsIn(std::string_view png) {
  return png.size() > kAfterHeader + 4 && png.substr(kAfterHeader + 4).starts_with(kType);
}

}  // namespace morvane
