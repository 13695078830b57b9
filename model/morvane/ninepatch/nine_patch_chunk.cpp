#include "model/morvane/ninepatch/nine_patch_chunk.h"

#include <algorithm>
#include <cstring>
#include <functional>

namespace {

constexpr uint32_t kMark = 0xFF000000;        // opaque black, nothing else
constexpr uint32_t kClearWhite = 0x00FFFFFF;  // what drawing programs leave where nothing was drawn
constexpr uint32_t kNoColor = 0;              // the whole region is clear
constexpr uint32_t kManyColors = 1;

constexpr size_t kAfterHeader = 33;  // the PNG signature and the chunk IHDR
constexpr char kType[] = {'n', 'p', 'T', 'c'};

// One side of the border without its corners.
struct Side {
  int length;
  std::function<uint32_t(int)> at;

  bool IsMarked(int i) const { return at(i) == kMark; }
};

std::vector<int> GrowingRuns(const Side& side) {
  std::vector<int> divs;
  for (int i = 0; i < side.length; ++i) {
    bool before = i > 0 && side.IsMarked(i - 1);
    if (side.IsMarked(i) != before) divs.push_back(i);
  }
  if (side.IsMarked(side.length - 1)) divs.push_back(side.length);
  return divs;
}

// The room before the first mark and after the last one; without marks the content lies where the picture grows first.
void ReadPadding(const Side& side, const std::vector<int>& divs, int& before, int& after) {
  int first = 0, end = side.length;
  while (first < end && !side.IsMarked(first)) ++first;
  while (end > first && !side.IsMarked(end - 1)) --end;
  if (first == end) {
    first = divs[0];
    end = divs[1];
  }
  before = first;
  after = side.length - end;
}

// The borders of all pieces, growing and fixed ones in turn, without empty ones.
std::vector<int> Cuts(const std::vector<int>& divs, int length) {
  std::vector<int> cuts{0};
  cuts.insert(cuts.end(), divs.begin(), divs.end());
  cuts.push_back(length);
  cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
  return cuts;
}

uint32_t RegionColor(const NinePatchPixels& picture, int left, int top, int right, int bottom) {
  uint32_t color = picture.At(left, top);
  if (right - left == 1 && bottom - top == 1) return color;
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) {
      if (picture.At(x, y) != color) return kManyColors;
    }
  }
  return color == kClearWhite ? kNoColor : color;
}

void Append(std::vector<uint8_t>& bytes, uint32_t value) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes.push_back(static_cast<uint8_t>(value >> shift));
}

uint32_t Crc32(const std::vector<uint8_t>& bytes) {
  uint32_t crc = ~0u;
  for (uint8_t byte : bytes) {
    crc ^= byte;
    for (int bit = 0; bit < 8; ++bit) crc = (crc >> 1) ^ (crc & 1 ? 0xEDB88320 : 0);
  }
  return ~crc;
}

}  // namespace

bool CNinePatchChunk::Analyse(const NinePatchPixels& picture) {
  const int width = picture.width - 2, height = picture.height - 2;
  if (width < 1 || height < 1) return false;

  const Side top{width, [&](int i) { return picture.At(i + 1, 0); }};
  const Side left{height, [&](int i) { return picture.At(0, i + 1); }};
  const Side bottom{width, [&](int i) { return picture.At(i + 1, height + 1); }};
  const Side right{height, [&](int i) { return picture.At(width + 1, i + 1); }};

  m_xDivs = GrowingRuns(top);
  m_yDivs = GrowingRuns(left);
  const auto isUsable = [](const std::vector<int>& divs) { return !divs.empty() && divs.size() <= 127; };
  if (!isUsable(m_xDivs) || !isUsable(m_yDivs)) return false;

  ReadPadding(bottom, m_xDivs, m_paddingLeft, m_paddingRight);
  ReadPadding(right, m_yDivs, m_paddingTop, m_paddingBottom);

  const std::vector<int> columns = Cuts(m_xDivs, width), rows = Cuts(m_yDivs, height);
  if ((columns.size() - 1) * (rows.size() - 1) > 255) return false;  // their number is stored in one byte

  m_colors.clear();
  for (size_t r = 1; r < rows.size(); ++r) {
    for (size_t c = 1; c < columns.size(); ++c) {
      m_colors.push_back(RegionColor(picture, columns[c - 1] + 1, rows[r - 1] + 1, columns[c] + 1, rows[r] + 1));
    }
  }
  return true;
}

std::vector<uint8_t> CNinePatchChunk::Payload() const {
  std::vector<uint8_t> bytes{0, static_cast<uint8_t>(m_xDivs.size()), static_cast<uint8_t>(m_yDivs.size()),
                             static_cast<uint8_t>(m_colors.size())};
  // The zeros are places that the phone fills when it has the chunk in memory.
  for (int value : {0, 0, m_paddingLeft, m_paddingRight, m_paddingTop, m_paddingBottom, 0}) Append(bytes, value);
  for (int div : m_xDivs) Append(bytes, div);
  for (int div : m_yDivs) Append(bytes, div);
  for (uint32_t color : m_colors) Append(bytes, color);
  return bytes;
}

void CNinePatchChunk::InsertInto(std::vector<uint8_t>& png) const {
  const std::vector<uint8_t> payload = Payload();
  std::vector<uint8_t> typed(std::begin(kType), std::end(kType));
  typed.insert(typed.end(), payload.begin(), payload.end());

  std::vector<uint8_t> chunk;
  Append(chunk, static_cast<uint32_t>(payload.size()));
  chunk.insert(chunk.end(), typed.begin(), typed.end());
  Append(chunk, Crc32(typed));
  png.insert(png.begin() + kAfterHeader, chunk.begin(), chunk.end());
}

bool CNinePatchChunk::IsIn(const std::vector<uint8_t>& png) {
  const size_t type = kAfterHeader + 4;
  return png.size() >= type + sizeof kType && std::memcmp(&png[type], kType, sizeof kType) == 0;
}
