// Removes the folder of a phone model whose module is not loaded.
#pragma once

#include <functional>

#include "platform/base/text.h"

namespace tavrix {

using RemovalProgress = std::function<void(size_t deleted, size_t found)>;

// False when files are left: read-only ones stay, with their folders. Blocks: call it on a worker thread.
bool RemoveModelFolder(const CString& model, const RemovalProgress& progress = {});

}  // namespace tavrix
