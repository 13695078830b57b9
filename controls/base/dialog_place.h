// Replaces a control of a dialog template by one of ours.
#pragma once

#include <optional>

#include "platform/classes/wnd.h"

namespace controls {

struct DialogPlace {
  CRect rect;  // in the dialog's client area
  CString text;
};

// Destroys the control, and returns its place and text for a new control with the same id. Nothing if there is no such
// control.
std::optional<DialogPlace> TakeDialogPlace(CWnd* dialog, UINT id);

}  // namespace controls
