#include "controls/online/theme_list_requester.h"

#include <gtest/gtest.h>

#include "controls/online/cookies_operator.h"
#include "controls/online/request_form.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace controls {
namespace {

struct ThemeListRequester : testing::Test {
  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
  StandInServer::Reply reply;
  StandInServer server{{}, [this](const auto&) { return reply; }};
  const CThemeListRequester requester{};

  ThemeListRequester() { folder.Write(L"Ostrele.ini", "[url]\nRequestCodeSuffix=abcdefghij\n"); }
  ~ThemeListRequester() override { CCookiesOperator::ClearCookies(); }
};

TEST_F(ThemeListRequester, SignsItsValues) {
  EXPECT_EQ(MakeRequestCode(L"1315"), L"8cb69c25a6d0a9aaec802024d9c2d3f9");
  EXPECT_EQ(MakeRequestCode(L"动物228*60PNG112"), L"a21bba26656c7299d8a2991fcfe9df43");
  EXPECT_EQ(MakeRequestCode(L""), L"");
}

TEST_F(ThemeListRequester, SucceedsOnlyWithAGoodStatus) {
  const struct {
    int http;
    const char* body;
    bool succeeded;
  } cases[] = {
      {200, "<?xml version='1.0'?><themeeditor><info><status>1</status></info></themeeditor>", true},
      {200, "<themeeditor><info><status>0</status></info></themeeditor>", true},
      {200, "<themeeditor><info><status>-1</status></info></themeeditor>", false},
      {200, "<themeeditor><info><status>-2</status></info></themeeditor>", false},
      {200, "<themeeditor><info/></themeeditor>", false},
      {200, "<themeeditor><info><status>1</status>", false},
      {200, "not found", false},
      {500, "<themeeditor><info><status>1</status></info></themeeditor>", false},
  };
  for (const auto& c : cases) {
    reply = {.status = c.http, .body = c.body};
    CString file;
    EXPECT_EQ(requester.RequestThemeStatusList(server.GetAddress() + L"/list", kReviewPassed, 3, 15, file), c.succeeded)
        << c.body;
    EXPECT_EQ(file.Left(folder.GetPath().GetLength() + 6), folder.GetPath() + L"\\temp\\");
  }
  EXPECT_EQ(server.GetRequests()[0].body, "approved=1&page=3&num=15&code=8cb69c25a6d0a9aaec802024d9c2d3f9");
}

TEST_F(ThemeListRequester, DeletesForTheAccountThatIsBound) {
  CCookiesOperator::GetCookies({.cookies = {L"SESS=7; path=/"}});
  reply.body = "<themeeditor><info><status>1</status></info></themeeditor>";
  CString file = folder / L"reply.xml";
  EXPECT_FALSE(requester.RequestDeleteTheme(server.GetAddress() + L"/delete", L"", file));
  EXPECT_TRUE(requester.RequestDeleteTheme(server.GetAddress() + L"/delete", L"7&8", file));
  ASSERT_EQ(server.GetRequests().size(), 1u);
  const auto request = server.GetRequests()[0];
  EXPECT_EQ(request.body, "themeid=7%268&code=" + ToUtf8(MakeRequestCode(L"7&8")));
  EXPECT_NE(request.headers.find("Cookie: SESS=7\r\n"), std::string::npos);
  EXPECT_EQ(folder.Read(L"reply.xml"), reply.body);
}

}  // namespace
}  // namespace controls
