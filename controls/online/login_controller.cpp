#include "controls/online/login_controller.h"

#include "controls/online/cookies_operator.h"
#include "controls/online/request_form.h"

namespace controls {
namespace {

// The address needs a path, not only a server name.
bool HasPath(const CString& address) {
  const int slashes = address.Find(L"//");
  return address.Find(L'/', slashes < 0 ? 0 : slashes + 2) >= 0;
}

LoginResult ParseLoginReply(const HttpReply& reply) {
  constexpr int kState = 14;  // position of the number in {"loginstate":0}
  const CString text = FromUtf8(reply.body);
  if (!reply.Succeeded() || text.GetLength() < kState) return kLoginNetworkError;
  if (text.Mid(kState, 1) == L"0") return kLoginRefused;
  if (text.Find(L"?q=user/regemail") >= 0) return kLoginNeedsRegistration;
  if (text.Find(L"?q=user/reactive") >= 0) return kLoginNeedsActivation;
  // A web page without a session cookie comes from the network's own login, as in hotels, not from our server.
  const bool isPage = CString(text).TrimLeft().Left(1) == L"<";
  return isPage && reply.cookies.empty() ? kLoginNetworkError : kLoginDone;
}

}  // namespace

LoginResult CLoginController::Login(const CString& address, const CString& user, const CString& password,
                                    const TransferControl& control) const {
  if (address.IsEmpty() || user.IsEmpty() || password.IsEmpty()) return kLoginRefused;
  if (!HasPath(address)) return kLoginNetworkError;
  CString form;
  form.Format(L"login_user_acc=%s&login_user_pass=%s", EncodeFormValue(user), EncodeFormValue(password));
  const HttpReply reply = SendRequest({.address = address, .form = ToUtf8(form), .isSecret = true}, control);
  CCookiesOperator::GetCookies(reply);
  return ParseLoginReply(reply);
}

bool CLoginController::Logout(const CString& address, const TransferControl& control, TimeLimits limits) const {
  if (!HasPath(address)) return false;
  const HttpReply reply = SendRequest({.address = address, .form = "", .limits = limits}, control);
  if (reply.result != NetResult::kComplete) return false;
  CCookiesOperator::ClearCookies();
  return true;
}

}  // namespace controls
