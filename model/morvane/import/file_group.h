// Working files that change together or not at all: without `Commit` all of them are again as they were.
#pragma once

#include <optional>
#include <vector>

#include "platform/base/text.h"

namespace morvane {

class FileTransaction {
 public:
  FileTransaction() = default;
  FileTransaction(const FileTransaction&) = delete;
  FileTransaction& operator=(const FileTransaction&) = delete;
  ~FileTransaction();

  bool Write(const CString& path, std::string_view bytes);  // with the folders above it
  bool Remove(const CString& path);                         // true when it was not there, too
  void Commit() { former_.clear(); }

 private:
  struct Former {
    CString path;
    std::optional<std::string> bytes;  // none: there was no such file
  };
  bool BackUp(const CString& path);

  std::vector<Former> former_;
};

}  // namespace morvane
