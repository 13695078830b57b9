// While a `ProgramFolder` exists, the program behaves as if it lay in that folder, with its settings, libraries and
// data.
#pragma once

#include "platform/base/text.h"

class ProgramFolder {
 public:
  explicit ProgramFolder(const CString& folder);
  ProgramFolder(const ProgramFolder&) = delete;
  ProgramFolder& operator=(const ProgramFolder&) = delete;
  ~ProgramFolder();

 private:
  std::string former_;
};
