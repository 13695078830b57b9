// The oldest version of the suite that works with each phone model. It comes from VerRelation.xml in the program
// folder, and later from the server:
//
//   <VerRelation><module model="norvane" minSuite="9.0.0"/></VerRelation>
#pragma once

#include <atomic>
#include <map>
#include <mutex>

#include "platform/base/version.h"
#include "platform/net/control.h"

// May be used on any thread.
class __AutoUpdateDetail {
 public:
  void InitData(const CString& file);
  // Replaces all rules by those of the server, and sets `status` to 1 if that worked. Blocks: call it on a worker
  // thread.
  void InitData(const CString& address, std::atomic<int>& status, const TransferControl& control = {});

  // Not 0 if the suite is too old for the model. Models are not blocked if there is no rule for them, or if a version
  // cannot be read.
  int IsThemeDisableForDll(const CString& model, const CString& suiteVersion) const;

 private:
  bool ReadRules(std::string_view document);

  mutable std::mutex lock_;
  std::map<CString, Version> oldestSuites_;  // by model, in lower case
};
