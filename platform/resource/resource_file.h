// The resources of one module, as the resource compiler wrote them.
#pragma once

#include <cstring>
#include <unordered_map>
#include <vector>

#include "platform/resource/resource.h"

class ResourceFile {
 public:
  ResourceFile() = default;
  explicit ResourceFile(ResourceBytes file);  // skips damaged entries

  static bool IsResourceFile(ResourceBytes file);

  // The number of the resource for `At`, from 1; 0 if it does not exist.
  size_t Find(const wchar_t* name, const wchar_t* type) const;
  ResourceBytes At(size_t place) const;

 private:
  std::vector<ResourceBytes> resources_;
  std::unordered_map<std::wstring, size_t> places_;  // "type/name"
};

// Reads the numbers and texts of a resource. Beyond its end everything is 0, and `ok` becomes false.
class ResourceReader {
 public:
  explicit ResourceReader(ResourceBytes bytes) : bytes_(bytes) {}

  bool ok() const { return ok_; }
  size_t position() const { return position_; }
  void Skip(size_t count);
  void Align();  // skips to the next multiple of 4

  template <class T>
  T Read() {
    T value{};
    if (bytes_.size() - position_ < sizeof value) {
      ok_ = false;
      position_ = bytes_.size();
    } else {
      std::memcpy(&value, bytes_.data() + position_, sizeof value);
      position_ += sizeof value;
    }
    return value;
  }
  CString ReadText(size_t length);
  CString ReadText();  // up to its zero
  CString ReadName();  // a text, or a number as "#12"

 private:
  ResourceBytes bytes_;
  size_t position_ = 0;
  bool ok_ = true;
};
