// How many items a theme must still replace before it may be uploaded: for each resolution, sheet and category. The
// editor module updates these records and owns the arrays; the launcher reads them.
#pragma once

#include "platform/base/collections.h"
#include "platform/base/text.h"

namespace controls {

class CCategoryNecessaryItemNumber {
 public:
  CCategoryNecessaryItemNumber() = default;
  CCategoryNecessaryItemNumber(CString name, int number) : name_(std::move(name)), number_(number) {}

  CString GetCategoryWndItemName() const { return name_; }
  int GetCategoryNecessaryItemNumber() const { return number_; }
  void SetCategoryNecessaryItemNumber(int number) { number_ = number; }

 private:
  CString name_;
  int number_ = 0;
};
using CategoryNumbers = CArray<CCategoryNecessaryItemNumber, CCategoryNecessaryItemNumber&>;

class CTabSheetWndNecessaryItemNumber {
 public:
  CTabSheetWndNecessaryItemNumber() = default;
  CTabSheetWndNecessaryItemNumber(CString name, int number, CategoryNumbers* categories)
      : name_(std::move(name)), number_(number), categories_(categories) {}

  CString GetTabSheetWndItemName() const { return name_; }
  int GetTabSheetWndNecessaryItemNumber() const { return number_; }
  void SetTabSheetWndNecessaryItemNumber(int number) { number_ = number; }
  CategoryNumbers* GetCategoryNecessaryItemNumberArray() const { return categories_; }

 private:
  CString name_;
  int number_ = 0;
  CategoryNumbers* categories_ = nullptr;
};
using TabSheetNumbers = CArray<CTabSheetWndNecessaryItemNumber, CTabSheetWndNecessaryItemNumber&>;

class CNecessaryItemNumber {
 public:
  CNecessaryItemNumber() = default;
  CNecessaryItemNumber(CString resolution, int number, TabSheetNumbers* sheets)
      : number_(number), resolution_(std::move(resolution)), sheets_(sheets) {}

  int GetNecessaryItemNumber() const { return number_; }
  void SetNecessaryItemNumber(int number) { number_ = number; }
  CString GetResolution() const { return resolution_; }
  TabSheetNumbers* GetTabSheetWndNecessaryItemNumberArray() const { return sheets_; }
  void SetTabSheetWndNecessaryItemNumberArray(TabSheetNumbers* sheets) { sheets_ = sheets; }

 private:
  int number_ = 0;
  CString resolution_;
  TabSheetNumbers* sheets_ = nullptr;
};

}  // namespace controls
