// The module manager with a server on this machine. Its pictures are in build/check/manager/.
#include "launcher/manager/module_manager.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "launcher/base/commands.h"
#include "launcher/testing/model_server.h"
#include "launcher/testing/phone_list.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/picture/codec.h"

using controls::TestSkin;

namespace tavrix {
namespace {

// The link /proc/self/exe leads to the running test program, so the modules are found beside it
// whatever the current folder is.
const std::filesystem::path kModules = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules";

// The same numbers as in module_manager.cpp, where they are local to the file.
enum { kField = 1012, kSearch = 1023, kBack = 1024, kList = 9164, kOnlyInstalled = 9176, kOnlyUpgradable = 9177 };

// One element for each pair: {"A1", "2.1.0"} becomes a phone named "Quenlo A1" with firmware
// 2.1.0. An empty list gives an empty string, and the row then has no button for requirements.
std::string Phones(const std::vector<std::pair<const char*, const char*>>& phones) {
  std::string elements;
  for (const auto& [name, firmware] : phones)
    elements += std::string("<FeatPhone Name='Quenlo ") + name + "' FirmwareVersion='" + firmware + "'/>";
  return elements;
}

std::string Offered(const char* model, const std::string& version, const char* size, const char* released,
                    const std::string& phones = {}) {
  return Module(model, {{"Version", version},
                        {"PrductVersion", version + ".0"},
                        {"Size", size},
                        {"ReleaseTime", released},
                        {"ImageSize", "0"},
                        {"ApplicableModel", phones}});
}

// The manager over an empty main window. The server offers six models, three are installed.
class ManagerTest : public testing::Test {
 protected:
  // Prepares one model for each case: morvane (1.0.0 against 1.0.1) and selvane (1.1.0 against
  // 1.1.3) can be upgraded, dorvane has the offered 1.0.2, and the other three are not installed.
  // Nothing is opened yet, so a test can still change the documents, the files or the table.
  explicit ManagerTest(const TestSkin::Files& skin = TestSkin::kNight) : skin_(skin) {
    app_.m_pMainWnd = &frame_;
    frame_.MoveWindow(0, 0, 1031, 760);
    Install(L"morvane", L"1.0.0", 1);
    Install(L"dorvane", L"1.0.2");
    Install(L"selvane", L"1.1.0");
    const std::string common = Offered("morvane", "1.0.1", "12.5M", "2026/11/30");
    const std::string models =
        Offered("dorvane", "1.0.2", "13.1M", "2026/11/29", Phones({{"A1", "2.1.0"}, {"A2", "2.1.3"}})) +
        Offered("norvane", "1.2.0", "14.8M", "2026/11/28",
                Phones({{"B1", "2.2.0"}, {"B1 双卡版", "2.2.0"}, {"B2", "2.2.4"}})) +
        Offered("selvane", "1.1.3", "12.9M", "2026/11/27", Phones({{"C1", "2.3.0"}})) +
        Offered("tilvane", "1.0.0", "11.7M", "2026/11/26") + Offered("ulvane", "1.0.0", "11.9M", "2026/11/25");
    server_.WriteDocument(L"phoneList.xml",
                          "<list>" + Category("通用组件", common) + Category("机型组件", models) + "</list>");
    // An empty manifest: no model has files to fetch for an upgrade unless a test writes another
    // one.
    server_.WriteDocument(L"modleManifest.xml", "<list/>");
  }

  // Adds only the record in the table, no files. Tests that need files of the model write them
  // themselves.
  static void Install(const wchar_t* model, const CString& version, int isCommon = 0) {
    CModelListTable().InsertModel({.model = model,
                                   .version = version,
                                   .productVersion = version + L".0",
                                   .installTime = L"2026-12-1 10:00:00",
                                   .size = L"12.5M",
                                   .isCommon = isCommon});
  }

  // The rectangle has a corner but no size, since PreCreateWindow takes that from the background.
  // A failed ASSERT leaves only this helper, not the test that called it.
  void Open() {
    const CRect place(CModuleManageWnd::GetCornerOver(frame_), CSize());
    ASSERT_TRUE(manager_.CreateEX(0, WS_POPUP | WS_VISIBLE, place, &frame_, 0));
  }
  // Null until the catalogue has come, because OnCatalogue makes the list, and null again once the
  // manager has closed.
  HWND GetList() const { return manager_.m_hWnd ? GetDlgItem(manager_, kList) : nullptr; }
  // Waits for the list and then handles the messages still in the queue. Where the manager opens a
  // dialog on loading, the test has to set up its TestUser before this call, because the dialog
  // holds up OnCatalogue until it is answered.
  void OpenWithRows() {
    Open();
    ASSERT_TRUE(PumpUntil([this] { return GetList() != nullptr; }));
    PumpMessages();
  }

  // Windows are listed in their z-order, which need not be the order on the screen, so the rows
  // are sorted by their upper edge. The cast leaves out the headings, which are children of the
  // list too. Fetch the rows again after a command, since a refresh may have made new ones.
  std::vector<CModuleInfoWnd*> GetRows() const {
    std::vector<CModuleInfoWnd*> rows;
    for (HWND child = GetWindow(GetList(), GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT))
      if (auto* row = dynamic_cast<CModuleInfoWnd*>(CWnd::FromHandlePermanent(child))) rows.push_back(row);
    std::sort(rows.begin(), rows.end(), [](CWnd* a, CWnd* b) {
      CRect first, second;
      a->GetWindowRect(first), b->GetWindowRect(second);
      return first.top < second.top;
    });
    return rows;
  }
  // The first letters of the models from top to bottom: "mds" stands for morvane, dorvane,
  // selvane. Folded rows count as well, because their windows still exist.
  CString Shown() const {
    CString shown;
    for (const CModuleInfoWnd* row : GetRows()) shown += row->GetRecord().model.Left(1);
    return shown;
  }
  // The point (8, 8) is the middle of a check box of 16 by 16 pixels and also lies within the
  // buttons.
  void ClickOn(int id) { Click(GetDlgItem(manager_, id), {8, 8}); }
  // With at(), a missing row throws an exception and fails the test instead of reading past the
  // end.
  void ClickInRow(size_t row, int button) { Click(GetRows().at(row)->GetDlgItem(button)->m_hWnd, {5, 5}); }

  // Loads an editor module for the model.
  void Use(const CString& model) {
    const CString folder = L"model\\" + model + L"\\", module = server_.folder / folder + model + L".dll";
    // The old content lets a test see whether an upgrade has replaced the file.
    server_.folder.Write(folder + L"a.png", "old");
    CopyFile(ToInnerPath((kModules / "first.dll").string()), module, TRUE);
    ASSERT_TRUE(editor_.Switch(module, model));
  }

  // The order matters: the manager refers to the editor and the relation, and the editor to the
  // frame. Members are destroyed from the last to the first, so the manager goes before what it
  // uses.
  const TestSkin skin_;
  const ModelServer server_;
  controls::TestHost frame_{{1031, 760}, RGB(244, 245, 249)};
  CWinApp app_;
  controls::CConfigParser look_;
  EditorHost editor_{frame_, look_};
  VersionRelation relation_;
  CModuleManageWnd manager_{editor_, relation_};
};

}  // namespace

class ModuleManager : public ManagerTest {};

// Checks which buttons exist in each row. Dorvane is up to date and offers only removal, although
// the catalogue names phones for it; norvane is not installed and shows its requirements; tilvane
// and ulvane name no phones and so have no such button.
TEST_F(ModuleManager, RowsOfferWhatCanBeDone) {
  OpenWithRows();
  const struct {
    const wchar_t* model;
    std::vector<int> controls;
  } rows[] = {{L"morvane", {kUpgradeModel, kUninstallModel, kShowUpgradeNotes}},
              {L"dorvane", {kUninstallModel}},
              {L"norvane", {kInstallModel, kShowRequirements}},
              {L"selvane", {kUpgradeModel, kUninstallModel, kShowUpgradeNotes}},
              {L"tilvane", {kInstallModel}},
              {L"ulvane", {kInstallModel}}};
  const std::vector<CModuleInfoWnd*> shown = GetRows();
  ASSERT_EQ(shown.size(), std::size(rows));
  for (size_t i = 0; i < shown.size(); ++i) {
    EXPECT_EQ(shown[i]->GetRecord().model, rows[i].model);
    std::vector<int> controls;
    // The ids are tried in the order used in the table above, because the vectors are compared
    // element by element.
    for (const int id : {kInstallModel, kUpgradeModel, kUninstallModel, kShowRequirements, kShowUpgradeNotes})
      if (shown[i]->GetDlgItem(id)) controls.push_back(id);
    EXPECT_EQ(controls, rows[i].controls) << ToUtf8(rows[i].model);
  }
}

// The steps build on each other: each starts with the filter, the search text and the focus that
// the one before left behind. A new step therefore belongs at a place where that state suits it.
TEST_F(ModuleManager, SearchesAndFilters) {
  OpenWithRows();
  // A point on the number in the statistics line. It depends on the width of the text in front,
  // and its height lies between 40 and 60, the edges of the link.
  const CPoint number(47, 50);
  const struct {
    const char* what;
    std::function<void()> act;
    const wchar_t* shown;
  } steps[] = {
      {"installed", [&] { ClickOn(kOnlyInstalled); }, L"mds"},
      {"upgradable", [&] { ClickOn(kOnlyUpgradable); }, L"ms"},
      {"all", [&] { ClickOn(kOnlyUpgradable); }, L"mdnstu"},
      {"the number", [&] { Click(manager_, number); }, L"ms"},
      {"and again", [&] { Click(manager_, number); }, L"mdnstu"},
      {"Enter in an empty field", [&] { ClickOn(kField), PressKey(VK_RETURN); }, L"mdnstu"},
      {"search", [&] { TypeText(L"NORV"), PressKey(VK_RETURN); }, L"n"},
      {"Escape", [&] { PressKey(VK_ESCAPE); }, L"mdnstu"},
      {"the button", [&] { ClickOn(kField), TypeText(L"lv"), ClickOn(kSearch); }, L"stu"},
      {"back", [&] { ClickOn(kBack); }, L"mdnstu"},
      {"fold",
       [&] {
         // The click hits the heading of the models. Their rows are hidden but not destroyed, so
         // all six letters are still expected, and the loop at the end checks the visibility.
         Click(GetList(), {100, 130});
       },
       L"mdnstu"},
  };
  for (const auto& step : steps) {
    step.act();
    PumpMessages();
    EXPECT_EQ(Shown(), step.shown) << step.what;
  }
  for (const CModuleInfoWnd* row : GetRows())
    EXPECT_EQ(row->IsWindowVisible() != FALSE, row->GetRecord().isCommon) << "the models are folded";
}

// While the question about dorvane is open, the manager is disabled. A second command sent at that
// moment has to be dropped by OnRowCommand, so only one question is counted. Escape declines it,
// and the model stays in the table.
TEST_F(ModuleManager, RunsOneCommandAtATime) {
  OpenWithRows();
  CModuleInfoWnd* const row = GetRows()[1];
  controls::TestUser user;
  int questions = 0;
  user.When([&] { return !manager_.IsWindowEnabled(); },
            [&] {
              ++questions;
              manager_.SendMessage(WM_ROW_COMMAND, kUninstallModel, reinterpret_cast<LPARAM>(row->m_hWnd));
              PressKey(VK_ESCAPE);
            });
  Click(row->GetDlgItem(kUninstallModel)->m_hWnd, {5, 5});
  EXPECT_EQ(questions, 1);
  EXPECT_TRUE(CModelListTable().HasModel(L"dorvane"));
}

// While the list cannot be read, the row of an installed model offers to install it.
TEST_F(ModuleManager, DoesNotInstallOverAnInstalledModel) {
  // The module file is there but the table does not know the model, so the row offers an install.
  // Each attempt below must leave that file in place.
  const CString module = server_.folder / L"model\\norvane\\norvane.dll", list = server_.folder / L"phoneList.db";
  const std::string listPath = ToMachinePath(list);
  server_.folder.Write(L"model\\norvane\\a.png", "");
  CopyFile(ToInnerPath((kModules / "first.dll").string()), module, TRUE);
  OpenWithRows();
  // Clicks on Install in the row of norvane and returns the title of the dialog that came up, or
  // an empty string when there was none.
  const auto install = [&] {
    CString message;
    controls::TestUser user;
    user.When([&] { return GetActiveWindow() && GetActiveWindow() != manager_.m_hWnd; },
              [&] { message = GetWindowText(GetActiveWindow()), PressKey(VK_RETURN); });
    Click(GetRows()[2]->GetDlgItem(kInstallModel)->m_hWnd, {5, 5});
    PumpMessages();
    EXPECT_TRUE(PathFileExists(module));
    return message;
  };

  // A second process takes the exclusive lock. It creates the marker file only after BEGIN
  // EXCLUSIVE, so waiting for that file makes sure that the lock is held. Without fflush the
  // commands could stay in the buffer of the pipe.
  FILE* const other = popen(("sqlite3 '" + listPath + "'").c_str(), "w");
  std::fprintf(other, "BEGIN EXCLUSIVE;\n.shell touch '%s-is-locked'\n", listPath.c_str());
  std::fflush(other);
  ASSERT_TRUE(PumpUntil([&] { return PathFileExists(list + L"-is-locked"); }));
  EXPECT_EQ(install(), L"数据库操作失败");
  // Closes the input of sqlite3, which then ends and gives up its lock.
  pclose(other);
  // The table can be read again but has no record of the model, while the editor has its module
  // loaded: the install has to stop here too.
  editor_.Switch(module, L"norvane");
  EXPECT_EQ(install(), L"数据库操作失败");
  editor_.OnUninstalled(L"norvane");

  // Now the record exists, though the row on the screen was made before it. The click installs
  // nothing and shows no dialog, but the refresh afterwards turns the row into one that offers
  // removal.
  Install(L"norvane", L"1.2.0");
  EXPECT_EQ(install(), L"");
  EXPECT_TRUE(GetRows()[2]->GetDlgItem(kUninstallModel));
}

// Goes through a whole install: the package is served as an archive, the table file is unusable,
// and the manager closes itself at the end. The damaged file must survive under another name.
TEST_F(ModuleManager, AnInstallReplacesADamagedList) {
  server_.served.Write(L"in\\norvane.dll", "new");
  WriteArchive(server_.served / L"in", server_.served / L"norvane.zip");
  const std::string package = ToUtf8(server_.AddressOf(L"norvane.zip"));
  server_.WriteDocument(L"phoneList.xml",
                        "<list>" + Category("", Module("norvane", {{"DownloadPath", package}})) + "</list>");
  server_.folder.Write(L"phoneList.db", "no database");
  // The records added by the fixture went through the database, so it is closed here for the next
  // access to open the damaged file.
  CDbSQLite::Close();
  controls::TestUser user;
  // The id -1 is the usual one for static text, so this looks at the text of the message and not
  // at its title.
  const auto shows = [](const wchar_t* text) {
    return GetWindowText(GetDlgItem(GetActiveWindow(), -1)).Find(text) >= 0;
  };
  user.When([&] { return shows(L"本地数据库打开失败"); }, [] { PressKey(VK_RETURN); })
      .When([] { return GetWindowText(GetActiveWindow()) == L"安装完毕"; }, [] { PressKey(VK_RETURN); });
  OpenWithRows();
  ClickInRow(0, kInstallModel);
  EXPECT_TRUE(PumpUntil([&] { return !manager_.m_hWnd; })) << "the designer goes on in the editor";
  EXPECT_TRUE(CModelListTable().HasModel(L"norvane"));
  EXPECT_EQ(server_.folder.Read(L"phoneList.db.damaged"), "no database");
}

// The user keeps the theme open when the module asks.
TEST_F(ModuleManager, TheModelOfAnUnsavedThemeStays) {
  OpenWithRows();
  Use(L"selvane");
  editor_.GetModule().ButtonNew();
  frame_.GetDlgItem(kEditorWindow)->SetWindowText(L"unsaved");
  CString message;
  controls::TestUser user;
  // More answers than dialogs are expected, so that an unexpected one is recorded in `message` and
  // closed instead of holding up the test.
  for (int i = 0; i < 4; ++i)
    user.When([&] { return GetActiveWindow() && GetActiveWindow() != manager_.m_hWnd; },
              [&] { message += GetWindowText(GetActiveWindow()) + L"\n", PressKey(VK_RETURN); });
  // Row 3 is selvane, the model in use. The upgrade ends without any dialog; the removal asks its
  // question, but even after Enter the model stays installed and loaded.
  ClickInRow(3, kUpgradeModel);
  EXPECT_EQ(message, L"");
  ClickInRow(3, kUninstallModel);
  EXPECT_EQ(message, L"需要卸载selvane的所有组件吗？\n");
  EXPECT_TRUE(CModelListTable().HasModel(L"selvane"));
  EXPECT_TRUE(editor_.IsLoaded(L"selvane"));
  editor_.OnUninstalled(L"selvane");
}

// The manifest offers one file for selvane, and the trigger makes each update of the table fail.
// The upgrade still has to replace the file, close the manager and tell the main window to reload
// the module exactly once.
TEST_F(ModuleManager, NewFilesAreUsedThoughTheListRefusesTheirVersion) {
  server_.served.Write(L"new", "new");
  server_.WriteDocument(L"modleManifest.xml",
                        "<list><phone name='selvane'><file id='1'><version>2</version><location>" +
                            ToUtf8(server_.AddressOf(L"new")) +
                            "</location><localPath>selvane\\a.png</localPath></file></phone></list>");
  OpenWithRows();
  Use(L"selvane");
  // RAISE(ABORT) makes the UPDATE fail with an error, while the table stays readable.
  CSqlStatement(L"CREATE TRIGGER no BEFORE UPDATE ON modelList BEGIN SELECT RAISE(ABORT, 'no'); END").Execute();
  controls::TestUser user;
  for (const wchar_t* text : {L"CSqlStatement::Execute", L"数据库操作失败", L"更新完毕"})
    user.When([text] { return GetWindowText(GetActiveWindow()) == text; }, [] { PressKey(VK_RETURN); });
  ClickInRow(3, kUpgradeModel);
  EXPECT_TRUE(PumpUntil([&] { return !manager_.m_hWnd; }));
  EXPECT_EQ(server_.folder.Read(L"model\\selvane\\a.png"), "new");
  EXPECT_EQ(std::ranges::count(frame_.notices, WM_RELOAD_CURRENT_MODULE, &controls::TestHost::Notice::message), 1);
  editor_.OnUninstalled(L"selvane");
}

// The read-only file cannot be deleted, but the model is removed from the list all the same: the
// message says that files are left, and the row offers an install again.
TEST_F(ModuleManager, ShowsThatARemovalLeavesFiles) {
  const CString file = server_.folder.Write(L"model\\dorvane\\a", "");
  SetFileAttributes(file, FILE_ATTRIBUTE_READONLY);
  OpenWithRows();
  CString message;
  controls::TestUser user;
  const auto shows = [](const wchar_t* text) { return GetWindowText(GetActiveWindow()).Find(text) >= 0; };
  user.When([&] { return shows(L"需要卸载"); }, [] { PressKey(VK_RETURN); })
      .When([&] { return shows(L"dorvane组件"); },
            [&] { message = GetWindowText(GetActiveWindow()), PressKey(VK_RETURN); });
  Click(GetRows()[1]->GetDlgItem(kUninstallModel)->m_hWnd, {5, 5});
  // The text is noted while the message is still open, so the test also waits until the manager is
  // enabled again, after the dialog has closed.
  ASSERT_TRUE(PumpUntil([&] { return !message.IsEmpty() && manager_.IsWindowEnabled(); }));
  EXPECT_EQ(message, L"dorvane组件已卸载，但有些文件无法删除");
  EXPECT_TRUE(GetRows()[1]->GetDlgItem(kInstallModel));
}

// The catalogue lists selvane twice. The first entry has the installed version 1.1.0 and offers no
// upgrade, so the search for the target must go on to 1.1.3. The target is given in capitals, so
// the case of the letters must not matter either.
TEST_F(ModuleManager, BeginsWithTheUpgradeThatWasAskedFor) {
  const std::string releases = Offered("selvane", "1.1.0", "12.9M", "2026/11/25") +
                               Offered("norvane", "1.2.0", "14.8M", "2026/11/26") +
                               Offered("selvane", "1.1.3", "12.9M", "2026/11/27");
  server_.WriteDocument(L"phoneList.xml", "<list>" + Category("机型组件", releases) + "</list>");
  CModuleManageWnd manager(editor_, relation_, L"SELVANE");
  CString message;
  controls::TestUser user;
  // Also keeps the title it has looked at in `message`. Windows without a title and the manager
  // itself do not count as messages.
  const auto hasMessage = [&] {
    return !(message = GetWindowText(GetActiveWindow())).IsEmpty() && message != L"组件管理";
  };
  user.When(hasMessage, [] { PressKey(VK_RETURN); });
  ASSERT_TRUE(manager.CreateEX(0, WS_POPUP | WS_VISIBLE, CRect(), &frame_, 0));
  EXPECT_TRUE(PumpUntil([&] { return message == L"软件是最新版本，无需更新。" && manager.IsWindowEnabled(); }))
      << "the server has no files for it";
}

// Both pictures are 1000 pixels high; only the width differs, 1100 against 60. The wide one must
// not be stored, while the narrow one replaces the damaged file.
TEST_F(ModuleManager, TakesNoEnormousPhonePicture) {
  server_.folder.Write(L"model\\tilvane.png", "a damaged picture");
  std::string models;
  for (const auto& [model, width] : {std::pair("norvane", 1100), std::pair("tilvane", 60)}) {
    Pixels picture{.width = width, .height = 1000, .depth = 24};
    picture.words.resize(static_cast<size_t>(width) * 1000);
    server_.served.Write(FromUtf8(model), EncodePicture(picture, PictureKind::kPng));
    const std::string address = ToUtf8(server_.server.GetAddress()) + "/" + model;
    models += Module(model, {{"ImageUrl", address}, {"ImageSize", "0"}});
  }
  server_.WriteDocument(L"phoneList.xml", "<list>" + Category("机型组件", models) + "</list>");
  OpenWithRows();
  // Norvane stands first in the catalogue, so when the second picture has arrived, the missing
  // first one was refused and is not merely late.
  EXPECT_TRUE(PumpUntil([&] { return server_.folder.Read(L"model\\tilvane.png") == server_.served.Read(L"tilvane"); }));
  EXPECT_FALSE(PathFileExists(GetPhonePicturePath(L"norvane"))) << "it came first";
}

// Norvane is offered without a download path, so the install fails. The catalogue on the server
// changes afterwards, and LoadCatalogue must return the new one and not what it had loaded before.
TEST_F(ModuleManager, AfterAFailedDownloadTheCatalogueIsLoadedAnew) {
  OpenWithRows();
  controls::TestUser user;
  user.When([] { return GetWindowText(GetActiveWindow()) == L"文件下载出错"; }, [] { PressKey(VK_RETURN); });
  Click(GetRows()[2]->GetDlgItem(kInstallModel)->m_hWnd, {5, 5});
  EXPECT_FALSE(CModelListTable().HasModel(L"norvane"));
  server_.WriteDocument(L"phoneList.xml", "<list>" + Category("", Module("vervane")) + "</list>");
  EXPECT_EQ(LoadCatalogue()->categories[0].models[0].model, L"vervane");
}

// Without a server a removed model could not come back.
TEST_F(ModuleManager, WithoutAServerShowsAMessageAndRemovesNothing) {
  // An empty settings file names no download server.
  server_.folder.Write(L"Ostrele.ini", "");
  CString message;
  controls::TestUser user;
  // Two messages are expected, one on opening and one for the removal. The third answer would
  // catch a message too many.
  for (int i = 0; i < 3; ++i)
    user.When([&] { return manager_.m_hWnd && !manager_.IsWindowEnabled(); },
              [&] { message += GetWindowText(GetActiveWindow()) + L"\n", PressKey(VK_RETURN); });
  OpenWithRows();
  EXPECT_EQ(message, L"还没有设置服务器\n");
  ClickInRow(0, kUninstallModel);
  EXPECT_EQ(message, L"还没有设置服务器\n还没有设置服务器\n");
  EXPECT_EQ(CModelListTable().GetCount(), 3);
}

TEST_F(ModuleManager, WithoutAConnectionShowsWhatIsInstalled) {
  const_cast<ModelServer&>(server_).server.End();
  controls::TestUser user;
  // The rows must already be there while the message is open, so they are compared before Enter
  // closes it.
  user.When([&] { return manager_.m_hWnd && !manager_.IsWindowEnabled(); },
            [&] {
              EXPECT_EQ(Shown(), L"mds");
              PressKey(VK_RETURN);
            });
  OpenWithRows();
  for (const int box : {kOnlyInstalled, kOnlyUpgradable}) EXPECT_FALSE(IsWindowEnabled(GetDlgItem(manager_, box)));
}

// Both addresses lead to the silent part of the test server, so no list can be expected and the
// test uses Open instead of OpenWithRows. Closing destroys the window and ends the worker in
// OnDestroy, which must not wait for the network.
TEST_F(ModuleManager, ClosesAtOnceWhateverTheServerDoes) {
  const std::string address = ToUtf8(server_.server.GetAddress());
  server_.folder.Write(L"Ostrele.ini",
                       "[url]\nDownloadHost=" + address + "/silent\nInternetCheck=" + address + "/silent/online\n");
  Open();
  // The condition never holds, so this only handles messages for 300 milliseconds and gives the
  // worker time to begin its request.
  PumpUntil([] { return false; }, 300);
  const DWORD start = GetTickCount();
  // SendMessage returns after the window has handled the message, so the measured time includes
  // the end of the worker.
  manager_.SendMessage(WM_CLOSE);
  EXPECT_LT(GetTickCount() - start, kAtOnce);
}

// --- Looks

class ModuleManagerLook : public ManagerTest, public testing::WithParamInterface<const TestSkin::Files*> {
 protected:
  // GetParam is static, so it can be used here although the base class that provides it is not yet
  // constructed.
  ModuleManagerLook() : ManagerTest(*GetParam()) {}
};

// Saves pictures for a person to look at and compares nothing. "va" occurs in all six names, so
// the second picture shows a search whose result is then cut to the three installed models by the
// filter.
TEST_P(ModuleManagerLook, WithSixModels) {
  int number = 0;
  for (const wchar_t* model : {L"morvane", L"dorvane", L"norvane", L"selvane", L"tilvane", L"ulvane"}) {
    std::string picture;
    // The pictures are numbered from 1 in the order of the models above, and they are stored
    // before the manager opens.
    ReadWholeFile(FromUtf8(PHONE_PICTURES "/" + std::to_string(++number) + ".png"), picture);
    server_.folder.Write(L"model\\" + CString(model) + L".png", picture);
  }
  OpenWithRows();
  std::filesystem::create_directories(PICTURES_FOLDER);
  const std::string start = PICTURES_FOLDER "/" + ToUtf8(GetParam()->name);
  SavePicture(manager_, start + "-manager.png");
  ClickOn(kField);
  TypeText(L"va");
  PressKey(VK_RETURN);
  ClickOn(kOnlyInstalled);
  PumpMessages();
  SavePicture(manager_, start + "-manager-search.png");
}

// Runs the look once for each skin and puts the skin's name into the name of the test, so it may
// contain only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, ModuleManagerLook, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });

}  // namespace tavrix
