// What every room of the launcher asks of the program.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

CString LoadAppString(UINT id);  // whatever resource module is current
CString GetProgramFolder();      // without a last "\"
// The address of "phoneList.xml" and its like, as the settings have it; empty while there is no server.
CString GetServerDocument(const wchar_t* name);
CString GetServiceAddress(const wchar_t* key);  // of a web service, by its key in [url]; empty without one

}  // namespace tavrix
