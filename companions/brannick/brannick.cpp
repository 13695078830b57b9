/*
 * Fetches a suite's manifest, checks all of it and works out which packages a caller needs. A
 * check copies the proxy under the lock, sends the request without it, parses the reply, compares
 * versions and then looks up each requested model. Only a check that ends with `kNewVersion` fills
 * the outputs and replaces `lastManifest`, from which later questions about model versions are
 * answered.
 */
#include "companions/brannick/brannick.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <optional>

#include "platform/base/version.h"
#include "platform/net/request.h"
#include "platform/xml/document.h"

namespace {

struct Package {
  CString address, version;
};

struct Manifest {
  CString version, notes, suite;
  std::map<CString, Package> models;  // by name, in lower case

  // `model` is a copy because `MakeLower` changes it. The result points into `models`, so it must
  // not outlive the manifest or, for `lastManifest`, the lock.
  const Package* Find(CString model) const {
    auto found = models.find(model.MakeLower());
    if (found == models.end()) found = models.find(L"*");
    return found == models.end() ? nullptr : &found->second;
  }
};

std::mutex lock;  // for `proxy` and `lastManifest`
NetProxy proxy;
Manifest lastManifest;

bool IsVersion(const CString& text) {
  // The size limit leaves room for the final zero, so `Copy` never shortens a version that has
  // passed.
  return text.find_first_not_of(L"0123456789.") == text.npos && text.size() < kVersionSize && ParseDottedVersion(text);
}

// Addresses are returned in one text, separated by tabs.
bool IsAddress(const CString& text) {
  return !text.IsEmpty() && text.Find(L'\t') < 0;
}

std::optional<Manifest> ReadManifest(const std::string& document) {
  XmlDocument xml;
  if (!xml.LoadBytes(document) || xml.GetRoot().GetName() != L"Suite") return {};
  const XmlNode suite = xml.GetRoot();
  Manifest manifest{suite.GetAttribute(L"version"), suite.SelectSingleNode(L"notes").GetText(),
                    suite.SelectSingleNode(L"package").GetAttribute(L"url")};
  if (!IsVersion(manifest.version) || !IsAddress(manifest.suite)) return {};
  for (const XmlNode& module : suite.SelectNodes(L"module")) {
    const Package package{module.GetAttribute(L"url"), module.GetAttribute(L"version")};
    // One bad module rejects the whole manifest. A missing version is allowed and means that the
    // package leaves the model unchanged.
    if (!IsAddress(package.address) || (!package.version.IsEmpty() && !IsVersion(package.version))) return {};
    manifest.models[module.GetAttribute(L"model").MakeLower()] = package;
  }
  return manifest;
}

// Copies the text, shortened if necessary.
template <size_t size>
void Copy(const CString& text, wchar_t (&target)[size]) {
  // `copy` returns the number of characters copied, at most `size - 1`, so the zero stays inside
  // the array.
  target[text.copy(target, size - 1)] = 0;
}

}  // namespace

void Brannick_SetProxyInfo(const CString& address, const CString& credentials) {
  std::lock_guard guard(lock);
  proxy = {address, credentials};
}

BrannickResult Brannick_Check(const CString& version, const CString& address, wchar_t (&newVersion)[kVersionSize],
                              wchar_t (&notes)[kNotesSize], const CString& models, CString* packages,
                              const TransferControl& control) {
  HttpRequest request{.address = address};
  {
    std::lock_guard guard(lock);
    // Copied so that the lock is not held while the request blocks.
    request.proxy = proxy;
  }
  const HttpReply reply = SendRequest(request, control);
  if (reply.status != 200) return kNoConnection;

  const auto manifest = ReadManifest(reply.body);
  if (!manifest) return kBadManifest;
  if (ParseDottedVersion(manifest->version) <= ParseDottedVersion(version)) return kIsNewest;

  CString addresses = manifest->suite + L"\t";
  // For "a\tb\t" this takes "a" (0 to 1) and "b" (2 to 3). Text after the last tab is ignored.
  for (int start = 0, end; (end = models.Find(L'\t', start)) >= 0; start = end + 1) {
    const Package* package = manifest->Find(models.Mid(start, end - start));
    if (!package) return kBadManifest;
    addresses += package->address + L"\t";
  }
  // Nothing is written before every model has been found, so a failed check leaves the caller's
  // buffers as they were.
  Copy(manifest->version, newVersion);
  Copy(manifest->notes, notes);
  if (packages) *packages = addresses;
  std::lock_guard guard(lock);
  lastManifest = *manifest;
  return kNewVersion;
}

CString Brannick_GetModelVersion(const CString& model) {
  std::lock_guard guard(lock);
  const Package* package = lastManifest.Find(model);
  return package ? package->version : CString();
}
