// Draws the phone's screen as a picture. Some screens are in landscape.
#pragma once

#include "model/morvane/emulator/screen_creator.h"
#include "platform/picture/image.h"

namespace morvane {

bool IsLandscape(const CString& screenId);
CImage TurnClockwise(const CImage& picture);  // by 90 degrees

// Draws the screen in the phone's size, landscape screens in landscape. Creates `picture` anew only if its size
// differs.
void DrawPhonePicture(CCategoryScreenCreator& creator, const CString& screenId, int selectedIndex, CImage& picture);

}  // namespace morvane
