// How a control of ours takes the place of one that a dialog's template has.
#pragma once

#include <optional>

#include "platform/classes/wnd.h"

namespace controls {

struct DialogPlace {
  CRect rect;  // in the dialog's client area
  CString text;
};

// Destroys the control and tells where it stood; create yours there with the same id. Nothing when there is none.
std::optional<DialogPlace> TakeDialogPlace(CWnd* dialog, UINT id);

}  // namespace controls
