// The cipher of the stored web account: DES with two peculiarities, which what is stored already relies on.
#pragma once

#include <string>
#include <string_view>

#include "platform/base/text.h"

namespace controls {

// A key has eight bytes; more are not looked at.
class CEncryptor {
 public:
  // The key of this program folder: eight random letters in `account.key`, made when first needed, for the user's eyes
  // only. Empty when they cannot be kept.
  static std::string keyStr();

  // Results are whole blocks of eight bytes, and empty for empty data or a key that is too short.
  static std::string DES_Encrypt_In_Memeory(std::string_view data, std::string_view key);
  // Empty for what cannot be the result of the other.
  static std::string DES_Decrypt_In_Memeory(std::string_view data, std::string_view key);

  // 1 when it is done. −1: the plain file cannot be used, −3: the encrypted one. −1, too, for a key that is too short.
  static int DES_Encrypt_In_File(const CString& plain, std::string_view key, const CString& encrypted);
  static int DES_Decrypt_In_File(const CString& encrypted, std::string_view key, const CString& plain);
};

}  // namespace controls
