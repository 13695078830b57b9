/*
 * Keeps the cookies in one string under a lock: GetCookies merges each header of a reply into it,
 * and SetCookies copies it to a request.
 */
#include "controls/online/cookies_operator.h"

#include <mutex>

namespace controls {
namespace {

std::mutex lock;
CString& Cookies() {  // "a=1;b=2"
  static auto& cookies = *new CString;
  return cookies;
}

CString NameOf(const CString& cookie) {
  return cookie.Left(cookie.Find(L'='));
}

// A cookie without ";" is ignored.
void CreateCookies(const CString& header) {
  const int end = header.Find(L';');
  if (end < 0) return;
  const CString added = header.Left(end);
  CString all;
  // Copies the cookies of other names, so the new one goes to the end: "a=1;b=2" with "a=3"
  // becomes "b=2;a=3". Tokenize sets `at` to -1 after the last.
  for (int at = 0; at >= 0;) {
    const CString cookie = Cookies().Tokenize(L";", at);
    if (at >= 0 && NameOf(cookie) != NameOf(added)) all += cookie + L";";
  }
  Cookies() = all + added;
}

}  // namespace

void CCookiesOperator::ClearCookies() {
  std::lock_guard guard(lock);
  Cookies().Empty();
}

void CCookiesOperator::GetCookies(const HttpReply& reply) {
  std::lock_guard guard(lock);
  for (const CString& header : reply.cookies) CreateCookies(header);
}

void CCookiesOperator::SetCookies(HttpRequest& request) {
  std::lock_guard guard(lock);
  if (request.cookies.IsEmpty()) request.cookies = Cookies();
}

}  // namespace controls
