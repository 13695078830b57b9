/*
 * Runs the program's one current request on a worker thread. LoadUrlByPost ends the former
 * request, publishes the new one in current and m_pResponseData, and starts the worker. This
 * stores the reply in a file through LinkURL, and then posts the address of the request's data to
 * the requester. CheckInternet works on the caller's thread and leaves this state alone.
 */
#include "controls/online/internet_operate.h"

#include <memory>
#include <mutex>
#include <utility>

#include "companions/quorle/log.h"
#include "controls/util/settings.h"
#include "platform/files/replace.h"
#include "platform/net/request.h"
#include "platform/thread/thread.h"
#include "platform/window/queue.h"

namespace controls {
namespace {

constexpr DWORD kCheckTime = 6000;  // ms

struct Request {
  INTERNET_REQUEST_DATA data;
  TransferControl control;
  HANDLE worker = nullptr;
};
std::mutex lock;
Request* current = nullptr;  // never destroyed: its worker may still run when the program ends

// Replies are stored with "\r\n" at the end of each line.
std::string WithLineEnds(std::string_view text) {
  std::string lines;
  for (const char character : text) {
    if (character == '\n') lines += '\r';
    lines += character;
  }
  return lines;
}

bool LinkURL(const Request& request) {
  // Empty the file first, so that an older reply is not taken for this one.
  if (!CFileOperate::CheckPathByRecreate(request.data.replyFile)) return false;
  const HttpReply reply =
      SendRequest({.address = request.data.address, .form = ToUtf8(request.data.body)}, request.control);
  // Only the transfer counts: a reply with an error status is stored as well.
  if (reply.result != NetResult::kComplete) return false;
  LOG_Verbose(L"3:网络状态读取%d", reply.status);
  return ReplaceWholeFile(request.data.replyFile, WithLineEnds(reply.body), false);
}

}  // namespace

const INTERNET_REQUEST_DATA* CInternetOperate::m_pResponseData = nullptr;

CInternetOperate::CInternetOperate() {
  CFileOperate::ReadIniFileInfo(L"url", L"InternetCheck", checkAddress_);
}

int CInternetOperate::LoadUrlByPost(const CString& address, const CString& replyFile, const CString& body,
                                    DWORD callerValue, const CWnd* requester) {
  // Tested before ClearData, so that a refused address leaves the current request running.
  if (address.Find(L"://") < 0) return 0;
  // Must come before the guard: ClearData takes the same lock, and a std::mutex cannot be locked
  // twice by one thread.
  ClearData();
  const auto request = new Request{{address, replyFile, body, requester ? requester->m_hWnd : nullptr, callerValue}};
  std::lock_guard guard(lock);
  current = request;
  m_pResponseData = &request->data;
  // The guard is still held, so that ClearData on another thread cannot take the request before
  // its handle is set.
  request->worker = CreateThread([request] {
    const bool done = LinkURL(*request);
    // For a null requester, PostMessage uses the worker's own queue, which ends with the thread.
    PostMessage(request->data.requester, WM_INTERNET_OPER_COMPLETE, reinterpret_cast<WPARAM>(&request->data), done);
  });
  return 1;
}

int CInternetOperate::ClearData() {
  std::unique_ptr<Request> former;
  {
    std::lock_guard guard(lock);
    // The request is freed on return, after the wait, because the worker uses it to its end.
    former.reset(std::exchange(current, nullptr));
    m_pResponseData = nullptr;
  }
  if (!former) return 1;
  // Without the stop, the wait would last as long as the transfer.
  former->control.Stop();
  WaitForSingleObject(former->worker, INFINITE);
  CloseHandle(former->worker);
  // Removes a message that was posted already: the data of the next request may get the same address.
  MSG message;
  const HWND requester = former->data.requester;
  // PeekMessage also returns WM_QUIT in spite of the filter, and removes it. It is posted again,
  // so that the message loop still ends.
  while (requester && PeekMessage(&message, requester, WM_INTERNET_OPER_COMPLETE, WM_INTERNET_OPER_COMPLETE, PM_REMOVE))
    if (message.message == WM_QUIT) return PostQuitMessage(static_cast<int>(message.wParam)), 1;
  return 1;
}

INTERNET_STATE CInternetOperate::CheckInternet(DWORD wait, const TransferControl& control) const {
  if (checkAddress_.IsEmpty()) return INTERNET_STATE_ONLINE;
  LOG_Verbose(L"2:网络开始测试");
  const std::chrono::milliseconds longest(wait ? wait : kCheckTime);
  const HttpReply reply =
      SendRequest({.address = checkAddress_, .form = "", .limits = {longest, longest, longest}}, control);
  LOG_Verbose(L"5:网络状态检测%d", reply.status);
  // A complete reply with an error status shows that the server was reached, so it does not count
  // as offline.
  if (reply.result != NetResult::kComplete) return INTERNET_STATE_OFFLINE;
  return reply.Succeeded() ? INTERNET_STATE_ONLINE : INTERNET_STATE_ERROR;
}

}  // namespace controls
