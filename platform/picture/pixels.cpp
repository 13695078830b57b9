#include "platform/picture/pixels.h"

#include <sys/stat.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <map>
#include <mutex>
#include <tuple>

#include "platform/files/files.h"
#include "platform/picture/codec.h"
#include "platform/process/memory.h"
#include "platform/resource/module_table.h"

namespace {

// Differs after a file was written or replaced, even by one of equal length and write time.
struct Stamp {
  ino_t file = 0;
  off_t length = 0;
  int64_t written = 0, changed = 0;
  bool operator==(const Stamp&) const = default;
};

int64_t Nanoseconds(const timespec& time) {
  return int64_t{time.tv_sec} * 1'000'000'000 + time.tv_nsec;
}

Stamp StampOf(const std::string& path) {
  struct stat info {};
  if (stat(path.c_str(), &info) != 0 || !S_ISREG(info.st_mode)) return {};
  return {info.st_ino, info.st_size, Nanoseconds(info.st_mtim), Nanoseconds(info.st_ctim)};
}

// True if the file was not changed just now. The file system's clock moves in steps of some milliseconds, so a file
// that changes twice within one step keeps its stamp.
bool IsSettled(const Stamp& stamp) {
  timespec now{};
  clock_gettime(CLOCK_REALTIME, &now);
  return std::abs(Nanoseconds(now) - stamp.changed) > 20'000'000;  // the clock may have been set back
}

// A file (its path), a resource (module, number, type) or the original of a premultiplied picture.
struct Key {
  const void* owner = nullptr;
  UINT id = 0;
  std::string name;
  auto operator<=>(const Key&) const = default;
};

class Cache {
 public:
  SharedPixels Find(const Key& key, const Stamp& stamp = {}) {
    std::lock_guard lock(mutex_);
    const auto found = entries_.find(key);
    if (found == entries_.end() || found->second.stamp != stamp) return nullptr;
    found->second.used = ++uses_;
    return found->second.picture;
  }

  // `original`: the picture that the key points at, which must live as long as the entry.
  void Add(const Key& key, SharedPixels picture, const Stamp& stamp = {}, SharedPixels original = nullptr) {
    std::lock_guard lock(mutex_);
    Remove(entries_.find(key));
    const size_t size = (picture->words.size() + (original ? original->words.size() : 0)) * sizeof(uint32_t);
    if (size > kRoom / 2) return;
    while (size_ + size > kRoom) {
      Remove(std::min_element(entries_.begin(), entries_.end(),
                              [](const auto& a, const auto& b) { return a.second.used < b.second.used; }));
    }
    size_ += size;
    entries_[key] = {std::move(picture), std::move(original), stamp, size, ++uses_};
  }

  void Remove(const Key& key) {
    std::lock_guard lock(mutex_);
    Remove(entries_.find(key));
  }
  void RemoveAllOf(const void* owner) {
    std::lock_guard lock(mutex_);
    const auto first = [&] { return entries_.lower_bound({owner}); };
    while (first() != entries_.end() && first()->first.owner == owner) Remove(first());
  }

 private:
  struct Entry {
    SharedPixels picture, original;
    Stamp stamp;
    size_t size = 0;
    uint64_t used = 0;
  };
  using Entries = std::map<Key, Entry>;
  static constexpr size_t kRoom = 256 << 20;

  // Also removes the premultiplied copy that was made of the picture.
  void Remove(Entries::iterator entry) {
    if (entry == entries_.end()) return;
    const Key made{entry->second.picture.get()};
    size_ -= entry->second.size;
    entries_.erase(entry);
    Remove(entries_.find(made));
  }

  std::mutex mutex_;
  Entries entries_;
  size_t size_ = 0;
  uint64_t uses_ = 0;
};

// Never destroyed: it is still used when a library is freed at the very end.
Cache& GetCache() {
  static Cache* const cache = [] {
    CallBeforeFree([](HMODULE module) { GetCache().RemoveAllOf(module); });
    return new Cache;
  }();
  return *cache;
}

}  // namespace

void Pixels::Reserve() {
  words.reserve(size_t{1} * width * height);
  UseLargePages(words.data(), words.capacity() * sizeof(uint32_t));
}

std::shared_ptr<Pixels> CopyPixels(const Pixels& picture) {
  auto copy = std::make_shared<Pixels>(
      Pixels{picture.width, picture.height, picture.depth, picture.alpha, picture.premultiplied});
  copy->Reserve();
  copy->words = picture.words;
  return copy;
}

SharedPixels GetFilePicture(const wchar_t* path) {
  const std::string file = ToMachinePath(path);
  const Key key{nullptr, 0, file};
  const Stamp stamp = StampOf(file);
  if (auto cached = GetCache().Find(key, stamp)) return cached;
  const bool settled = IsSettled(stamp);
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) return nullptr;
  auto picture = DecodePicture({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
  if (picture && settled && StampOf(file) == stamp) GetCache().Add(key, picture, stamp);
  return picture;
}

void CacheFilePicture(const wchar_t* path, ULONGLONG length, SharedPixels picture) {
  const std::string file = ToMachinePath(path);
  const Stamp stamp = StampOf(file);
  if (static_cast<ULONGLONG>(stamp.length) == length) GetCache().Add({nullptr, 0, file}, std::move(picture), stamp);
}

void UncacheFilePicture(const wchar_t* path) {
  GetCache().Remove({nullptr, 0, ToMachinePath(path)});
}

SharedPixels GetResourcePicture(HINSTANCE module, UINT id, const wchar_t* type) {
  const bool numbered = IS_INTRESOURCE(type);
  const Key key{module, id,
                numbered ? std::to_string(reinterpret_cast<uintptr_t>(type)) : ToUtf8(CString(type).MakeUpper())};
  if (auto cached = GetCache().Find(key)) return cached;
  const ResourceBytes bytes = GetResource(module, MAKEINTRESOURCE(id), type);
  auto picture = GetPremultiplied(type == RT_BITMAP ? DecodeBitmapResource(bytes) : DecodePicture(bytes));
  if (picture) GetCache().Add(key, picture);
  return picture;
}

SharedPixels GetPremultiplied(const SharedPixels& picture) {
  if (!picture || !picture->alpha || picture->premultiplied) return picture;
  const Key key{picture.get()};
  if (auto cached = GetCache().Find(key)) return cached;
  auto result = CopyPixels(*picture);
  result->premultiplied = true;
  std::transform(result->words.begin(), result->words.end(), result->words.begin(), MultiplyByAlpha);
  // If only the caller has the picture, nobody can ask for the result again.
  if (picture.use_count() > 1) GetCache().Add(key, result, {}, picture);
  return result;
}
