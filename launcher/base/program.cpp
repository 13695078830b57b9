/*
 * Supplies the launcher's texts, its folder and the web addresses in the section [url] of the
 * settings. A missing DownloadHost makes GetDocumentAddress() return an empty text, which is how
 * HasDownloadServer() gets its answer.
 */
#include "launcher/base/program.h"

#include "controls/util/settings.h"
#include "platform/classes/app.h"

namespace tavrix {

CString LoadAppString(UINT id) {
  CString text;
  text.LoadString(AfxGetInstanceHandle(), id);
  return text;
}

CString GetProgramFolder() {
  CString folder;
  controls::CFileOperate::GetExeFolder(folder);
  return folder;
}

bool HasDownloadServer() {
  return !GetDocumentAddress(L"").IsEmpty();
}

CString GetDocumentAddress(const wchar_t* name) {
  CString host;
  if (!controls::CFileOperate::ReadIniFileInfo(L"url", L"DownloadHost", host)) return {};
  if (host.Find(L"://") < 0) host = L"https://" + host;
  return host.TrimRight(L"/") + L"/d/files/skineditor/VQTM_SMART_PHONE/" + name;
}

CString GetServiceAddress(const wchar_t* key) {
  CString address;
  controls::CFileOperate::ReadIniFileInfo(L"url", key, address);
  return address;
}

}  // namespace tavrix
