// A folder of its own for each test, gone with the object.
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

  // Creates missing folders on the way. Letter case is kept apart.
  CString Write(const wchar_t* name, std::string_view bytes) const;
  std::string Read(const wchar_t* name) const;  // empty when it is not there
  std::vector<CString> GetNames() const;        // of all files and folders below it: "a\b.png"

 private:
  CString path_;
};
