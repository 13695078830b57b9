// Which control of a page shows a picture or area of the phone's description.
#pragma once

#include "platform/base/text.h"

namespace morvane {

struct CDialogControlsMap {
  static int GetControlId(const CString& screenId, const CString& key);  // in any letter case; 0: none
};

}  // namespace morvane
