// How a camera was held. It writes that into its JPEG files, and the pixels as they came.
#pragma once

#include "platform/picture/gdiplus.h"

// What makes the photo stand upright. None for every other file.
Gdiplus::RotateFlipType GetUprightTurn(const wchar_t* path);

// The picture as its photographer saw it. Null when it is none.
SharedPixels GetUprightPicture(const wchar_t* path);
