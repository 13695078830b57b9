// What is asked of servers, over http and https only. Blocks until the answer is there: for workers.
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
  kDisconnected,  // no connection, or none that one may trust; it broke off, or took too long
  kRefused,       // what was asked for or what came may not be used
};

struct HttpReply {
  NetResult result = NetResult::kDisconnected;
  int status = 0;                // 0 unless the reply is complete
  std::string body;              // at most 8 MB; a longer one is refused
  std::vector<CString> cookies;  // as the server sets them: "name=value; path=/"

  bool Succeeded() const { return status >= 200 && status < 300; }
};

struct TimeLimits {
  std::chrono::milliseconds connect = std::chrono::seconds(10), all = std::chrono::seconds(30), silence = all;
};

// Instead of the one that the environment names (https_proxy). Empty: that one.
struct NetProxy {
  CString address;
  CString credentials;  // "name:password", for the proxy only; never logged
};

struct HttpRequest {
  CString address;                  // http when it names no scheme
  std::optional<std::string> form;  // is posted. Without one the address is only read.
  bool isSecret = false;            // the form: no redirect takes it to another host
  CString cookies;                  // "name=value;name=value"
  CString agent;                    // what the server knows us by; empty: the program's name
  TimeLimits limits;
  NetProxy proxy;

  // Takes the body piece by piece, and keeps it out of the reply. `length` is −1 when the server does not tell it.
  // False refuses the rest.
  std::function<bool(std::string_view piece, int status, LONGLONG length)> receive;
};

HttpReply SendRequest(const HttpRequest& request, const TransferControl& control = {});
