// The MD5 digest of bytes that come in pieces. Reading it does not end the message: more may follow.
#pragma once

#include <array>
#include <cstdint>
#include <iosfwd>
#include <string>

namespace controls {

class MD5 {
 public:
  MD5() = default;
  MD5(const void* bytes, size_t count) { update(bytes, count); }
  explicit MD5(const std::string& bytes) { update(bytes); }
  explicit MD5(std::ifstream& file) { update(file); }

  void reset() { *this = MD5(); }
  void update(const void* bytes, size_t count);
  void update(const std::string& bytes) { update(bytes.data(), bytes.size()); }
  void update(std::ifstream& file);  // to its end, then closes it; nothing when it is not good

  const uint8_t* digest();  // 16 bytes, until more is fed
  std::string toString();   // 32 lower-case digits

 private:
  using State = std::array<uint32_t, 4>;
  static State Transform(const State& state, const uint8_t* block);

  State state_ = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
  uint64_t length_ = 0;  // in bytes
  std::array<uint8_t, 64> block_ = {};
  std::array<uint8_t, 16> digest_ = {};
};

}  // namespace controls
