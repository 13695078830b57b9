// Finds the places on the phone where theme items are visible.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

const std::vector<CString>& GetScreensOfItem(const CString& key);  // the ids of all screens that show it
CString GetFilledAreaIdByFiller(const CString& fillerKey);         // ignores case; empty for an unknown key

// Lists of keys are texts with a blank between them.
std::vector<CString> SplitKeys(const CString& keys);
// Returns the key as the list spells it; empty if the list lacks it.
CString FindKey(std::wstring_view keys, const CString& name, bool inAnyCase = false);

}  // namespace morvane
