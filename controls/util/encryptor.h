// The cipher of the stored web account: DES with two deviations from the standard, without which stored accounts could
// not be read.
#pragma once

#include <string>
#include <string_view>

#include "platform/base/text.h"

namespace controls {

// A key has eight bytes; further ones are ignored.
class CEncryptor {
 public:
  // The key of this program folder: eight random characters in `account.key`, a file that only the user can read. The
  // first call creates it. Empty if it cannot be written.
  static std::string keyStr();

  // The result is made of whole blocks of eight bytes. Empty for empty data or a short key.
  static std::string DES_Encrypt_In_Memeory(std::string_view data, std::string_view key);
  // Empty also for data that is not made of whole blocks.
  static std::string DES_Decrypt_In_Memeory(std::string_view data, std::string_view key);

  // Return 1 for success, −1 if the plain file cannot be used or the key is too short, −3 if the encrypted file cannot
  // be used.
  static int DES_Encrypt_In_File(const CString& plain, std::string_view key, const CString& encrypted);
  static int DES_Decrypt_In_File(const CString& encrypted, std::string_view key, const CString& plain);
};

}  // namespace controls
