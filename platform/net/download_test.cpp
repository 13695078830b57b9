#include "platform/net/download.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/files/digest.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/patience.h"
#include "platform/testing/writes.h"

using namespace std::chrono_literals;

namespace {

const std::string kBytes(300000, 'x');
// Must stay below kBytes, since constants of one file are initialised in the order in which they
// are written.
const CString kDigest = L"#sha256=" + FromUtf8(Digest(Digest::kSha256, kBytes).GetText());

struct Download : testing::Test {
  TestFolder served, folder;
  // Only /part.zip is answered here; for other paths the empty optional leaves the answer to the
  // server, which takes it from `served`.
  StandInServer server{served.GetPath(), [](const StandInServer::Request& request) {
                         std::optional<StandInServer::Reply> reply;
                         if (request.path == "/part.zip") reply = {.status = 206, .body = kBytes};
                         return reply;
                       }};
  const CString file = folder.Write(L"a.zip", "old");

  Download() { served.Write(L"a.zip", kBytes); }
  NetResult Get(const CString& path, const TransferControl& control = {}) {
    return DownloadFile(server.GetAddress() + path, file, {}, control);
  }
};

TEST_F(Download, OnlyAWholeFileWithItsDigestArrives) {
  // Well formed, with 64 digits, so it passes ReadSource and fails only when the received bytes
  // are compared.
  const CString wrong = L"#sha256=" + CString(L'0', 64);
  const struct {
    CString path;
    NetResult result;
  } cases[] = {
      {L"/a.zip" + kDigest, NetResult::kComplete},
      {L"/part.zip#sha256=" + kDigest.Mid(8).MakeUpper(), NetResult::kComplete},
      {L"/a.zip" + wrong, NetResult::kRefused},
      {L"/404/a.zip" + kDigest, NetResult::kRefused},
      {L"/none.zip" + kDigest, NetResult::kRefused},
      {L"/without-length/a.zip" + kDigest, NetResult::kRefused},
      {L"/cut/a.zip" + kDigest, NetResult::kDisconnected},
  };
  // The old file is written anew each time, because a successful case has replaced it.
  for (const auto& c : cases) {
    folder.Write(L"a.zip", "old");
    EXPECT_EQ(Get(c.path), c.result) << ToUtf8(c.path);
    EXPECT_EQ(folder.Read(L"a.zip"), c.result == NetResult::kComplete ? kBytes : "old") << ToUtf8(c.path);
    // A single name means that no half-written file stays behind next to the target.
    EXPECT_EQ(folder.GetNames().size(), 1u) << ToUtf8(c.path);
  }
  // The part after "#" is kept from the server.
  EXPECT_EQ(server.GetRequests()[0].path, "/a.zip");
}

TEST_F(Download, AnEmptyFileArrivesWhenItsDigestSaysSo) {
  served.Write(L"empty", "");
  // This digest belongs to kBytes, so an empty body does not match it.
  EXPECT_EQ(Get(L"/empty" + kDigest), NetResult::kRefused);
  EXPECT_EQ(folder.Read(L"a.zip"), "old");
  EXPECT_EQ(Get(L"/empty#sha256=" + FromUtf8(Digest(Digest::kSha256, "").GetText())), NetResult::kComplete);
  EXPECT_EQ(folder.Read(L"a.zip"), "");
}

TEST_F(Download, GoesThroughTheProxyThatIsNamed) {
  const CString address = L"http://updates.invalid/a.zip" + kDigest;  // only the proxy can reach that server
  // Answers for any host, since a proxy gets requests for other servers. A 407 has a body here,
  // and `receive` turns it down for its status, which gives kRefused.
  StandInServer asked({}, [](const StandInServer::Request& request) {
    const bool known = request.headers.find("Proxy-Authorization: Basic YW5uOnNlY3JldA==") != std::string::npos;
    return StandInServer::Reply{.status = known ? 200 : 407, .body = kBytes};
  });
  EXPECT_EQ(DownloadFile(address, file, {}, {}, {asked.GetAddress(), L"ann:secret"}), NetResult::kComplete);
  EXPECT_EQ(asked.GetRequests()[0].path, "http://updates.invalid/a.zip");
  EXPECT_EQ(DownloadFile(address, file, {}, {}, {asked.GetAddress(), L"ann:wrong"}), NetResult::kRefused);
}

TEST_F(Download, DocumentsOfTheStandInServerNameItsFiles) {
  // The server fills in both placeholders when it sends the document, so its body is an address
  // ready for DownloadFile.
  served.Write(L"list.xml", "{address}/a.zip#sha256={sha256:a.zip}");
  const HttpReply list = SendRequest({.address = server.GetAddress() + L"/list.xml"});
  EXPECT_EQ(DownloadFile(FromUtf8(list.body), file), NetResult::kComplete);
}

TEST_F(Download, RefusesFilesThatCannotBeChecked) {
  // All four are plain http without a usable digest: no mark, no digits, two digits instead of 64,
  // and another fragment. ReadSource turns them down, so no request reaches the server.
  for (const wchar_t* path : {L"/a.zip", L"/a.zip#sha256=", L"/a.zip#sha256=12", L"/a.zip#part"})
    EXPECT_EQ(Get(path), NetResult::kRefused) << ToUtf8(path);
  EXPECT_EQ(DownloadFile(L"file:///etc/passwd", file), NetResult::kRefused);
  EXPECT_TRUE(server.GetRequests().empty());
}

TEST_F(Download, AFullDiskLeavesTheOldFile) {
  FailFromWrite(2);
  // A write that fails in `receive` and a Commit that fails both end as kRefused.
  EXPECT_EQ(Get(L"/a.zip" + kDigest), NetResult::kRefused);
  FailFromWrite(0);
  EXPECT_EQ(folder.GetNames().size(), 1u);
  EXPECT_EQ(folder.Read(L"a.zip"), "old");
}

TEST_F(Download, CanBeHeldAndEnded) {
  TransferControl control;
  // Atomic because the worker writes it while this thread polls it; `result` needs no such care,
  // as it is read only after join.
  std::atomic<ULONGLONG> received = 0;
  NetResult result = NetResult::kComplete;
  std::thread worker([&] {
    const auto count = [&](ULONGLONG bytes, ULONGLONG length) {
      EXPECT_EQ(length, kBytes.size());
      received = bytes;
    };
    result = DownloadFile(server.GetAddress() + L"/slow/a.zip" + kDigest, file, count, control);
  });
  const auto waitForMoreThan = [&](ULONGLONG bytes) {
    // Gives up after kPatience rounds, so a stuck download fails the test instead of hanging it.
    for (unsigned i = 0; received <= bytes && i < kPatience; ++i) std::this_thread::sleep_for(1ms);
  };
  // Waits until no more bytes come. Without the pause, the whole file would arrive.
  const auto waitUntilItRests = [&] {
    // Ends once the count has not changed for 300 ms. With nothing received it would end at once,
    // which is why waitForMoreThan(0) comes first.
    for (ULONGLONG seen = 0; seen != received; std::this_thread::sleep_for(300ms)) seen = received;
    EXPECT_LT(received, kBytes.size());
  };
  waitForMoreThan(0);
  control.SetPaused(true);
  waitUntilItRests();
  control.SetPaused(false);
  // The argument is passed by value, so the wait is for bytes beyond the count at this moment.
  waitForMoreThan(received);
  control.SetPaused(true);
  waitUntilItRests();
  // Stops while paused: the worker must wake up and return, or join would block.
  control.Stop();
  worker.join();
  EXPECT_EQ(result, NetResult::kStopped);
  EXPECT_EQ(folder.Read(L"a.zip"), "old");
}

}  // namespace
