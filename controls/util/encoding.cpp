#include "controls/util/encoding.h"

#include <cstdlib>
#include <cstring>

namespace controls {
namespace {

template <class Character>
Character* NewBuffer(int count) {
  return static_cast<Character*>(calloc(static_cast<size_t>(count), sizeof(Character)));
}

char* Recode(const char* text, UINT from, UINT to) {
  wchar_t* wide = CCharEncodeTransform::MBCSToWcs(text, from);
  char* result = wide ? CCharEncodeTransform::WcsToMBCS(wide, to) : nullptr;
  free(wide);
  return result;
}

}  // namespace

char* CCharEncodeTransform::WcsToMBCS(const wchar_t* text, UINT codePage, int count) {
  const int size = WideCharToMultiByte(codePage, 0, text, count, nullptr, 0);
  char* result = NewBuffer<char>(size);
  if (result) WideCharToMultiByte(codePage, 0, text, count, result, size);
  return result;
}

wchar_t* CCharEncodeTransform::MBCSToWcs(const char* text, UINT codePage, int count) {
  const int size = MultiByteToWideChar(codePage, 0, text, count, nullptr, 0);
  wchar_t* result = NewBuffer<wchar_t>(size);
  if (result) MultiByteToWideChar(codePage, 0, text, count, result, size);
  return result;
}

char* CCharEncodeTransform::UTF8ToMBCS(const char* text) {
  return Recode(text, CP_UTF8, CP_ACP);
}
char* CCharEncodeTransform::MBCSToUTF8(const char* text) {
  return Recode(text, CP_ACP, CP_UTF8);
}

char* CCharEncodeTransform::String2Hex(const char* bytes, int count) {
  char* digits = NewBuffer<char>(2 * count + 1);
  for (int i = 0; digits && i < count; ++i) {
    const auto byte = static_cast<BYTE>(bytes[i]);
    digits[2 * i] = "0123456789abcdef"[byte >> 4];
    digits[2 * i + 1] = "0123456789abcdef"[byte & 15];
  }
  return digits;
}

char* CCharEncodeTransform::Hex2String(const char* digits) {
  const int count = static_cast<int>(strlen(digits) / 2);
  const auto value = [](char digit) { return digit - (digit > 96 ? 87 : 48); };
  char* bytes = NewBuffer<char>(count + 1);
  for (int i = 0; bytes && i < count; ++i) {
    bytes[i] = static_cast<char>(value(digits[2 * i]) * 16 + value(digits[2 * i + 1]));
  }
  return bytes;
}

}  // namespace controls
