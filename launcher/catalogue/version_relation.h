// Whether a phone model needs a newer suite than this one.
#pragma once

#include "companions/sollenby/auto_update_detail.h"

namespace tavrix {

class VersionRelation {
 public:
  VersionRelation();  // by the rules in the program folder

  // By those of the server; once they have come, nothing is asked for any more. Blocks: for workers.
  void Load(const TransferControl& control);
  bool IsModelUpdateBlocked(const CString& model) const;

 private:
  __AutoUpdateDetail detail_;
  std::atomic<int> status_ = 0;
};

}  // namespace tavrix
