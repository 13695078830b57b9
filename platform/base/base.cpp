/*
 * Keeps an error code for each thread, and scales integers through a 64-bit product that cannot
 * overflow.
 */
#include "platform/base/types.h"

#include <cstdlib>

namespace {
thread_local DWORD lastError = ERROR_SUCCESS;
}

DWORD GetLastError() {
  return lastError;
}
void SetLastError(DWORD code) {
  lastError = code;
}

int MulDiv(int number, int numerator, int denominator) {
  if (denominator == 0) return -1;
  const int64_t product = static_cast<int64_t>(number) * numerator;
  // Adding half the divisor to absolute values rounds halves away from zero: 5 * 1 / 2 gives 3,
  // and -5 * 1 / 2 gives -3.
  const int64_t half = std::abs(static_cast<int64_t>(denominator)) / 2;
  const bool negative = (product < 0) != (denominator < 0);
  const int64_t size = (std::abs(product) + half) / std::abs(static_cast<int64_t>(denominator));
  const int64_t result = negative ? -size : size;
  return result > INT32_MAX || result < INT32_MIN ? -1 : static_cast<int>(result);
}
