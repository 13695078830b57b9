/*
 * Checks the store with two replies, a request with its own cookies, and clearing.
 */
#include "controls/online/cookies_operator.h"

#include <gtest/gtest.h>

namespace controls {
namespace {

TEST(CookiesOperator, SendsTheLastOfEachName) {
  CCookiesOperator::GetCookies({.cookies = {L"session=1; path=/", L"plain=1", L"lang=zh;"}});
  CCookiesOperator::GetCookies({.cookies = {L"session=a=2; path=/"}});
  HttpRequest request, own{.cookies = L"x=1"};
  CCookiesOperator::SetCookies(request);
  CCookiesOperator::SetCookies(own);
  // "plain=1" has no ";" and is dropped. The second session goes behind lang, and its value keeps
  // the inner "=".
  EXPECT_EQ(request.cookies, L"lang=zh;session=a=2");
  EXPECT_EQ(own.cookies, L"x=1");

  CCookiesOperator::ClearCookies();
  CCookiesOperator::SetCookies(request = {});
  EXPECT_EQ(request.cookies, L"");
}

}  // namespace
}  // namespace controls
