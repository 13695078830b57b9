#include "controls/util/encryptor.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/files/path.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace controls {
namespace {

constexpr std::string_view kKey = "abcdefgh";

std::string Hex(std::string_view bytes) {
  std::string digits;
  for (const char byte : bytes) {
    digits += "0123456789abcdef"[static_cast<uint8_t>(byte) >> 4];
    digits += "0123456789abcdef"[byte & 15];
  }
  return digits;
}

TEST(Encryptor, ReadsWhatIsStoredAlready) {
  const struct {
    const char *plain, *encrypted;
  } cases[] = {{"xiaoyu", "ab4a4910495eacbb"}, {"secret12", "d481dcefdec685ab"}, {"", ""}};
  for (const auto& c : cases) {
    const std::string encrypted = CEncryptor::DES_Encrypt_In_Memeory(c.plain, kKey);
    EXPECT_EQ(Hex(encrypted), c.encrypted);
    EXPECT_EQ(CEncryptor::DES_Decrypt_In_Memeory(encrypted, kKey), c.plain);
  }
  EXPECT_EQ(CEncryptor::DES_Decrypt_In_Memeory("1234567", kKey), "");
  EXPECT_EQ(CEncryptor::DES_Encrypt_In_Memeory("xiaoyu", "short"), "");
}

TEST(Encryptor, FilesComeBack) {
  const TestFolder folder;
  const CString encrypted = folder / L"encrypted", back = folder / L"back";
  for (const char* text : {"", "12345", "12345678", "123456789", "1234567812345678", "小雨和小雪"}) {
    const CString plain = folder.Write(L"plain", text);
    EXPECT_EQ(CEncryptor::DES_Encrypt_In_File(plain, kKey, encrypted), 1);
    EXPECT_EQ(folder.Read(L"encrypted").size(), (strlen(text) + 7) / 8 * 8);
    EXPECT_EQ(CEncryptor::DES_Decrypt_In_File(encrypted, kKey, back), 1);
    EXPECT_EQ(folder.Read(L"back"), text);
  }
  const CString missing = folder / L"missing", impossible = folder / L"plain\\below";
  EXPECT_EQ(CEncryptor::DES_Encrypt_In_File(missing, kKey, encrypted), -1);
  EXPECT_EQ(CEncryptor::DES_Encrypt_In_File(back, kKey, impossible), -3);
  EXPECT_EQ(CEncryptor::DES_Decrypt_In_File(missing, kKey, back), -3);
  EXPECT_EQ(CEncryptor::DES_Decrypt_In_File(encrypted, kKey, impossible), -1);
}

TEST(Encryptor, EachProgramFolderHasItsOwnSecretKey) {
  std::string keys[2];
  for (std::string& key : keys) {
    const TestFolder folder;
    const ProgramFolder program(folder.GetPath());
    key = CEncryptor::keyStr();
    EXPECT_EQ(key.size(), 8u);
    EXPECT_EQ(CEncryptor::keyStr(), key);
    struct stat status;
    ASSERT_EQ(stat(ToMachinePath(folder / L"account.key").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);
  }
  EXPECT_NE(keys[0], keys[1]);
}

}  // namespace
}  // namespace controls
