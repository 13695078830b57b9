// Finds the control of a page that shows a picture or an area of the phone's description.
#pragma once

#include "platform/base/text.h"

namespace morvane {

struct CDialogControlsMap {
  static int GetControlId(const CString& screenId, const CString& key);  // ignores case; 0: none
};

}  // namespace morvane
