// A text file that grows by lines. When it is full it is kept beside the new one, as x.old.log, in place of the last.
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

  void Write(std::string line);  // opens the file when needed; a log that can't be written is no fault
  void Close();

 private:
  void Open();
  void KeepAsOld();

  const std::filesystem::path path_;
  const size_t full_;
  std::mutex mutex_;
  int file_ = -1;
};
