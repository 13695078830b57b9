// Converts colours, numbers and rectangles of the theme's files.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

// Colour texts are numbers with alpha first, "255,16,32,48", or the same as "0xff102030". A missing number is 255.
class CStringHelper {
 public:
  static CString HexToDecimal(const CString& hex);       // "1f" to "31"; empty if it is no number
  static CString HexToRgbString(const CString& text);    // "0xff102030" to "255,16,32,48"; others stay as they are
  static CString DecimalListToHex(const CString& text);  // "255,16,32,48" to "0xff102030"
  static COLORREF ArgbStringToColor(const CString& text, int* alpha);
  static COLORREF StringToColor(const CString& text);  // without alpha
  static CString GetAlphaText(const CString& color);   // the last number, unlike elsewhere; "100" for an empty text

  // Top, left, width, height. A short text repeats its last number.
  static CRect StringToRect(const CString& text);
  static CString PopFirstField(CString& text);  // removes and returns the text before the first comma
  static std::vector<CString> Split(const CString& text, const wchar_t* separators);  // without empty parts
};

// Loads a text from the editor module, or from another loaded module if that one lacks it.
CString LoadResString(UINT id);

}  // namespace morvane
