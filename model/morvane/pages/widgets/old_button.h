// The buttons of the oldest pages. Their owner draws them, in WM_DRAWITEM; they are 48 x 24, as their pictures.
#pragma once

#include "platform/controls/owner_draw.h"
#include "platform/window/messages.h"

namespace morvane {

void DrawOldButton(const DRAWITEMSTRUCT& item, UINT caption);  // the number of its text

}  // namespace morvane
