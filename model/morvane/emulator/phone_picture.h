// The phone's screen as a picture. Some screens lie on their side.
#pragma once

#include "model/morvane/emulator/screen_creator.h"
#include "platform/picture/image.h"

namespace morvane {

bool IsLandscape(const CString& screenId);
CImage TurnClockwise(const CImage& picture);  // by a quarter

// In the phone's size, wide when it lies on its side. The picture is made anew only when it has another size.
void DrawPhonePicture(CCategoryScreenCreator& creator, const CString& screenId, int selectedIndex, CImage& picture);

}  // namespace morvane
