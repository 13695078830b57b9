// The two containers that cross the interfaces between deliverables. Inside a deliverable use the standard ones.
#pragma once

#include <utility>
#include <vector>

#include "platform/base/types.h"

// A place in a list; null behind its end.
using POSITION = struct ListPosition*;

// A list whose positions stay valid while other elements come and go.
template <class T, class Arg = const T&>
class CList {
 public:
  CList() = default;
  CList(const CList&) = delete;
  CList& operator=(const CList&) = delete;
  ~CList() { RemoveAll(); }

  int GetCount() const { return count_; }
  int GetSize() const { return count_; }
  bool IsEmpty() const { return count_ == 0; }

  POSITION AddTail(Arg value) { return Link(value, last_, nullptr); }
  POSITION AddHead(Arg value) { return Link(value, nullptr, first_); }
  POSITION InsertBefore(POSITION at, Arg value) { return Link(value, At(at)->previous, At(at)); }
  POSITION InsertAfter(POSITION at, Arg value) { return Link(value, At(at), At(at)->next); }

  POSITION GetHeadPosition() const { return Place(first_); }
  POSITION GetTailPosition() const { return Place(last_); }
  T& GetHead() { return first_->value; }
  const T& GetHead() const { return first_->value; }
  T& GetTail() { return last_->value; }
  const T& GetTail() const { return last_->value; }
  T& GetAt(POSITION at) { return At(at)->value; }
  const T& GetAt(POSITION at) const { return At(at)->value; }
  void SetAt(POSITION at, Arg value) { At(at)->value = value; }
  // The element at `at`, which then moves on.
  T& GetNext(POSITION& at) { return Step(at, At(at)->next); }
  const T& GetNext(POSITION& at) const { return Step(at, At(at)->next); }
  T& GetPrev(POSITION& at) { return Step(at, At(at)->previous); }
  const T& GetPrev(POSITION& at) const { return Step(at, At(at)->previous); }

  POSITION FindIndex(int index) const {
    if (index < 0 || index >= count_) return nullptr;
    Node* node = first_;
    while (index-- > 0) node = node->next;
    return Place(node);
  }
  POSITION Find(Arg value, POSITION after = nullptr) const {
    for (Node* node = after ? At(after)->next : first_; node; node = node->next)
      if (node->value == value) return Place(node);
    return nullptr;
  }

  void RemoveAt(POSITION at) {
    Node* node = At(at);
    (node->previous ? node->previous->next : first_) = node->next;
    (node->next ? node->next->previous : last_) = node->previous;
    delete node;
    --count_;
  }
  T RemoveHead() { return Take(first_); }
  T RemoveTail() { return Take(last_); }
  void RemoveAll() {
    while (first_) RemoveAt(Place(first_));
  }

 private:
  struct Node {
    T value;
    Node *previous, *next;
  };
  static Node* At(POSITION at) { return reinterpret_cast<Node*>(at); }
  static POSITION Place(Node* node) { return reinterpret_cast<POSITION>(node); }
  static T& Step(POSITION& at, Node* to) {
    Node* node = At(at);
    at = Place(to);
    return node->value;
  }
  POSITION Link(Arg value, Node* previous, Node* next) {
    Node* node = new Node{value, previous, next};
    (previous ? previous->next : first_) = node;
    (next ? next->previous : last_) = node;
    ++count_;
    return Place(node);
  }
  T Take(Node* node) {
    T value = std::move(node->value);
    RemoveAt(Place(node));
    return value;
  }

  Node *first_ = nullptr, *last_ = nullptr;
  int count_ = 0;
};

template <class T, class Arg = const T&>
class CArray {
 public:
  int GetCount() const { return static_cast<int>(items_.size()); }
  int GetSize() const { return GetCount(); }
  int GetUpperBound() const { return GetCount() - 1; }
  bool IsEmpty() const { return items_.empty(); }
  int Add(Arg value) {
    items_.push_back(value);
    return GetUpperBound();
  }
  T& GetAt(int index) { return items_[static_cast<size_t>(index)]; }
  const T& GetAt(int index) const { return items_[static_cast<size_t>(index)]; }
  T& operator[](int index) { return GetAt(index); }
  const T& operator[](int index) const { return GetAt(index); }
  void SetAt(int index, Arg value) { GetAt(index) = value; }
  void SetAtGrow(int index, Arg value) {
    if (index >= GetCount()) SetSize(index + 1);
    GetAt(index) = value;
  }
  void InsertAt(int index, Arg value) { items_.insert(items_.begin() + index, value); }
  void RemoveAt(int index, int count = 1) { items_.erase(items_.begin() + index, items_.begin() + index + count); }
  void RemoveAll() { items_.clear(); }
  void SetSize(int size) { items_.resize(static_cast<size_t>(size)); }
  T* GetData() { return items_.data(); }
  const T* GetData() const { return items_.data(); }
  auto begin() { return items_.begin(); }
  auto end() { return items_.end(); }
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }

 private:
  std::vector<T> items_;
};
