/*
 * Keeps the list of installed phone models by running SQL statements on table modelList. A
 * constructor opens the database and the objects hold no data of their own, so a statement works
 * on whichever database was opened last. Rows are read by column position, which ties kColumns,
 * the Column values and the order of values in InsertModel together. Values are passed as
 * parameters for the question marks, so a model name with quotes or semicolons needs no escaping.
 */
#include "model/model_list.h"

#include "platform/classes/message_box.h"
#include "platform/database/database.h"
#include "platform/files/path.h"
#include "platform/resource/module.h"

namespace {

constexpr UINT kCannotOpen = 107;  // the id of a text of the program

// The same columns as in program/phoneList.sql, from which the shipped list is made.
constexpr wchar_t kColumns[] =
    L"model TEXT, version TEXT, productVersion TEXT, installTime TEXT, usedtimes INTEGER, isCurrent INTEGER, "
    L"lcdSize TEXT, size TEXT, support TEXT, isCommon INTEGER, firmwareRequirements TEXT, style TEXT";

// The columns that are read, by position.
enum Column {
  kModel,
  kVersion,
  kProductVersion,
  kInstallTime,
  kUsedTimes,
  // isCurrent (5) and lcdSize (6) are skipped, so the count goes on at 7 and kStyle ends up as 11,
  // the last of the twelve columns.
  kSize = 7,
  kSupport,
  kIsCommon,
  kFirmwareRequirements,
  kStyle
};

CString GetDatabasePath() {
  return FolderOf(GetModuleFileName(nullptr)) + L"\\phoneList.db";
}

// The value in this column of the first row; empty if there is no row.
template <class... Values>
CString FirstText(Column column, const wchar_t* sql, const Values&... values) {
  CSqlStatement statement(sql, values...);
  return statement.NextRow() ? statement.GetText(column) : CString();
}

// Text after the last ";" is ignored.
std::vector<ApplicableModelInfor> ReadPhones(const CString& text) {
  std::vector<ApplicableModelInfor> phones;
  // Traced with "A1:2.0;B2:3.1;": the first ";" is at 6 and gives "A1:2.0", the search goes on at
  // 7, finds 13 and then nothing from 14. A text without ";" gives an empty list.
  for (int start = 0, end; (end = text.Find(L';', start)) >= 0; start = end + 1) {
    const CString item = text.Mid(start, end - start);
    const int colon = item.Find(L':');
    // An item without a colon still adds an entry, with both texts empty.
    phones.push_back(colon < 0 ? ApplicableModelInfor() : ApplicableModelInfor{item.Left(colon), item.Mid(colon + 1)});
  }
  return phones;
}

// Leaves info.model alone: the caller either knows the name or has set it.
void ReadRow(const CSqlStatement& row, CModelInfor& info) {
  info.version = row.GetText(kVersion);
  info.productVersion = row.GetText(kProductVersion);
  info.installTime = row.GetText(kInstallTime);
  info.usedTimes = row.GetInt(kUsedTimes);
  info.size = row.GetText(kSize);
  info.support = row.GetText(kSupport);
  info.isCommon = row.GetInt(kIsCommon) != 0;
  info.phones = ReadPhones(row.GetText(kFirmwareRequirements));
  info.isInstalled = true;
}

}  // namespace

CModelListTable::CModelListTable() : CModelListTable(GetDatabasePath()) {}

CModelListTable::CModelListTable(const CString& database) {
  // Shared by the objects, so several of them made for an unreadable database show a single
  // message. A successful open resets it, and a later failure is reported again.
  static bool reported = false;
  if (CDbSQLite::Open(database, L"modelList")) {
    reported = false;
  } else if (!reported) {
    reported = true;
    AfxMessageBox(kCannotOpen);
  }
}

bool CModelListTable::MakeReadable() {
  return CDbSQLite::MakeReadable(L"modelList", kColumns);
}

int CModelListTable::GetCount() const {
  CSqlStatement statement(L"SELECT * FROM modelList");
  int count = 0;
  while (statement.NextRow()) ++count;
  return count;
}

bool CModelListTable::HasModel(const CString& model) const {
  // SQLite's NOCASE folds ASCII letters only; names that differ in the case of other letters count
  // as different models.
  return CSqlStatement(L"SELECT * FROM modelList WHERE model = ? COLLATE NOCASE", model).NextRow();
}

CString CModelListTable::GetCurrentModel() const {
  return FirstText(kModel, L"SELECT * FROM modelList WHERE isCurrent = 2");
}

CString CModelListTable::GetMostUsedModel() const {
  return FirstText(kModel, L"SELECT * FROM modelList ORDER BY usedtimes DESC");
}

CString CModelListTable::GetSeries(const CString& model) const {
  return FirstText(kStyle, L"SELECT * FROM modelList WHERE model = ? COLLATE NOCASE", model);
}

bool CModelListTable::GetModelInfo(const CString& model, CModelInfor& info) const {
  CSqlStatement row(L"SELECT * FROM modelList WHERE model = ? COLLATE NOCASE", model);
  if (!row.NextRow()) return false;
  ReadRow(row, info);
  return true;
}

std::vector<CModelInfor> CModelListTable::LoadInstalledModels() const {
  std::vector<CModelInfor> models;
  for (CSqlStatement row(L"SELECT * FROM modelList ORDER BY usedtimes DESC"); row.NextRow();) {
    models.push_back({.model = row.GetText(kModel)});
    ReadRow(row, models.back());
  }
  return models;
}

void CModelListTable::SetCurrentModel(const CString& model) {
  // The old mark goes back to 1 before the new one is set to 2. If both are the same model, it
  // goes 2, 1, 2 and stays current; in the other order it would end as 1. A name that is not in
  // the list leaves no current model.
  const CString former = GetCurrentModel();
  const wchar_t* const update = L"UPDATE modelList SET isCurrent = ? WHERE model = ? COLLATE NOCASE";
  if (!former.IsEmpty()) CSqlStatement(update, 1, former).Execute();
  CSqlStatement(update, 2, model).Execute();
}

bool CModelListTable::InsertModel(const ModelRow& row) {
  return CSqlStatement(L"INSERT INTO modelList VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)", row.model, row.version,
                       row.productVersion, row.installTime, row.usedTimes, row.isCurrent, row.lcdSize, row.size,
                       row.support, row.isCommon, row.firmwareRequirements, row.style)
      .Execute();
}

bool CModelListTable::DeleteModel(const CString& model) {
  return CSqlStatement(L"DELETE FROM modelList WHERE model = ? COLLATE NOCASE", model).Execute();
}

bool CModelListTable::UpdateVersion(const CString& model, const CString& version) {
  return CSqlStatement(L"UPDATE modelList SET version = ? WHERE model = ? COLLATE NOCASE", version, model).Execute();
}

bool CModelListTable::UpdateProductVersion(const CString& model, const CString& version) {
  return CSqlStatement(L"UPDATE modelList SET productVersion = ? WHERE model = ? COLLATE NOCASE", version, model)
      .Execute();
}
