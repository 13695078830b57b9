// Removes the folder of a phone model whose module is not loaded.
#pragma once

#include <functional>

#include "platform/base/text.h"

namespace tavrix {

using RemovalProgress = std::function<void(size_t deleted, size_t found)>;

// False when something is left: read-only files stay, with their folders. Blocks: for workers.
bool RemoveModelFolder(const CString& model, const RemovalProgress& progress = {});

}  // namespace tavrix
