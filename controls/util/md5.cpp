#include "controls/util/md5.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <fstream>

namespace controls {
namespace {

constexpr uint32_t kSines[64] = {
    0xd76aa478, 0xe8c7b756, 0x242070db, 0xc1bdceee, 0xf57c0faf, 0x4787c62a, 0xa8304613, 0xfd469501,
    0x698098d8, 0x8b44f7af, 0xffff5bb1, 0x895cd7be, 0x6b901122, 0xfd987193, 0xa679438e, 0x49b40821,
    0xf61e2562, 0xc040b340, 0x265e5a51, 0xe9b6c7aa, 0xd62f105d, 0x02441453, 0xd8a1e681, 0xe7d3fbc8,
    0x21e1cde6, 0xc33707d6, 0xf4d50d87, 0x455a14ed, 0xa9e3e905, 0xfcefa3f8, 0x676f02d9, 0x8d2a4c8a,
    0xfffa3942, 0x8771f681, 0x6d9d6122, 0xfde5380c, 0xa4beea44, 0x4bdecfa9, 0xf6bb4b60, 0xbebfbc70,
    0x289b7ec6, 0xeaa127fa, 0xd4ef3085, 0x04881d05, 0xd9d4d039, 0xe6db99e5, 0x1fa27cf8, 0xc4ac5665,
    0xf4292244, 0x432aff97, 0xab9423a7, 0xfc93a039, 0x655b59c3, 0x8f0ccc92, 0xffeff47d, 0x85845dd1,
    0x6fa87e4f, 0xfe2ce6e0, 0xa3014314, 0x4e0811a1, 0xf7537e82, 0xbd3af235, 0x2ad7d2bb, 0xeb86d391,
};
constexpr int kTurns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

// Numbers are stored with their lowest byte first, as this machine has them.
static_assert(std::endian::native == std::endian::little);

}  // namespace

MD5::State MD5::Transform(const State& state, const uint8_t* block) {
  uint32_t words[16];
  memcpy(words, block, sizeof words);
  auto [a, b, c, d] = state;
  for (uint32_t i = 0; i < 64; ++i) {
    const uint32_t round = i / 16;
    const uint32_t mix[] = {(b & c) | (~b & d), (d & b) | (~d & c), b ^ c ^ d, c ^ (b | ~d)};
    const uint32_t word[] = {i, 5 * i + 1, 3 * i + 5, 7 * i};
    const uint32_t sum = a + mix[round] + kSines[i] + words[word[round] % 16];
    a = d, d = c, c = b;
    b += std::rotl(sum, kTurns[round][i % 4]);
  }
  return {state[0] + a, state[1] + b, state[2] + c, state[3] + d};
}

void MD5::update(const void* bytes, size_t count) {
  for (auto* at = static_cast<const uint8_t*>(bytes); count > 0;) {
    const size_t used = length_ % block_.size(), taken = std::min(count, block_.size() - used);
    memcpy(block_.data() + used, at, taken);
    length_ += taken, at += taken, count -= taken;
    if (length_ % block_.size() == 0) state_ = Transform(state_, block_.data());
  }
}

void MD5::update(std::ifstream& file) {
  if (!file) return;
  char piece[1024];
  while (file.read(piece, sizeof piece), file.gcount() > 0) update(piece, static_cast<size_t>(file.gcount()));
  file.close();
}

const uint8_t* MD5::digest() {
  MD5 end = *this;
  const uint64_t bits = length_ * 8;
  end.update("\x80", 1);
  while (end.length_ % 64 != 56) end.update("", 1);
  end.update(&bits, sizeof bits);
  memcpy(digest_.data(), end.state_.data(), digest_.size());
  return digest_.data();
}

std::string MD5::toString() {
  digest();
  std::string text;
  for (const uint8_t byte : digest_) text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
  return text;
}

}  // namespace controls
