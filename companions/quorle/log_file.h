// A text file to which lines are added. When it is full, it is renamed to x.old.log, which replaces the last one, and a
// new file begins.
#pragma once

#include <filesystem>
#include <mutex>
#include <string>

class LogFile {
 public:
  explicit LogFile(std::filesystem::path path, size_t full = 1 << 20) : path_(std::move(path)), full_(full) {}
  ~LogFile() { Close(); }
  LogFile(const LogFile&) = delete;
  LogFile& operator=(const LogFile&) = delete;

  void Write(std::string line);  // opens the file if necessary; errors are ignored
  void Close();

 private:
  void Open();
  void KeepAsOld();

  const std::filesystem::path path_;
  const size_t full_;
  std::mutex mutex_;
  int file_ = -1;
};
