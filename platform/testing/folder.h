// A temporary folder, which is deleted with the object.
#pragma once

#include "platform/files/files.h"

class TestFolder {
 public:
  TestFolder();
  TestFolder(const TestFolder&) = delete;
  TestFolder& operator=(const TestFolder&) = delete;
  ~TestFolder();

  const CString& GetPath() const { return path_; }  // inner form, without a last "\"
  CString operator/(const wchar_t* name) const { return path_ + L"\\" + name; }

  // Creates missing folders. Names are case-sensitive.
  CString Write(const wchar_t* name, std::string_view bytes) const;
  std::string Read(const wchar_t* name) const;  // empty if it does not exist
  std::vector<CString> GetNames() const;        // of all files and folders below it: "a\b.png"

 private:
  CString path_;
};
