#pragma once

#include "model/morvane/theme/maker/phone.h"

namespace phone {

// Draws every picture for both phones into the folder UTFiles.
void WritePictures(const Phone& phone, const QString& drawings, const QString& folder);

}  // namespace phone
