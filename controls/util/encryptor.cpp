#include "controls/util/encryptor.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <random>

#include "controls/util/settings.h"
#include "platform/base/bytes.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"

namespace controls {
namespace {

constexpr size_t kBlock = 8, kKeyLength = 8;
constexpr int kRounds = 16;

// Bit 1 of the standard is the lowest bit of the number: inside a byte the bits run the other way round than in the
// standard.
using Bits = uint64_t;
using SubKeys = std::array<Bits, kRounds>;  // of 48 bits

constexpr uint8_t kInitial[] = {58, 50, 42, 34, 26, 18, 10, 2,  60, 52, 44, 36, 28, 20, 12, 4,  62, 54, 46, 38, 30, 22,
                                14, 6,  64, 56, 48, 40, 32, 24, 16, 8,  57, 49, 41, 33, 25, 17, 9,  1,  59, 51, 43, 35,
                                27, 19, 11, 3,  61, 53, 45, 37, 29, 21, 13, 5,  63, 55, 47, 39, 31, 23, 15, 7};
constexpr uint8_t kKeyChoice1[] = {57, 49, 41, 33, 25, 17, 9,  1,  58, 50, 42, 34, 26, 18, 10, 2,  59, 51, 43,
                                   35, 27, 19, 11, 3,  60, 52, 44, 36, 63, 55, 47, 39, 31, 23, 15, 7,  62, 54,
                                   46, 38, 30, 22, 14, 6,  61, 53, 45, 37, 29, 21, 13, 5,  28, 20, 12, 4};
// The standard has 48 in place of the second 47.
constexpr uint8_t kKeyChoice2[] = {14, 17, 11, 24, 1,  5,  3,  28, 15, 6,  21, 10, 23, 19, 12, 4,
                                   26, 8,  16, 7,  27, 20, 13, 2,  41, 52, 31, 37, 47, 55, 30, 40,
                                   51, 45, 33, 47, 44, 49, 39, 56, 34, 53, 46, 42, 50, 36, 29, 32};
constexpr uint8_t kRoundEnd[] = {16, 7, 20, 21, 29, 12, 28, 17, 1,  15, 23, 26, 5,  18, 31, 10,
                                 2,  8, 24, 14, 32, 27, 3,  9,  19, 13, 30, 6,  22, 11, 4,  25};
constexpr int kRotations[kRounds] = {1, 1, 2, 2, 2, 2, 2, 2, 1, 2, 2, 2, 2, 2, 2, 1};
// The eight substitution boxes, with four rows each.
constexpr const char* kBoxes[8][4] = {
    {"E4D12FB83A6C5907", "0F74E2D1A6CB9538", "41E8D62BFC973A50", "FC8249175B3EA06D"},
    {"F18E6B34972DC05A", "3D47F28EC01A69B5", "0E7BA4D158C6932F", "D8A13F42B67C05E9"},
    {"A09E63F51DC7B428", "D709346A285ECBF1", "D6498F30B12C5AE7", "1AD069874FE3B52C"},
    {"7DE3069A1285BC4F", "D8B56F03472C1AE9", "A690CB7DF13E5284", "3F06A1D8945BC72E"},
    {"2C417AB6853FD0E9", "EB2C47D150FA3986", "421BAD78F9C5630E", "B8C71E2D6F09A453"},
    {"C1AF92680D34E75B", "AF427C9561DE0B38", "9EF528C3704A1DB6", "432C95FABE17608D"},
    {"4B2EF08D3C975A61", "D0B7491AE35C2F86", "14BDC37EAF680592", "6BD814A7950FE23C"},
    {"D2846FB1A93E50C7", "1FD8A374C56B0E92", "7B419CE206ADF358", "21E74A8DFC90356B"},
};

template <size_t count>
Bits Permute(Bits bits, const uint8_t (&order)[count]) {
  Bits result = 0;
  for (size_t i = 0; i < count; ++i) result |= (bits >> (order[i] - 1) & 1) << i;
  return result;
}
Bits PermuteBack(Bits bits, const uint8_t (&order)[64]) {
  Bits result = 0;
  for (size_t i = 0; i < 64; ++i) result |= (bits >> i & 1) << (order[i] - 1);
  return result;
}

constexpr int kHalf = 28;
constexpr Bits kHalfBits = (Bits{1} << kHalf) - 1;

Bits RotateHalf(Bits half, int places) {
  return (half >> places | half << (kHalf - places)) & kHalfBits;
}

SubKeys MakeSubKeys(std::string_view key) {
  const Bits chosen = Permute(ReadLittle<Bits>(key), kKeyChoice1);
  Bits left = chosen & kHalfBits, right = chosen >> kHalf;
  SubKeys subKeys;
  for (int i = 0; i < kRounds; ++i) {
    left = RotateHalf(left, kRotations[i]), right = RotateHalf(right, kRotations[i]);
    subKeys[static_cast<size_t>(i)] = Permute(left | right << kHalf, kKeyChoice2);
  }
  return subKeys;
}

unsigned Reverse(unsigned fourBits) {
  return (fourBits & 1) << 3 | (fourBits & 2) << 1 | (fourBits & 4) >> 1 | fourBits >> 3;
}

uint32_t Mix(uint32_t half, Bits subKey) {
  Bits result = 0;
  for (int i = 0; i < 8; ++i) {
    const auto six = static_cast<unsigned>((std::rotr(half, 4 * i - 1) ^ subKey >> 6 * i) & 63);
    const char digit = kBoxes[i][(six & 1) << 1 | six >> 5][Reverse(six >> 1 & 15)];
    result |= Bits{Reverse(static_cast<unsigned>(digit <= '9' ? digit - '0' : digit - 'A' + 10))} << 4 * i;
  }
  return static_cast<uint32_t>(Permute(result, kRoundEnd));
}

// With the sub-keys in reverse order it decrypts.
Bits CryptBlock(Bits block, const SubKeys& subKeys) {
  const Bits mixed = Permute(block, kInitial);
  auto left = static_cast<uint32_t>(mixed), right = static_cast<uint32_t>(mixed >> 32);
  for (const Bits subKey : subKeys) {
    left ^= Mix(right, subKey);
    std::swap(left, right);
  }
  return PermuteBack(right | Bits{left} << 32, kInitial);
}

std::string CryptBlocks(std::string_view blocks, const SubKeys& subKeys) {
  std::string result;
  for (size_t at = 0; at < blocks.size(); at += kBlock)
    result += ToLittle(CryptBlock(ReadLittle<Bits>(blocks, at), subKeys));
  return result;
}

// An incomplete last block is filled with zeros and the number of added bytes. A complete one gets nothing, so data
// that ends like such a filling comes back shorter.
size_t CountPadding(std::string_view plain) {
  const auto count = static_cast<uint8_t>(plain.back());
  if (count < 1 || count >= kBlock) return 0;
  const std::string_view zeros = plain.substr(plain.size() - count, count - 1u);
  return std::all_of(zeros.begin(), zeros.end(), [](char byte) { return byte == 0; }) ? count : 0;
}

std::string MakeKey() {
  constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  std::random_device random;
  std::uniform_int_distribution<size_t> any(0, kLetters.size() - 1);
  std::string key;
  while (key.size() < kKeyLength) key += kLetters[any(random)];
  return key;
}

}  // namespace

std::string CEncryptor::keyStr() {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  const CString path = folder + L"\\account.key";
  if (const std::string key = ReadFileHead(path, kKeyLength); key.size() == kKeyLength) return key;
  const std::string key = MakeKey();
  FileReplacement file(path);
  file.MakePrivate();
  return file.Write(key.data(), key.size()) && file.Commit() ? key : "";
}

std::string CEncryptor::DES_Encrypt_In_Memeory(std::string_view data, std::string_view key) {
  if (data.empty() || key.size() < kKeyLength) return {};
  std::string padded(data);
  if (const size_t rest = data.size() % kBlock) {
    padded.resize(data.size() + kBlock - rest);
    padded.back() = static_cast<char>(kBlock - rest);
  }
  return CryptBlocks(padded, MakeSubKeys(key));
}

std::string CEncryptor::DES_Decrypt_In_Memeory(std::string_view data, std::string_view key) {
  if (data.empty() || data.size() % kBlock || key.size() < kKeyLength) return {};
  SubKeys subKeys = MakeSubKeys(key);
  std::reverse(subKeys.begin(), subKeys.end());
  std::string plain = CryptBlocks(data, subKeys);
  plain.resize(plain.size() - CountPadding(plain));
  return plain;
}

int CEncryptor::DES_Encrypt_In_File(const CString& plain, std::string_view key, const CString& encrypted) {
  std::string bytes;
  if (key.size() < kKeyLength || !ReadWholeFile(plain, bytes)) return -1;
  return ReplaceWholeFile(encrypted, DES_Encrypt_In_Memeory(bytes, key)) ? 1 : -3;
}

int CEncryptor::DES_Decrypt_In_File(const CString& encrypted, std::string_view key, const CString& plain) {
  std::string bytes;
  if (!ReadWholeFile(encrypted, bytes) || bytes.size() % kBlock) return -3;
  if (key.size() < kKeyLength) return -1;
  return ReplaceWholeFile(plain, DES_Decrypt_In_Memeory(bytes, key)) ? 1 : -1;
}

}  // namespace controls
