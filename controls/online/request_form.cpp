/*
 * Prepares values for a form body and computes the request code with two rounds of MD5.
 */
#include "controls/online/request_form.h"

#include "controls/util/md5.h"
#include "controls/util/settings.h"

namespace controls {

// Encodes control characters and &=+% only: the services accept all other characters as they are.
CString EncodeFormValue(const CString& text) {
  CString encoded;
  for (const wchar_t character : text) {
    // For example, "a&b" becomes "a%26b".
    if (character < L' ' || character == 0x7F || wcschr(L"&=+%", character)) {
      CString code;
      code.Format(L"%%%02X", static_cast<UINT>(character));
      encoded += code;
    } else {
      encoded += character;
    }
  }
  return encoded;
}

CString MakeRequestCode(const CString& values) {
  if (values.IsEmpty()) return {};
  CString suffix;
  CFileOperate::ReadIniFileInfo(L"url", L"RequestCodeSuffix", suffix);
  // The second round takes 17 characters of the first digest's text, from its second character on.
  const std::string digits = MD5(ToUtf8(values + suffix)).toString();
  return FromUtf8(MD5(digits.substr(1, 17)).toString());
}

}  // namespace controls
