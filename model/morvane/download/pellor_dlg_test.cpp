/*
 * Runs the real dialog against a local server and temporary folders, and compares the program
 * folder before and after. The fixture supplies old and new files, and Run takes a manifest from
 * the server through the dialog to its result. A simulated user closes the dialog where a test
 * needs it. The manifest's parser is also tested alone, and a gallery entry shows the dialog in
 * the middle of its work.
 */
#include "model/morvane/download/pellor_dlg.h"

#include <gtest/gtest.h>

#include "controls/testing/stage.h"
#include "controls/testing/test_user.h"
#include "model/morvane/themedata/module_paths.h"
#include "platform/classes/app.h"
#include "platform/files/digest.h"
#include "platform/net/request.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

// The modal dialog is the active window while it runs, so its controls can be found without a
// pointer to it.
CString GetText(int id) {
  return GetWindowText(GetDlgItem(GetActiveWindow(), id));
}

struct DownloadDialog : testing::Test {
  const TestFolder module, served, program;
  StandInServer server{served.GetPath()};
  CWinApp app;
  controls::TestUser user;

  DownloadDialog() {
    // The dialog takes its folders for downloads and for its record from the module's paths, so
    // these must point to a temporary folder first.
    SetModuleFolder(module.GetPath());
    program.Write(L"a.dll", "old a");
    program.Write(L"a.dll.bak", "older a");
    program.Write(L"lib\\b.dll", "old b");
    served.Write(L"a.dll", "new a");
    served.Write(L"lib\\b.dll", "new b");
  }

  static std::string FileOf(const std::string& id, const std::string& location) {
    return "<file id=\"" + id + "\"><location>" + location + "</location><version>1.2</version></file>";
  }
  bool Run(const std::string& files) {
    served.Write(L"update.xml", "<update><baseLocation>{address}/</baseLocation>" + files + "</update>");
    UpdateManifest manifest(program.GetPath());
    // A refused manifest also gives false, and no dialog opens then. Callers cannot tell the two
    // stages apart.
    if (!manifest.Read(SendRequest({.address = server.GetAddress() + L"/update.xml"}).body)) return false;
    CPellorDlg dialog(manifest.GetFiles());
    dialog.DoModal();
    return dialog.IsUpdated();
  }
};

const std::string kA = "a.dll#sha256={sha256:a.dll}", kB = "lib/b.dll#sha256={sha256:lib/b.dll}";

TEST_F(DownloadDialog, AllFilesReplaceTheirs) {
  EXPECT_TRUE(Run(FileOf("a", kA) + FileOf("b", kB)));
  EXPECT_EQ(program.Read(L"a.dll"), "new a");
  // The fixture's backup held "older a", so a former backup gives way to the file replaced last.
  EXPECT_EQ(program.Read(L"a.dll.bak"), "old a");
  EXPECT_EQ(program.Read(L"lib\\b.dll"), "new b");
  EXPECT_EQ(program.Read(L"lib\\b.dll.bak"), "old b");
  EXPECT_EQ(program.GetNames().size(), 5u);
}

// The faulty entry follows a good one for a.dll. If files were installed singly, a.dll would
// change before the fault is met. The cases share one folder, so each also relies on the former
// having left it untouched.
TEST_F(DownloadDialog, OrNoneDoes) {
  const std::string cases[] = {
      FileOf("..", kB),
      FileOf("b", "../x"),
      FileOf("b", "lib\\..\\..\\x"),
      FileOf("b", "/x"),
      FileOf("a", kB),  // twice
      FileOf("b", "404/" + kB),
      FileOf("b", "cut/" + kB),
      FileOf("b", "lib/b.dll"),  // no digest
      FileOf("b", "lib/b.dll#sha256={sha256:a.dll}"),
  };
  const std::vector<CString> before = program.GetNames();
  for (const std::string& file : cases) {
    EXPECT_FALSE(Run(FileOf("a", kA) + file)) << file;
    EXPECT_EQ(program.GetNames(), before) << file;
    EXPECT_EQ(program.Read(L"a.dll"), "old a") << file;
  }
}

TEST_F(DownloadDialog, ClosedInTheMiddleItReplacesNothing) {
  served.Write(L"slow\\b.dll", "new b");
  // The text for file 2 appears once file 1 has arrived, so Escape comes with one finished
  // download in the temporary folder. That one must be deleted as well.
  user.When([] { return GetText(1637) == L"正在下载第2个文件，共2个"; },
            [] {
              EXPECT_EQ(GetText(1638), L"文件 b...");
              PressKey(VK_ESCAPE);
            });
  EXPECT_FALSE(Run(FileOf("a", kA) + FileOf("b", "slow/" + kB)));
  EXPECT_EQ(program.Read(L"a.dll"), "old a");
  EXPECT_FALSE(PathFileExists(GetModulePaths().temp + L"a"));
}

const controls::GalleryEntry downloadDialog(L"CPellorDlg", [](controls::Gallery& gallery) {
  const controls::Stage stage(gallery);
  const TestFolder module, served;
  const StandInServer server(served.GetPath());
  SetModuleFolder(module.GetPath());
  served.Write(L"a.dll", "a");
  const CString name = L"/a.dll#sha256=" + FromUtf8(Digest(Digest::kSha256, "a").GetText());
  controls::TestUser user;
  user.When([] { return GetText(1638) == L"文件 controls.dll..."; },
            [&] {
              gallery.ShowDialog(L"second file", GetActiveWindow());
              PressKey(VK_ESCAPE);
            });
  UpdateFileEntry first, second;
  // The digest fits the served content, so the first download completes and the dialog moves on to
  // the second, where the picture is taken. No localPath is set, as Escape ends the run before
  // anything is installed.
  first.id = L"Tavrix", first.address = server.GetAddress() + name;
  second.id = L"controls.dll", second.address = server.GetAddress() + L"/silent" + name;
  CPellorDlg({first, second}).DoModal();
});

TEST(UpdateManifest, TakesWholeEntriesOnly) {
  UpdateManifest manifest(L"C:\\suite");
  ASSERT_TRUE(manifest.Read(R"(<u><content>neu &amp; gut</content><baseLocation>https://a/</baseLocation>
    <file id="x"><location>x.dll</location></file>
    <file id="y" download_always="1"><location>l/y.dll</location><version>1.2.3.4</version></file>
    <file id="z"><version>1.b</version><location>z.dll</location></file></u>)"));
  EXPECT_EQ(manifest.GetContents(), std::vector<CString>{L"neu & gut"});
  const std::vector<UpdateFileEntry>& files = manifest.GetFiles();
  // Entry x has no version and is dropped. Entry z stays although "1.b" is no valid version, and
  // gets the default one.
  ASSERT_EQ(files.size(), 2u);
  // The location is appended to the base address, and its slashes become backslashes in the local
  // path.
  EXPECT_EQ(files[0].address, L"https://a/l/y.dll");
  EXPECT_EQ(files[0].localPath, L"C:\\suite\\l\\y.dll");
  EXPECT_EQ(files[0].version, (Version{{1, 2, 3, 4}}));
  EXPECT_TRUE(files[0].downloadAlways);
  EXPECT_EQ(files[1].version, Version());
  // The root element is not closed, so reading fails, and the entries of the earlier manifest are
  // gone too.
  EXPECT_FALSE(manifest.Read("<u><file id='a'><location>a</location><version>1</version></file>"));
  EXPECT_TRUE(manifest.GetFiles().empty());
}

}  // namespace
}  // namespace morvane
