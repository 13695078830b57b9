// Converts texts to other encodings. The caller releases each result with free().
#pragma once

#include "platform/base/text.h"

namespace controls {

class CCharEncodeTransform {
 public:
  // `count`: -1 converts the whole text with its final zero. Otherwise the result has no final zero.
  static char* WcsToMBCS(const wchar_t* text, UINT codePage, int count = -1);
  static wchar_t* MBCSToWcs(const char* text, UINT codePage, int count = -1);
  static char* UTF8ToMBCS(const char* text);
  static char* MBCSToUTF8(const char* text);

  // Between "abc" and "616263". Hex2String accepts only lower-case digits.
  static char* String2Hex(const char* bytes, int count);
  static char* Hex2String(const char* digits);
};

}  // namespace controls
