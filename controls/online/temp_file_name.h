#pragma once

#include "platform/base/text.h"

namespace controls {

// "TempFile…" with the time and `extension`, in a folder that ends with "\" and is made when it is missing. Empty when
// that fails.
CString MakeFolderTempFileName(const CString& folder, const CString& extension);

}  // namespace controls
