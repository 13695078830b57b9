// The two containers that programs and libraries exchange. Inside a program or library use the standard ones.
#pragma once

#include <iterator>
#include <list>
#include <vector>

#include "platform/base/types.h"

// Refers to an element of a `CList`, and stays valid when others are added. Null: no element.
using POSITION = const struct ListPosition*;

template <class T, class Arg = const T&>
class CList {
 public:
  int GetCount() const { return static_cast<int>(items_.size()); }
  void AddTail(Arg value) { items_.push_back(value); }
  void RemoveAll() { items_.clear(); }

  const T& GetHead() const { return items_.front(); }
  const T& GetTail() const { return items_.back(); }
  POSITION FindIndex(int index) const {
    if (index < 0 || index >= GetCount()) return nullptr;
    return reinterpret_cast<POSITION>(&*std::next(items_.begin(), index));
  }
  const T& GetAt(POSITION at) const { return *reinterpret_cast<const T*>(at); }

 private:
  std::list<T> items_;
};

template <class T, class Arg = const T&>
class CArray {
 public:
  int GetCount() const { return static_cast<int>(items_.size()); }
  int Add(Arg value) { return items_.push_back(value), GetCount() - 1; }  // returns its index
  void RemoveAll() { items_.clear(); }

  T& operator[](int index) { return items_[static_cast<size_t>(index)]; }
  const T& operator[](int index) const { return items_[static_cast<size_t>(index)]; }
  auto begin() { return items_.begin(); }
  auto end() { return items_.end(); }
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }

 private:
  std::vector<T> items_;
};
