/*
 * Keeps a tally in three levels: a record per phone size, the sheets in it and the categories in
 * each sheet. Build creates the empty records and has to run before Register, which walks them and
 * would otherwise count nothing. Register raises the numbers at every size, while later changes
 * and queries touch only the record of the current size. The nested arrays are raw pointers, owned
 * here and freed by Clear.
 */
#include "model/morvane/shell/necessary_items.h"

#include "model/morvane/themedata/screen_manager.h"

using controls::CategoryNumbers;
using controls::CCategoryNecessaryItemNumber;
using controls::CNecessaryItemNumber;
using controls::CTabSheetWndNecessaryItemNumber;
using controls::TabSheetNumbers;

namespace morvane {
namespace {

CTabSheetWndNecessaryItemNumber* FindSheet(const CNecessaryItemNumber& record, const CString& name) {
  if (TabSheetNumbers* sheets = record.GetTabSheetWndNecessaryItemNumberArray())
    for (auto& sheet : *sheets)
      if (sheet.GetTabSheetWndItemName().CompareNoCase(name) == 0) return &sheet;
  return nullptr;
}

CCategoryNecessaryItemNumber* FindCategory(const CTabSheetWndNecessaryItemNumber& sheet, const CString& name) {
  for (auto& category : *sheet.GetCategoryNecessaryItemNumberArray())
    if (category.GetCategoryWndItemName().CompareNoCase(name) == 0) return &category;
  return nullptr;
}

void Add(CNecessaryItemNumber& record, CTabSheetWndNecessaryItemNumber& sheet, CCategoryNecessaryItemNumber& category,
         int change) {
  // The three numbers move by the same amount, so a sheet stays the sum of its categories and a
  // record the sum of its sheets.
  record.SetNecessaryItemNumber(record.GetNecessaryItemNumber() + change);
  sheet.SetTabSheetWndNecessaryItemNumber(sheet.GetTabSheetWndNecessaryItemNumber() + change);
  category.SetCategoryNecessaryItemNumber(category.GetCategoryNecessaryItemNumber() + change);
}

}  // namespace

void NecessaryItems::Clear() {
  for (CNecessaryItemNumber& record : m_records) {
    TabSheetNumbers* sheets = record.GetTabSheetWndNecessaryItemNumberArray();
    if (!sheets) continue;
    // The category arrays are reachable only through the sheets, so they are deleted before the
    // array of sheets.
    for (auto& sheet : *sheets) delete sheet.GetCategoryNecessaryItemNumberArray();
    delete sheets;
  }
  m_records.RemoveAll();
}

void NecessaryItems::Build() {
  Clear();
  for (const _screenResolution& size : CScreenManager::GetResolutionList().GetResolutions())
    m_records.Add(CNecessaryItemNumber(size.GetKey(L"*"), 0, nullptr));
}

void NecessaryItems::Register(const CString& sheetName, const CString& categoryName) {
  for (CNecessaryItemNumber& record : m_records) {
    // Build leaves this array null, so the first registration creates it.
    if (!record.GetTabSheetWndNecessaryItemNumberArray())
      record.SetTabSheetWndNecessaryItemNumberArray(new TabSheetNumbers);
    auto* sheet = FindSheet(record, sheetName);
    if (!sheet) {
      TabSheetNumbers& sheets = *record.GetTabSheetWndNecessaryItemNumberArray();
      CTabSheetWndNecessaryItemNumber added(sheetName, 0, new CategoryNumbers);
      // Points at the element stored in the array, not at the local `added`, whose count would be
      // lost.
      sheet = &sheets[sheets.Add(added)];
    }
    auto* category = FindCategory(*sheet, categoryName);
    if (!category) {
      CategoryNumbers& categories = *sheet->GetCategoryNecessaryItemNumberArray();
      CCategoryNecessaryItemNumber added(categoryName, 0);
      category = &categories[categories.Add(added)];
    }
    // Two pictures in category X and one in Y of the same sheet give X 2, Y 1, and 3 for both
    // sheet and record.
    Add(record, *sheet, *category, 1);
  }
}

CNecessaryItemNumber* NecessaryItems::FindCurrent() const {
  const CString key = CScreenManager::GetResolutionList().GetCurrent().GetKey(L"*");
  for (const CNecessaryItemNumber& record : m_records)
    if (record.GetResolution().CompareNoCase(key) == 0) return const_cast<CNecessaryItemNumber*>(&record);
  return nullptr;
}

void NecessaryItems::ChangeCount(const CString& sheetName, const CString& categoryName, int change) {
  CNecessaryItemNumber* record = FindCurrent();
  auto* sheet = record ? FindSheet(*record, sheetName) : nullptr;
  auto* category = sheet ? FindCategory(*sheet, categoryName) : nullptr;
  // A name that was never registered, or a size without a record, changes nothing: only Register
  // creates entries.
  if (category) Add(*record, *sheet, *category, change);
}

int NecessaryItems::GetRemaining(const CString& sheetName) const {
  const CNecessaryItemNumber* record = FindCurrent();
  const auto* sheet = record ? FindSheet(*record, sheetName) : nullptr;
  // 0 can also mean that the sheet or the record for this size does not exist.
  return sheet ? sheet->GetTabSheetWndNecessaryItemNumber() : 0;
}

}  // namespace morvane
