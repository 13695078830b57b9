// What is known about newer versions of the suite, from one start to the next: in the settings, and in NewVerInfo.ot.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

struct NewVersion {
  CString version, notes;
};

bool IsOlder(const CString& version, const CString& other);  // as versions; an empty one is the oldest

// NewVerInfo.ot in the program folder: the version, a line end, the notes. False and empty when it cannot be read.
bool ReadNewVerInfo(NewVersion& found);
bool WriteNewVerInfo(const NewVersion& found);

// After a check. The first time that a version is met, the next start asks about it, whatever was ticked before.
void StoreNewVersion(const NewVersion& found);
void ClearNewVersion();  // the server no longer has it; when it comes again, it is met for the first time
// What the start asks about. False: nothing.
bool FindVersionToOffer(NewVersion& found);

}  // namespace tavrix
