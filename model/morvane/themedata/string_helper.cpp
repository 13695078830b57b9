/*
 * Converts colour and rectangle texts without reporting errors: missing parts get a default or
 * repeat, and surplus ones are ignored. The loops over tokens end when Tokenize makes the position
 * negative, which tells a missing token from a real one.
 */
#include "model/morvane/themedata/string_helper.h"

#include <algorithm>
#include <array>

#include "platform/resource/module.h"

namespace morvane {
namespace {

const wchar_t kSeparators[] = L"{} ,\t\r\n";

// Alpha, red, green, blue.
std::array<int, 4> ReadColor(const CString& text) {
  // Numbers that are missing keep this 255: for 255,1 red is 1, while green and blue stay 255.
  std::array<int, 4> parts = {255, 255, 255, 255};
  int at = 0;
  for (int& part : parts) {
    const CString token = text.Tokenize(kSeparators, at);
    if (at < 0) break;
    part = _wtoi(token);
  }
  return parts;
}

}  // namespace

CString CStringHelper::HexToDecimal(const CString& hex) {
  CString digits = hex;
  uint32_t number = 0;
  for (const wchar_t digit : digits.MakeLower()) {
    // Letters after f make the whole text invalid, but other characters that are no digits are
    // skipped, so "1 f" is 31.
    if (digit > L'f') return {};
    if (digit >= L'0' && digit <= L'9') number = number * 16 + (digit - L'0');
    if (digit >= L'a') number = number * 16 + (digit - L'a' + 10);
  }
  // The cast makes large values negative: ffffffff becomes -1.
  return std::to_wstring(static_cast<int>(number));
}

std::vector<CString> CStringHelper::Split(const CString& text, const wchar_t* separators) {
  std::vector<CString> parts;
  int at = 0;
  for (CString part = text.Tokenize(separators, at); at >= 0; part = text.Tokenize(separators, at))
    parts.push_back(part);
  return parts;
}

CString CStringHelper::HexToRgbString(const CString& text) {
  if (text.Left(2).CompareNoCase(L"0x") != 0) return text;
  CString numbers;
  // The bound drops a last digit that has no partner: 0xFF102 gives 255,16.
  for (int i = 2; i < text.GetLength() - 1; i += 2) {
    if (i > 2) numbers += L',';
    numbers += HexToDecimal(text.Mid(i, 2));
  }
  return numbers;
}

CString CStringHelper::DecimalListToHex(const CString& text) {
  CString hex = L"0x";
  int at = 0;
  for (int i = 0; i < 4; ++i) {
    const CString token = text.Tokenize(kSeparators, at);
    if (at < 0) break;
    CString pair;
    // Clamping keeps each number at two digits, so 300 becomes ff and the pairs stay aligned.
    pair.Format(L"%02x", std::clamp(_wtoi(token), 0, 255));
    hex += pair;
  }
  return hex;
}

COLORREF CStringHelper::ArgbStringToColor(const CString& text, int* alpha) {
  const auto [a, red, green, blue] = ReadColor(text);
  if (alpha) *alpha = a;
  return RGB(red, green, blue);
}

COLORREF CStringHelper::StringToColor(const CString& text) {
  return ArgbStringToColor(text, nullptr);
}

CString CStringHelper::GetAlphaText(const CString& color) {
  // Without a comma ReverseFind returns -1, so the text is taken from 0, that is, whole.
  return color.IsEmpty() ? CString(L"100") : color.Mid(color.ReverseFind(L',') + 1);
}

CRect CStringHelper::StringToRect(const CString& text) {
  CString rest = text;
  // Each call shortens the rest, so the order of these four lines is the order of the fields. The
  // last field is never removed: 10,20 gives width 20 and height 20.
  const int top = _wtoi(PopFirstField(rest));
  const int left = _wtoi(PopFirstField(rest));
  const int width = _wtoi(PopFirstField(rest));
  const int height = _wtoi(PopFirstField(rest));
  return {left, top, left + width, top + height};
}

CString CStringHelper::PopFirstField(CString& text) {
  const int comma = text.Find(L',');
  if (comma <= 0) return text;
  const CString field = text.Left(comma);
  text.Delete(0, comma + 1);
  return field;
}

CString LoadResString(UINT id) {
  static const char here = 0;
  CString text;
  if (!text.LoadString(GetModuleOfAddress(&here), id)) text.LoadString(id);
  return text;
}

}  // namespace morvane
