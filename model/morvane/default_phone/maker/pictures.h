#pragma once

#include "model/morvane/default_phone/maker/phone.h"

namespace phone {

// Draws every picture for both phones into the folder UTFiles.
void WritePictures(const Phone& phone, const QString& drawings, const QString& folder);

// "desktop.jpg" and "Ravik.jpg" show the styles of the main menu.
void WriteStylePictures(const QString& drawings, const QString& folder);

}  // namespace phone
