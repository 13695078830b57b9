// Requests over http and https. Blocks until the reply is complete: call it on a worker thread.
//
//   HttpReply reply = SendRequest({.address = host + L"/phoneList.xml"});
//   if (reply.Succeeded()) Read(reply.body);
#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/text.h"
#include "platform/net/control.h"

enum class NetResult {
  kComplete,
  kStopped,       // by its control
  kDisconnected,  // no connection, or an untrusted one; it broke off, or took too long
  kRefused,       // the address or the reply is not allowed
};

struct HttpReply {
  NetResult result = NetResult::kDisconnected;
  int status = 0;                // the HTTP status; 0 unless the reply is complete
  std::string body;              // at most 8 MB; a longer one is refused
  std::vector<CString> cookies;  // as the server sets them: "name=value; path=/"

  bool Succeeded() const { return status >= 200 && status < 300; }
};

// For connecting, for the whole request, and for the time without a new byte.
struct TimeLimits {
  std::chrono::milliseconds connect = std::chrono::seconds(10), all = std::chrono::seconds(30), silence = all;
};

// The proxy to use; if empty, the one that the environment names (https_proxy).
struct NetProxy {
  CString address;
  CString credentials;  // "name:password", for the proxy only; never logged
};

struct HttpRequest {
  CString address;                  // http if it names no scheme
  std::optional<std::string> form;  // if set, it is posted; otherwise the request is a GET
  bool isSecret = false;            // if true, no redirect can send the form to another host
  CString cookies;                  // "name=value;name=value"
  CString agent;                    // the header User-Agent; by default the name of the program's file
  TimeLimits limits;
  NetProxy proxy;

  // Gets the body piece by piece; `HttpReply::body` then stays empty. `length` is −1 if the server does not send it.
  // Return false to refuse the rest.
  std::function<bool(std::string_view piece, int status, LONGLONG length)> receive;
};

HttpReply SendRequest(const HttpRequest& request, const TransferControl& control = {});
