// Counts the pictures that a theme must still replace, for each size of the phone, sheet and category. The launcher
// reads the records.
#pragma once

#include "controls/util/necessary_item_numbers.h"

namespace morvane {

class NecessaryItems {
 public:
  NecessaryItems() = default;
  NecessaryItems(const NecessaryItems&) = delete;
  NecessaryItems& operator=(const NecessaryItems&) = delete;
  ~NecessaryItems() { Clear(); }

  void Build();                                                  // creates a record for each size of the phone
  void Register(const CString& sheet, const CString& category);  // adds one picture, at every size
  void ChangeCount(const CString& sheet, const CString& category, int change);  // at the current size
  int GetRemaining(const CString& sheet) const;                                 // at the current size

  CArray<controls::CNecessaryItemNumber>& GetRecords() { return m_records; }

 private:
  void Clear();
  controls::CNecessaryItemNumber* FindCurrent() const;

  CArray<controls::CNecessaryItemNumber> m_records;
};

}  // namespace morvane
