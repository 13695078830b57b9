// Versions such as "1.0.10": up to four numbers. Missing ones are 0.
#pragma once

#include <array>
#include <optional>

#include "platform/base/text.h"

struct Version {
  std::array<int, 4> numbers = {};

  auto operator<=>(const Version&) const = default;
  // The version with 0 as its fourth number, for comparisons that ignore it.
  Version Release() const { return {{numbers[0], numbers[1], numbers[2]}}; }
};

// Nothing if one of the first four parts is not a number; further parts are ignored.
std::optional<Version> ParseDottedVersion(const CString& text);
