// A handle is a number made of a place in a table and how often that place was used, so the handle of a removed object
// finds nothing.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

// A table for one family of objects. `kind` (1 to 15) must differ between tables.
template <class Object>
class HandleTable {
 public:
  explicit HandleTable(unsigned kind) : kind_(kind) {}

  template <class Handle = void*>
  Handle Add(std::shared_ptr<Object> object) {
    std::lock_guard lock(mutex_);
    size_t place = 0;
    if (free_.empty()) {
      place = slots_.size();
      slots_.emplace_back();
    } else {
      place = free_.back();
      free_.pop_back();
    }
    slots_[place].object = std::move(object);
    return reinterpret_cast<Handle>(Number(place));
  }

  // Null if the object was removed or the handle is from another table. The object lives as long as the result is held.
  std::shared_ptr<Object> Find(const void* handle) const {
    std::lock_guard lock(mutex_);
    const Slot* slot = At(handle);
    return slot ? slot->object : nullptr;
  }

  std::shared_ptr<Object> Remove(const void* handle) {
    std::lock_guard lock(mutex_);
    Slot* slot = const_cast<Slot*>(At(handle));
    if (!slot) return nullptr;
    ++slot->uses;
    free_.push_back(static_cast<size_t>(slot - slots_.data()));
    return std::move(slot->object);
  }

 private:
  struct Slot {
    std::shared_ptr<Object> object;
    uint32_t uses = 1;
  };

  // uses (32 bits) | place (24) | kind (4) | 0 (4)
  uintptr_t Number(size_t place) const {
    return static_cast<uintptr_t>(slots_[place].uses) << 32 | static_cast<uintptr_t>(place) << 8 | kind_ << 4;
  }
  const Slot* At(const void* handle) const {
    const auto number = reinterpret_cast<uintptr_t>(handle);
    const size_t place = number >> 8 & 0xFFFFFF;
    if (place >= slots_.size() || !slots_[place].object || Number(place) != number) return nullptr;
    return &slots_[place];
  }

  mutable std::mutex mutex_;
  std::vector<Slot> slots_;
  std::vector<size_t> free_;
  const unsigned kind_;
};
