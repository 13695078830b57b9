#include "launcher/account/saved_account.h"

#include <cstdlib>
#include <memory>

#include "controls/util/encoding.h"
#include "controls/util/encryptor.h"
#include "controls/util/settings.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr const wchar_t* kSection = L"autoLogin";

struct Free {
  void operator()(char* buffer) const { free(buffer); }
};
using Buffer = std::unique_ptr<char, Free>;

void Write(const wchar_t* key, const CString& text) {
  const std::string bytes = CEncryptor::DES_Encrypt_In_Memeory(ToUtf8(text), CEncryptor::keyStr());
  const Buffer digits(CCharEncodeTransform::String2Hex(bytes.data(), static_cast<int>(bytes.size())));
  CFileOperate::WriteIniFileInfo(kSection, key, CString(digits.get()));
}

CString Read(const wchar_t* key) {
  CString digits;
  if (!CFileOperate::ReadIniFileInfo(kSection, key, digits)) return {};
  const std::string text = ToUtf8(digits);
  const Buffer bytes(CCharEncodeTransform::Hex2String(text.c_str()));
  const std::string plain = CEncryptor::DES_Decrypt_In_Memeory({bytes.get(), text.size() / 2}, CEncryptor::keyStr());
  const CString value = FromUtf8(plain);
  return ToUtf8(value) == plain ? value : CString();  // not UTF-8: it was written with another key
}

}  // namespace

WebAccount LoadSavedAccount() {
  return {Read(L"UserName"), Read(L"Password")};
}

void SaveAccount(const WebAccount& account) {
  Write(L"UserName", account.user);
  Write(L"Password", account.password);
}

}  // namespace tavrix
