// Runs code as another user of this machine, for tests of the files that a start as root leaves in a user's folder.
#pragma once

#include <functional>

#include "platform/base/text.h"

// Makes the other user the owner of the folder and all its content. False if the test does not run as root.
bool GiveToOtherUser(const CString& folder);

// Calls `work` in a child process of the other user. A check that fails there fails the test.
void RunAsOtherUser(const std::function<void()>& work);
