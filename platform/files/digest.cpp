/*
 * Feeds the pieces to a Qt hash behind a pointer. The destructor and the moves are defined here,
 * where that class is complete; a moved-from object holds no hash and may only be assigned to or
 * destroyed.
 */
#include "platform/files/digest.h"

#include <QCryptographicHash>

Digest::Digest(Kind kind, std::string_view bytes)
    : hash_(std::make_unique<QCryptographicHash>(kind == kMd5 ? QCryptographicHash::Md5 : QCryptographicHash::Sha256)) {
  Add(bytes);
}

Digest::Digest(Digest&&) noexcept = default;
Digest& Digest::operator=(Digest&&) noexcept = default;
Digest::~Digest() = default;

void Digest::Add(std::string_view bytes) {
  hash_->addData(QByteArrayView(bytes.data(), static_cast<qsizetype>(bytes.size())));
}

std::string Digest::GetBytes() const {
  return hash_->result().toStdString();
}

std::string Digest::GetText() const {
  return hash_->result().toHex().toStdString();
}
