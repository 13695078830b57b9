// Changes several working files, or none: without `Commit` the destructor restores all of them.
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

  bool Write(const CString& path, std::string_view bytes);  // creates missing folders
  bool Remove(const CString& path);                         // also true if it did not exist
  void Commit() { former_.clear(); }

 private:
  struct Former {
    CString path;
    std::optional<std::string> bytes;  // nothing: the file did not exist
  };
  bool BackUp(const CString& path);

  std::vector<Former> former_;
};

}  // namespace morvane
