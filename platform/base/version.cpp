/*
 * Walks the text part by part, at most four times, and gives up at the first part that is empty or
 * has a non-digit.
 */
#include "platform/base/version.h"

std::optional<Version> ParseDottedVersion(const CString& text) {
  Version version;
  int start = 0;
  for (int& number : version.numbers) {
    const int dot = text.Find(L'.', start), end = dot < 0 ? text.GetLength() : dot;
    const CString part = text.Mid(start, end - start);
    if (part.IsEmpty() || part.find_first_not_of(L"0123456789") != CString::npos) return {};
    number = _wtoi(part);
    if (dot < 0) break;
    start = dot + 1;
  }
  return version;
}
