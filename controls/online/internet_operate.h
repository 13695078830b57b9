// Sends requests to the web services. The program has one at a time: a new request ends the former one.
#pragma once

#include "controls/base/messages.h"
#include "platform/classes/wnd.h"
#include "platform/net/control.h"

namespace controls {

struct INTERNET_REQUEST_DATA {
  CString address, replyFile;
  CString body;              // the form to post
  HWND requester = nullptr;  // gets a message at the end
  DWORD callerValue = 0;     // any value for the caller
};

enum INTERNET_STATE {
  INTERNET_STATE_OFFLINE,
  INTERNET_STATE_ERROR,  // the server answers with an error
  INTERNET_STATE_ONLINE,
};

class CInternetOperate {
 public:
  CInternetOperate();  // CheckInternet uses the address InternetCheck in [url] of the settings
  void SetCheckInterStateUrl(const CString& address) { checkAddress_ = address; }

  // Call it on the requester's thread. Returns at once; at the end the requester gets WM_INTERNET_OPER_COMPLETE.
  // Returns 0 for an address without a scheme.
  int LoadUrlByPost(const CString& address, const CString& replyFile, const CString& body, DWORD callerValue,
                    const CWnd* requester);
  static int ClearData();  // ends the current request without a message to the requester

  // Blocks: call it on a worker thread. `wait`: the longest time in milliseconds; 0: six seconds. Does not end the
  // current request. Without an address the result is INTERNET_STATE_ONLINE, unchecked.
  INTERNET_STATE CheckInternet(DWORD wait = 0, const TransferControl& control = {}) const;

  static const INTERNET_REQUEST_DATA* m_pResponseData;  // of the current request, or null

 private:
  CString checkAddress_;
};

}  // namespace controls
