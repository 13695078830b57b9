// The end of the process, for tests that outlive it.
#pragma once

#include <functional>
#include <optional>

#include "platform/base/types.h"

// The exit code with which `work` would have ended the process; none when it just returned.
std::optional<UINT> CatchExit(const std::function<void()>& work);
