// The program's local SQLite database: one connection, which is opened at first use and closed with the process. For
// one thread only.
#pragma once

#include "platform/base/text.h"

struct sqlite3_stmt;

class CDbSQLite {
 public:
  // Opens an existing file. A second call with the same path does nothing. False also if the file is damaged or locked,
  // or lacks the table.
  static bool Open(const CString& path, const wchar_t* table);
  // Makes sure that the file of the last `Open` can be read, since others may have damaged, replaced or locked it. If
  // it is missing or damaged, or lacks the table, an empty database replaces it, and the old file becomes
  // "x.db.damaged". False if it still cannot be read.
  static bool MakeReadable(const wchar_t* table, const wchar_t* columns);
  static void Close();
};

// One statement: its SQL text has a "?" for each value, so that no value can change what it does.
//
//   CSqlStatement statement(L"UPDATE modelList SET version = ? WHERE model = ?", version, model);
//   return statement.Execute();
class CSqlStatement {
 public:
  template <class... Values>
  explicit CSqlStatement(const wchar_t* sql, const Values&... values) {
    Prepare(sql);
    (Bind(values), ...);
  }
  CSqlStatement(const CSqlStatement&) = delete;
  CSqlStatement& operator=(const CSqlStatement&) = delete;
  ~CSqlStatement();

  // Both show a message box after an error. If no database is open they only return false.
  bool Execute();  // for statements without rows; true if it succeeded
  bool NextRow();  // false after the last row

  // The columns of the current row, from 0.
  CString GetText(int column) const;
  int GetInt(int column) const;

 private:
  void Prepare(const wchar_t* sql);
  void Bind(const CString& text);
  void Bind(int number);
  int Step(const wchar_t* caption, const wchar_t* prefix);

  sqlite3_stmt* statement_ = nullptr;
  int bound_ = 0;
};
