#include "companions/sollenby/auto_update_detail.h"

#include "platform/files/files.h"
#include "platform/net/request.h"
#include "platform/xml/document.h"

void __AutoUpdateDetail::InitData(const CString& file) {
  std::string document;
  if (ReadWholeFile(file, document)) ReadRules(document);
}

void __AutoUpdateDetail::InitData(const CString& address, std::atomic<int>& status, const TransferControl& control) {
  const HttpReply reply = SendRequest({.address = address}, control);
  if (reply.Succeeded() && ReadRules(reply.body)) status = 1;
}

bool __AutoUpdateDetail::ReadRules(std::string_view document) {
  XmlDocument xml;
  if (!xml.LoadBytes(document) || xml.GetRoot().GetName() != L"VerRelation") return false;
  std::map<CString, Version> rules;
  for (const XmlNode& module : xml.GetElementsByTagName(L"module"))
    if (const auto oldest = ParseDottedVersion(module.GetAttribute(L"minSuite")))
      rules[module.GetAttribute(L"model").MakeLower()] = *oldest;
  std::lock_guard guard(lock_);
  oldestSuites_.swap(rules);
  return true;
}

int __AutoUpdateDetail::IsThemeDisableForDll(const CString& model, const CString& suiteVersion) const {
  const auto suite = ParseDottedVersion(suiteVersion);
  std::lock_guard guard(lock_);
  const auto oldest = oldestSuites_.find(CString(model).MakeLower());
  return suite && oldest != oldestSuites_.end() && *suite < oldest->second;
}
