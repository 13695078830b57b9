// Stores which newer version of the suite a check has found, for the next start: in the settings, and in NewVerInfo.ot.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

struct NewVersion {
  CString version, notes;
};

bool IsOlder(const CString& version, const CString& other);  // compares them as versions; an empty one is the oldest

// NewVerInfo.ot in the program folder: the version, a line end, the notes. False and empty when it cannot be read.
bool ReadNewVerInfo(NewVersion& found);
bool WriteNewVerInfo(const NewVersion& found);

// Stores what a check has found, if it is newer than the last one stored. The next start then offers it, even after "do
// not remind".
void StoreNewVersion(const NewVersion& found);
void ClearNewVersion();  // when the server has withdrawn it
// The version that the next start should offer. False when there is none.
bool FindVersionToOffer(NewVersion& found);

}  // namespace tavrix
