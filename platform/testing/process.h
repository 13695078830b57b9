// Catches calls of ExitProcess, so that the test goes on.
#pragma once

#include <functional>
#include <optional>

#include "platform/base/types.h"

// Calls `work`, and returns the exit code with which it would have ended the process; nothing if it did not.
std::optional<UINT> CatchExit(const std::function<void()>& work);
