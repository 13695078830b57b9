#include "launcher/install/upgrade.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <map>

#include "launcher/testing/model_server.h"
#include "platform/testing/renamings.h"

namespace tavrix {
namespace {

struct Upgrade : testing::Test, ModelServer {
  Upgrade() {
    for (const wchar_t* name : {L"1", L"2", L"3"}) folder.Write(CString(L"model\\a\\") + name, "old");
  }
  UpdateFileEntry File(const wchar_t* name, const wchar_t* trouble = L"") {
    served.Write(name, "new");
    return {AddressOf(name, trouble), folder / L"model\\a\\" + name};
  }
  std::string Contents() const {
    std::string contents;
    for (const wchar_t* name : {L"1", L"2", L"3"}) contents += folder.Read(CString(L"model\\a\\") + name) + " ";
    return contents;
  }
  // No temporary file is left.
  bool IsTidy() const {
    for (const CString& name : folder.GetNames())
      if (name.Right(4) == L".bak" || name.Find(L"temp\\") == 0) return false;
    return true;
  }
};

TEST_F(Upgrade, ReplacesAllFilesOrNone) {
  std::vector<std::pair<size_t, ULONGLONG>> progress;
  const auto notify = [&](size_t file, ULONGLONG received, ULONGLONG) { progress.push_back({file, received}); };
  EXPECT_EQ(ReplaceModelFiles({File(L"1"), File(L"2", L"/cut"), File(L"3")}), kConnectionLost);
  EXPECT_EQ(ReplaceModelFiles({File(L"1"), File(L"2", L"/404"), File(L"3")}), kDownloadFailed);
  EXPECT_EQ(Contents(), "old old old ");

  // The second one cannot be moved in.
  DeleteFile(folder / L"model\\a\\2");
  folder.Write(L"model\\a\\2\\x", "in the way");
  EXPECT_EQ(ReplaceModelFiles({File(L"1"), File(L"2"), File(L"3")}), kDownloadFailed);
  EXPECT_EQ(Contents(), "old  old ");
  EXPECT_TRUE(IsTidy());

  EXPECT_EQ(ReplaceModelFiles({File(L"1"), File(L"3")}, notify), kComplete);
  EXPECT_EQ(Contents(), "new  new ");
  EXPECT_EQ(progress, (std::vector<std::pair<size_t, ULONGLONG>>{{0, 3}, {1, 3}}));
  EXPECT_TRUE(IsTidy());
  EXPECT_EQ(ReplaceModelFiles({}), kComplete);
}

TEST_F(Upgrade, DownloadsNamesWithAnyCharacter) {
  EXPECT_EQ(ReplaceModelFiles({File(L"a 100%? 主题.png")}), kComplete);
  EXPECT_EQ(server.GetRequests()[0].path, "/a%20100%25%3F%20%E4%B8%BB%E9%A2%98.png");
}

TEST_F(Upgrade, NoneAfterACancel) {
  TransferControl control;
  const auto stop = [&](size_t file, ULONGLONG, ULONGLONG) {
    if (file == 1) control.Stop();
  };
  EXPECT_EQ(ReplaceModelFiles({File(L"1"), File(L"2")}, stop, control), kCancelled);
  EXPECT_EQ(Contents(), "old old old ");
  EXPECT_TRUE(IsTidy());
}

// Kills the launcher at each renaming in turn.
TEST_F(Upgrade, IsCompleteOrUndoneAfterAKill) {
  folder.Write(L"model\\a\\own.bak", "mine");
  const std::vector<UpdateFileEntry> files = {File(L"1"), File(L"fresh"), File(L"3")};
  server.End();  // a copy of this process must not inherit what one of its threads has locked
  std::map<std::string, int> ends;
  int status = SIGKILL;
  for (int n = 1; WIFSIGNALED(status); ++n) {
    for (const wchar_t* name : {L"1", L"3"}) folder.Write(CString(L"model\\a\\") + name, "old");
    DeleteFile(folder / L"model\\a\\fresh");
    const pid_t launcher = fork();
    if (launcher == 0) {
      server.Start();
      renamings = {.kills = n};
      ReplaceModelFiles(files);
      _exit(0);
    }
    waitpid(launcher, &status, 0);
    UndoKilledUpgrade();
    ++ends[Contents() + folder.Read(L"model\\a\\fresh")];
  }
  EXPECT_EQ(ends.size(), 2u);
  EXPECT_GT(ends["old old old "], 5);
  EXPECT_EQ(ends["new old new new"], 1);
  EXPECT_EQ(folder.Read(L"model\\a\\own.bak"), "mine");
}

TEST_F(Upgrade, IsFoundInTheManifest) {
  CModelManifest manifest;
  EXPECT_EQ(FindUpgrade(L"a", manifest), kNoConnection) << "no catalogue";
  WriteDocument(L"phoneList.xml", "<list/>");
  EXPECT_EQ(FindUpgrade(L"a", manifest), kNoConnection) << "no manifest";
  WriteDocument(L"modleManifest.xml",
                "<list><phone name='a'><file id='1'><version>1</version><location>x</location>"
                "<localPath>a\\1</localPath></file></phone></list>");
  EXPECT_EQ(FindUpgrade(L"b", manifest), kUpToDate);
  EXPECT_EQ(FindUpgrade(L"A", manifest), kComplete);
  EXPECT_EQ(manifest.files.size(), 1u);
}

TEST_F(Upgrade, IsRecorded) {
  CModelListTable().InsertModel({.model = L"a", .version = L"1"});
  EXPECT_EQ(RecordUpgrade({.model = L"A", .newestVersion = L"2", .newestProductVersion = L"2.1"}), kComplete);
  CModelInfor info;
  CModelListTable().GetModelInfo(L"a", info);
  EXPECT_EQ(info.version + info.productVersion, L"22.1");
}

}  // namespace
}  // namespace tavrix
