// Where theme items are seen on the phone.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

std::vector<CString> GetScreensOfItem(const CString& key);  // the ids of all screens that show it
CString GetFilledAreaIdByFiller(const CString& fillerKey);  // known in any letter case; empty for an unknown one

// A key out of a list with a blank between them, as the list writes it; empty when it is not there.
CString FindKey(const CString& keys, const CString& name, bool inAnyCase = false);

}  // namespace morvane
