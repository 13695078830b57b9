// Turns photos upright: a camera stores the pixels as they come, and notes in the JPEG file how it was held.
#pragma once

#include "platform/picture/gdiplus.h"

// The turn that makes a photo upright; none for all other files.
Gdiplus::RotateFlipType GetUprightTurn(const wchar_t* path);

// The picture, turned upright if it is a photo. Null if the file is no picture.
SharedPixels GetUprightPicture(const wchar_t* path);
