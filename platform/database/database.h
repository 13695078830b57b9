// The program's local SQLite database: one connection, which opens when it is first needed and closes with the process.
// For one thread.
#pragma once

#include "platform/base/text.h"

struct sqlite3_stmt;

class CDbSQLite {
 public:
  // Of an existing file. A second call with the same path does nothing. False also when the file is damaged, locked, or
  // lacks the table.
  static bool Open(const CString& path, const wchar_t* table);
  // True when it can be read now: others may have damaged, replaced or locked the file. Where it is missing, or no such
  // database, an empty one begins, and the old file becomes "x.db.damaged".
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

  // What goes wrong brings up a message. Without a connection both are false, silently.
  bool Execute();  // for statements that give no rows; true when it is done
  bool NextRow();  // false behind the last one

  // Columns of the row, from 0.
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
