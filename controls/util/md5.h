// The MD5 digest of bytes that come in pieces. Reading it does not end the message: more may follow.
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
  void update(std::ifstream& file);  // to its end, then closes it; nothing when it is not good

  const uint8_t* digest();                                    // 16 bytes, until more is fed
  std::string toString() const { return digest_.GetText(); }  // 32 lower-case digits

 private:
  Digest digest_{Digest::kMd5};
  std::string bytes_;
};

}  // namespace controls
