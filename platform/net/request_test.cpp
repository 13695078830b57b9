/*
 * Checks SendRequest from end to end against servers on this machine: what is sent, how failures
 * map to NetResult, and what may follow a redirect. Most tests start a StandInServer, whose
 * handler shapes the reply, and then read back the requests that it recorded. SecureServer runs
 * openssl for the one test that needs https. Further tests cover the reuse of connections,
 * stopping from another thread and the end of the program.
 */
#include "platform/net/request.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/files/path.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/desktop.h"
#include "platform/testing/folder.h"
#include "platform/testing/patience.h"

using namespace std::chrono_literals;

namespace {

using Clock = std::chrono::steady_clock;

TEST(SendRequest, ReadsAndPosts) {
  // The reply's body repeats the request, so one comparison checks method, path and form. The two
  // cookie headers differ in case and in the blank after the colon, and both must be found and
  // trimmed.
  const StandInServer server({}, [](const StandInServer::Request& request) {
    return StandInServer::Reply{.status = 201,
                                .body = request.method + " " + request.path + " " + request.body,
                                .headers = "Set-Cookie: a=1; path=/\r\nset-cookie:b=2\r\n"};
  });
  const CString page = server.GetAddress() + L"/a b?夜=1#part";
  HttpReply reply = SendRequest({.address = page});
  // The blank becomes %20 and 夜 its three UTF-8 bytes, E5 A4 9C; "#part" is not sent. The blank at
  // the end stands before the empty body.
  EXPECT_EQ(reply.body, "GET /a%20b?%E5%A4%9C=1 ");
  EXPECT_EQ(reply.status, 201);
  EXPECT_EQ(reply.cookies, (std::vector<CString>{L"a=1; path=/", L"b=2"}));

  reply = SendRequest({.address = page.Mid(7), .form = "name=x", .cookies = L"a=1;b=2"});
  EXPECT_EQ(reply.body.substr(0, 5), "POST ");
  const std::string headers = server.GetRequests().back().headers;
  EXPECT_NE(headers.find("Cookie: a=1;b=2\r\n"), std::string::npos) << headers;
  EXPECT_NE(headers.find("Content-Type: application/x-www-form-urlencoded;charset=UTF-8\r\n"), std::string::npos);
}

TEST(SendRequest, ReportsWhatWentWrong) {
  const TestFolder folder;
  folder.Write(L"page.xml", "<a/>");
  // One byte more than the 8 MB that a reply's body may hold.
  folder.Write(L"long.zip", std::string((8 << 20) + 1, 'x'));
  const StandInServer server(folder.GetPath(), [](const StandInServer::Request& request) {
    std::optional<StandInServer::Reply> reply;
    // "/to?" has four characters; what follows them becomes the target of the redirect, so
    // "/to?/page.xml" leads to "/page.xml".
    if (request.path.starts_with("/to?"))
      reply = {.status = 302, .headers = "Location: " + request.path.substr(4) + "\r\n"};
    return reply;
  });
  const struct {
    const wchar_t* path;
    NetResult result;
    int status;
  } cases[] = {
      {L"/page.xml", NetResult::kComplete, 200},           {L"/without-length/page.xml", NetResult::kComplete, 200},
      {L"/404/page.xml", NetResult::kComplete, 404},       {L"/none.xml", NetResult::kComplete, 404},
      {L"/to?/page.xml", NetResult::kComplete, 200},       {L"/cut/page.xml", NetResult::kDisconnected, 0},
      {L"/silent/page.xml", NetResult::kDisconnected, 0},  {L"/long.zip", NetResult::kRefused, 0},
      {L"/to?file:///etc/passwd", NetResult::kRefused, 0},
  };
  for (const auto& c : cases) {
    HttpRequest request{.address = server.GetAddress() + c.path};
    // A silent server would otherwise hold the test for the default limit of 30 seconds.
    if (request.address.Find(L"silent") > 0) request.limits.all = 300ms;
    const HttpReply reply = SendRequest(request);
    EXPECT_EQ(reply.result, c.result) << ToUtf8(c.path);
    EXPECT_EQ(reply.status, c.status) << ToUtf8(c.path);
  }
  // The scheme is not among the permitted ones. The empty address below returns before a transfer
  // is made and keeps the default result, kDisconnected.
  EXPECT_EQ(SendRequest({.address = L"file:///etc/passwd"}).result, NetResult::kRefused);
  EXPECT_EQ(SendRequest({}).result, NetResult::kDisconnected);
}

TEST(SendRequest, KeepsCookiesFromOtherServers) {
  // The two servers differ in their ports only, and that must be enough to hold the cookie back.
  const StandInServer other;
  const StandInServer server({}, [&](const StandInServer::Request&) {
    return StandInServer::Reply{.status = 302, .headers = "Location: " + ToUtf8(other.GetAddress()) + "/\r\n"};
  });
  SendRequest({.address = server.GetAddress(), .cookies = L"session=1"});
  // Proves that the redirect was followed; otherwise the missing cookie would mean nothing.
  ASSERT_EQ(other.GetRequests().size(), 1u);
  EXPECT_EQ(other.GetRequests()[0].headers.find("session"), std::string::npos);
}

TEST(SendRequest, ASecretFormStaysWithItsHost) {
  const StandInServer server({}, [](const StandInServer::Request& request) {
    // The path steers the reply: "/307?/200" gives status 307, since stoi stops at the "?", and
    // the location "/200" from the sixth character on. "/200" ends the chain.
    const int status = std::stoi(request.path.substr(1));
    return StandInServer::Reply{.status = status,
                                .headers = status == 200 ? "" : "Location: " + request.path.substr(5) + "\r\n"};
  });
  CString elsewhere = server.GetAddress() + L"/200";
  // The same server under another name. Hosts are compared as text, so this counts as a different
  // host, while its requests still show up in one list.
  elsewhere.Replace(L"127.0.0.1", L"localhost");
  // A 307 or 308 repeats the POST with its form, so a secret one must not leave the host. After a
  // 302 libcurl goes on with a GET that carries no form, so even a secret request may follow it
  // elsewhere.
  const struct {
    CString path;
    bool isSecret;
    int status;
    const char* arrives;  // at the end of the redirects
  } cases[] = {
      {L"/307?" + elsewhere, true, 0, nullptr},
      {L"/308?" + elsewhere, true, 0, nullptr},
      {L"/307?/200", true, 200, "POST password"},
      {L"/308?" + server.GetAddress() + L"/200", true, 200, "POST password"},
      {L"/302?" + elsewhere, true, 200, "GET "},
      {L"/307?" + elsewhere, false, 200, "POST password"},
  };
  for (const auto& c : cases) {
    const size_t before = server.GetRequests().size();
    const HttpReply reply =
        SendRequest({.address = server.GetAddress() + c.path, .form = "password", .isSecret = c.isSecret});
    EXPECT_EQ(reply.status, c.status) << ToUtf8(c.path);
    EXPECT_EQ(reply.result, c.arrives ? NetResult::kComplete : NetResult::kRefused) << ToUtf8(c.path);
    const auto requests = server.GetRequests();
    // A refused request shows up once: the second one is aborted before it is sent.
    ASSERT_EQ(requests.size(), before + (c.arrives ? 2 : 1)) << ToUtf8(c.path);
    if (!c.arrives) continue;
    EXPECT_EQ(requests.back().method + " " + requests.back().body, c.arrives) << ToUtf8(c.path);
  }
  const CString address = server.GetAddress().Mid(7) + L"/200?next=http://example.com/";
  EXPECT_EQ(SendRequest({.address = address, .form = "password", .isSecret = true}).status, 200);
}

// On a thread of its own, because connections belong to a thread and are closed with it.
TEST(SendRequest, UsesAConnectionAgain) {
  std::thread([] {
    StandInServer server({}, [&](const StandInServer::Request& request) {
      // Drops the request only on the first connection, so that the repeated one on the second is
      // answered.
      const bool closes = request.path == "/closed" && request.connection == 1;
      return StandInServer::Reply{.manner = closes ? StandInServer::kGone : StandInServer::kKept};
    });
    // `connections` lists the connection numbers on which the server saw this step's requests. {1,
    // 2} means that one call arrived twice, and {3} that a form opened a fresh connection although
    // the second was still open.
    const struct {
      const wchar_t* path;
      std::optional<std::string> form;
      std::vector<int> connections;
    } steps[] = {
        {L"/", {}, {1}},
        {L"/", {}, {1}},
        {L"/closed", {}, {1, 2}},  // the server closes the old connection, so libcurl asks again on a new one
        {L"/", "a=1", {3}},        // never sent twice
    };
    for (const auto& step : steps) {
      // The server's list keeps growing, so each step looks only at what came after this point.
      const size_t before = server.GetRequests().size();
      EXPECT_EQ(SendRequest({.address = server.GetAddress() + step.path, .form = step.form}).status, 200);
      std::vector<int> connections;
      const auto requests = server.GetRequests();
      for (size_t i = before; i < requests.size(); ++i) connections.push_back(requests[i].connection);
      EXPECT_EQ(connections, step.connections);
    }
    // The restart makes the kept connections useless; the next request must succeed all the same.
    server.End();
    server.Start();
    EXPECT_EQ(SendRequest({.address = server.GetAddress()}).status, 200);
  }).join();
}

TEST(SendRequest, AServerCanGoAndComeBack) {
  StandInServer server;
  server.End();
  // Nothing listens now, so connecting fails and libcurl's error falls under the default case of
  // ResultOf.
  EXPECT_EQ(SendRequest({.address = server.GetAddress()}).result, NetResult::kDisconnected);
  server.Start();
  EXPECT_EQ(SendRequest({.address = server.GetAddress()}).status, 200);
}

TEST(SendRequest, StopsAtOnce) {
  const StandInServer server;
  // The second round pauses the control before the request begins, since a paused transfer has to
  // notice Stop as well.
  for (const bool paused : {false, true}) {
    TransferControl control;
    HttpReply reply;
    control.SetPaused(paused);
    std::thread worker([&] { reply = SendRequest({.address = server.GetAddress() + L"/silent/"}, control); });
    // Gives the worker time to get into the request, so that Stop meets a running one.
    std::this_thread::sleep_for(100ms);
    const auto start = Clock::now();
    control.Stop();
    worker.join();
    EXPECT_LT(Clock::now() - start, std::chrono::milliseconds(kAtOnce));
    EXPECT_EQ(reply.result, NetResult::kStopped);
    // A stopped control stays stopped: the path would be answered, but the request does not begin.
    EXPECT_EQ(SendRequest({.address = server.GetAddress()}, control).result, NetResult::kStopped);
  }
}

TEST(SendRequest, DoesNotHoldUpTheEndOfTheProgram) {
  // Runs in a child process. The server is never deleted, because the detached thread may use it
  // until the end. The child exits with 0 only once the request has arrived, so std::exit really
  // meets a transfer in progress.
  EXPECT_EXIT(
      {
        static StandInServer& server = *new StandInServer;
        std::thread([] { SendRequest({.address = server.GetAddress() + L"/silent/"}); }).detach();
        std::exit(Desktop::WaitUntil([] { return !server.GetRequests().empty(); }) ? 0 : 1);
      },
      testing::ExitedWithCode(0), "");
}

// The stand-in server has no TLS. This server sends files that contain a whole reply, and stops after its last
// connection.
struct SecureServer {
  TestFolder folder;
  FILE* output = nullptr;
  CString address;

  // Port 0 lets the system choose a free one, which is then read from the "ACCEPT" line. If
  // openssl is missing or fails, the output ends and `address` stays empty, so a test must check
  // it. The command ends after 30 seconds at the latest.
  explicit SecureServer(int connections) {
    const std::string machine = ToMachinePath(folder.GetPath());
    const std::string command = "cd '" + machine +
                                "' && openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -subj /CN=x "
                                "-addext subjectAltName=IP:127.0.0.1 -keyout key -out cert 2>/dev/null"
                                " && exec timeout 30 openssl s_server -accept 127.0.0.1:0 -HTTP -cert cert -key key"
                                " -naccept " +
                                std::to_string(connections) + " 2>&1";
    output = popen(command.c_str(), "r");
    char line[200];
    while (address.IsEmpty() && fgets(line, sizeof line, output))
      if (int port = 0; sscanf(line, "ACCEPT 127.0.0.1:%d", &port) == 1) address.Format(L"https://127.0.0.1:%d/", port);
  }
  // pclose waits for openssl to exit, so a test that makes fewer than `connections` connections
  // waits here for the timeout. The folder is removed only afterwards.
  ~SecureServer() { pclose(output); }
};

TEST(SendRequest, NeedsAValidCertificateAndStaysSecure) {
  const StandInServer open;
  // One connection for each of the three https requests below; the failed handshake counts too.
  const SecureServer server(3);
  ASSERT_FALSE(server.address.IsEmpty());
  server.folder.Write(L"page", "HTTP/1.0 200 OK\r\n\r\nhello");
  server.folder.Write(L"away", "HTTP/1.0 302 Found\r\nLocation: " + ToUtf8(open.GetAddress()) + "/\r\n\r\n");

  // The certificate is signed by itself and not yet known, which counts as no connection.
  EXPECT_EQ(SendRequest({.address = server.address + L"page"}).result, NetResult::kDisconnected);
  // SetAddress reads the variable for each request, so it takes effect from the next one. It stays
  // set for the rest of the process.
  setenv("SSL_CERT_FILE", ToMachinePath(server.folder / L"cert").c_str(), 1);
  EXPECT_EQ(SendRequest({.address = server.address + L"page"}).body, "hello");
  // The redirect leads from https to http, which libcurl reports as an unsupported protocol, hence
  // kRefused; the open server must not see any request.
  EXPECT_EQ(SendRequest({.address = server.address + L"away"}).result, NetResult::kRefused);
  EXPECT_TRUE(open.GetRequests().empty());
}

}  // namespace
