/*
 * Checks the model list against real database files in a test folder. The fixture starts from a
 * copy of the shipped list without its morvane row, so the tests begin with an empty table, add
 * the rows they need and read them back. Because the open database is shared, the tests with
 * unreadable files open a readable one after each of them, which also makes the next failure show
 * its message again.
 */
#include "model/model_list.h"

#include <gtest/gtest.h>

#include "controls/testing/test_user.h"
#include "platform/database/database.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"

namespace {

class ModelList : public testing::Test {
 protected:
  ModelList() {
    CopyFile(ToInnerPath(SHIPPED_LIST), path_, TRUE);
    // The temporary object is gone after this line, but the database it opened stays open until
    // CDbSQLite::Close.
    CModelListTable(path_).DeleteModel(L"morvane");
  }
  // Runs before the members are destroyed, so the database file is closed before folder_ goes.
  ~ModelList() override { CDbSQLite::Close(); }

  static ModelRow Row(const CString& model, int usedTimes = 0) {
    return {.model = model, .version = L"1.0.0", .usedTimes = usedTimes, .style = L"Quenlo"};
  }

  TestFolder folder_;
  const CString path_ = folder_ / L"phoneList.db";
};

}  // namespace

TEST_F(ModelList, IsEmptyAtFirst) {
  CModelListTable table(path_);
  CModelInfor info;
  EXPECT_TRUE(table.IsEmpty());
  EXPECT_EQ(table.GetMostUsedModel(), L"");
  EXPECT_EQ(table.GetCurrentModel(), L"");
  EXPECT_EQ(table.GetSeries(L"morvane"), L"");
  EXPECT_FALSE(table.GetModelInfo(L"morvane", info));
}

TEST_F(ModelList, HasOneCurrentModel) {
  CModelListTable table(path_);
  // The second name would break a statement put together as text; the third is outside ASCII.
  for (const wchar_t* model : {L"a", L"it's; DROP TABLE modelList", L"静"}) EXPECT_TRUE(table.InsertModel(Row(model)));
  EXPECT_EQ(table.GetCurrentModel(), L"");
  // The last name comes twice: choosing the current model again must keep it current.
  for (const wchar_t* model : {L"a", L"it's; DROP TABLE modelList", L"静", L"静"}) {
    table.SetCurrentModel(model);
    EXPECT_EQ(table.GetCurrentModel(), model);
  }
  EXPECT_TRUE(table.DeleteModel(L"静"));
  EXPECT_EQ(table.GetCurrentModel(), L"");
  EXPECT_FALSE(table.HasModel(L"静"));
  EXPECT_EQ(table.GetCount(), 2);
}

TEST_F(ModelList, FindsTheMostUsedModel) {
  CModelListTable table(path_);
  // The most used model is added last, so the order of insertion cannot give the right answer by
  // chance. Sorted as text in descending order, 2 would come before 10 and the test would fail.
  table.InsertModel(Row(L"seldom", 2));
  table.InsertModel(Row(L"often", 10));
  EXPECT_EQ(table.GetMostUsedModel(), L"often");
}

TEST_F(ModelList, ReadsThePhonesThatNeedAFirmware) {
  using Phones = std::vector<std::pair<CString, CString>>;
  const struct {
    const wchar_t* text;
    Phones phones;
  } cases[] = {
      {L"A1:2.0;B2:3.1;", {{L"A1", L"2.0"}, {L"B2", L"3.1"}}},
      {L"morvane:无特殊要求", {}},
      {L"A1;", {{L"", L""}}},
      {L"A1:2.0;rest", {{L"A1", L"2.0"}}},
  };
  CModelListTable table(path_);
  for (const auto& c : cases) {
    // The text also serves as the model name, which gives each case a row of its own.
    ModelRow row = Row(c.text);
    row.firmwareRequirements = c.text;
    table.InsertModel(row);
    CModelInfor info;
    ASSERT_TRUE(table.GetModelInfo(c.text, info));
    Phones phones;
    for (const auto& phone : info.phones) phones.push_back({phone.phone, phone.firmware});
    EXPECT_EQ(phones, c.phones) << ToUtf8(c.text);
  }
}

// Null content means that the file is not created. An empty file is a valid SQLite database, but
// it has no table.
constexpr struct {
  const wchar_t* name;
  const char* content;
} kUnreadable[] = {{L"missing.db", nullptr}, {L"damaged.db", "SQLite format 3, or not"}, {L"no table.db", ""}};

TEST_F(ModelList, ReportsOnceThatItCannotBeRead) {
  for (const auto& c : kUnreadable) {
    if (c.content) folder_.Write(c.name, c.content);
    int boxes = 0;
    controls::TestUser user;
    const auto close = [&] { ++boxes, PressKey(VK_RETURN); };
    // Two answers are ready although one box is expected, so that a second box would be closed and
    // counted.
    user.When(GetActiveWindow, close).When(GetActiveWindow, close);
    for (int i = 0; i < 2; ++i) {
      CModelListTable table(folder_ / c.name);
      EXPECT_TRUE(table.IsEmpty());
      EXPECT_FALSE(table.UpdateVersion(L"morvane", L"2"));
      table.SetCurrentModel(L"morvane");
    }
    EXPECT_EQ(boxes, 1) << ToUtf8(c.name);
    EXPECT_EQ(PathFileExists(folder_ / c.name), c.content != nullptr);
    CModelListTable sound(path_);  // a readable list lets the next fault be reported again
  }
}

TEST_F(ModelList, ReplacesAListThatCannotBeRead) {
  const auto getColumns = [] {
    CString columns;
    for (CSqlStatement column(L"PRAGMA table_info(modelList)"); column.NextRow();)
      columns += column.GetText(1) + L" " + column.GetText(2) + L"\n";
    return columns;
  };
  CModelListTable sound(path_);
  sound.InsertModel(Row(L"a"));
  const CString columns = getColumns();
  EXPECT_TRUE(sound.MakeReadable());
  EXPECT_TRUE(sound.HasModel(L"a"));

  for (const auto& c : kUnreadable) {
    if (c.content) folder_.Write(c.name, c.content);
    controls::TestUser user;
    user.When(GetActiveWindow, [] { PressKey(VK_RETURN); });
    CModelListTable table(folder_ / c.name);
    EXPECT_TRUE(table.MakeReadable()) << ToUtf8(c.name);
    EXPECT_EQ(getColumns(), columns);
    EXPECT_TRUE(table.IsEmpty() && table.InsertModel(Row(L"b")));
    // MakeReadable keeps the old content under this name; for a missing file there is nothing to
    // keep.
    const CString aside = CString(c.name) + L".damaged";
    EXPECT_EQ(PathFileExists(folder_ / aside), c.content != nullptr);
    if (c.content) {
      EXPECT_EQ(folder_.Read(aside), c.content);
    }
    CModelListTable next(path_);  // a readable list lets the next fault be reported again
  }
}

TEST_F(ModelList, ReportsWhatTheDatabaseRefuses) {
  CModelListTable table(path_);
  table.InsertModel(Row(L"a"));
  // The trigger aborts each update, which makes a statement fail on a database that can otherwise
  // be read.
  CSqlStatement(L"CREATE TRIGGER no BEFORE UPDATE ON modelList BEGIN SELECT RAISE(ABORT, 'no'); END").Execute();
  CString title;
  controls::TestUser user;
  user.When(GetActiveWindow, [&] { title = GetWindowText(GetActiveWindow()), PressKey(VK_RETURN); });
  EXPECT_FALSE(table.UpdateVersion(L"a", L"2"));
  EXPECT_EQ(title, L"CSqlStatement::Execute");
}
