// Catches calls of ExitProcess, so that the test goes on.
#pragma once

#include <functional>
#include <optional>

#include "platform/base/types.h"

// The exit code with which `work` would have ended the process; nothing if it has returned.
std::optional<UINT> CatchExit(const std::function<void()>& work);
