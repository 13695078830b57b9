// What every room of the launcher asks of the program.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

CString LoadAppString(UINT id);  // whatever resource module is current
CString GetProgramFolder();      // without a last "\"
bool HasDownloadServer();        // whether the settings name one
// The address of "phoneList.xml" and its like on the download server; empty without a server.
CString GetDocumentAddress(const wchar_t* name);
CString GetServiceAddress(const wchar_t* key);  // of a web service, by its key in [url]; empty without one

}  // namespace tavrix
