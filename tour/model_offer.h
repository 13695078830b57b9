// What the server has in the walk through the module manager: six phone models, and two new files for `morvane`.
#pragma once

#include "platform/net/testing/stand_in_server.h"

// Into an empty folder, which a StandInServer then serves. `dorvane` and `tilvane` are the suite's own module under
// other names. `norvane` needs a suite that does not exist yet, `selvane` has a wrong digest, `ulvane` is no module.
void WriteModelOffer(const CString& folder);

// The settings that lead the suite to it.
std::string GetServerSettings(const StandInServer& server);
