#include "platform/net/request.h"

#include <errno.h>
#include <strings.h>

#include <cstdlib>

#include "platform/net/transfer.h"

namespace {

constexpr size_t kMaxBody = 8 << 20;
constexpr long kMaxRedirects = 10;
constexpr long kBufferSize = 512 << 10;
constexpr long kMaxIdle = 10;  // seconds

// People write addresses with blanks and Chinese characters, which a request must not contain.
std::string EncodeAddress(const CString& address) {
  std::string encoded;
  for (const char character : ToUtf8(address)) {
    const auto byte = static_cast<unsigned char>(character);
    if (byte > ' ' && byte < 0x7F) {
      encoded += character;
    } else {
      constexpr char digits[] = "0123456789ABCDEF";
      encoded += {'%', digits[byte >> 4], digits[byte & 15]};
    }
  }
  return encoded;
}

// Returns "example.com" for "https://ann@Example.com:8080/a".
CString HostOf(const std::string& address) {
  const size_t colon = address.find("://"), start = colon < address.find_first_of("/?#") ? colon + 3 : 0;
  std::string host = address.substr(start, address.find_first_of("/?#", start) - start);
  host.erase(0, host.rfind('@') + 1);
  return FromUtf8(host.substr(0, host.find(':', host.rfind(']') + 1))).MakeLower();
}

struct Exchange {
  const HttpRequest& request;
  HttpReply& reply;
  Transfer& transfer;
  bool isRefused = false;
};

// Called before each request, also after a redirect.
int OnRequest(Exchange* exchange, char*, char*, int, int) {
  auto& [request, reply, transfer, isRefused] = *exchange;
  isRefused = request.isSecret && transfer.Get<const char*>(CURLINFO_EFFECTIVE_METHOD) == std::string_view("POST") &&
              HostOf(transfer.Get<const char*>(CURLINFO_EFFECTIVE_URL)) != HostOf(ToUtf8(request.address));
  return isRefused ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

size_t OnBody(const char* bytes, size_t, size_t count, Exchange* exchange) {
  const auto& [request, reply, transfer, isRefused] = *exchange;
  if (request.receive) {
    const auto status = static_cast<int>(transfer.Get<long>(CURLINFO_RESPONSE_CODE));
    const auto length = transfer.Get<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    return request.receive({bytes, count}, status, length) ? count : 0;
  }
  if (reply.body.size() + count > kMaxBody) return 0;
  reply.body.append(bytes, count);
  return count;
}

size_t OnHeader(const char* bytes, size_t, size_t count, Exchange* exchange) {
  constexpr std::string_view name = "Set-Cookie:";
  if (count > name.size() && strncasecmp(bytes, name.data(), name.size()) == 0)
    exchange->reply.cookies.push_back(FromUtf8({bytes + name.size(), count - name.size()}).Trim());
  return count;
}

NetResult ResultOf(CURLcode code) {
  switch (code) {
    case CURLE_OK:
      return NetResult::kComplete;
    case CURLE_ABORTED_BY_CALLBACK:
      return NetResult::kStopped;
    case CURLE_URL_MALFORMAT:
    case CURLE_UNSUPPORTED_PROTOCOL:
    case CURLE_TOO_MANY_REDIRECTS:
    case CURLE_WRITE_ERROR:  // a callback has refused
      return NetResult::kRefused;
    default:
      return NetResult::kDisconnected;
  }
}

// Open connections are used again, but not if they were idle for long, since the network may have changed, and not for
// forms: if the server closes an old connection just then, libcurl sends the request twice.
void SetConnection(Transfer& transfer, const HttpRequest& request) {
  transfer.Set(CURLOPT_MAXAGE_CONN, kMaxIdle);
  transfer.Set(CURLOPT_FRESH_CONNECT, request.form ? 1L : 0L);
  transfer.Set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.limits.connect.count()));
}

// https must not be redirected to http.
void SetAddress(Transfer& transfer, const std::string& address) {
  const bool secure = strncasecmp(address.c_str(), "https:", 6) == 0;
  transfer.Set(CURLOPT_URL, address.c_str());
  transfer.Set(CURLOPT_DEFAULT_PROTOCOL, "http");
  transfer.Set(CURLOPT_PROTOCOLS_STR, "http,https");
  transfer.Set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
  transfer.Set(CURLOPT_FOLLOWLOCATION, 1L);
  transfer.Set(CURLOPT_MAXREDIRS, kMaxRedirects);
  // libcurl does not read this variable itself.
  if (const char* certificates = std::getenv("SSL_CERT_FILE")) transfer.Set(CURLOPT_CAINFO, certificates);
}

void SetContent(Transfer& transfer, const HttpRequest& request) {
  transfer.Set(CURLOPT_USERAGENT,
               request.agent.IsEmpty() ? program_invocation_short_name : ToUtf8(request.agent).c_str());
  // Not by CURLOPT_COOKIE, which libcurl also sends to another host after a redirect.
  if (!request.cookies.IsEmpty()) transfer.AddHeader("Cookie: " + ToUtf8(request.cookies));
  if (!request.form) return;
  transfer.AddHeader("Content-Type: application/x-www-form-urlencoded;charset=UTF-8");
  transfer.Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.form->size()));
  transfer.Set(CURLOPT_POSTFIELDS, request.form->c_str());
}

void SetProxy(Transfer& transfer, const NetProxy& proxy) {
  if (proxy.address.IsEmpty()) return;
  transfer.Set(CURLOPT_PROXYTYPE, static_cast<long>(CURLPROXY_HTTP));
  transfer.Set(CURLOPT_PROXY, ToUtf8(proxy.address).c_str());
  transfer.Set(CURLOPT_NOPROXY, "");  // no_proxy is meant for the environment's proxy, not for this one
  if (!proxy.credentials.IsEmpty()) transfer.Set(CURLOPT_PROXYUSERPWD, ToUtf8(proxy.credentials).c_str());
}

}  // namespace

HttpReply SendRequest(const HttpRequest& request, const TransferControl& control) {
  HttpReply reply;
  if (request.address.IsEmpty()) return reply;
  Transfer transfer(control);
  if (!transfer.IsOpen()) return reply;

  SetAddress(transfer, EncodeAddress(request.address));
  SetConnection(transfer, request);
  SetContent(transfer, request);
  SetProxy(transfer, request.proxy);
  Exchange exchange{request, reply, transfer};
  transfer.Set(CURLOPT_WRITEFUNCTION, OnBody);
  transfer.Set(CURLOPT_WRITEDATA, &exchange);
  transfer.Set(CURLOPT_HEADERFUNCTION, OnHeader);
  transfer.Set(CURLOPT_HEADERDATA, &exchange);
  transfer.Set(CURLOPT_PREREQFUNCTION, OnRequest);
  transfer.Set(CURLOPT_PREREQDATA, &exchange);
  transfer.Set(CURLOPT_BUFFERSIZE, kBufferSize);
  transfer.Set(CURLOPT_NOSIGNAL, 1L);
  transfer.Set(CURLOPT_QUICK_EXIT, 1L);  // the program can end without waiting for a silent name server

  const CURLcode code = transfer.Run(request.limits.all, request.limits.silence);
  reply.result = exchange.isRefused ? NetResult::kRefused : ResultOf(code);
  if (reply.result == NetResult::kComplete)
    reply.status = static_cast<int>(transfer.Get<long>(CURLINFO_RESPONSE_CODE));
  else
    reply.body.clear();
  return reply;
}
