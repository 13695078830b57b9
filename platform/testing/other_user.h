// Another user of this machine, for tests of what a start as root leaves behind in a user's folder.
#pragma once

#include <functional>

#include "platform/base/text.h"

// Gives that user the folder and all that lies in it. False when the test does not run as root: only root can do so.
bool GiveToOtherUser(const CString& folder);

// Calls `work` in a child process that belongs to that user. A check that fails there fails the test.
void RunAsOtherUser(const std::function<void()>& work);
