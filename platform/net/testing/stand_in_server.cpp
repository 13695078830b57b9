/*
 * Runs an HTTP/1.1 server on a loopback port, with one thread that accepts and one more for each
 * connection. A connection's thread reads a request, records it under `lock_`, asks the answer
 * function, falls back to a file of the folder, and sends the reply in the manner that it names.
 * `End` shuts the sockets down to wake blocked threads, and joins them before it closes the
 * descriptors. The list of connections needs no lock: the accepting thread changes it, and `End`
 * touches it only after joining that thread.
 */
#include "platform/net/testing/stand_in_server.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <utility>

#include "platform/files/digest.h"
#include "platform/files/files.h"

namespace {

constexpr size_t kPieces = 100;  // of a slow reply
constexpr int kPieceTime = 100;  // milliseconds

constexpr struct {
  std::string_view prefix;
  StandInServer::Manner manner;
  int status;
} kTroubles[] = {
    {"/slow/", StandInServer::kSlow, 200},
    {"/cut/", StandInServer::kCut, 200},
    {"/without-length/", StandInServer::kWithoutLength, 200},
    {"/silent/", StandInServer::kSilent, 200},
    {"/404/", StandInServer::kWhole, 404},
};

// One call may take only a part, so it goes on until nothing is left. MSG_NOSIGNAL turns a client
// that has gone into a failed call; otherwise SIGPIPE could end the whole process.
bool Send(int connection, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t sent = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (sent <= 0) return false;
    bytes.remove_prefix(static_cast<size_t>(sent));
  }
  return true;
}

// True if the client stays for this long; −1 waits until it goes.
bool Wait(int connection, int milliseconds) {
  // Asks only for the other side's hang-up, not for data. A shutdown on this side ends the wait as
  // well, which lets `End` break off slow and silent replies.
  pollfd other = {connection, POLLRDHUP, 0};
  return poll(&other, 1, milliseconds) == 0;
}

void SendSlowly(int connection, std::string_view bytes) {
  // The added byte keeps pieces from being empty: 250 bytes go out in 84 pieces of up to 3, each
  // after 100 milliseconds, so in 8.4 seconds.
  const size_t piece = bytes.size() / kPieces + 1;
  for (; !bytes.empty() && Wait(connection, kPieceTime); bytes.remove_prefix(std::min(piece, bytes.size())))
    if (!Send(connection, bytes.substr(0, piece))) return;
}

void Send(int connection, const StandInServer::Reply& reply) {
  if (reply.manner == StandInServer::kSilent) {
    Wait(connection, -1);
    return;
  }
  if (reply.manner == StandInServer::kGone) return;
  std::string head = "HTTP/1.1 " + std::to_string(reply.status) + " -\r\n" + reply.headers;
  if (reply.manner != StandInServer::kKept) head += "Connection: close\r\n";
  // Without a length, the client learns only from the close of the connection that the body is
  // complete.
  if (reply.manner != StandInServer::kWithoutLength)
    head += "Content-Length: " + std::to_string(reply.body.size()) + "\r\n";
  if (!Send(connection, head + "\r\n")) return;

  const std::string_view body = reply.body;
  if (reply.manner == StandInServer::kSlow) return SendSlowly(connection, body);
  // The head has already promised the full length, so the client can tell that a part is missing:
  // of 1001 bytes, 500 are sent.
  Send(connection, reply.manner == StandInServer::kCut ? body.substr(0, body.size() / 2) : body);
}

size_t LengthOfBody(const std::string& headers) {
  const CString text = CString(headers.c_str()).MakeLower();
  const int at = text.Find(L"content-length:");
  return at < 0 ? 0 : static_cast<size_t>(_wtoi(text.Mid(at + 15)));
}

// Nothing if the client has gone before the end of the request.
std::optional<StandInServer::Request> Receive(int connection) {
  std::string bytes;
  size_t head = std::string::npos, length = 0;
  while (head == std::string::npos || bytes.size() < head + 4 + length) {
    char buffer[16 << 10];
    const ssize_t count = recv(connection, buffer, sizeof buffer, 0);
    if (count <= 0) return {};
    bytes.append(buffer, static_cast<size_t>(count));
    if (head != std::string::npos || (head = bytes.find("\r\n\r\n")) == std::string::npos) continue;
    length = LengthOfBody(bytes.substr(0, head));
  }
  const size_t line = bytes.find("\r\n"), method = bytes.find(' '), path = bytes.find(' ', method + 1);
  // Each header line keeps its line break, the last one too, since the count reaches two bytes
  // past `head`.
  return StandInServer::Request{bytes.substr(0, method), bytes.substr(method + 1, path - method - 1),
                                bytes.substr(line + 2, head - line), bytes.substr(head + 4, length)};
}

std::string Decode(std::string_view path) {
  std::string decoded;
  for (size_t i = 0; i < path.size(); ++i) {
    const bool encoded = path[i] == '%' && i + 2 < path.size();
    decoded += encoded ? static_cast<char>(std::stoi(std::string(path.substr(i + 1, 2)), nullptr, 16)) : path[i];
    if (encoded) i += 2;
  }
  return decoded;
}

int Listen(int& port) {
  const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int yes = 1;
  // Lets `Start` bind the old port again while closed connections still linger on it.
  setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address = {};
  socklen_t size = sizeof address;
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<uint16_t>(port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  const auto generic = reinterpret_cast<sockaddr*>(&address);
  if (bind(listener, generic, size) != 0 || listen(listener, SOMAXCONN) != 0)
    throw std::runtime_error("The stand-in server gets no port");
  // With port 0 the system has chosen one; it is stored for the address and for later starts.
  getsockname(listener, generic, &size);
  port = ntohs(address.sin_port);
  return listener;
}

}  // namespace

StandInServer::StandInServer(const CString& folder, Answer answer) : folder_(folder), answer_(std::move(answer)) {
  setenv("no_proxy", "127.0.0.1,localhost", 1);  // the desktop's proxy cannot reach this server
  Start();
}

CString StandInServer::GetAddress() const {
  CString address;
  address.Format(L"http://127.0.0.1:%d", port_);
  return address;
}

std::vector<StandInServer::Request> StandInServer::GetRequests() const {
  std::lock_guard guard(lock_);
  return requests_;
}

// May run again only after `End`: assigning to a thread that is still joinable terminates the
// program.
void StandInServer::Start() {
  listener_ = Listen(port_);
  accepting_ = std::thread([this] { Accept(listener_); });
}

void StandInServer::End() {
  if (listener_ < 0) return;
  shutdown(listener_, SHUT_RDWR);
  accepting_.join();
  close(std::exchange(listener_, -1));
  connections_.clear();
}

StandInServer::Connection::~Connection() {
  shutdown(socket, SHUT_RDWR);
  thread.join();
  close(socket);
}

void StandInServer::Accept(int listener) {
  for (;;) {
    const int socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
    if (socket < 0) return;
    connections_.remove_if([](const Connection& connection) { return connection.over.load(); });
    // A list does not move its elements, so the thread can keep the reference.
    Connection& connection = connections_.emplace_back(socket, ++accepted_);
    connection.thread = std::thread([this, &connection] {
      Serve(connection.socket, connection.number);
      // Tells the client now that the reply is over; the descriptor itself stays open until the
      // entry is removed at a later accept or in `End`.
      shutdown(connection.socket, SHUT_RDWR);
      connection.over = true;
    });
  }
}

void StandInServer::Serve(int connection, int number) {
  while (std::optional<Request> request = Receive(connection)) {
    request->connection = number;
    {
      std::lock_guard guard(lock_);
      requests_.push_back(*request);
    }
    // Called without the lock, so it may use `GetRequests`, which already includes this request.
    // It must not call `End`, which would join the very thread that it runs on.
    const std::optional<Reply> answer = answer_ ? answer_(*request) : std::nullopt;
    const Reply reply = answer ? *answer : Find(*request);
    Send(connection, reply);
    if (reply.manner != kKept) return;
  }
}

StandInServer::Reply StandInServer::Find(const Request& request) const {
  Reply reply;
  std::string path = Decode(request.path.substr(0, request.path.find('?')));
  for (const auto& trouble : kTroubles) {
    if (!path.starts_with(trouble.prefix)) continue;
    path.erase(0, trouble.prefix.size() - 1);
    reply.manner = trouble.manner;
    reply.status = trouble.status;
  }
  if (path == "/") return reply;  // in tests, the address for the check whether there is a network
  const CString file = folder_ + FromUtf8(path);
  // Checked after decoding, so encoded dots count too. This reply drops the fault: a missing file
  // under /slow/ gets its 404 at once.
  if (path.find("..") != std::string::npos || !ReadWholeFile(file, reply.body)) return {404};
  if (path.ends_with(".xml") || path.ends_with(".htm")) reply.body = FillIn(std::move(reply.body));
  return reply;
}

std::string StandInServer::FillIn(std::string document) const {
  constexpr std::string_view address = "{address}", digest = "{sha256:";
  for (size_t at; (at = document.find(address)) != std::string::npos;)
    document.replace(at, address.size(), ToUtf8(GetAddress()));
  for (size_t at; (at = document.find(digest)) != std::string::npos;) {
    const size_t name = at + digest.size(), end = document.find('}', name);
    std::string bytes;
    // The digest is that of the file as it lies in the folder, before any placeholders in it are
    // filled in.
    ReadWholeFile(folder_ + L"\\" + FromUtf8(document.substr(name, end - name)), bytes);
    document.replace(at, end + 1 - at, Digest(Digest::kSha256, bytes).GetText());
  }
  return document;
}
