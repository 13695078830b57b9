// Texts in other encodings. Every result is a new buffer that the caller gives back with free().
#pragma once

#include "platform/base/text.h"

namespace controls {

class CCharEncodeTransform {
 public:
  // A count of -1 means the whole text with its zero. Otherwise the result has no zero at its end.
  static char* WcsToMBCS(const wchar_t* text, UINT codePage, int count = -1);
  static wchar_t* MBCSToWcs(const char* text, UINT codePage, int count = -1);
  static char* UTF8ToMBCS(const char* text);
  static char* MBCSToUTF8(const char* text);

  // "abc" and "616263"; capitals are no digits here.
  static char* String2Hex(const char* bytes, int count);
  static char* Hex2String(const char* digits);
};

}  // namespace controls
