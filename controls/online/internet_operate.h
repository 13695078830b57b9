// Requests to the web services. In the whole program there is one at a time: a new one ends the one before it.
#pragma once

#include "controls/base/messages.h"
#include "platform/classes/wnd.h"
#include "platform/net/control.h"

namespace controls {

struct INTERNET_REQUEST_DATA {
  CString address, replyFile;
  CString body;              // the form that is posted
  HWND requester = nullptr;  // hears when it is over
  DWORD callerValue = 0;     // whatever the caller likes
};

enum INTERNET_STATE {
  INTERNET_STATE_OFFLINE,
  INTERNET_STATE_ERROR,  // there is a server, but it answers with an error
  INTERNET_STATE_ONLINE,
};

class CInternetOperate {
 public:
  CInternetOperate();  // asks the address in the settings: InternetCheck in [url]
  void SetCheckInterStateUrl(const CString& address) { checkAddress_ = address; }

  // Returns at once, on the thread of the requester, which hears of the end with WM_INTERNET_OPER_COMPLETE. 0 for an
  // address without a scheme.
  int LoadUrlByPost(const CString& address, const CString& replyFile, const CString& body, DWORD callerValue,
                    const CWnd* requester);
  static int ClearData();  // ends the current request; its requester hears no more of it

  // Blocks, at most six seconds unless `wait` (ms) says otherwise: for workers. Disturbs no request. Without an address
  // nobody is asked: then the request itself will tell.
  INTERNET_STATE CheckInternet(DWORD wait = 0, const TransferControl& control = {}) const;

  static const INTERNET_REQUEST_DATA* m_pResponseData;  // of the current request; null without one

 private:
  CString checkAddress_;
};

}  // namespace controls
