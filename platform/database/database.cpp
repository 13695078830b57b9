/*
 * Holds the one SQLite connection that all statements share. Open stores the path and tests the
 * table by reading a row; MakeReadable works on that stored path, so Open must come first. A
 * statement is prepared, gets its values bound from left to right, and then runs through Step,
 * which turns result codes into message boxes for Execute and NextRow.
 */
#include "platform/database/database.h"

#include <sqlite3.h>

#include <memory>

#include "platform/classes/message_box.h"
#include "platform/files/files.h"

namespace {

struct Connection {
  ~Connection() { Close(); }
  void Close() {
    // Accepts null, so closing twice does no harm. If statements are still alive, SQLite puts off
    // the real close until they are finalized.
    sqlite3_close_v2(handle);
    handle = nullptr;
  }
  sqlite3* handle = nullptr;
  CString path;
};

Connection connection;

// The name of a result code, so that users can quote it when they ask for help.
const wchar_t* ResultName(int result) {
  switch (result) {
    case SQLITE_BUSY:
      return L"SQLITE_BUSY";
    case SQLITE_MISUSE:
      return L"SQLITE_MISUSE";
    default:
      return L"SQLITE_ERROR";
  }
}

// Replaces SQLite's own NOCASE, which ignores case in ASCII only.
int CompareNoCase(void*, int firstSize, const void* first, int secondSize, const void* second) {
  const auto text = [](const void* bytes, int size) {
    return FromUtf8({static_cast<const char*>(bytes), static_cast<size_t>(size)});
  };
  return text(first, firstSize).CompareNoCase(text(second, secondSize));
}

// Reads a row, since only that shows whether the file can be used. SQLITE_DONE: it can.
int ReadRow(const wchar_t* table) {
  CString sql;
  sql.Format(L"SELECT * FROM %s LIMIT 1", table);
  sqlite3_stmt* statement = nullptr;
  const int prepared = sqlite3_prepare_v2(connection.handle, ToUtf8(sql).c_str(), -1, &statement, nullptr);
  // A missing table already fails in the preparation, which leaves no statement to step; its code
  // is then the result.
  const int result = statement ? sqlite3_step(statement) : prepared;
  sqlite3_finalize(statement);
  return result == SQLITE_ROW ? SQLITE_DONE : result;
}

int Connect(int flags = 0) {
  connection.Close();
  const std::string path = ToMachinePath(connection.path);
  // Unless SQLITE_OPEN_CREATE is passed, a missing file is an error and no empty one appears.
  const int result = sqlite3_open_v2(path.c_str(), &connection.handle, SQLITE_OPEN_READWRITE | flags, nullptr);
  // A collation belongs to its connection, so each new one needs it again.
  if (result == SQLITE_OK) sqlite3_create_collation(connection.handle, "NOCASE", SQLITE_UTF8, nullptr, CompareNoCase);
  return result;
}

int OpenAndCheck(const wchar_t* table) {
  int result = Connect();
  if (result == SQLITE_OK) result = ReadRow(table);
  if (result != SQLITE_DONE) connection.Close();
  return result;
}

// False for a file that is only locked, or cannot be read at the moment.
bool IsNoDatabase(int result) {
  // SQLITE_ERROR counts too, since a query for a missing table reports it.
  return result == SQLITE_NOTADB || result == SQLITE_CORRUPT || result == SQLITE_ERROR;
}

}  // namespace

bool CDbSQLite::Open(const CString& path, const wchar_t* table) {
  if (connection.handle && connection.path == path) return true;
  // Stored even if opening fails, because MakeReadable needs the path to repair the file.
  connection.path = path;
  return OpenAndCheck(table) == SQLITE_DONE;
}

bool CDbSQLite::MakeReadable(const wchar_t* table, const wchar_t* columns) {
  // Connects anew, since an open connection could still refer to a file that has been replaced. On
  // failure the connection is closed again, before the file is moved.
  const int result = OpenAndCheck(table);
  if (result == SQLITE_DONE) return true;
  const CString& path = connection.path;
  if (PathFileExists(path)) {
    const CString aside = path + L".damaged";
    // A locked file may hold good data, so it stays in place.
    if (!IsNoDatabase(result)) return false;
    // MoveFile does not overwrite, so an older damaged copy has to go first.
    DeleteFile(aside);
    if (!MoveFile(path, aside)) return false;
  }
  CString sql;
  sql.Format(L"CREATE TABLE %s (%s)", table, columns);
  if (Connect(SQLITE_OPEN_CREATE) == SQLITE_OK)
    sqlite3_exec(connection.handle, ToUtf8(sql).c_str(), nullptr, nullptr, nullptr);
  // Checks the new file like any other, which also catches a failed CREATE TABLE.
  return OpenAndCheck(table) == SQLITE_DONE;
}

void CDbSQLite::Close() {
  connection.Close();
}

void CSqlStatement::Prepare(const wchar_t* sql) {
  // Without a connection `statement_` stays null, and Step returns SQLITE_MISUSE without a message
  // box.
  if (connection.handle) sqlite3_prepare_v2(connection.handle, ToUtf8(sql).c_str(), -1, &statement_, nullptr);
}

CSqlStatement::~CSqlStatement() {
  sqlite3_finalize(statement_);
}

void CSqlStatement::Bind(const CString& text) {
  const std::string bytes = ToUtf8(text);
  // SQLite counts parameters from 1, hence the increment first. SQLITE_TRANSIENT makes it copy the
  // text, since `bytes` ends with this call.
  sqlite3_bind_text(statement_, ++bound_, bytes.c_str(), static_cast<int>(bytes.size()), SQLITE_TRANSIENT);
}
void CSqlStatement::Bind(int number) {
  sqlite3_bind_int(statement_, ++bound_, number);
}

int CSqlStatement::Step(const wchar_t* caption, const wchar_t* prefix) {
  if (!connection.handle) return SQLITE_MISUSE;
  const int result = sqlite3_step(statement_);
  if (result == SQLITE_ROW) return result;
  if (result == SQLITE_DONE) {
    // Makes the statement ready to run again; its bound values stay.
    sqlite3_reset(statement_);
  } else {
    MessageBox(nullptr, CString(prefix) + ResultName(result), caption, MB_OK);
  }
  return result;
}

bool CSqlStatement::Execute() {
  return Step(L"CSqlStatement::Execute", L"") == SQLITE_DONE;
}
bool CSqlStatement::NextRow() {
  return Step(nullptr, L"CSqlStatement::NextRow ") == SQLITE_ROW;
}

CString CSqlStatement::GetText(int column) const {
  const void* text = sqlite3_column_text(statement_, column);
  // SQL NULL comes as a null pointer and becomes an empty text.
  return text ? FromUtf8(static_cast<const char*>(text)) : CString();
}
int CSqlStatement::GetInt(int column) const {
  return sqlite3_column_int(statement_, column);
}
