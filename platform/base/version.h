// Versions such as "1.0.10": up to four numbers. Missing ones are 0.
#pragma once

#include <array>
#include <optional>

#include "platform/base/text.h"

struct Version {
  std::array<int, 4> numbers = {};

  auto operator<=>(const Version&) const = default;
  // Without the fourth number, for comparisons in which that does not count.
  Version Release() const { return {{numbers[0], numbers[1], numbers[2]}}; }
};

// None unless the first four parts are numbers. What follows them does not count.
std::optional<Version> ParseDottedVersion(const CString& text);
