// Draws the buttons of the oldest pages, for their WM_DRAWITEM. They are 48 x 24, like their pictures.
#pragma once

#include "platform/controls/owner_draw.h"
#include "platform/window/messages.h"

namespace morvane {

void DrawOldButton(const DRAWITEMSTRUCT& item, UINT caption);  // `caption`: the number of its text

}  // namespace morvane
