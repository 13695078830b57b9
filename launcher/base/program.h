// Texts, folders and addresses that all parts of the launcher need.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

CString LoadAppString(UINT id);  // the launcher's own text, also while another module's resources are current
CString GetProgramFolder();      // without "\" at its end
bool HasDownloadServer();        // whether the settings name a server
// The address of "phoneList.xml" and its like on the download server; empty without a server.
CString GetDocumentAddress(const wchar_t* name);
// The address of a web service, from the section [url] of the settings; empty when it is not set.
CString GetServiceAddress(const wchar_t* key);

}  // namespace tavrix
