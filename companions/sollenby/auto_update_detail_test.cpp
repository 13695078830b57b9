#include "companions/sollenby/auto_update_detail.h"

#include <gtest/gtest.h>

#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"

namespace {

TEST(AutoUpdateDetail, BlocksModelsThatNeedANewerSuite) {
  const TestFolder folder;
  __AutoUpdateDetail detail;
  detail.InitData(folder.Write(L"VerRelation.xml", R"(<VerRelation>
    <module model="norvane" minSuite="1.0.10"/><module model="ulvane" minSuite="new"/></VerRelation>)"));
  const struct {
    const wchar_t *model, *suite;
    bool blocked;
  } cases[] = {
      {L"norvane", L"1.0.9", true}, {L"Norvane", L"1.0.9", true}, {L"norvane", L"1.0.10", false},
      {L"norvane", L"", false},     {L"ulvane", L"1.0.9", false}, {L"morvane", L"1.0.9", false},
  };
  for (const auto& c : cases)
    EXPECT_EQ(detail.IsThemeDisableForDll(c.model, c.suite) != 0, c.blocked) << ToUtf8(c.model) << ToUtf8(c.suite);
}

TEST(AutoUpdateDetail, TheServerReplacesTheFilesRules) {
  const TestFolder folder;
  const StandInServer server(folder.GetPath());
  const auto rule = [](const std::string& model) {
    return "<VerRelation><module model=\"" + model + "\" minSuite=\"9.0\"/></VerRelation>";
  };
  folder.Write(L"page.xml", "<html/>");
  folder.Write(L"broken.xml", "<VerRelation>");
  folder.Write(L"good.xml", rule("ulvane"));
  __AutoUpdateDetail detail;
  detail.InitData(folder.Write(L"local.xml", rule("norvane")));

  std::atomic<int> status = 0;
  for (const wchar_t* path : {L"/404/good.xml", L"/cut/good.xml", L"/page.xml", L"/broken.xml"})
    detail.InitData(server.GetAddress() + path, status);
  EXPECT_EQ(status, 0);
  EXPECT_TRUE(detail.IsThemeDisableForDll(L"norvane", L"1.0"));

  detail.InitData(server.GetAddress() + L"/good.xml", status);
  EXPECT_EQ(status, 1);
  EXPECT_FALSE(detail.IsThemeDisableForDll(L"norvane", L"1.0"));
  EXPECT_TRUE(detail.IsThemeDisableForDll(L"ulvane", L"1.0"));
}

}  // namespace
