/*
 * Times DownloadFile on a 60 MB body from a server in the same process, next to a plain read and
 * write loop that shows what socket and disk cost by themselves. Both ways use one Package and
 * write to the same target, and any failure aborts the program.
 */
#include "platform/net/download.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <vector>

#include "platform/files/digest.h"
#include "platform/files/path.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/bench.h"
#include "platform/testing/folder.h"

namespace {

struct Package {
  const std::string bytes = std::string(60'000'000, 'x');
  const CString digest = FromUtf8(Digest(Digest::kSha256, bytes).GetText());
  TestFolder folder;
  // The handler captures this and copies `bytes` into each reply, so a Package must not be moved.
  StandInServer server{{}, [this](const StandInServer::Request&) { return StandInServer::Reply{.body = bytes}; }};
  const CString target = folder / L"package.zip";

  // The server speaks plain http, so the address is accepted only because it ends with the digest.
  void Download() const {
    if (DownloadFile(server.GetAddress() + L"/#sha256=" + digest, target) != NetResult::kComplete) std::abort();
  }

  // Receives the whole reply, and checks nothing.
  void Receive() const {
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(_wtoi(server.GetAddress().Mid(17))));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    const int file = open(ToMachinePath(target).c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0666);
    constexpr std::string_view request = "GET / HTTP/1.1\r\n\r\n";
    if (connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) std::abort();
    if (write(connection, request.data(), request.size()) < 0) std::abort();
    std::vector<char> buffer(512 << 10);
    // Ends when the server closes the connection; the reply's headers land in the file too.
    for (ssize_t count; (count = read(connection, buffer.data(), buffer.size())) > 0;)
      if (write(file, buffer.data(), static_cast<size_t>(count)) != count) std::abort();
    close(file);
    close(connection);
  }
};

const Package& GetPackage() {
  static const Package package;
  return package;
}

const Bench download(
    "download and check 60 MB", [] { GetPackage().Download(); }, "a bare socket into a file",
    [] { GetPackage().Receive(); });

}  // namespace
