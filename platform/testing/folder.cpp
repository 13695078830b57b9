/*
 * Makes a fresh folder in the system's temporary directory and removes it in the destructor. The
 * path is kept in its inner form and converted for calls to std::filesystem.
 */
#include "platform/testing/folder.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

TestFolder::TestFolder() {
  // `mkdtemp` replaces the X's in the string itself, so it needs a writable copy.
  std::string name = (fs::temp_directory_path() / "suite-test-XXXXXX").string();
  path_ = ToInnerPath(mkdtemp(name.data()));
}

TestFolder::~TestFolder() {
  std::error_code ignored;
  // With an error code, `remove_all` reports failures there instead of throwing out of a
  // destructor.
  fs::remove_all(ToMachinePath(path_), ignored);
}

CString TestFolder::Write(const wchar_t* name, std::string_view bytes) const {
  CString exact = name;
  exact.Replace(L'\\', L'/');
  const fs::path file = fs::path(ToMachinePath(path_)) / ToUtf8(exact);
  fs::create_directories(file.parent_path());
  std::ofstream(file, std::ios::binary) << bytes;
  return *this / name;
}

std::string TestFolder::Read(const wchar_t* name) const {
  std::string bytes;
  ReadWholeFile(*this / name, bytes);
  return bytes;
}

std::vector<CString> TestFolder::GetNames() const {
  std::vector<CString> names;
  const fs::path top = ToMachinePath(path_);
  for (const auto& entry : fs::recursive_directory_iterator(top)) {
    names.push_back(ToInnerPath(entry.path().lexically_relative(top).string()));
  }
  std::sort(names.begin(), names.end());
  return names;
}
