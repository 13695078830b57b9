// A web server on this machine, which tests use instead of the real ones. It serves the files of a folder:
//
//   StandInServer server(folder.GetPath());
//   SendRequest({.address = server.GetAddress() + L"/phoneList.xml"});
//
// The first part of a path can name a fault: /slow/a.zip, /cut/a.zip, /without-length/a.zip, /silent/a.zip, /404/a.zip.
// In the documents that it serves (.xml, .htm), {address} becomes its own address, and {sha256:a.zip} the digest of
// that file.
#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "platform/base/text.h"

class StandInServer {
 public:
  struct Request {
    std::string method, path, headers, body;  // "POST", "/login?a=1", "Host: …\r\n…"
    int connection = 0;                       // number of the connection over which it came, from 1
  };
  enum Manner {
    kWhole,
    kSlow,           // ten seconds for each file
    kCut,            // breaks off in the middle
    kWithoutLength,  // does not send the length
    kSilent,         // never answers
    kKept,           // whole, and the connection stays open for the next request
    kGone,           // closes the connection without a reply
  };
  struct Reply {
    int status = 200;
    std::string body, headers;  // "Set-Cookie: a=1\r\n"
    Manner manner = kWhole;
  };
  // Called first, on the server's threads. If it returns nothing, the file of that name is sent, also for a POST.
  using Answer = std::function<std::optional<Reply>(const Request& request)>;

  explicit StandInServer(const CString& folder = {}, Answer answer = {});
  StandInServer(const StandInServer&) = delete;
  StandInServer& operator=(const StandInServer&) = delete;
  ~StandInServer() { End(); }

  CString GetAddress() const;  // "http://127.0.0.1:40123"
  std::vector<Request> GetRequests() const;

  void End();    // closes all connections at once
  void Start();  // starts it again at the same address

 private:
  void Accept(int listener);
  void Serve(int connection, int number);
  Reply Find(const Request& request) const;
  std::string FillIn(std::string document) const;

  const CString folder_;
  const Answer answer_;
  int port_ = 0, listener_ = -1;
  std::thread accepting_;

  struct Connection {
    int socket, number;
    std::atomic<bool> over = false;
    std::thread thread;
    ~Connection();
  };
  std::list<Connection> connections_;
  int accepted_ = 0;
  mutable std::mutex lock_;  // guards `requests_`
  std::vector<Request> requests_;
};
