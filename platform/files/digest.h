// The digest of bytes that come in pieces: MD5 where a format prescribes it, SHA-256 to protect against forged content.
// The result can be read in between; more bytes may follow.
#pragma once

#include <memory>
#include <string>
#include <string_view>

class QCryptographicHash;

class Digest {
 public:
  enum Kind { kMd5, kSha256 };

  explicit Digest(Kind kind, std::string_view bytes = {});
  Digest(Digest&&) noexcept;
  Digest& operator=(Digest&&) noexcept;
  ~Digest();

  void Add(std::string_view bytes);

  std::string GetBytes() const;  // 16 or 32
  std::string GetText() const;   // twice as many lower-case digits

 private:
  std::unique_ptr<QCryptographicHash> hash_;
};
