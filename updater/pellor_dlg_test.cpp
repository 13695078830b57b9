#include "updater/pellor_dlg.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/test_user.h"
#include "model/model_list.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/classes/app.h"
#include "platform/database/database.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "updater/resource.h"

using namespace pellor;
namespace fs = std::filesystem;

namespace {

const fs::path shipped = PROGRAM_FOLDER;

// A small program folder, a server with a newer version, and a simulated user.
struct UpdateDialog : testing::Test {
  TestFolder served, program;
  StandInServer server{served.GetPath()};
  CWinApp app;
  controls::TestUser user;
  HMODULE texts = nullptr;
  CString lastMessage;  // the text of the message box at the end

  UpdateDialog() {
    const fs::path folder = ToMachinePath(program.GetPath());
    for (const char* file : {"PellorStandIn", "phoneList.db"}) fs::copy(shipped / file, folder);
    // The launcher is a script that leaves a file as proof of its start. It writes part and then
    // renames it, so a reader of started does not meet half a line.
    program.Write(L"Tavrix", "#!/bin/sh\necho old >part && mv part started\n");
    fs::permissions(folder / "Tavrix", fs::perms(0755));
    program.Write(L"model\\morvane\\a.png", "old");

    const TestFolder files;
    files.Write(L"suite\\Tavrix", "#!/bin/sh\necho new >part && mv part started\n");
    // The large file makes the installation last long enough for a test to catch its step on the
    // screen.
    files.Write(L"suite\\large", std::string(50'000'000, 'x'));
    files.Write(L"model\\a.png", "new");
    EXPECT_TRUE(WriteArchive(files / L"suite", served / L"suite.zip"));
    EXPECT_TRUE(WriteArchive(files / L"model", served / L"morvane.zip"));
    // Not an archive, yet an offer can give its right checksum: the download then succeeds and the
    // installation has to fail.
    served.Write(L"page.zip", "<html>");
    Offer("/suite.zip#sha256={sha256:suite.zip}");
    SetTexts(L"PellorCn.dll");
  }
  ~UpdateDialog() override {
    SetTexts(nullptr);
    // The members are destroyed after this body, so the database is closed while the program
    // folder still exists.
    CDbSQLite::Close();
  }

  void SetTexts(const wchar_t* library) {
    // The handle is reset before the library is freed, so no text is looked up in a library that
    // is gone. With nullptr the English texts remain.
    AfxSetResourceHandle(nullptr);
    if (texts) FreeLibrary(texts);
    texts = library ? LoadLibrary(FromUtf8((shipped / ToUtf8(library)).string())) : nullptr;
    if (texts) AfxSetResourceHandle(texts);
  }

  void Offer(const std::string& package, const std::string& version = "1.1.0") {
    served.Write(L"manifest.xml", "<Suite version=\"" + version + "\"><package url=\"{address}" + package + R"("/>
      <module model="morvane" version="1.0.9" url="{address}/morvane.zip#sha256={sha256:morvane.zip}"/></Suite>)");
  }

  void Run(const wchar_t* manifest = L"/manifest.xml") {
    // -1 is the id of the text in a message box. This step keeps the words of the box at the end
    // and answers it with Enter.
    user.When([] { return GetWindowText(GetDlgItem(GetActiveWindow(), -1)) != L""; },
              [&] { lastMessage = GetWindowText(GetDlgItem(GetActiveWindow(), -1)), PressKey(VK_RETURN); });
    CPellorDlg dialog(CUpdateCmdLine({L"-app", L"Tavrix", L"-ver", L"1.0.0", L"-url", server.GetAddress() + manifest,
                                      L"-d", program.GetPath(), L"-dll", L"morvane\t"}));
    app.m_pMainWnd = &dialog;
    dialog.DoModal();
    app.m_pMainWnd = nullptr;
    // An update that succeeds shows no message box, so the step from above may still be waiting
    // here.
    user.ClearSteps();
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) continue;  // removes WM_QUIT, which would end the next test
  }

  static bool Shows(const wchar_t* status, const wchar_t* detail = L"") {
    return GetWindowText(GetDlgItem(GetActiveWindow(), kStatusLine)) == status &&
           GetWindowText(GetDlgItem(GetActiveWindow(), kDetailLine)).Find(detail) >= 0;
  }
  static void TakePicture(const char* name) {
    fs::create_directories(PICTURES_FOLDER);
    SavePicture(GetActiveWindow(), std::string(PICTURES_FOLDER) + "/" + name + ".png");
  }
};

TEST_F(UpdateDialog, AFaultIsShownAndChangesNothing) {
  const struct {
    const char *package, *version;
    const wchar_t *manifest, *text;
  } cases[] = {
      {"", "1.1.0", L"/404/manifest.xml", L"获取升级信息失败，请检查网络，稍后再试。"},
      {"", "1.x", L"/manifest.xml", L"升级信息有错误，请稍后再试。"},
      {"", "1.0.0", L"/manifest.xml", L"没有可用的升级包。"},
      {"/cut/suite.zip#sha256={sha256:suite.zip}", "1.1.0", L"/manifest.xml",
       L"下载升级包失败，请检查网络，稍后再试。"},
      {"/suite.zip#sha256={sha256:page.zip}", "1.1.0", L"/manifest.xml", L"下载升级包失败，请检查网络，稍后再试。"},
      {"/suite.zip", "1.1.0", L"/manifest.xml", L"下载升级包失败，请检查网络，稍后再试。"},
      {"/page.zip#sha256={sha256:page.zip}", "1.1.0", L"/manifest.xml",
       L"升级包无法安装，原来的版本没有改变。\nZolt_Pellor_Temp.zip"},
  };
  FolderLock().Take(ToMachinePath(program.GetPath()), FolderUse::kWork);  // creates suite.lock, which stays
  const std::vector<CString> before = program.GetNames();
  // The cases share one program folder, so each has to leave the list of names as it was for the
  // next.
  for (const auto& c : cases) {
    Offer(c.package, c.version);
    lastMessage.Empty();
    Run(c.manifest);
    EXPECT_EQ(lastMessage.Left(CString(c.text).GetLength()), CString(c.text));
    EXPECT_EQ(program.GetNames(), before) << ToUtf8(c.text);
  }
  // The offer is still the broken page.zip. That the box names PellorStandIn instead shows that
  // the missing file stops the update earlier.
  DeleteFile(program / L"PellorStandIn");
  Run();
  EXPECT_EQ(lastMessage, L"升级包无法安装，原来的版本没有改变。\nPellorStandIn");
}

TEST_F(UpdateDialog, ASilentServerIsLeftAtOnce) {
  std::chrono::steady_clock::time_point pressed;
  user.When([] { return Shows(L"正在获取升级信息..."); },
            [&] {
              TakePicture("2 checks");
              pressed = std::chrono::steady_clock::now();
              PressKey(VK_ESCAPE);
            });
  // Shows looks at the active window, so this becomes true as soon as the message box has taken
  // the place of the dialog.
  user.When([] { return !Shows(L"正在获取升级信息..."); },
            [&] { EXPECT_LT(std::chrono::steady_clock::now() - pressed, std::chrono::milliseconds(kAtOnce)); });
  Run(L"/silent/manifest.xml");
  EXPECT_EQ(lastMessage, L"升级已取消。");
}

TEST_F(UpdateDialog, WaitsForTheLauncherAndShowsItsSteps) {
  // The test itself plays the running launcher: the dialog stays at its first text until the first
  // step releases this lock.
  FolderLock launcher;
  launcher.Take(ToMachinePath(program.GetPath()), FolderUse::kWork);
  Offer("/slow/suite.zip#sha256={sha256:suite.zip}");
  user.When([] { return Shows(L"正在进行作业准备，请稍候..."); },
            [&] {
              TakePicture("1 prepares");
              launcher.Release();
            })
      .When([] { return Shows(L"正在下载升级包...", L"/s"); },
            [] {
              TakePicture("3 downloads");
              PressKey(VK_ESCAPE);
            });
  Run();
  EXPECT_EQ(lastMessage, L"升级已取消。");
  EXPECT_EQ(program.Read(L"started"), "");

  SetTexts(nullptr);
  user.When([] { return Shows(L"Downloading update package...", L"/s"); },
            [] {
              TakePicture("6 downloads without PellorCn.dll");
              PressKey(VK_ESCAPE);
            });
  Run();
  EXPECT_EQ(lastMessage, L"Note: update has been canceled.");
}

TEST_F(UpdateDialog, InstallsAndStartsTheLauncherAgain) {
  // The last step waits for the text after the first tick of the countdown, 3 - 1 = 2.
  user.When([] { return Shows(L"正在安装升级包...", L"/"); },
            [] {
              TakePicture("4 installs");
              PressKey(VK_ESCAPE);  // too late
            })
      .When([] { return Shows(L"升级完成。") && GetWindowText(GetDlgItem(GetActiveWindow(), IDOK)) == L"确定(2)"; },
            [] { TakePicture("5 is done"); });
  Run();
  // The launcher runs in a process of its own, so its file can appear after the dialog has closed.
  EXPECT_TRUE(PumpUntil([&] { return program.Read(L"started") != ""; }));
  EXPECT_EQ(program.Read(L"started"), "new\n");
  EXPECT_EQ(program.Read(L"model\\morvane\\a.png"), "new");
  EXPECT_EQ(program.Read(L"model\\update_backup\\morvane\\a.png"), "old");
  CModelInfor model;
  CModelListTable(program / L"phoneList.db").GetModelInfo(L"morvane", model);
  EXPECT_EQ(model.version, L"1.0.9");
  EXPECT_EQ(model.productVersion, L"1.0.9");
}

}  // namespace
