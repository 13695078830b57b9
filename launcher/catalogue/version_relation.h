// Knows whether a phone model needs a newer suite than this one.
#pragma once

#include "companions/sollenby/auto_update_detail.h"

namespace tavrix {

class VersionRelation {
 public:
  VersionRelation();  // reads the rules in the program folder

  // Replaces the rules with the server's, unless that was done before. Blocks: call it on a worker thread.
  void Load(const TransferControl& control);
  bool IsModelUpdateBlocked(const CString& model) const;

 private:
  __AutoUpdateDetail detail_;
  std::atomic<int> status_ = 0;
};

}  // namespace tavrix
