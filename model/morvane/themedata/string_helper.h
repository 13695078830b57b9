// Converts colours, numbers and rectangles of the theme's files.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

// Colour texts are numbers with alpha first, "255,16,32,48", or the same as "0xff102030". A missing number is 255.
class CStringHelper {
 public:
  static CString HexToDecimal(const CString& hex);       // "1f" to "31"; "" and "-" to "0"; empty for "x"
  static CString HexToRgbString(const CString& text);    // "0xff102030" to "255,16,32,48"; others stay as they are
  static CString DecimalListToHex(const CString& text);  // "255,16,32,48" to "0xff102030"
  static COLORREF ArgbStringToColor(const CString& text, int* alpha);
  static COLORREF StringToColor(const CString& text);  // without alpha
  // What follows the last comma, while elsewhere alpha comes first; "100" for an empty text.
  static CString GetAlphaText(const CString& color);

  // Top, left, width, height. A short text repeats its last number.
  static CRect StringToRect(const CString& text);
  // Removes and returns the text before the first comma. Without a comma returns the whole text, which stays.
  static CString PopFirstField(CString& text);
  static std::vector<CString> Split(const CString& text, const wchar_t* separators);  // without empty parts
};

// Loads a text from the editor module, or from another loaded module if that one lacks it.
CString LoadResString(UINT id);

}  // namespace morvane
