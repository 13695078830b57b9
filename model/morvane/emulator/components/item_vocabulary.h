// Where theme items are seen on the phone.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

const std::vector<CString>& GetScreensOfItem(const CString& key);  // the ids of all that show it
CString GetFilledAreaIdByFiller(const CString& fillerKey);         // known in any letter case; empty for an unknown one

// Lists of keys are texts with a blank between them.
std::vector<CString> SplitKeys(const CString& keys);
// As the list writes it; empty when it is not there.
CString FindKey(std::wstring_view keys, const CString& name, bool inAnyCase = false);

}  // namespace morvane
