// How many pictures that a theme needs are still the phone's own: for each size of the phone, sheet and category. The
// launcher reads the records.
#pragma once

#include "controls/util/necessary_item_numbers.h"

namespace morvane {

class NecessaryItems {
 public:
  NecessaryItems() = default;
  NecessaryItems(const NecessaryItems&) = delete;
  NecessaryItems& operator=(const NecessaryItems&) = delete;
  ~NecessaryItems() { Clear(); }

  void Build();                                                  // one record for each size of the phone, all at 0
  void Register(const CString& sheet, const CString& category);  // one more, at every size
  void Count(const CString& sheet, const CString& category, int change);  // at the current size
  int GetRemaining(const CString& sheet) const;                           // at the current size

  CArray<controls::CNecessaryItemNumber>& GetRecords() { return m_records; }

 private:
  void Clear();
  controls::CNecessaryItemNumber* FindCurrent() const;

  CArray<controls::CNecessaryItemNumber> m_records;
};

}  // namespace morvane
