#pragma once

#include "model/morvane/default_phone/maker/phone.h"

namespace phone {

// Writes everything that the editor reads about the phone below Resource/VQT/ of its module's folder: resolutions,
// screens, control map, colours, and what a designer can change. The pictures must exist already.
void WriteDocuments(const Phone& phone, const QString& folder);

}  // namespace phone
