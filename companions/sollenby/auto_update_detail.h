// Which phone model needs which version of the suite. VerRelation.xml tells it, at first the one in the program folder:
//
//   <VerRelation><module model="norvane" minSuite="9.0.0"/></VerRelation>
#pragma once

#include <atomic>
#include <map>
#include <mutex>

#include "platform/base/version.h"
#include "platform/net/control.h"

// From any thread.
class __AutoUpdateDetail {
 public:
  void InitData(const CString& file);
  // What the server says replaces all rules; only then `status` becomes 1. Blocks: for workers.
  void InitData(const CString& address, std::atomic<int>& status, const TransferControl& control = {});

  // Not 0 when the suite is too old for the model. What nobody has ruled, or nobody can read, is not blocked.
  int IsThemeDisableForDll(const CString& model, const CString& suiteVersion) const;

 private:
  bool ReadRules(std::string_view document);

  mutable std::mutex lock_;
  std::map<CString, Version> oldestSuites_;  // by model, in small letters
};
