/*
 * Runs real checks against a local server that serves a temporary folder. Each test writes a
 * manifest there, calls `Check` and looks at the result and at the outputs, which the fixture
 * keeps between calls.
 */
#include "companions/brannick/brannick.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/patience.h"

namespace {

struct Brannick : testing::Test {
  TestFolder folder;
  StandInServer server{folder.GetPath()};
  wchar_t version[kVersionSize] = L"", notes[kNotesSize] = L"";
  CString packages;

  BrannickResult Check(const CString& current, const CString& models = {}, const CString& path = L"/manifest.xml",
                       const TransferControl& control = {}) {
    return Brannick_Check(current, server.GetAddress() + path, version, notes, models, &packages, control);
  }
};

// The notes contain a line break, the model name has a capital letter and the "*" entry has no
// version; the tests below rely on all three.
const std::string kManifest = R"(<Suite version="1.0.10"><notes>一
二</notes><package url="http://a/suite.zip"/>
  <module model="Morvane" version="1.0.9" url="http://a/morvane.zip"/><module model="*" url="http://a/empty.zip"/></Suite>)";

TEST_F(Brannick, ReportsWhetherThereIsANewerSuite) {
  folder.Write(L"manifest.xml", kManifest);
  // Parts are compared as numbers: 1.0.10 is newer than 1.0.9, although it would sort before it as
  // text.
  const struct {
    const wchar_t* current;
    BrannickResult result;
  } cases[] = {{L"1.0.9", kNewVersion}, {L"", kNewVersion},    {L"0", kNewVersion},   {L"1.0.10", kIsNewest},
               {L"1.1", kIsNewest},     {L"1.1.0", kIsNewest}, {L"1.0.11", kIsNewest}};
  for (const auto& c : cases) EXPECT_EQ(Check(c.current), c.result) << ToUtf8(c.current);
  EXPECT_EQ(Check(L"", {}, L"/404/manifest.xml"), kNoConnection);
  EXPECT_EQ(Check(L"", {}, L"/cut/manifest.xml"), kNoConnection);
  server.End();
  EXPECT_EQ(Check(L""), kNoConnection);
}

TEST_F(Brannick, NamesThePackagesOfTheSuiteAndItsModels) {
  folder.Write(L"manifest.xml", kManifest);
  ASSERT_EQ(Check(L"1.0.0", L"morvane\tnorvane\t"), kNewVersion);
  // "norvane" has no entry, so it gets the address of "*", and below an empty version.
  EXPECT_EQ(packages, L"http://a/suite.zip\thttp://a/morvane.zip\thttp://a/empty.zip\t");
  EXPECT_STREQ(version, L"1.0.10");
  EXPECT_STREQ(notes, L"一\n二");
  EXPECT_EQ(Brannick_GetModelVersion(L"morvane"), L"1.0.9");
  EXPECT_EQ(Brannick_GetModelVersion(L"norvane"), L"");
}

TEST_F(Brannick, RefusesWhatItCannotUse) {
  const std::string package = "<package url=\"a\"/>";
  // Each document breaks one rule: unfinished XML, another root, a letter in the version, no
  // version, a version of 65 characters where 63 fit, no package, a tab in an address, and no
  // entry that covers "morvane".
  for (const std::string& document :
       {std::string("<Suite"), "<Page version=\"2.0\">" + package + "</Page>",
        "<Suite version=\"1.x\">" + package + "</Suite>", "<Suite>" + package + "</Suite>",
        "<Suite version=\"2." + std::string(63, '0') + "\">" + package + "</Suite>",
        std::string("<Suite version=\"2.0\"/>"),
        std::string("<Suite version=\"2.0\"><package url=\"a&#9;b\"/></Suite>"),
        "<Suite version=\"2.0\">" + package + "<module model=\"norvane\" url=\"a\"/></Suite>"}) {
    folder.Write(L"manifest.xml", document);
    EXPECT_EQ(Check(L"1.0", L"morvane\t"), kBadManifest) << document;
  }
}

TEST_F(Brannick, LongNotesAreCut) {
  folder.Write(L"manifest.xml",
               "<Suite version=\"2.0\"><notes>" + std::string(5000, 'x') + "</notes><package url=\"a\"/></Suite>");
  ASSERT_EQ(Check(L"1.0"), kNewVersion);
  // 4095 is `kNotesSize` less the final zero.
  EXPECT_EQ(CString(notes), CString(L'x', 4095));
}

TEST_F(Brannick, StopsAtOnceWhenTheServerIsSilent) {
  folder.Write(L"manifest.xml", kManifest);
  TransferControl control;
  std::thread check([&] { EXPECT_EQ(Check(L"1.0", {}, L"/silent/manifest.xml", control), kNoConnection); });
  while (server.GetRequests().empty()) std::this_thread::yield();
  // The loop above has seen the request arrive, so `Stop` meets a check that is already under way.
  // The time measured runs until the thread has ended.
  const auto start = std::chrono::steady_clock::now();
  control.Stop();
  check.join();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(kAtOnce));
}

}  // namespace
