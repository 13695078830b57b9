/*
 * Fetches an address into a file and lets the new bytes replace the old ones only at the very end.
 * ReadSource first splits off the digest and decides whether the address is acceptable, before any
 * file is opened. Each piece then goes both into the replacement and into a running digest. Commit
 * comes after the checks, so an earlier return leaves it undone.
 */
#include "platform/net/download.h"

#include <algorithm>

#include "platform/files/digest.h"
#include "platform/files/replace.h"

namespace {

constexpr TimeLimits kLimits = {std::chrono::minutes(1), std::chrono::years(1), std::chrono::minutes(1)};
constexpr size_t kDigits = 64;

// An address, and the digest that the file must have. Without a digest only https is trusted.
struct Source {
  CString address;
  std::string digest;
  bool trusted = false;
};

Source ReadSource(const CString& address) {
  constexpr const wchar_t* mark = L"#sha256=";
  Source source{address};
  source.trusted = address.Left(8).MakeLower() == L"https://";
  const int at = address.Find(mark);
  if (at < 0) return source;
  source.address = address.Left(at);
  source.digest = ToUtf8(address.Mid(at + static_cast<int>(wcslen(mark))).MakeLower());
  // A digest mark overrides the scheme: an https address with "#sha256=12" is refused too.
  source.trusted =
      source.digest.size() == kDigits && source.digest.find_first_not_of("0123456789abcdef") == std::string::npos;
  return source;
}

}  // namespace

NetResult DownloadFile(const CString& address, const wchar_t* path, const DownloadProgress& progress,
                       const TransferControl& control, const NetProxy& proxy) {
  const Source source = ReadSource(address);
  if (!source.trusted) return NetResult::kRefused;
  FileReplacement file(path);
  if (!file.IsOpen()) return NetResult::kRefused;

  Digest digest(Digest::kSha256);
  ULONGLONG received = 0;
  HttpRequest request{.address = source.address, .limits = kLimits, .proxy = proxy};
  request.receive = [&](std::string_view piece, int status, LONGLONG length) {
    // An unknown length arrives as −1 and is refused; returning false makes SendRequest report
    // kRefused.
    if ((status != 200 && status != 206) || length <= 0 || !file.Write(piece.data(), piece.size())) return false;
    digest.Add(piece);
    received += piece.size();
    if (progress) progress(received, static_cast<ULONGLONG>(length));
    return true;
  };
  const HttpReply reply = SendRequest(request, control);
  if (control.IsStopped()) return NetResult::kStopped;
  if (reply.result != NetResult::kComplete) return reply.result;
  // An empty body never reaches `receive`, so without a digest zero bytes count as a failure.
  const bool isSound = source.digest.empty() ? received > 0 : digest.GetText() == source.digest;
  if (!isSound) return NetResult::kRefused;
  return file.Commit(false) ? NetResult::kComplete : NetResult::kRefused;
}
