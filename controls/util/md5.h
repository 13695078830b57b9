// Computes the MD5 digest of bytes that come in pieces. More bytes can be added after the digest was read.
#pragma once

#include <cstdint>
#include <iosfwd>

#include "platform/files/digest.h"

namespace controls {

class MD5 {
 public:
  MD5() = default;
  MD5(const void* bytes, size_t count) { update(bytes, count); }
  explicit MD5(const std::string& bytes) { update(bytes); }
  explicit MD5(std::ifstream& file) { update(file); }

  void reset() { *this = MD5(); }
  void update(const void* bytes, size_t count) { digest_.Add({static_cast<const char*>(bytes), count}); }
  void update(const std::string& bytes) { digest_.Add(bytes); }
  void update(std::ifstream& file);  // reads to the end, and closes the file; ignores a stream with an error

  const uint8_t* digest();                                    // 16 bytes, valid as long as the object
  std::string toString() const { return digest_.GetText(); }  // 32 lower-case digits

 private:
  Digest digest_{Digest::kMd5};
  uint8_t bytes_[16] = {};
};

}  // namespace controls
