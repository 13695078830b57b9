// Writes what the server offers in the walk through the module manager: six phone models, and two new files for
// `morvane`.
#pragma once

#include "platform/net/testing/stand_in_server.h"

// `folder`: an empty folder, for a StandInServer. `dorvane` and `tilvane` are copies of the suite's own module.
// `norvane` needs a suite that does not exist yet, `selvane` has a wrong digest, `ulvane` is no module.
void WriteModelOffer(const CString& folder);

// The settings with the addresses of this server.
std::string GetServerSettings(const StandInServer& server);
