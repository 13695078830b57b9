// Numbers in the bytes of a file, least ("little") or most significant ("big") byte first.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>

// The number at `at` in a string or span. Bytes beyond its end count as zeros.
template <std::unsigned_integral Number>
constexpr Number ReadLittle(const auto& bytes, size_t at = 0) {
  uint64_t number = 0;
  for (size_t i = 0; i < sizeof(Number) && at + i < bytes.size(); ++i)
    number |= uint64_t{static_cast<uint8_t>(bytes[at + i])} << 8 * i;
  return static_cast<Number>(number);
}

template <std::unsigned_integral Number>
constexpr Number ReadBig(const auto& bytes, size_t at = 0) {
  uint64_t number = 0;
  for (size_t i = 0; i < sizeof(Number); ++i)
    number = number << 8 | (at + i < bytes.size() ? static_cast<uint8_t>(bytes[at + i]) : 0);
  return static_cast<Number>(number);
}

template <std::unsigned_integral Number>
std::string ToLittle(Number number) {
  std::string bytes(sizeof number, 0);
  for (size_t i = 0; i < sizeof number; ++i) bytes[i] = static_cast<char>(number >> 8 * i);
  return bytes;
}

template <std::unsigned_integral Number>
std::string ToBig(Number number) {
  const std::string bytes = ToLittle(number);
  return {bytes.rbegin(), bytes.rend()};
}
