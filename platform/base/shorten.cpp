/*
 * Finds the cut by adding steps of 512 down to 1, so `hasRoom` must never accept a text after
 * refusing a shorter beginning of it.
 */
#include "platform/base/shorten.h"

CString Shorten(const CString& text, const std::function<bool(const CString&)>& hasRoom) {
  constexpr int kMaxLength = 1000;
  if (text.GetLength() <= kMaxLength && hasRoom(text)) return text;
  int length = 0;
  for (int step = 512; step > 0; step /= 2) {
    const int longer = length + step;
    if (longer < text.GetLength() && longer <= kMaxLength && hasRoom(text.Left(longer) + L"…")) length = longer;
  }
  return text.Left(length) + L"…";
}
